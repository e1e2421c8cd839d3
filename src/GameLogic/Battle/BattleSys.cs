namespace GameLogic;

public sealed class BattleSys : BaseLogicSys<BattleSys>
{
    public bool IsInBattle() => false;
    public void LeaveBattle(bool jumpMain, Action? action) { }
}
