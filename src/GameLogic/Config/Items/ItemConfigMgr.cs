/*
 * Finds goods, currencies, fashions, fashion sets and the ways to get or use an item. Keyed
 * lookups give one row by its ID, while reverse questions, such as which item activates a fashion,
 * scan the rows and take the first match. GetYuanFenIDList also reads the data of the current
 * role, through IsWithinReach, so its answer changes as the role gains items and fashions.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Everything a player can hold: goods, currencies and fashions here, equipment beside.</summary>
public sealed partial class ItemConfigMgr : Singleton<ItemConfigMgr>
{
    readonly ResDictionary<int, GoodsConfig> m_dictGoodsConfig = new(row => (int)row.ItemID);
    readonly ResDictionary<uint, GetGoodsWayConfig> m_dictGetGoodsWayConfig = new(row => row.WayId);
    readonly ResDictionary<uint, ItemComposeConfig> m_dictItemComposeCfg = new(row => row.SrcItemID);
    readonly ResDictionary<uint, CurrencyTypeConfig> m_dicCurrencyTypeCfg = new(row => row.CurrencyType);
    readonly ResDictionary<uint, FashionConfig> m_dictFashionCfg = new(row => row.FashionID);
    readonly ResDictionary<ulong, FashionUpQualityConfig> m_dictFashionUpQualityCfg = new(row => Make64Key(row.FashionID, row.FashionStar));
    /// <summary>
    /// Nested by set and then by level, so the outer keys are the set IDs.
    /// </summary>
    readonly ResDictionary2<uint, byte, FashionYuanfenConfig> m_dictFashionYuanFenCfg = new(row => row.YuanfenID, row => row.YuanfenLevel);
    /// <summary>
    /// Filled by GetItemIdByBootyItemType as kinds are asked for; only kinds that have a currency
    /// are stored.
    /// </summary>
    readonly Dictionary<uint, uint> m_dicBootyTypeToItemId = [];

    public ResDictionary<uint, FashionRangeConfig> fashionRangeCfgDic { get; } = new(row => row.FashionID);

    public GoodsConfig? GetGoodsConfig(int itemID) => m_dictGoodsConfig[itemID];

    /// <summary>
    /// GetUseWay comes here too, with the item's own way or, if that is 0, two digits of its ID:
    /// 1234567 / 1000 % 100 gives way 34.
    /// </summary>
    public GetGoodsWayConfig? GetGetGoodsWayConfig(uint wayId) => m_dictGetGoodsWayConfig[wayId];

    /// <summary>Where an item is used: its own way, or that of the feature whose block of ids it belongs to.</summary>
    public GetGoodsWayConfig? GetUseWay(GoodsConfig goods) =>
        GetGetGoodsWayConfig(goods.UseJumpPanel != 0 ? goods.UseJumpPanel : goods.ItemID / 1000 % 100);

    public ItemComposeConfig? GetItemComposCfg(uint itemId) => m_dictItemComposeCfg[itemId];

    public CurrencyTypeConfig? GetCurrencyTypeCfg(CurrencyType type) => m_dicCurrencyTypeCfg[(uint)type];

    public FashionConfig? GetFashionConfig(uint fashionID) => m_dictFashionCfg[fashionID];

    public FashionUpQualityConfig? GetFashionUpQualityConfig(uint fashionId, uint fashionStar) =>
        m_dictFashionUpQualityCfg[Make64Key(fashionId, fashionStar)];

    public FashionYuanfenConfig? GetFashionYuanfenConfig(uint id, byte lv) => m_dictFashionYuanFenCfg[id, lv];

    public FashionRangeConfig? GetFashionRangeCfg(uint fashionID) => fashionRangeCfgDic[fashionID];

    public ResDictionary<uint, FashionConfig> GetDicFashionCfg() => m_dictFashionCfg;

    public List<GoodsConfig> GetGoodsConfigs(GoodsFuncType goodsFuncType) =>
        m_dictGoodsConfig.RawList.FindAll(row => row.Func.FuncValue == (int)goodsFuncType);

    /// <summary>
    /// A new list, which the caller may sort or filter without touching the table.
    /// </summary>
    public List<GoodsConfig> GetAllGoosdCfg() => [.. m_dictGoodsConfig.RawList];

    /// <summary>
    /// Zeros in the way list are left out; an unknown item gives an empty list, not null.
    /// </summary>
    public List<uint> GetGoodsWayIdList(int itemId) => [.. GetGoodsConfig(itemId)?.GetWayList.Where(way => way != 0) ?? []];

    public uint GetItemIdByCurrencyType(CurrencyType type) => GetCurrencyTypeCfg(type)?.ItemId ?? 0;

    /// <summary>
    /// The reverse of GetItemIdByCurrencyType: the first currency with this item wins, and 0 means
    /// that none has it.
    /// </summary>
    public uint GetCurrencyTypeByItemId(uint itemID) => m_dicCurrencyTypeCfg.RawList.Find(row => row.ItemId == itemID)?.CurrencyType ?? 0;

    public uint GetFashionItemID(uint fashionID) => m_dictGoodsConfig.RawList.Find(row => row.ActiveFashionID == fashionID)?.ItemID ?? 0;

    /// <summary>The item that stands for a kind of reward.</summary>
    public uint GetItemIdByBootyItemType(BootyItemType type)
    {
        // Spares a scan of the currencies for a kind that was found before.
        if (m_dicBootyTypeToItemId.TryGetValue((uint)type, out uint known))
            return known;
        // The first currency row with this kind wins. The 0 for no match is not stored, so such a
        // kind is searched again next time.
        if (m_dicCurrencyTypeCfg.RawList.Find(row => row.BootyType == (uint)type) is not { } currency)
            return 0;
        return m_dicBootyTypeToItemId[(uint)type] = currency.ItemId;
    }

    /// <summary>The fashion sets that ask for a fashion.</summary>
    public List<uint> GetContainFashionYuanFenList(uint fashionID) =>
        [
            .. m_dictFashionYuanFenCfg
                .RawList.Where(row => row.UpNeedDemand.Any(need => need.FashionID == fashionID))
                .Select(row => row.YuanfenID)
                .Distinct(),
        ];

    /// <summary>Frames lie around a piece of equipment, one kind for each position.</summary>
    public bool CheckFashionIsRange(FashionType type) =>
        type is >= FashionType.WeaponFrameFashionType and <= FashionType.ShoeFrameFashionType;

    /// <summary>
    /// An inclusive range over the enum's numbers: a type added between the two ends would count as
    /// a weapon.
    /// </summary>
    public bool CheckFashionTypeIsWeapon(FashionType type) =>
        type is >= FashionType.WeaponFashionSwordType and <= FashionType.WeaponFashionFlyCutterType;

    /// <summary>
    /// Maps by offset: the frame type two places after the weapon frame gives the position two
    /// places after EquipWeapon. Both enums must therefore list the positions in the same order.
    /// </summary>
    public EquipPosDefine GetEquipRangeFashionType(FashionType type) =>
        CheckFashionIsRange(type) ? type - FashionType.WeaponFrameFashionType + EquipPosDefine.EquipWeapon : EquipPosDefine.EquipNone;

    /// <summary>The fashion sets worth showing to the role; null without one.</summary>
    public List<uint>? GetYuanFenIDList()
    {
        // Null tells the caller that there is no role; a role with no fitting set gets an empty
        // list.
        if (Game.Me is not { } role)
            return null;
        return
        [
            .. m_dictFashionYuanFenCfg.Data.Keys.Where(id =>
            {
                byte level = role.FashionData.GetFashionYuanFenLv((int)id);
                // The demands of the next level count first: at level 3 the row of level 4 is
                // tried. If there is none, the row of the present level decides, so a set at its
                // end can still show.
                var row = GetFashionYuanfenConfig(id, (byte)(level + 1)) ?? GetFashionYuanfenConfig(id, level);
                // One fashion within reach is enough for the whole set; demands with fashion ID 0
                // are passed over.
                return row != null && row.UpNeedDemand.Any(need => need.FashionID != 0 && IsWithinReach(role, need.FashionID));
            }),
        ];
    }

    static bool IsWithinReach(PlayerData role, uint fashionID)
    {
        // A fashion that the role's data does not return, or that comes without its config row, is
        // out of reach.
        if (role.FashionData.GetFashionInfoByFashionId(fashionID) is not { FashionCfgData: { } config } fashion)
            return false;
        // Any one of these is enough. A ShowType below 1 or missing activation data settles it at
        // once; otherwise the role must hold the activating item, or the fashion must be active,
        // worn or ready to activate. CanActive runs only if all the others fail.
        return config.ShowType < 1
            || config.ActiveData is not { } active
            || role.EquipData.GetItemNum((uint)active.ConditionParam1) > 0
            || fashion.IsActive
            || fashion.IsWearing
            || fashion.CanActive();
    }
}
