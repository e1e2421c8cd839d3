namespace GameLogic;

/// <summary>The seven days of the second week: goals and offers of each day, and what all goals together bring.</summary>
public sealed class SevenDayHappyDataMgr : BaseLogicSys<SevenDayHappyDataMgr>
{
    sealed class State
    {
        public readonly KeyedList<int, CSCarnivalTaskCfgEntry> Tasks = new(task => task.TaskID);
        public readonly KeyedList<(uint, uint), CSCarnivalSubTaskCfgEntry> Rows = new(row => (row.TaskID, row.TaskSubID));
        public readonly KeyedList<(uint, uint), CSCarnivalTaskDataEntry> Progress = new(row => (row.TaskID, row.TaskSubID));
        public readonly KeyedList<int, CSCarnivalTaskCntAwardEntry> Boxes = new(box => box.TaskCnt);
        public readonly KeyedList<int, CSCarnivalIconCfgEntry> Icons = new(icon => icon.Day);
        public readonly Dictionary<uint, uint> Bought = [];
        public readonly HashSet<uint> BoxesTaken = [];
        public int Done;
        public uint Day,
            From,
            To;
    }

    static State Current => PerRole<State>.Now;
    static IWelfareUI UI => GameEvent.Get<IWelfareUI>();

    // ---- news
    public void Update(CSNotifyCarnivalTaskCfg cfg)
    {
        Current.Tasks.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayTaskCfgChange();
    }

    public void Update(CSNotifyCarnivalSubTaskCfg cfg)
    {
        Current.Rows.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDaySubTaskCfgChange();
    }

    public void Update(CSNotifyCarnivalTaskCntAwardCfg cfg)
    {
        Current.Boxes.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayTaskCntAwardCfgChange();
    }

    public void Update(CSNotifyCarnivalIconCfg cfg)
    {
        Current.Icons.Update(false, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayIconCfgChange();
    }

    public void Update(CSNotifyCarnivalTaskData data)
    {
        Current.Done = data.TaskProgressCnt;
        Current.Day = data.ActDayIdx;
        Current.From = data.ActOpenTime;
        Current.To = data.ActEndTime;
        if (data.FullList == 1)
        {
            Current.Bought.Clear();
            Current.BoxesTaken.Clear();
        }
        Current.Progress.Update(data.FullList == 1, data.TaskList.Take(data.TaskCnt));
        foreach (var gift in data.GiftRecord.Take(data.GiftCnt))
            Current.Bought[gift.GiftID] = gift.BuyCnt;
        foreach (var box in data.AwardRecord.Take((int)data.AwardCnt))
            if (box.HaveDrawn != 0)
                Current.BoxesTaken.Add(box.TaskCnt);
        UI.CheckSevenDayEntrance();
        UI.OnSevenDayDataChange();
    }

    // ---- the event
    public long EndTime => Current.To;
    public uint CurDay => Current.Day;
    public int TaskCompleteCnt => Current.Done;

    public bool CheckActivityIsOpen() => TimeUtil.GetServerSeconds() is var now && Current.From < now && now < Current.To;

    public IEnumerable<int> Days => Current.Tasks.Select(task => task.Days).Distinct().Order();

    public string GetDayAwardIcon(int day) => Current.Icons[day]?.IconName ?? "";

    static CSCarnivalTaskCfgEntry? TaskOf(CSCarnivalSubTaskCfgEntry row) => Current.Tasks[(int)row.TaskID];

    static IEnumerable<CSCarnivalSubTaskCfgEntry> All(int day, bool gifts) =>
        Current.Rows.Where(row => IsGift(row) == gifts && TaskOf(row)?.Days == day);

    public string TitleOf(int day, bool gifts) => All(day, gifts).Select(TaskOf).FirstOrDefault()?.TaskTitle ?? "";

    /// <summary>What waits first, what was taken last.</summary>
    /// <param name="gifts">Offers instead of goals.</param>
    public IEnumerable<CSCarnivalSubTaskCfgEntry> RowsOf(int day, bool gifts) =>
        All(day, gifts)
            .OrderBy(row => IsTaken(row) || IsGift(row) && Left(row) == 0)
            .ThenBy(row => !IsDone(row))
            .ThenBy(row => (row.TaskID, row.TaskSubID));

    public static bool IsGift(CSCarnivalSubTaskCfgEntry row) => row.GiftBootyList.AwardItemCnt > 0;

    public int ProgressOf(CSCarnivalSubTaskCfgEntry row) => Current.Progress[(row.TaskID, row.TaskSubID)]?.Progress ?? 0;

    public bool IsDone(CSCarnivalSubTaskCfgEntry row) => Current.Progress[(row.TaskID, row.TaskSubID)] is { CompleteTime: not 0 };

    public bool IsTaken(CSCarnivalSubTaskCfgEntry row) => Current.Progress[(row.TaskID, row.TaskSubID)] is { HaveDrawn: not 0 };

    public int Left(CSCarnivalSubTaskCfgEntry row) => Math.Max(0, row.LimitCnt - (int)Current.Bought.GetValueOrDefault(row.GiftID));

    public IEnumerable<CSCarnivalTaskCntAwardEntry> Boxes => Current.Boxes;

    public bool TaskCntAwardIsTaked(int count) => Current.BoxesTaken.Contains((uint)count);

    // ---- red points
    public bool CheckSubTaskHasRed(CSCarnivalSubTaskCfgEntry row) =>
        TaskOf(row) is { } task
        && task.Days <= Current.Day
        && (IsGift(row) ? row.SalePrice == 0 && Left(row) > 0 : IsDone(row) && !IsTaken(row));

    public bool CheckDayHasRed(int day, bool gifts) => All(day, gifts).Any(CheckSubTaskHasRed);

    public bool CheckTypeHasRed(bool gifts) => Current.Rows.Any(row => IsGift(row) == gifts && CheckSubTaskHasRed(row));

    public bool CheckBoxRed() => Current.Boxes.Any(box => Current.Done >= box.TaskCnt && !TaskCntAwardIsTaked(box.TaskCnt));

    public bool ShowRed => CheckBoxRed() || Current.Rows.Any(CheckSubTaskHasRed);
}
