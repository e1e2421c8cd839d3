namespace GameLogic;

/// <summary>The brave road: a score with boxes, a reward order with daily gifts, and trial tasks.</summary>
public sealed class BraveRoadDataMgr : BaseLogicSys<BraveRoadDataMgr>
{
    const int ActiveTask = (int)ActivityTaskType.BraveRoad,
        TrialTask = (int)ActivityTaskType.BraveTrial,
        TeamTask = (int)ActivityTaskType.TeamLiveness,
        DailyTask = (int)ActivityTaskType.Daily;
    const int All = 0,
        OnlyActive = 1,
        OnlyOrder = 2;

    sealed class State
    {
        public readonly KeyedList<uint, CSBraveRoadRewardOrderCfg> Gifts = new(gift => gift.GiftID);
        public readonly KeyedList<int, CSActiveAwardConfigEntry> Boxes = new(box => box.AwardLevel);
        public CSRewardOrderData? Order;
        public CSBraveRoadActiveData? Active;
        public CSBraveRoadParamCfg? Params;
        public CSBraveRoadModelConfig? Model;
        public uint StartTime,
            EndTime;
    }

    static State Current => PerRole<State>.Now;
    static ActivityTaskDataMgr Tasks => ActivityTaskDataMgr.Instance;
    static IBraveRoadUI UI => GameEvent.Get<IBraveRoadUI>();

    // ---- what the server tells

    public void UpdateBraveRoadData(CSBraveRoadData data)
    {
        if (data.IsAll is All or OnlyActive)
            Current.Active = data.BraveRoadActiveData;
        if (data.IsAll is All or OnlyOrder)
            Current.Order = data.RewardOrderData;
        if (data.IsAll == All)
            (Current.StartTime, Current.EndTime) = (data.ActivityStartTime, data.ActivityEndTime);
        UI.BraveDataUpdate();
    }

    public void UpdateActiveScoreRewardConfig(CSBraveRoadActiveAwardCfg cfg) => Current.Boxes.Update(false, cfg.CfgList.Take(cfg.Count));

    public void UpdateBraveRoadParamCfg(CSBraveRoadParamCfg cfg) => Current.Params = cfg;

    public void UpdateBraveModelConfig(CSBraveRoadModelConfig cfg) => Current.Model = cfg;

    public void UpdateTokenConfig(CSBraveRoadRewardOrderCfgData cfg)
    {
        Current.Gifts.Update(true, cfg.CfgList.Take(cfg.Count));
        UI.BraveTokenDataUpdate();
    }

    // ---- the activity

    public CSBraveRoadActiveData? GetBraveRoadActiveData() => Current.Active;

    public CSBraveRoadParamCfg? GetBraveParamCfg() => Current.Params;

    public CSBraveRoadModelConfig? GetBraveRoadModelConfig() => Current.Model;

    public uint GetActiveEndTime() => Current.EndTime;

    /// <summary>The first day is 1; each midnight begins the next.</summary>
    public int GetActiveOpenDay() => TimeUtil.GetSpanDay((int)Current.StartTime, TimeUtil.GetServerSeconds(), 0) + 1;

    // ---- score and boxes

    public List<CSActiveAwardConfigEntry> GetActiveAwardConfigEntries() => [.. Current.Boxes];

    public int MaxActiveScore() => Current.Boxes.Select(box => box.ActiveScore).DefaultIfEmpty().Max();

    public bool IsCanBuyActiveScore() => Current.Active?.ActiveScore < MaxActiveScore();

    public bool CurScoreRewardReceived(int activeLevel) =>
        Current.Active?.ActiveAwardList.Take(Current.Active.ActiveAwardCnt).Contains(activeLevel) == true;

    public bool CurScoreRewardCanReceive(int activeLevel) => BuyScoreAfterCanReceive(activeLevel, 0);

    public bool BuyScoreAfterCanReceive(int activeLevel, int buyScore) =>
        Current.Active is { } active
        && Current.Boxes[activeLevel] is { } box
        && !CurScoreRewardReceived(activeLevel)
        && active.ActiveScore + (long)buyScore >= box.ActiveScore;

    // ---- reward order

    public List<CSBraveRoadRewardOrderCfg> GetBraveTokenConfig() => [.. Current.Gifts];

    public CSBraveRoadRewardOrderCfg? GetTokenConfig(uint giftId) => Current.Gifts[giftId];

