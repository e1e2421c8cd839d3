namespace GameLogic;

/// <summary>How much comes back of what is spent, and what top-ups bring besides.</summary>
public sealed class XianYuHuiKuiDataMgr : Singleton<XianYuHuiKuiDataMgr>
{
    sealed class State
    {
        public CSNotifyReturnDiamondActConfig Cfg = new();
        public CSNotifyReturnDiamondActData Data = new();
        public IReadOnlyList<CSReturnDiamondActRatioConfig> Steps = [];
    }

    static State S => PerRole<State>.Now;

    public CSNotifyReturnDiamondActData Data => S.Data;
    public uint MaxReturnDiamond => S.Cfg.MaxReturnDiamond;
    public uint AwardFeedbackTicketNeedDiamond => S.Cfg.AwardFeedbackTicketNeedDiamond;
    public CSBootyAwardItem? FeedbackAward => S.Cfg.FeedbackBootyAwardList.AwardItem.FirstOrDefault();

    /// <summary>From the smallest sum on.</summary>
    public IReadOnlyList<CSReturnDiamondActRatioConfig> Steps => S.Steps;

    public void UpdateCfg(CSNotifyReturnDiamondActConfig cfg)
    {
        S.Cfg = cfg;
        S.Steps = [.. cfg.RatioCfgList.OrderBy(step => step.ChargeMoney)];
        GameEvent.Get<IWelfareUI>().OnXianYuHuiKuiChange();
    }

    public void UpdateData(CSNotifyReturnDiamondActData data)
    {
        S.Data = data;
        GameEvent.Get<IWelfareUI>().OnXianYuHuiKuiChange();
    }

    /// <summary>null: not even the first is reached.</summary>
    public CSReturnDiamondActRatioConfig? CurStep => Steps.LastOrDefault(step => step.ChargeMoney <= S.Data.ChargeRMB);

    /// <summary>null: more does not come back.</summary>
    public CSReturnDiamondActRatioConfig? NextStep => Steps.FirstOrDefault(step => step.ChargeMoney > S.Data.ChargeRMB);

    /// <summary>How many times the award can be taken now.</summary>
    public int CanTakeAwardCnt =>
        S.Cfg.AwardFeedbackTicketNeedDiamond is > 0 and var need
            ? Math.Max(0, (int)(S.Data.ChargeDiamond / need) - S.Data.AwardFeedbackTicketTimes)
            : 0;

    public bool CheckCanTake() => CanTakeAwardCnt > 0;

    public bool ReturnDiamondMax() => S.Data.ReturnDiamond >= S.Cfg.MaxReturnDiamond;
}
