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

    static State Current => PerRole<State>.Now;

    /// <summary>null: the server has not spoken yet.</summary>
    public CSNotifyZhaoCaiActData? CurActData => Current.Data;
    public IReadOnlyList<CSZhaoCaiActDangWeiCfg> CurActCfg => Current.Cfg.DangWeiCfgList;
    public IReadOnlyList<CSZhaoCaiActRecordEntry> CurActRecordList => Current.Records.RecordList;

    /// <summary>Enough was topped up for the next stake.</summary>
    public bool IsUnlocked => Current.Data is { } data && data.CumuMoneyNum >= data.RequiredChargeMoney;

    public void HandleZhaoCaiData(CSNotifyZhaoCaiActData data)
    {
        Current.Data = data;
        GameEvent.Get<IWelfareUI>().RefreshZhaoCaiMaoData();
    }

    public void HandleZhaoCaiActRecord(CSNotifyZhaoCaiActRecords records)
    {
        Current.Records = records;
        GameEvent.Get<IWelfareUI>().RefreshZhaoCaiRecord();
    }

    public void HandZhaoCaiActCfg(CSNotifyZhaoCaiActCfg cfg) => Current.Cfg = cfg;

    public bool isNeedRedPoint() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_ZHAOCAI)
        && Current.Data is { IsAllDangWeiFinished: 0 } data
        && IsUnlocked
        && Game.Me?.GetMoney((CurrencyType)data.MoneyType) >= data.MoneyCnt;
}
