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

    static State S => PerRole<State>.Now;

    public void DisposeThemeShopCfg(CSThemeExchangeMallCfgData push)
    {
        foreach (var goods in push.CfgList.Take(push.Count))
            S.Goods[goods.ExchangeID] = goods;
    }

    public void DisposeThemeShopData(CSThemeExchangeMallData push)
    {
        S.Score = push.Score;
        foreach (var goods in push.ExchangeList.Take((int)push.ExchangeCnt))
            S.Taken[goods.GoodsID] = goods.Count;
        GameEvent.Get<IThemeShopUI>().UpdateThemeShopData();
    }

    public void DisposeThemeShopParam(CSNotifyThemeExchangeParamCfg push) =>
        S.Params = push.CfgList.Take(push.CfgCnt).Latest(row => row.ParamID, row => row.ParamValue);

    /// <summary>The best stands first.</summary>
    public IReadOnlyList<CSThemeExchangeMallEntry> ThemeExchangeMallCfgLst => [.. S.Goods.Values];
    public uint Score => S.Score;

    public uint GetThemeExchangeParamCfgById(uint id) => S.Params.GetValueOrDefault(id);

    public uint Left(CSThemeExchangeMallEntry goods) =>
        goods.LimitBuyCnt - Math.Min(goods.LimitBuyCnt, S.Taken.GetValueOrDefault(goods.ExchangeID));

    public bool CheckCanExchange() => S.Goods.Values.Any(goods => S.Score >= goods.Price && Left(goods) > 0);

    /// <summary>The role has not looked in yet.</summary>
    public bool EntranceRed
    {
        get => S.EntranceRed;
        set => S.EntranceRed = value;
    }
}
