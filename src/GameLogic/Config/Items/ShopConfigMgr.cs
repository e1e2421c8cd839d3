/*
 * Finds boxes by type, level or ID, gold offers by kind and level, and the refresh and opening
 * rows of exchange shops. Boxes are grouped by type, and within a type the role's level picks the
 * row.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Boxes, gold offers and exchange shops.</summary>
public sealed class ShopConfigMgr : Singleton<ShopConfigMgr>
{
    readonly ResDictionaryList<uint, BuyBoxConfig> m_dicBuyBoxCfg = new(row => row.BoxType);
    readonly ResDictionary<int, ShopTypeConfig> m_dicShopTypeCfg = new(row => row.ShopType);
    readonly ResDictionary<int, ShopGoldConfig> m_dicShopGoldCfg = new(row => row.GoldID);
    readonly ResDictionary<ulong, ExchangeShopRefreshConfig> m_dicExchangeShopRefreshCfg = new(row =>
        Make64Key(row.ShopType, row.RefreshNum)
    );
    readonly ResList<ExchangeShopOpenConfig> m_lstExchangeShopOpenConfig = new();

    public List<BuyBoxConfig> GetAllBoxConfigs() => [.. m_dicBuyBoxCfg.RawList];

    /// <summary>Null when there are no boxes of that type.</summary>
    public List<BuyBoxConfig>? GetBuyBoxConfigList(uint boxType) => m_dicBuyBoxCfg.Data.GetValueOrDefault(boxType);

    /// <summary>
    /// Both ends of the level range count; if ranges overlap, the earlier row wins, and no fitting
    /// range gives null.
    /// </summary>
    public BuyBoxConfig? GetBuyBoxConfigByLv(byte boxType, uint lv) =>
        m_dicBuyBoxCfg[boxType].Find(row => row.levelMin <= lv && lv <= row.levelMax);

    /// <summary>
    /// Gives at most one box for each type. OfType drops the nulls of types that have no box for
    /// this level.
    /// </summary>
    public List<BuyBoxConfig> GetAllBoxConfigsByLv(uint lv) =>
        [.. m_dicBuyBoxCfg.Data.Keys.Select(type => GetBuyBoxConfigByLv((byte)type, lv)).OfType<BuyBoxConfig>()];

    /// <summary>
    /// Scans all boxes, because the table is grouped by type and has no key for the box ID.
    /// </summary>
    public BuyBoxConfig? GetBuyBoxConfig(int boxId) => m_dicBuyBoxCfg.RawList.Find(row => row.BoxID == boxId);

    /// <summary>
    /// Keeps every offer that fits, unlike the boxes, where one row per type is chosen.
    /// </summary>
    public List<ShopGoldConfig> GetShopConfigsByTypeAndLv(ShopItemType shopItemType, int lv) =>
        m_dicShopGoldCfg.RawList.FindAll(row => row.ShopItemType == (int)shopItemType && row.levelMin <= lv && lv <= row.levelMax);

    public List<ShopTypeConfig> GetShopAllType() => [.. m_dicShopTypeCfg.RawList];

    /// <summary>Beyond the table's end its last row holds.</summary>
    public ExchangeShopRefreshConfig? GetExchangeShopRefrshCfg(uint ShopType, uint RefreshNum) =>
        m_dicExchangeShopRefreshCfg[Make64Key(ShopType, RefreshNum)] ?? m_dicExchangeShopRefreshCfg.RawList.LastOrDefault();

    public List<ExchangeShopOpenConfig> GetExchangeShopOpenCfg() => m_lstExchangeShopOpenConfig.Data;
}
