namespace GameLogic;

public sealed class TJHFActivityDataMgr : BaseLogicSys<TJHFActivityDataMgr>
{
    public void RegisterLoginRedPoint() { }

    public bool freeLotteryRedPoint => false;
}
