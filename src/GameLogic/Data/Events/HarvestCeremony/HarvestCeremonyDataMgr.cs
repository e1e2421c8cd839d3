namespace GameLogic;

/// <summary>The harvest as the server tells it: the wreath, days with a top-up, the market, and two lists of tasks.</summary>
public sealed class HarvestCeremonyDataMgr : Singleton<HarvestCeremonyDataMgr>
{
    public const int OfferingTasks = (int)ActivityTaskType.HarvestOffering,
        EchoTasks = (int)ActivityTaskType.HarvestEcho;

    sealed class State
    {
        public CSHarvestAltarParamCfg Param = new();
        public List<CSHarvestLotteryCellEntry> Cells = [];
        public List<CSHarvestAccChargeConfig> Days = [];
        public List<CSHarvestAltarMarketCfgEntry> Market = [];
        public uint SubId;
        public CSHarvestLotteryData Lottery = new();
        public readonly Dictionary<int, int> Bought = [];
        public readonly Dictionary<int, CSHarvestChargeEntry> Charges = [];
        public bool HasLast;
        public int EchoStage;
    }

    static State Current => PerRole<State>.Now;
    static ActivityTaskDataMgr Tasks => ActivityTaskDataMgr.Instance;

    static void Tell() => GameEvent.Get<IHarvestCeremonyUI>().HarvestAllDataUpdate();

    // ---- news
    public void UpdateHarvestAltarParamCfg(CSHarvestAltarParamCfg push)
    {
        Current.Param = push;
        Tell();
    }

    public void UpdateLotteryCellCfg(CSHarvestLotteryCellCfg push)
    {
        Current.Cells = [.. push.CfgList.Take((int)push.Count)];
        Tell();
    }

    public void UpdateHarvestAccChargeCfg(CSHarvestAccChargeCfgData push)
    {
        Current.Days = [.. push.CfgList.Take(push.Count)];
        Tell();
    }

    public void UpdateAltarMarketConfig(CSHarvestAltarMarketCfgData push)
    {
        Current.Market = [.. push.CfgList.Take(push.Count)];
        Tell();
    }

    /// <summary>Everything, or only the market, the wreath or the days.</summary>
    public void UpdateHarvestData(CSNotifyHarvestData push)
    {
        var part = (HarvestDataType)push.CSDataType;
        if (part == HarvestDataType.All)
        {
            Current.SubId = push.ActivitySubID;
            Current.Bought.Clear();
            Current.Charges.Clear();
        }
        if (part is HarvestDataType.All or HarvestDataType.Market)
            foreach (var goods in push.HarvestAltarMarket.ItemList.Take(push.HarvestAltarMarket.Count))
                Current.Bought[goods.ID] = goods.BuyCnt;
        if (part is HarvestDataType.All or HarvestDataType.Lottery)
            Current.Lottery = push.HarvestLotteryData;
        if (part is HarvestDataType.All or HarvestDataType.Charge)
        {
            foreach (var day in push.HarvestAltarChargeData.ChargeList.Take(push.HarvestAltarChargeData.Count))
                Current.Charges[(int)day.Day] = day;
            Current.HasLast = push.HarvestAltarChargeData.IsDrawBigAward != 0;
        }
        Tell();
    }

    /// <summary>Called when task data arrive.</summary>
    public void UpdateStage()
    {
        if (Tasks.GetActivityTaskStageByType(EchoTasks) is [.., var last])
            Current.EchoStage = last.TaskStage;
        GameEvent.Get<IHarvestCeremonyUI>().TaskDataUpdate();
    }

    /// <summary>From 1, by the server's midnight: it tells of each day that has begun.</summary>
    public int GetCurrentDay() => Current.Charges.Keys.DefaultIfEmpty(1).Max();

