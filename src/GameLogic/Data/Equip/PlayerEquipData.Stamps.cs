namespace GameLogic;

// Stamps for transformations.
public sealed partial class PlayerEquipData
{
    /// <param name="type">0: every element.</param>
    /// <param name="level">0: every level.</param>
    /// <param name="dicFilter">Elements that do not come into question.</param>
    public List<GoodsInfo> GetAllStampInfos(uint type, uint level, Dictionary<uint, uint>? dicFilter)
        => Stamps(row => (type == 0 || row.StoneEleType == type) && (level == 0 || row.StoneLevel == level) && dicFilter?.ContainsKey(row.StoneEleType) != true);

    public List<GoodsInfo> GetAllStampInfosByEleType(uint type, uint level, uint eleType)
        => Stamps(row => (type == 0 || row.StoneEleType == type) && (level == 0 || row.StoneLevel == level) && row.StoneEleType == eleType);

    List<GoodsInfo> Stamps(Func<BianShenStoneAttrConfig, bool> wanted)
        => [.. GetItemListByType(ItemType.ITEM_GOODS)
            .Where(item => BianShenConfigMgr.Instance.GetBianShenStoneAttrCfg(item.ItemID) is { } row && wanted(row))
            .OrderByDescending(item => item.ConfigData?.Quality).ThenBy(item => item.ItemID)];
}
