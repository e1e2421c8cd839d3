namespace GameLogic;

public sealed class SuperMonthCardDataMgr : BaseLogicSys<SuperMonthCardDataMgr>
{
    /// <summary>The goods list has been answered.</summary>
    public bool IsQueryGoodsFinish { get; set; }
    public void GoodQueryFinish() { }

    public bool CheckEntranceOpen() => false;
    public bool CheckRedPoint() => false;
    public void CheckRedPointRefreshCondition() { }
    /// <summary>The window waits for the list of goods.</summary>
    public bool IsStartQueryGood { get; set; }
}
