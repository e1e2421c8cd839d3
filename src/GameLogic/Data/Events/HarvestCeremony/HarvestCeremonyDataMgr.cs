namespace GameLogic;

/// <summary>The harvest as the server tells it: the wreath, days with a top-up, the market, and two lists of tasks.</summary>
public sealed class HarvestCeremonyDataMgr : Singleton<HarvestCeremonyDataMgr>
{
    public const int OfferingTasks = 3,
        EchoTasks = 4;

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

    static State S => PerRole<State>.Now;
    static ActivityTaskDataMgr Tasks => ActivityTaskDataMgr.Instance;

    static void Tell() => GameEvent.Get<IHarvestCeremonyUI>().HarvestAllDataUpdate();

    // ---- news
    public void UpdateHarvestAltarParamCfg(CSHarvestAltarParamCfg push)
    {
        S.Param = push;
        Tell();
    }

    public void UpdateLotteryCellCfg(CSHarvestLotteryCellCfg push)
    {
        S.Cells = [.. push.CfgList.Take((int)push.Count)];
        Tell();
    }

    public void UpdateHarvestAccChargeCfg(CSHarvestAccChargeCfgData push)
    {
        S.Days = [.. push.CfgList.Take(push.Count)];
        Tell();
    }

    public void UpdateAltarMarketConfig(CSHarvestAltarMarketCfgData push)
    {
        S.Market = [.. push.CfgList.Take(push.Count)];
        Tell();
    }

    /// <summary>Everything, or only the market, the wreath or the days.</summary>
    public void UpdateHarvestData(CSNotifyHarvestData push)
    {
        const uint all = 0,
            market = 1,
            wreath = 2,
            days = 3;
        if (push.CSDataType == all)
        {
            S.SubId = push.ActivitySubID;
            S.Bought.Clear();
            S.Charges.Clear();
        }
        if (push.CSDataType is all or market)
            foreach (var goods in push.HarvestAltarMarket.ItemList.Take(push.HarvestAltarMarket.Count))
                S.Bought[goods.ID] = goods.BuyCnt;
        if (push.CSDataType is all or wreath)
            S.Lottery = push.HarvestLotteryData;
        if (push.CSDataType is all or days)
        {
            foreach (var day in push.HarvestAltarChargeData.ChargeList.Take(push.HarvestAltarChargeData.Count))
                S.Charges[(int)day.Day] = day;
            S.HasLast = push.HarvestAltarChargeData.IsDrawBigAward != 0;
        }
        Tell();
    }

    /// <summary>Called when task data arrive.</summary>
    public void UpdateStage()
    {
        if (Tasks.GetActivityTaskStageByType(EchoTasks) is [.., var last])
            S.EchoStage = last.TaskStage;
        GameEvent.Get<IHarvestCeremonyUI>().TaskDataUpdate();
    }

    /// <summary>From 1, by the server's midnight: it tells of each day that has begun.</summary>
    public int GetCurrentDay() => S.Charges.Keys.DefaultIfEmpty(1).Max();

    // ---- the wreath
    public CSHarvestAltarParamCfg Param => S.Param;
    public IReadOnlyList<CSHarvestLotteryCellEntry> LotteryCellCfg => S.Cells;
    public CSHarvestLotteryData LotteryData => S.Lottery;
    public uint Ear => (uint)S.Param.HarvestItemID;
    public int Convertible => S.Param.HarvestConvertStandard == 0 ? 0 : (int)(S.Lottery.UnConvertCharge / S.Param.HarvestConvertStandard);

    // ---- days with a top-up
    public CSHarvestChargeEntry? GetDairyChargeEntry(int day) => S.Charges.GetValueOrDefault(day);

    public bool IsReached(CSHarvestAccChargeConfig day) => GetDairyChargeEntry(day.Days)?.DayCharge >= day.AccCharge;

    public bool IsTaken(CSHarvestAccChargeConfig day) => GetDairyChargeEntry(day.Days)?.IsDraw > 0;

    /// <summary>What can be taken comes first, what was taken last.</summary>
    public IEnumerable<CSHarvestAccChargeConfig> GetDairyChargeTaskCfg() =>
        S.Days.OrderBy(IsTaken).ThenBy(day => !IsReached(day)).ThenBy(day => day.Days);

    public int GetChargeDays() => S.Days.Count(IsReached);

    public bool IsDrawBigAward => S.HasLast;

    public bool IsCanGetBigReward() => S.Days.Count > 0 && !S.HasLast && GetChargeDays() >= S.Param.HarvestAccChargeDays;

    // ---- the market
    public int MaxPeriod => S.Market.Select(goods => goods.Period).DefaultIfEmpty(1).Max();

    public IEnumerable<CSHarvestAltarMarketCfgEntry> GetHarvestAltarMarketCfgPastLst(int period) =>
        S.Market.Where(goods => goods.Period == period);

    public int GetBought(int goods) => S.Bought.GetValueOrDefault(goods);

    // ---- tasks
    public int GetCurEchoTaskStage() => S.EchoStage;

    public int ActiveSubId => (int)S.SubId;

    static bool IsDone(CSTaskConfigEntry task) =>
        Tasks.GetActivityTaskDataByTypeAndId(task.TaskType, task.TaskID) is { CompleteTime: not 0 };

    /// <summary>What can be taken comes first, what was taken last.</summary>
    public IEnumerable<CSTaskConfigEntry> GetTaskConfig(int type) =>
        (Tasks.GetActivityTaskCfgByType(type, false) ?? [])
            .OrderBy(task => Tasks.CheckTaskReceive(type, task.TaskID))
            .ThenBy(task => !Tasks.CheckTaskComplete(type, task.TaskID))
            .ThenBy(task => task.TaskID);

    public IEnumerable<CSTaskConfigEntry> GetEchoTaskCfg() => GetTaskConfig(EchoTasks).Where(task => task.TaskStage == S.EchoStage);

    /// <summary>All of this stage are done, and there is another one.</summary>
    public bool CheckEchoTaskIsComplete() =>
        GetTaskConfig(EchoTasks).Any(task => task.TaskStage == S.EchoStage + 1) && GetEchoTaskCfg().All(IsDone);

    public bool CheckCanGetEchoTaskLst() => GetEchoTaskCfg().Any(task => Tasks.CheckTaskComplete(EchoTasks, task.TaskID));

    // ---- what calls
    public bool CheckOfferRed() =>
        Ear != 0
        && (
            Ui.Have(Ear) > 0
            || Convertible > 0
            || GetTaskConfig(OfferingTasks).Any(task => Tasks.CheckTaskComplete(OfferingTasks, task.TaskID))
        );

    public bool CheckAegisRed() => IsCanGetBigReward() || S.Days.Any(day => IsReached(day) && !IsTaken(day));

    public bool CheckEchoRed() => CheckCanGetEchoTaskLst() || CheckEchoTaskIsComplete();

    /// <summary>Other goods each day.</summary>
    internal static readonly News Market = News.Marked(RedNodeType.RedNodeTypeClickHarvestMarket);
}
