namespace GameLogic;

/// <summary>The treasury as the server tells it: its drawers, prices and boxes, the player's draws, and what others won.</summary>
public sealed class XianJunBaoKuDataMgr : BaseLogicSys<XianJunBaoKuDataMgr>
{
    sealed class State
    {
        public CSNotifyXianJunActCfg Table = new();
        public CSNotifyXianJunActData Data = new();
        public List<CSGlobalXianJunActDataEntry> Records = [];
    }

    static State Current => PerRole<State>.Now;

    static IWelfareUI Windows => GameEvent.Get<IWelfareUI>();

    // ---- news
    public void UpdateActCfg(CSNotifyXianJunActCfg cfg)
    {
        Current.Table = cfg;
        Windows.OnXianJunBaoKuActCfgChange();
    }

    public void UpdateActData(CSNotifyXianJunActData data)
    {
        Current.Data = data;
        Windows.OnXianJunBaoKuActDataChange();
    }

    /// <summary>The slots are written in turn: the last one before the next is the newest.</summary>
    public void UpdateRecord(CSNotifyGlobalXianJunActData data)
    {
        int slots = data.GlobalDataList.Count,
            count = (int)Math.Min(data.GlobalDataCnt, slots);
        Current.Records = [.. Enumerable.Range(1, count).Select(back => data.GlobalDataList[(int)((data.Idx + 2 * slots - back) % slots)])];
        Windows.OnXianJunbaoKuActRecordChange();
    }

    // ---- settings
    static uint Param(XianJunActParam id)
    {
        for (int i = 0; i < Current.Table.XianJunActParamCfgCnt; i++)
        {
            var one = Current.Table.XianJunActParamCfgList[i];
            if (one.FuncID == (uint)id)
                return one.FuncValue;
        }
        return 0;
    }

    public CurrencyType CostMoneyType => (CurrencyType)Param(XianJunActParam.Money);
    public uint OneCostMoneyCnt => Param(XianJunActParam.PriceOfOne);
    public uint MultipCostMoneyCnt => Param(XianJunActParam.PriceOfMany);
    public uint FreeInterval => Param(XianJunActParam.FreeInterval);
    public uint MultipTurnCnt => Param(XianJunActParam.Many);

    public uint GuaranteedCnt => Param(XianJunActParam.BestWithin);
    public uint CostItemId => Param(XianJunActParam.Ticket);

    // ---- the player
    public uint TotalTurnCnt => Current.Data.TotalTurnCnt;
    public uint XianYunValue => Current.Data.XianYunValue;
    public uint LastFreeTime => Current.Data.LastFreeTime;
    public uint NextWeekTime => Current.Data.NextWeekTime;

    public IReadOnlyList<CSXianJunActCfgEntry> Cells => [.. Current.Table.XianJunActCfgList.Take((int)Current.Table.XianJunActCfgCnt)];
    public IReadOnlyList<CSWeeklyCumuBootyCfgEntry> Boxes =>
        [.. Current.Table.WeeklyCumuBootyCfgList.Take((int)Current.Table.WeeklyCumuBootyCfgCnt)];

    public IReadOnlyList<CSGlobalXianJunActDataEntry> GetRecordList() => Current.Records;

    // ---- the hub asks every second
    public bool CheckCumuAwardIsTake(uint cumuCnt)
    {
        for (int i = 0; i < Current.Data.AwardCumuBootyCnt; i++)
            if (Current.Data.AwardCumuBootyList[i] == cumuCnt)
                return true;
        return false;
    }

    public bool CheckCumuAwardCanTake(uint cumuCnt) => TotalTurnCnt >= cumuCnt && !CheckCumuAwardIsTake(cumuCnt);

    public bool HasCumuAwardCanTake()
    {
        for (int i = 0; i < Current.Table.WeeklyCumuBootyCfgCnt; i++)
            if (CheckCumuAwardCanTake(Current.Table.WeeklyCumuBootyCfgList[i].CumuCnt))
                return true;
        return false;
    }

    public bool IsFreeTurn() =>
        Current.Table.XianJunActCfgCnt > 0
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_XIANJUN_ACT)
        && TimeUtil.GetServerSeconds() - LastFreeTime >= FreeInterval;
}
