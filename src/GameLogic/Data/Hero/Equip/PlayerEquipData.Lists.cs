namespace GameLogic;

// What windows list of the bag, and in which order.
public sealed partial class PlayerEquipData
{
    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    List<GoodsInfo> Goods(Func<GoodsInfo, bool> which) =>
        [.. m_dictGidItemMaps.Values.Where(item => item.ItemType == ItemType.ITEM_GOODS && which(item))];

    List<GoodsInfo> GoodsOf(GoodsTypeDefine type) => Goods(item => item.ConfigData?.GoodsConfig?.ItemType == (int)type);

    public List<GoodsInfo> GetItemListByTapType(EquipPageTapType type) =>
        type switch
        {
            EquipPageTapType.Equip => GetItemListByType(ItemType.ITEM_EQUIP),
            EquipPageTapType.All => [.. GetItemListByType(ItemType.ITEM_EQUIP), .. Goods(item => item.ConfigData?.GoodsConfig != null)],
            EquipPageTapType.Material => GoodsOf(GoodsTypeDefine.GOODS_TYPE_RES),
            EquipPageTapType.Consumable => GoodsOf(GoodsTypeDefine.GOODS_TYPE_CONSUMABLE),
            _ => GetAllBagItemDatas(),
        };

    public List<GoodsInfo> GetInfosByFuncType(GoodsFuncType func) =>
        Goods(item => item.ConfigData?.GoodsConfig?.Func.FuncValue == (int)func);

    // ---- stones
    public List<GoodsInfo> GetAllStoneInfos() => [.. Goods(GoodsInfo.IsStone), .. Goods(GoodsInfo.IsLongHunStone)];

    public List<StoneConfig> GetStoneConfigsByStoneType(StoneType type) =>
        Tables.GetStoneConfigDict().RawList.FindAll(row => row.Type == (int)type && GetItemNum(row.ItemID) != 0);

    public List<GoodsInfo> GetAllSacredStoneInfos() => Goods(GoodsInfo.IsSacredEquipStone);

    public List<SacredStoneConfig> GetSacredStoneConfigsByStoneType(SacredStoneType type) =>
        SacredEquipCfgMgr.Instance.GetSacredStoneCfgByType((int)type).FindAll(row => GetItemNum(row.StoneID) != 0);

    public List<GoodsInfo> GetAllStarStoneInfos()
    {
        var list = Goods(GoodsInfo.IsStarStone);
        SortByQuality(list);
        return list;
    }

    public List<GalaxyStoneAttrConfig> GetStarStoneConfigsByStoneType(List<int> types) =>
        GalaxyConfigMgr.Instance.GalaxyStoneAttrConfigs.RawList.FindAll(row =>
            types.Contains((int)row.GalaxyStoneType) && GetItemNum(row.GalaxyStoneID) != 0
        );

    /// <param name="needCompound">Only those that can be joined.</param>
    public List<GoodsInfo> GetAllHorseSkillItemInfos(bool needCompound) =>
        Goods(item =>
            HorseCfgMgr.Instance.IsHorseSkillItem(item.ItemID)
            && (!needCompound || HorseCfgMgr.Instance.IsCanCompoundSkillItem(item.ItemID))
        );

    // ---- orders
    static void Sort(List<GoodsInfo> list, Comparison<GoodsInfo> compare) => list.SortBy(item => item, Comparer<GoodsInfo>.Create(compare));

    static int First(params ReadOnlySpan<int> orders)
    {
        foreach (int order in orders)
            if (order != 0)
                return order;
        return 0;
    }

    static int Quality(GoodsInfo item) => item.ConfigData?.Quality ?? 0;

    static int ById(GoodsInfo a, GoodsInfo b) => First(a.ItemID.CompareTo(b.ItemID), a.ItemGID.CompareTo(b.ItemGID));

    static int EquipFirst(GoodsInfo a, GoodsInfo b) => (b.ConfigData?.EquipCfg != null).CompareTo(a.ConfigData?.EquipCfg != null);

    public void SortByID(List<GoodsInfo> list) => Sort(list, ById);

    public void SortByQuality(List<GoodsInfo> list) =>
        Sort(list, (a, b) =>
            First(EquipFirst(a, b), b.Grade.CompareTo(a.Grade), Quality(b).CompareTo(Quality(a)), b.Level.CompareTo(a.Level), ById(a, b))
        );

    public void SortByAll(List<GoodsInfo> list) =>
        Sort(list, (a, b) =>
            First(
                EquipFirst(a, b),
                GoodsInfo.IsEquip(a) && GoodsInfo.IsEquip(b) ? First(b.Grade.CompareTo(a.Grade), b.Level.CompareTo(a.Level)) : 0,
                ById(a, b)
            )
        );

    /// <summary>Worn pieces, then the better ones; goods behind them by their ids.</summary>
    public void UltimateSort(List<GoodsInfo> list) =>
        Sort(list, (a, b) =>
            a.ConfigData?.EquipCfg is not { } left || b.ConfigData?.EquipCfg is not { } right
                ? First(EquipFirst(a, b), ById(a, b))
                : First(
                    GoodsInfo.IsWearing(b).CompareTo(GoodsInfo.IsWearing(a)),
                    b.Grade.CompareTo(a.Grade),
                    left.Type.CompareTo(right.Type),
                    left.Type == (int)EquipPosDefine.EquipWeapon ? left.WeaponType.CompareTo(right.WeaponType) : 0,
                    b.EquipQuality.CompareTo(a.EquipQuality),
                    b.EquipPrefix.CompareTo(a.EquipPrefix),
                    (b.GetEquipSuitConfig != null).CompareTo(a.GetEquipSuitConfig != null),
                    ById(a, b)
                )
        );

    /// <summary>What can be joined now comes first.</summary>
    public void SortByCanCombound(List<GoodsInfo> list)
    {
        var can = list.Where(item => CheckCanCompoundByData(item, false)).ToHashSet();
        Sort(list, (a, b) =>
            First(
                can.Contains(b).CompareTo(can.Contains(a)),
                (a.ConfigData?.SubType ?? 0).CompareTo(b.ConfigData?.SubType ?? 0),
                Quality(b).CompareTo(Quality(a)),
                ById(a, b)
            )
        );
    }

    public void SortSacredByCanCombound(List<GoodsInfo> list) => SortByCanCombound(list);
}
