namespace GameLogic;

/// <summary>The rack of lucky bags as the server tells it: what may lie in each, what does, and who has won.</summary>
public sealed class TimeLuckDataMgr : BaseLogicSys<TimeLuckDataMgr>
{
    static IDiyTreasuryUI Windows => GameEvent.Get<IDiyTreasuryUI>();

    readonly Dictionary<uint, uint> m_filled = [];
    readonly Dictionary<uint, CSTimeLuckProgressEntry> m_progress = [];
    CSNotifyTimeLuckActCfg m_cfg = new();
    CSNotifyGlobalTimeLuckActData m_winners = new();
    uint m_lastFree;

    /// <summary>Opened by the player so far.</summary>
    public uint AllLotteryCnt { get; private set; }

    /// <summary>Opened since the last golden one.</summary>
    public uint LuckValue { get; private set; }

    /// <summary>The player has never been there.</summary>
    public bool IsFirstOpen { get; private set; }

    public override void OnRoleLogout()
    {
        m_cfg = new();
        m_winners = new();
        m_lastFree = 0;
        AllLotteryCnt = 0;
        LuckValue = 0;
        IsFirstOpen = false;
        m_filled.Clear();
        m_progress.Clear();
    }

    // ---- news
    public void Update(CSNotifyTimeLuckActCfg push)
    {
        m_cfg = push;
        Windows.RefreshTimeLuckDataInfo();
    }

    public void Update(CSNotifyTimeLuckActData push)
    {
        m_lastFree = push.LastFreeTime;
        LuckValue = push.LuckValue;
        AllLotteryCnt = push.AllLotteryCnt;
        IsFirstOpen = push.IsClick == 0;
        if (push.IsTotal == 1)
        {
            m_filled.Clear();
            m_progress.Clear();
        }
        foreach (var bag in push.BaseDataList.Take((int)push.BaseDataCnt))
            m_filled[bag.GridID] = bag.BootyID;
        foreach (var box in push.ProgressAwardDataList.Take((int)push.ProgressAwardDataCnt))
            m_progress[box.LotteryCnt] = box;
        Windows.RefreshTimeLuckDataInfo();
    }

    public void Update(CSNotifyGlobalTimeLuckActData push)
    {
        m_winners = push;
        Windows.RefreshTimeLuckGlobalDataInfo();
    }

    // ---- bags
    public IEnumerable<CSTimeLuckActBaseCfgEntry> Bags => m_cfg.BaseCfgList.Take((int)m_cfg.BaseCfgCnt);
    public IReadOnlyDictionary<uint, uint> Filled => m_filled;

    /// <summary>What may lie in a bag.</summary>
    public IEnumerable<CSTimeLuckActBootyAwardEntry> Fillings(CSTimeLuckActBaseCfgEntry bag) =>
        m_cfg.AwardPoolCfgList.Take((int)m_cfg.AwardPoolCfgCnt).FirstOrDefault(pool => pool.AwardPoolID == bag.AwardPoolID) is { } pool
            ? pool.BootyAwardCfgList.Take((int)pool.BootyAwardCfgCnt)
            : [];

    /// <summary>Null: it is empty.</summary>
    public CSBootyAwardItem? Prize(CSTimeLuckActBaseCfgEntry bag, IReadOnlyDictionary<uint, uint> filled) =>
        filled.TryGetValue(bag.GridID, out uint id)
            ? Fillings(bag).FirstOrDefault(filling => filling.BootyID == id)?.BootyAwardList.AwardItem.FirstOrDefault()
            : null;

    // ---- draws
    public DrawPrice Price =>
        m_cfg.LotteryTypeCfgList is [var one, var many, ..]
            ? new((uint)one.ItemID, (CurrencyType)one.MoneyType, (uint)one.MoneyCnt, (uint)many.MoneyCnt, many.LotteryCnt)
            : default;
    public uint NextFree => m_lastFree + m_cfg.FreeTimeInerval;

    public bool CheckIsFreeTime() => m_cfg.FreeTimeInerval > 0 && NextFree <= TimeUtil.GetServerSeconds();

    public IEnumerable<CSTimeLuckProgressCfgEntry> Boxes => m_cfg.ProgressAwardCfgList.Take((int)m_cfg.ProgressAwardCfgCnt);

    public bool IsTaken(uint count) => m_progress.GetValueOrDefault(count) is { HaveReceive: 1 };

    bool CanTake(uint count) => m_progress.GetValueOrDefault(count) is { CompleteTime: not 0, HaveReceive: 0 };

    public bool CheckHaveAwardCanGet() =>
        CheckIsFreeTime() && Game.IsOpen(ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT) || Boxes.Any(box => CanTake(box.LotteryCnt));

    /// <summary>Of all players, newest last.</summary>
    public IReadOnlyList<CSGlobalTimeLuckActDataEntry> Winners =>
        [.. m_winners.GlobalDataList.Take((int)m_winners.GlobalDataCnt).Where(winner => winner.AwardList.AwardItemCnt > 0)];
}