    // ---- the wreath
    public CSHarvestAltarParamCfg Param => Current.Param;
    public IReadOnlyList<CSHarvestLotteryCellEntry> LotteryCellCfg => Current.Cells;
    public CSHarvestLotteryData LotteryData => Current.Lottery;
    public uint Ear => (uint)Current.Param.HarvestItemID;
    public int Convertible =>
        Current.Param.HarvestConvertStandard == 0 ? 0 : (int)(Current.Lottery.UnConvertCharge / Current.Param.HarvestConvertStandard);

    // ---- days with a top-up
    public CSHarvestChargeEntry? GetDairyChargeEntry(int day) => Current.Charges.GetValueOrDefault(day);

    public bool IsReached(CSHarvestAccChargeConfig day) => GetDairyChargeEntry(day.Days)?.DayCharge >= day.AccCharge;

    public bool IsTaken(CSHarvestAccChargeConfig day) => GetDairyChargeEntry(day.Days)?.IsDraw > 0;

    /// <summary>What can be taken comes first, what was taken last.</summary>
    public IEnumerable<CSHarvestAccChargeConfig> GetDairyChargeTaskCfg() =>
        Current.Days.OrderBy(IsTaken).ThenBy(day => !IsReached(day)).ThenBy(day => day.Days);

    public int GetChargeDays() => Current.Days.Count(IsReached);

    public bool IsDrawBigAward => Current.HasLast;

    public bool IsCanGetBigReward() => Current.Days.Count > 0 && !Current.HasLast && GetChargeDays() >= Current.Param.HarvestAccChargeDays;

    // ---- the market
    public int MaxPeriod => Current.Market.Select(goods => goods.Period).DefaultIfEmpty(1).Max();

    public IEnumerable<CSHarvestAltarMarketCfgEntry> GetHarvestAltarMarketCfgPastLst(int period) =>
        Current.Market.Where(goods => goods.Period == period);

    public int GetBought(int goods) => Current.Bought.GetValueOrDefault(goods);

    // ---- tasks
    public int GetCurEchoTaskStage() => Current.EchoStage;

    public int ActiveSubId => (int)Current.SubId;

    static bool IsDone(CSTaskConfigEntry task) =>
        Tasks.GetActivityTaskDataByTypeAndId(task.TaskType, task.TaskID) is { CompleteTime: not 0 };

    /// <summary>What can be taken comes first, what was taken last.</summary>
    public IEnumerable<CSTaskConfigEntry> GetTaskConfig(int type) =>
        (Tasks.GetActivityTaskCfgByType(type, false) ?? [])
            .OrderBy(task => Tasks.CheckTaskReceive(type, task.TaskID))
            .ThenBy(task => !Tasks.CheckTaskComplete(type, task.TaskID))
            .ThenBy(task => task.TaskID);

    public IEnumerable<CSTaskConfigEntry> GetEchoTaskCfg() => GetTaskConfig(EchoTasks).Where(task => task.TaskStage == Current.EchoStage);

    /// <summary>All of this stage are done, and there is another one.</summary>
    public bool CheckEchoTaskIsComplete() =>
        GetTaskConfig(EchoTasks).Any(task => task.TaskStage == Current.EchoStage + 1) && GetEchoTaskCfg().All(IsDone);

    public bool CheckCanGetEchoTaskLst() => GetEchoTaskCfg().Any(task => Tasks.CheckTaskComplete(EchoTasks, task.TaskID));

    // ---- what calls
    public bool CheckOfferRed() =>
        Ear != 0
        && (
            Game.Have(Ear) > 0
            || Convertible > 0
            || GetTaskConfig(OfferingTasks).Any(task => Tasks.CheckTaskComplete(OfferingTasks, task.TaskID))
        );

    public bool CheckAegisRed() => IsCanGetBigReward() || Current.Days.Any(day => IsReached(day) && !IsTaken(day));

    public bool CheckEchoRed() => CheckCanGetEchoTaskLst() || CheckEchoTaskIsComplete();

    /// <summary>Other goods each day.</summary>
    internal static readonly News Market = News.Marked(RedNodeType.RedNodeTypeClickHarvestMarket);
}