    public bool IsBuyToken() => Current.Order is { RewardOrderBuyTime: not 0 };

    public bool IsBuyDay(uint giftId) => GetTokenConfig(giftId) is { } gift && GetActiveOpenDay() >= gift.Days;

    IEnumerable<CSRewardOrderGiftEntry> Taken(uint giftId) =>
        Current.Order?.RewardOrderGiftList.Take(Current.Order.RewardOrderGiftCount).Where(gift => gift.GiftID == giftId) ?? [];

    public bool IsGetFreeTokenGift(uint giftId) => Taken(giftId).Any(gift => gift.IsGetFreeGift != 0);

    public int GetBuyCntGift(uint giftId) => Taken(giftId).FirstOrDefault()?.BuyCnt ?? 0;

    public bool IsLimitBuyGift(uint giftId) => GetTokenConfig(giftId) is { } gift && GetBuyCntGift(giftId) >= gift.Limit;

    // ---- tasks; teams and days have theirs in the same store

    public List<CSTaskConfigEntry>? GetTaskCfgList(int taskType) => Tasks.GetActivityTaskCfgByType(taskType, true);

    public CSTaskConfigEntry? GetTaskConfig(int taskType, int taskId) => Tasks.GetActivityTaskCfgByTypeAndId(taskType, taskId);

    public CSTaskEntry? GetTaskEntry(int taskType, uint taskId) => Tasks.GetActivityTaskDataByTypeAndId(taskType, (int)taskId);

    public bool CheckTaskReceive(int taskType, uint taskId) => Tasks.CheckTaskReceive(taskType, (int)taskId);

    public bool CheckTaskFinish(int taskType, int taskId) => Tasks.CheckTaskFinish(taskType, taskId);

    public bool CanGetTaskAwardByType(int taskType) =>
        Tasks
            .GetActivityTaskDataByType(taskType)
            ?.Exists(progress => progress.HaveDrawn == 0 && progress.CurProgress >= progress.MaxProgress) == true;

    public List<CSTaskConfigEntry>? GetActiveTaskConfigList() => GetTaskCfgList(ActiveTask);

    public CSTaskConfigEntry? GetActiveTaskConfig(int taskId) => GetTaskConfig(ActiveTask, taskId);

    public CSTaskEntry? GetActiveTaskEntry(uint taskId) => GetTaskEntry(ActiveTask, taskId);

    public List<CSTaskConfigEntry>? GetRoadTrialTaskConfigList() => GetTaskCfgList(TrialTask);

    public CSTaskConfigEntry? GetRoadTrialTaskCfg(uint taskId) => GetTaskConfig(TrialTask, (int)taskId);

    public CSTaskEntry? GetRoadTrialTaskEntry(uint taskId) => GetTaskEntry(TrialTask, taskId);

    public List<CSTaskConfigEntry>? GetTeamActiveTaskCfgList() => GetTaskCfgList(TeamTask);

    public CSTaskEntry? GetTeamActiveTaskEntry(uint taskId) => GetTaskEntry(TeamTask, taskId);

    public bool CanGetTeamActiveTaskAward() => CanGetTaskAwardByType(TeamTask);

    public List<CSTaskConfigEntry>? GetDailyTaskCfgList() => GetTaskCfgList(DailyTask);

    public CSTaskEntry? GetDailyTaskEntry(uint taskId) => GetTaskEntry(DailyTask, taskId);

    public bool CheckDailyTaskReceive(uint taskId) => CheckTaskReceive(DailyTask, taskId);

    public bool CheckDailyTaskFinish(int taskId) => CheckTaskFinish(DailyTask, taskId);

    public bool CanGetDailyTaskAward() => CanGetTaskAwardByType(DailyTask);

    // ---- red points, one for each tab

    public bool CheckActiveRed() => Current.Boxes.Any(box => CurScoreRewardCanReceive(box.AwardLevel)) || IsTaskDone(ActiveTask);

    public bool CheckTokenRed() => IsBuyToken() && Current.Gifts.Any(gift => IsBuyDay(gift.GiftID) && !IsGetFreeTokenGift(gift.GiftID));

    public bool CheckTrailRoadRed() => IsTaskDone(TrialTask);

    bool IsTaskDone(int taskType) =>
        Tasks
            .GetActivityTaskCfgByType(taskType, false)
            ?.Exists(task => CheckTaskFinish(taskType, task.TaskID) && !CheckTaskReceive(taskType, (uint)task.TaskID)) == true;
}
