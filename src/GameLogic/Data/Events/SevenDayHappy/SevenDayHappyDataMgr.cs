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

    static State S => PerRole<State>.Now;
    static IWelfareUI UI => GameEvent.Get<IWelfareUI>();

    // ---- news
    public void Update(CSNotifyCarnivalTaskCfg cfg)
    {
        S.Tasks.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayTaskCfgChange();
    }

    public void Update(CSNotifyCarnivalSubTaskCfg cfg)
    {
        S.Rows.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDaySubTaskCfgChange();
    }

    public void Update(CSNotifyCarnivalTaskCntAwardCfg cfg)
    {
        S.Boxes.Update(true, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayTaskCntAwardCfgChange();
    }

    public void Update(CSNotifyCarnivalIconCfg cfg)
    {
        S.Icons.Update(false, cfg.CfgList.Take(cfg.CfgCnt));
        UI.OnSevenDayIconCfgChange();
    }

    public void Update(CSNotifyCarnivalTaskData data)
    {
        S.Done = data.TaskProgressCnt;
        S.Day = data.ActDayIdx;
        S.From = data.ActOpenTime;
        S.To = data.ActEndTime;
        if (data.FullList == 1)
        {
            S.Bought.Clear();
            S.BoxesTaken.Clear();
        }
        S.Progress.Update(data.FullList == 1, data.TaskList.Take(data.TaskCnt));
        foreach (var gift in data.GiftRecord.Take(data.GiftCnt))
            S.Bought[gift.GiftID] = gift.BuyCnt;
        foreach (var box in data.AwardRecord.Take((int)data.AwardCnt))
            if (box.HaveDrawn != 0)
                S.BoxesTaken.Add(box.TaskCnt);
        UI.CheckSevenDayEntrance();
        UI.OnSevenDayDataChange();
    }

    // ---- the event
    public long EndTime => S.To;
    public uint CurDay => S.Day;
    public int TaskCompleteCnt => S.Done;

    public bool CheckActivityIsOpen() => TimeUtil.GetServerSeconds() is var now && S.From < now && now < S.To;

    public IEnumerable<int> Days => S.Tasks.Select(task => task.Days).Distinct().Order();

    public string GetDayAwardIcon(int day) => S.Icons[day]?.IconName ?? "";

    /// <param name="type">1: goals, 2: offers.</param>
    public CSCarnivalTaskCfgEntry? TaskOf(int day, int type) => S.Tasks.FirstOrDefault(task => task.Days == day && task.Type == type);

    /// <summary>What waits first, what was taken last.</summary>
    public IEnumerable<CSCarnivalSubTaskCfgEntry> RowsOf(CSCarnivalTaskCfgEntry task) =>
        S
            .Rows.Where(row => row.TaskID == task.TaskID)
            .OrderBy(row => IsTaken(row) || IsGift(row) && Left(row) == 0)
            .ThenBy(row => !IsDone(row))
            .ThenBy(row => row.TaskSubID);

    public static bool IsGift(CSCarnivalSubTaskCfgEntry row) => row.GiftBootyList.AwardItemCnt > 0;

    public int ProgressOf(CSCarnivalSubTaskCfgEntry row) => S.Progress[(row.TaskID, row.TaskSubID)]?.Progress ?? 0;

    public bool IsDone(CSCarnivalSubTaskCfgEntry row) => S.Progress[(row.TaskID, row.TaskSubID)] is { CompleteTime: not 0 };

    public bool IsTaken(CSCarnivalSubTaskCfgEntry row) => S.Progress[(row.TaskID, row.TaskSubID)] is { HaveDrawn: not 0 };

    public int Left(CSCarnivalSubTaskCfgEntry row) => Math.Max(0, row.LimitCnt - (int)S.Bought.GetValueOrDefault(row.GiftID));

    public IEnumerable<CSCarnivalTaskCntAwardEntry> Boxes => S.Boxes;

    public bool TaskCntAwardIsTaked(int count) => S.BoxesTaken.Contains((uint)count);

    // ---- red points
    public bool CheckSubTaskHasRed(CSCarnivalSubTaskCfgEntry row) =>
        S.Tasks[(int)row.TaskID] is { } task
        && task.Days <= S.Day
        && (IsGift(row) ? row.SalePrice == 0 && Left(row) > 0 : IsDone(row) && !IsTaken(row));

    public bool CheckTaskHasRed(CSCarnivalTaskCfgEntry? task) =>
        task != null && S.Rows.Any(row => row.TaskID == task.TaskID && CheckSubTaskHasRed(row));

    public bool CheckTypeHasRed(int type) => S.Tasks.Any(task => task.Type == type && CheckTaskHasRed(task));

    public bool CheckBoxRed() => S.Boxes.Any(box => S.Done >= box.TaskCnt && !TaskCntAwardIsTaked(box.TaskCnt));

    public bool ShowRed => CheckBoxRed() || S.Rows.Any(CheckSubTaskHasRed);
}
