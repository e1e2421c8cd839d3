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

    static State Current => PerRole<State>.Now;

    public CSNotifyReturnDiamondActData Data => Current.Data;
    public uint MaxReturnDiamond => Current.Cfg.MaxReturnDiamond;
    public uint AwardFeedbackTicketNeedDiamond => Current.Cfg.AwardFeedbackTicketNeedDiamond;
    public CSBootyAwardItem? FeedbackAward => Current.Cfg.FeedbackBootyAwardList.AwardItem.FirstOrDefault();

    /// <summary>From the smallest sum on.</summary>
    public IReadOnlyList<CSReturnDiamondActRatioConfig> Steps => Current.Steps;

    public void UpdateCfg(CSNotifyReturnDiamondActConfig cfg)
    {
        Current.Cfg = cfg;
        Current.Steps = [.. cfg.RatioCfgList.OrderBy(step => step.ChargeMoney)];
        GameEvent.Get<IWelfareUI>().OnXianYuHuiKuiChange();
    }

    public void UpdateData(CSNotifyReturnDiamondActData data)
    {
        Current.Data = data;
        GameEvent.Get<IWelfareUI>().OnXianYuHuiKuiChange();
    }

    /// <summary>null: not even the first is reached.</summary>
    public CSReturnDiamondActRatioConfig? CurStep => Steps.LastOrDefault(step => step.ChargeMoney <= Current.Data.ChargeRMB);

    /// <summary>null: more does not come back.</summary>
    public CSReturnDiamondActRatioConfig? NextStep => Steps.FirstOrDefault(step => step.ChargeMoney > Current.Data.ChargeRMB);

    /// <summary>How many times the award can be taken now.</summary>
    public int CanTakeAwardCnt =>
        Current.Cfg.AwardFeedbackTicketNeedDiamond is > 0 and var need
            ? Math.Max(0, (int)(Current.Data.ChargeDiamond / need) - Current.Data.AwardFeedbackTicketTimes)
            : 0;

    public bool CheckCanTake() => CanTakeAwardCnt > 0;

    public bool ReturnDiamondMax() => Current.Data.ReturnDiamond >= Current.Cfg.MaxReturnDiamond;
}
