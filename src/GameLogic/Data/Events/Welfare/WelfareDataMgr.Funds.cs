namespace GameLogic;

/// <summary>What one day or level of a fund pays.</summary>
public sealed record FundStep(int At, CSBootyAwardList Awards, FundStateType State);

/// <summary>Bought once, it pays step by step.</summary>
public sealed class Fund
{
    IEnumerable<(int At, CSBootyAwardList Awards)> m_awards = [];
    readonly Dictionary<int, FundStateType> m_states = [];

    public CSFundParamConfig Param { get; private set; } = new();

    /// <summary>The day or the level that the player is at.</summary>
    public int Current { get; private set; }
    public bool IsBought { get; private set; }
    public IReadOnlyList<FundStep> Steps { get; private set; } = [];

    public void Describe(CSFundParamConfig param, IEnumerable<(int, CSBootyAwardList)> awards)
    {
        (Param, m_awards) = (param, [.. awards]);
        Read();
    }

    public void Tell(bool whole, bool bought, int current, IEnumerable<(int At, byte State)> states)
    {
        if (whole)
            m_states.Clear();
        foreach (var (at, state) in states)
            m_states[at] = (FundStateType)state;
        (IsBought, Current) = (bought, current);
        Read();
    }

    void Read() =>
        Steps = [
            .. m_awards.OrderBy(step => step.At).Select(step => new FundStep(step.At, step.Awards, m_states.GetValueOrDefault(step.At))),
        ];

    /// <summary>The entrance asks every second.</summary>
    bool Any(FundStateType state, bool other = false)
    {
        for (int i = 0; i < Steps.Count; i++)
            if (Steps[i].State == state != other)
                return true;
        return false;
    }

    public bool CanGetAward => Any(FundStateType.FUND_STATE_CAN);
    public bool IsAllRewarded => !Any(FundStateType.FUND_STATE_DONE, other: true);
}

// The funds: one pays for days, the other for levels.
public sealed partial class WelfareDataMgr
{
    sealed class FundPair
    {
        public readonly Fund Value = new(),
            Growth = new();
    }

    public Fund SuperValueFund => PerRole<FundPair>.Now.Value;
    public Fund GrowFund => PerRole<FundPair>.Now.Growth;

    public void Update(CSNotifySuperValueFundCfg m)
    {
        SuperValueFund.Describe(m.SuperFundParam, m.SuperValueFundCfg.Select(step => (step.LoginDay, step.BootyAwardList)));
        Windows.UpdateSuperValueFundCfg();
    }

    public void Update(CSNotifySuperValueFundData m)
    {
        SuperValueFund.Tell(
            m.IsTotal != 0,
            m.IsBuySuperValueFund != 0,
            m.CurrDayCnt,
            m.SuperValueFundData.Select(step => (step.LoginDay, step.State))
        );
        Windows.UpdateSuperValueFundData();
    }

    public void Update(CSNotifyGrowFundCfg m)
    {
        GrowFund.Describe(m.GrowFundParam, m.GrowFundCfg.Select(step => (step.RoleLevel, step.BootyAwardList)));
        Windows.UpdateGrowFundCfg();
    }

    public void Update(CSNotifyGrowFundData m)
    {
        GrowFund.Tell(m.IsTotal != 0, m.IsBuyGrowFund != 0, m.CurrRoleLevel, m.GrowFundData.Select(step => (step.RoleLevel, step.State)));
        Windows.UpdateGrowFundData();
    }

    internal static readonly News ValueFundNews = News.InRun(
            ActivityType.ACTIVITY_TYPE_SUPER_VALUE_FUND,
            FuncType.FUNC_TYPE_SUPER_VALUE_FUND
        ),
        GrowFundNews = News.InRun(ActivityType.ACTIVITY_TYPE_GROW_FUND, FuncType.FUNC_TYPE_GROW_FUND);

    public bool CheckCanOperateSuperValueFund() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_SUPER_VALUE_FUND) && SuperValueFund.CanGetAward;

    public bool CheckCanOperateGrowFund() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_GROW_FUND) && GrowFund.CanGetAward;

    public bool IsSuperValueFundSignEnd() => SuperValueFund.IsAllRewarded;

    public bool IsGrowFundSignEnd() => GrowFund.IsAllRewarded;
}
