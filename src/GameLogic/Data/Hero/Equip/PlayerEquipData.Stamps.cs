namespace GameLogic;

// Stamps for transformations.
public sealed partial class PlayerEquipData
{
    /// <param name="type">0: every element.</param>
    /// <param name="level">0: every level.</param>
    /// <param name="dicFilter">Elements that do not come into question.</param>
    public List<GoodsInfo> GetAllStampInfos(uint type, uint level, Dictionary<uint, uint>? dicFilter) =>
        Stamps(type, level, row => dicFilter?.ContainsKey(row.StoneEleType) != true);

    public List<GoodsInfo> GetAllStampInfosByEleType(uint type, uint level, uint eleType) =>
        Stamps(type, level, row => row.StoneEleType == eleType);

    List<GoodsInfo> Stamps(uint type, uint level, Func<BianShenStoneAttrConfig, bool> wanted)
    {
        var list = Goods(item =>
            BianShenConfigMgr.Instance.GetBianShenStoneAttrCfg(item.ItemID) is { } row
            && (type == 0 || row.StoneEleType == type)
            && (level == 0 || row.StoneLevel == level)
            && wanted(row)
        );
        SortByQuality(list);
        return list;
    }
}
