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

    static ActivitySaveData.Values IslandVisit => ClientSaveData.Instance.GetSaveData<ActivitySaveData>()[nameof(ActivityType.ACTIVITY_TYPE_ISLAND_GIFT)];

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
    public uint GetIslandGiftTotalDrawCnt() => I.Found.TotalDrawCnt;
    public bool IsIslandGiftFound(uint cell) => I.Found.AwardList.Any(found => found.CellID == cell);
    /// <summary>null: nothing is left.</summary>
    public LadderPriceConfig? IslandGiftPrice => GetIslandGiftTotalDrawCnt() < I.Cells.CellCnt ? LadderPriceCfgMgr.Instance.GetLadderPriceCfg(I.Cells.LadderPriceID, (int)GetIslandGiftTotalDrawCnt() + 1) : null;

    /// <summary>Calls once a day, until the player has looked.</summary>
    public bool CheckCanOperateIslandGift() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_ISLAND_GIFT) && GetIslandGiftTotalDrawCnt() < I.Cells.CellCnt && !TimeUtil.CheckIsSameDay(IslandVisit.LastClickTime, TimeUtil.GetSvrLocalSec());

    public void VisitIslands()
    {
        var visit = IslandVisit;
        visit.LastClickTime = TimeUtil.GetSvrLocalSec();
        ClientSaveData.Instance.GetSaveData<ActivitySaveData>().Save();
        Windows.RefreshIslandGiftRed();
    }
}
