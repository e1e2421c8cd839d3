namespace GameLogic;

/// <summary>The cat: the next stake, what it may become, and how it went for others.</summary>
public sealed class ZhaoCaiActDataMgr : BaseLogicSys<ZhaoCaiActDataMgr>
{
    sealed class State
    {
        public CSNotifyZhaoCaiActData? Data;
        public CSNotifyZhaoCaiActCfg Cfg = new();
        public CSNotifyZhaoCaiActRecords Records = new();
    }

    static State S => PerRole<State>.Now;

    /// <summary>null: the server has not spoken yet.</summary>
    public CSNotifyZhaoCaiActData? CurActData => S.Data;
    public IReadOnlyList<CSZhaoCaiActDangWeiCfg> CurActCfg => S.Cfg.DangWeiCfgList;
    public IReadOnlyList<CSZhaoCaiActRecordEntry> CurActRecordList => S.Records.RecordList;

    /// <summary>Enough was topped up for the next stake.</summary>
    public bool IsUnlocked => S.Data is { } data && data.CumuMoneyNum >= data.RequiredChargeMoney;

    public void HandleZhaoCaiData(CSNotifyZhaoCaiActData data)
    {
        S.Data = data;
        GameEvent.Get<IWelfareUI>().RefreshZhaoCaiMaoData();
    }

    public void HandleZhaoCaiActRecord(CSNotifyZhaoCaiActRecords records)
    {
        S.Records = records;
        GameEvent.Get<IWelfareUI>().RefreshZhaoCaiRecord();
    }

    public void HandZhaoCaiActCfg(CSNotifyZhaoCaiActCfg cfg) => S.Cfg = cfg;

    public bool isNeedRedPoint() =>
        Ui.IsOpen(ActivityType.ACTIVITY_TYPE_ZHAOCAI)
        && S.Data is { IsAllDangWeiFinished: 0 } data
        && IsUnlocked
        && Ui.Me?.GetMoney((CurrencyType)data.MoneyType) >= data.MoneyCnt;
}
