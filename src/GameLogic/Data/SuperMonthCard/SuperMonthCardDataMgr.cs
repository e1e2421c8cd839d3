namespace GameLogic;

public sealed class SuperMonthCardDataMgr : BaseLogicSys<SuperMonthCardDataMgr>
{
    /// <summary>The goods list has been answered.</summary>
    public bool IsQueryGoodsFinish { get; set; }
    public void GoodQueryFinish() { }
}
