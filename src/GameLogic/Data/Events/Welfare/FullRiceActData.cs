namespace GameLogic;

/// <summary>The feast of full bowls: three meals of three baskets, pots for those in line, and the great bowl.</summary>
public sealed class FullRiceActData
{
    public const uint InLine = 3,
        AllCells = 9;

    sealed class State
    {
        public CSNotifyRiceFullActCfg Cfg = new();
        public CSNotifyRiceFullActData Data = new();
    }

    static State Current => PerRole<State>.Now;
    static IFullRiceUI Windows => GameEvent.Get<IFullRiceUI>();

    public void Update(CSNotifyRiceFullActCfg push)
    {
        Current.Cfg = push;
        Windows.UpdateActCfg();
    }

    public void Update(CSNotifyRiceFullActData push)
    {
        Current.Data = push;
        Windows.UpdateActData();
    }

    public uint CurDay => Current.Data.Day;
    public uint TotalCharge => Current.Data.TotalCharge;
    public uint TotalFinCell => Current.Data.TotalFinCell;
    public bool IsGetBigAward => Current.Data.IsGetBigAward != 0;

    // ---- baskets
    IEnumerable<CSRiceFullBaseCfgEntry> Cells => Current.Cfg.BaseCfgList.Take((int)Current.Cfg.BaseCfgCnt);

    public IEnumerable<CSRiceFullBaseCfgEntry> GetDayBaseCfgList(uint day) => Cells.Where(cell => cell.Day == day);

    public CSRiceFullBaseCfgEntry? GetBigAwardCellCfg() => Cells.FirstOrDefault(cell => cell.Day == 0);

    CSRiceFullDayDataEntry? GetOneDayDataEntry(uint day) =>
        Current.Data.DayDataList.Take((int)Current.Data.DayDataCnt).FirstOrDefault(entry => entry.DayID == day);

    public uint DayCharge(uint day) => GetOneDayDataEntry(day)?.DayCharge ?? 0;

    public bool CheckOneDayCellIsRewarded(uint day, uint cell) =>
        GetOneDayDataEntry(day) is { } entry && entry.RewardList.Take((int)entry.RewardCnt).Contains(cell);

    public bool CanTake(CSRiceFullBaseCfgEntry cell) =>
        CurDay >= cell.Day && DayCharge(cell.Day) >= cell.NeedCharge && !CheckOneDayCellIsRewarded(cell.Day, cell.CellID);

    // ---- pots: below a column, or beside a row
    IEnumerable<CSRiceFullCumuCellCfgEntry> Boxes => Current.Cfg.CumuCellCfgList.Take((int)Current.Cfg.CumuCellCfgCnt);

    public CSRiceFullCumuCellCfgEntry? GetOneDaySlotTaskCfg(uint day) =>
        Boxes.FirstOrDefault(box => box.ColPos < box.RowPos && box.ColPos == day);

    public IEnumerable<CSRiceFullCumuCellCfgEntry> RowBoxes => Boxes.Where(box => box.RowPos < box.ColPos);

    CSRiceFullCumuBoxDataEntry? GetTaskDataEntry(uint box) =>
        Current.Data.CumuBoxDataList.Take((int)Current.Data.CumuBoxDataCnt).FirstOrDefault(entry => entry.NOID == box);

    public uint Progress(CSRiceFullCumuCellCfgEntry box) => GetTaskDataEntry(box.NOID)?.Progress ?? 0;

    public bool IsTaken(CSRiceFullCumuCellCfgEntry box) => GetTaskDataEntry(box.NOID)?.IsReward == 1;

    public bool CanTake(CSRiceFullCumuCellCfgEntry box) => Progress(box) >= InLine && !IsTaken(box);

    // ---- what calls
    public bool CheckCanGetBigAward() =>
        GetBigAwardCellCfg() is { } bowl && !IsGetBigAward && (TotalFinCell >= AllCells || TotalCharge >= bowl.NeedCharge);

    public bool CheckGetAwardRed() => Cells.Any(cell => cell.Day != 0 && CanTake(cell)) || Boxes.Any(CanTake) || CheckCanGetBigAward();
}
