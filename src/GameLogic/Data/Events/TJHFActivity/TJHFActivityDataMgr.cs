namespace GameLogic;

/// <summary>Heaven's luck as the server tells it: the leaves, what is in everybody's bowl, and what raindrops buy.</summary>
public sealed class TJHFActivityDataMgr : BaseLogicSys<TJHFActivityDataMgr>
{
    /// <summary>Goes before diamonds; the server knows it by the same rule of numbers.</summary>
    public const uint Ticket = 241071;

    sealed class State
    {
        public CSNotifyBlissActCfg Table = new();
        public CSNotifyBlissActData Bought = new();
        public uint Diamonds;
    }

    static State Current => PerRole<State>.Now;

    static ITianJiangHongFuUI Windows => GameEvent.Get<ITianJiangHongFuUI>();

    // ---- news
    public void UpdateBlissActCfg(CSNotifyBlissActCfg push) => Current.Table = push;

    public void UpdateBlissActData(CSNotifyBlissActData push)
    {
        Current.Bought = push;
        Windows.RefreshStoreUI();
    }

    public void RefreshBlissGlobalData(CSNotifyBlissActGlobalData push)
    {
        Current.Diamonds = push.Diamond;
        Windows.RefreshMainUI();
    }

    // ---- what there is
    public uint TJHFBigPriceCnt => Current.Diamonds;

    public IReadOnlyList<CSBlissLotteryCfgEntry> GetBlissLotteryCfgEntryList() =>
        [.. Current.Table.LotteryCfgList.Take(Current.Table.LotteryCfgCnt)];

    public CSBlissLotteryCfgEntry? GetBlissLotteryCfgEntryByGridId(int gridId) =>
        GetBlissLotteryCfgEntryList().FirstOrDefault(grid => grid.GridID == gridId);

    public List<CSBlissExchangeCfgEntry> GetSpecificStoreTypeCfgList(int storeType) =>
        [.. Current.Table.ExchangeCfgList.Take(Current.Table.ExchangeCfgCnt).Where(goods => goods.ShopType == storeType)];

    public int GetBlExchangeDataByGoodsID(int goodsID) =>
        Current.Bought.ExchangeDataList.Take(Current.Bought.ExchangeDataCnt).FirstOrDefault(entry => entry.GoodsID == goodsID)?.BuyCnt ?? 0;

    /// <summary>Some goods are left, and there are drops enough for them.</summary>
    public bool CanExchange()
    {
        for (int i = 0; i < Current.Table.ExchangeCfgCnt; i++)
        {
            var goods = Current.Table.ExchangeCfgList[i];
            if (
                GetBlExchangeDataByGoodsID(goods.GoodsID) < goods.LimitBuyCnt
                && ActorHelper.GetItemNum((uint)goods.ConsumeItemID) >= goods.ConsumeItemCnt
            )
                return true;
        }
        return false;
    }

    public float GetParamValueByFuncId(BlissActParamType paramType) =>
        Current.Table.ParamCfgList.Take(Current.Table.ParamCfgCnt).FirstOrDefault(param => param.FuncID == (int)paramType)?.FuncValue ?? 0;
}
