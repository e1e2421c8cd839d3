namespace GameLogic;

public sealed class MiniBattleSys : BaseLogicSys<MiniBattleSys>
{
    public bool IsInBattle => false;
    public void LeaveBattle(bool isJump) { }
}
