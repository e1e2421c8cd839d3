namespace GameLogic;

// Things that lie on islands until they are found.
public sealed partial class WelfareDataMgr
{
    sealed class Islands
    {
        public CSNotifyIslandGiftCfg Cells = new();
        public CSNotifyIslandGiftData Found = new();
    }

    static Islands I => PerRole<Islands>.Now;

    public void Update(CSNotifyIslandGiftCfg m)
    {
        I.Cells = m;
        Windows.UpdateIslandGiftData();
    }

    public void Update(CSNotifyIslandGiftData m)
    {
        I.Found = m;
        Windows.RefreshIslandGiftRed();
    }

    public IEnumerable<CSIslandGiftCellCfgEntry> IslandGiftCells => I.Cells.CellCfgList;

    internal static readonly News IslandNews = News.Daily(ActivityType.ACTIVITY_TYPE_ISLAND_GIFT, static () =>
        I.Found.TotalDrawCnt < I.Cells.CellCnt
    );

    public uint GetIslandGiftTotalDrawCnt() => I.Found.TotalDrawCnt;

    public bool IsIslandGiftFound(uint cell) => I.Found.AwardList.Any(found => found.CellID == cell);

    /// <summary>null: nothing is left.</summary>
    public LadderPriceConfig? IslandGiftPrice =>
        GetIslandGiftTotalDrawCnt() < I.Cells.CellCnt
            ? LadderPriceCfgMgr.Instance.GetLadderPriceCfg(I.Cells.LadderPriceID, (int)GetIslandGiftTotalDrawCnt() + 1)
            : null;
}
