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

    static State S => PerRole<State>.Now;

    static ITianJiangHongFuUI Windows => GameEvent.Get<ITianJiangHongFuUI>();

    // ---- news
    public void UpdateBlissActCfg(CSNotifyBlissActCfg push) => S.Table = push;

    public void UpdateBlissActData(CSNotifyBlissActData push)
    {
        S.Bought = push;
        Windows.RefreshStoreUI();
    }

    public void RefreshBlissGlobalData(CSNotifyBlissActGlobalData push)
    {
        S.Diamonds = push.Diamond;
        Windows.RefreshMainUI();
    }

    // ---- what there is
    public uint TJHFBigPriceCnt => S.Diamonds;

    public IReadOnlyList<CSBlissLotteryCfgEntry> GetBlissLotteryCfgEntryList() => [.. S.Table.LotteryCfgList.Take(S.Table.LotteryCfgCnt)];

    public CSBlissLotteryCfgEntry? GetBlissLotteryCfgEntryByGridId(int gridId) =>
        GetBlissLotteryCfgEntryList().FirstOrDefault(grid => grid.GridID == gridId);

    public List<CSBlissExchangeCfgEntry> GetSpecificStoreTypeCfgList(int storeType) =>
        [.. S.Table.ExchangeCfgList.Take(S.Table.ExchangeCfgCnt).Where(goods => goods.ShopType == storeType)];

    public int GetBlExchangeDataByGoodsID(int goodsID) =>
        S.Bought.ExchangeDataList.Take(S.Bought.ExchangeDataCnt).FirstOrDefault(entry => entry.GoodsID == goodsID)?.BuyCnt ?? 0;

    /// <summary>Some goods are left, and there are drops enough for them.</summary>
    public bool CanExchange()
    {
        for (int i = 0; i < S.Table.ExchangeCfgCnt; i++)
        {
            var goods = S.Table.ExchangeCfgList[i];
            if (
                GetBlExchangeDataByGoodsID(goods.GoodsID) < goods.LimitBuyCnt
                && ActorHelper.GetItemNum((uint)goods.ConsumeItemID) >= goods.ConsumeItemCnt
            )
                return true;
        }
        return false;
    }

    public float GetParamValueByFuncId(BlissActParamType paramType) =>
        S.Table.ParamCfgList.Take(S.Table.ParamCfgCnt).FirstOrDefault(param => param.FuncID == (int)paramType)?.FuncValue ?? 0;
}
