namespace GameLogic;

/// <summary>The Immortal Fair as the server tells it: visits, tasks, arrows and packs.</summary>
public sealed class ImmortalCelebrationDataMgr : DataCenterModule<ImmortalCelebrationDataMgr>
{
    static IImmortalCelebrationUI Windows => GameEvent.Get<IImmortalCelebrationUI>();

    public CSNotifyXianJieActSignCfg SignCfg { get; private set; } = new();
    public CSNotifyXianJieActTaskCfg TaskCfg { get; private set; } = new();
    public CSNotifyXianJieActArcheryCfg ArcheryCfg { get; private set; } = new();
    public CSNotifyXianJieActGiftCfg GiftCfg { get; private set; } = new();
    CSNotifyXianJieActSignData m_signData = new();
    CSNotifyXianJieActTaskData m_taskData = new();
    CSNotifyXianJieActArcheryData m_archeryData = new();
    CSNotifyXianJieActGiftData m_giftData = new();

    public long ActOpenTime { get; private set; }
    public long ActEndTime { get; private set; }
    public uint ActSignCurrentDay => m_signData.Day;

    /// <summary>Of all arrows.</summary>
    public uint ArcheryScore => m_archeryData.Score;

    /// <summary>Of the last arrow, and what it won.</summary>
    public uint Score { get; private set; }
    public CSBootyAwardList? ArcheryAwardList { get; private set; }

    public override void OnRoleLogout()
    {
        SignCfg = new();
        TaskCfg = new();
        ArcheryCfg = new();
        GiftCfg = new();
        m_signData = new();
        m_taskData = new();
        m_archeryData = new();
        m_giftData = new();
        ActOpenTime = 0;
        ActEndTime = 0;
        Score = 0;
        ArcheryAwardList = null;
    }

    // ---- news
    public void Update(CSNotifyXianJieActSignCfg push) => SignCfg = push;

    public void Update(CSNotifyXianJieActTaskCfg push) => TaskCfg = push;

    public void Update(CSNotifyXianJieActArcheryCfg push) => ArcheryCfg = push;

    public void Update(CSNotifyXianJieActGiftCfg push) => GiftCfg = push;

    public void Update(CSNotifyXianJieActSignData push)
    {
        (m_signData, ActOpenTime, ActEndTime) = (push, push.ActOpenTime, push.ActEndTime);
        Windows.OnImmortalCelebrationSignDataChanged();
    }

    public void Update(CSNotifyXianJieActTaskData push)
    {
        (m_taskData, ActOpenTime, ActEndTime) = (push, push.ActOpenTime, push.ActEndTime);
        Windows.OnImmortalCelebrationTaskDataChanged();
    }

    public void Update(CSNotifyXianJieActArcheryData push)
    {
        (m_archeryData, ActOpenTime, ActEndTime) = (push, push.ActOpenTime, push.ActEndTime);
        Windows.OnImmortalCelebrationArcheryDataChanged();
    }

    public void Update(CSNotifyXianJieActGiftData push)
    {
        (m_giftData, ActOpenTime, ActEndTime) = (push, push.ActOpenTime, push.ActEndTime);
        Windows.OnImmortalCelebrationGiftDataChanged();
    }

    public void UpdateArcheryOneShot(CSBootyAwardList awards, uint score)
    {
        (ArcheryAwardList, Score) = (awards, score);
        Windows.StartShotArrowAnimation();
    }

    public bool IsImmortalCelebrationOpen() => TimeUtil.GetServerSeconds() is var now && ActOpenTime < now && now < ActEndTime;

    // ---- visits
    public IEnumerable<CSXianJieActSignCfgEntry> Visits => SignCfg.ConfigList.Take((int)SignCfg.ConfigCnt);

    public bool IsSignAwarded(uint day) =>
        m_signData.DataList.Take((int)m_signData.DataCnt).Any(entry => entry.Days == day && entry.HaveDrawn == 1);

    public bool IsSignAwardAchieve(uint day) => ActSignCurrentDay >= day;

    public bool IsAwardCurrentDay(uint day) => ActSignCurrentDay == day;

    public bool CheckSevenSignRedPoint() => Visits.Any(visit => IsAwardCurrentDay(visit.Days) && !IsSignAwarded(visit.Days));

    /// <summary>It can still be made up for.</summary>
    public bool HasMissedDay
    {
        get
        {
            for (int i = 0; i < SignCfg.ConfigCnt; i++) // asked every second
                if (SignCfg.ConfigList[i].Days < ActSignCurrentDay && !IsSignAwarded(SignCfg.ConfigList[i].Days))
                    return true;
            return false;
        }
    }

    // ---- tasks
    public CSXianJieActTaskDataEntry? GetTaskEntry(uint stage, uint taskId) =>
        m_taskData.DataList.Take((int)m_taskData.DataCnt).FirstOrDefault(entry => entry.Stage == stage && entry.TaskID == taskId);

    static bool IsDone(CSXianJieActTaskCfgEntry task, CSXianJieActTaskDataEntry? state) => state?.Progress >= task.MaxProgress;

    public bool CanTake(CSXianJieActTaskCfgEntry task) =>
        GetTaskEntry(task.Stage, task.TaskID) is { HaveDrawn: 0 } state && IsDone(task, state);

    /// <summary>Those of the stages reached: what can be taken first, what was taken last.</summary>
    public IEnumerable<CSXianJieActTaskCfgEntry> DisplayTaskCfgList =>
        TaskCfg
            .CfgList.Take((int)TaskCfg.CfgCnt)
            .Where(task => task.Stage <= m_taskData.Stage)
            .OrderBy(task => GetTaskEntry(task.Stage, task.TaskID)?.HaveDrawn == 1)
            .ThenBy(task => !CanTake(task))
            .ThenBy(task => task.TaskID);

    public bool CheckTaskRedPoint() => DisplayTaskCfgList.Any(CanTake);

    // ---- arrows
    public IEnumerable<CSXianJieActScoreRewardCfgEntry> Boxes => ArcheryCfg.RewardCfgList.Take((int)ArcheryCfg.RewardCfgCnt);

    public bool IsReceived(uint score) =>
        m_archeryData.DataList.Take((int)m_archeryData.DataCnt).Any(entry => entry.ScoreCnt == score && entry.HaveDrawn == 1);

    public uint ArrowsAShot => Math.Max(1, ArcheryCfg.ArcheryCount);

    public bool CheckHaveShotArrow() => ArcheryCfg.ArcheryType != 0 && Game.Have(ArcheryCfg.ArcheryType) >= ArrowsAShot;

    public bool CheckShotArrowRedPoint() =>
        CheckHaveShotArrow() || Boxes.Any(box => ArcheryScore >= box.ScoreCnt && !IsReceived(box.ScoreCnt));

    // ---- packs
    public IEnumerable<CSXianJieActGiftCfgEntry> Gifts => GiftCfg.CfgList.Take((int)GiftCfg.CfgCnt);

    public uint Left(CSXianJieActGiftCfgEntry gift) =>
        gift.LimitCnt
        - Math.Min(
            gift.LimitCnt,
            m_giftData.DataList.Take((int)m_giftData.DataCnt).FirstOrDefault(entry => entry.GiftID == gift.GiftID)?.BuyCnt ?? 0
        );

    public bool CheckGiftRedPoint() => Gifts.Any(gift => gift.SalePrice == 0 && Left(gift) > 0);
}
