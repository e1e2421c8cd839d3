namespace GameLogic;

public enum MiniBattleLogicType { BaseType, LvYinXianFeng }

public sealed class MiniBattleSys : BaseLogicSys<MiniBattleSys>
{
    public bool IsInBattle => false;
    public void LeaveBattle(bool isJump) { }
    public void EnterLevel(MiniBattleLogicType type, uint level) { }
}
