namespace GameLogic;

public sealed class TribalCarnivalDataMgr : Singleton<TribalCarnivalDataMgr>
{
    public bool CheckSevenLoginRedPoint() => false;
    public bool HaveExchangeReward() => false;
    public bool HaveLotteryRed() => false;
    public bool HasGiftRedPoint => false;
}
