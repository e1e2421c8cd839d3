namespace GameLogic;

/// <summary>The shop of a season: its goods, how many of each were taken, and what there is to pay with.</summary>
public sealed class ThemeShopDataMgr : BaseLogicSys<ThemeShopDataMgr>
{
    sealed class State
    {
        /// <summary>They may come in parts.</summary>
        public readonly OrderedDictionary<uint, CSThemeExchangeMallEntry> Goods = [];
        public readonly Dictionary<uint, uint> Taken = [];
        public Dictionary<uint, uint> Params = [];
        public uint Score;
        public bool EntranceRed = true;
    }

    static State Current => PerRole<State>.Now;

    public void DisposeThemeShopCfg(CSThemeExchangeMallCfgData push)
    {
        foreach (var goods in push.CfgList.Take(push.Count))
            Current.Goods[goods.ExchangeID] = goods;
    }

    public void DisposeThemeShopData(CSThemeExchangeMallData push)
    {
        Current.Score = push.Score;
        foreach (var goods in push.ExchangeList.Take((int)push.ExchangeCnt))
            Current.Taken[goods.GoodsID] = goods.Count;
        GameEvent.Get<IThemeShopUI>().UpdateThemeShopData();
    }

    public void DisposeThemeShopParam(CSNotifyThemeExchangeParamCfg push) =>
        Current.Params = push.CfgList.Take(push.CfgCnt).Latest(row => row.ParamID, row => row.ParamValue);

    /// <summary>The best stands first.</summary>
    public IReadOnlyList<CSThemeExchangeMallEntry> ThemeExchangeMallCfgLst => [.. Current.Goods.Values];
    public uint Score => Current.Score;

    public uint GetThemeExchangeParamCfgById(ThemeExchangeParam id) => Current.Params.GetValueOrDefault((uint)id);

    public uint Left(CSThemeExchangeMallEntry goods) =>
        goods.LimitBuyCnt - Math.Min(goods.LimitBuyCnt, Current.Taken.GetValueOrDefault(goods.ExchangeID));

    public bool CheckCanExchange() => Current.Goods.Values.Any(goods => Current.Score >= goods.Price && Left(goods) > 0);

    /// <summary>The role has not looked in yet.</summary>
    public bool EntranceRed
    {
        get => Current.EntranceRed;
        set => Current.EntranceRed = value;
    }
}
