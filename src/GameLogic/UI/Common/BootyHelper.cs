namespace GameLogic;

public static class BootyHelper
{
    public static int GetItemIdByBootyItemType(BootyItemType type) => (int)ItemConfigMgr.Instance.GetItemIdByBootyItemType(type);

    /// <summary>Goods and currencies; other kinds of reward are shown by the item of the same id.</summary>
    public static BootyBaseShowData? GetBaseShowData(BootyConfig? cfg)
    {
        if (cfg == null) return null;
        var type = (BootyItemType)cfg.ItemType;
        int id = cfg.ItemID != 0 ? cfg.ItemID : GetItemIdByBootyItemType(type);
        var shown = new BootyBaseShowData { ItemId = id, Num = cfg.ItemCnt, type = type };
        if (ItemConfigMgr.Instance.GetGoodsConfig(id) is not { } item) return shown;
        (shown.Icon, shown.ItemName, shown.Des, shown.Quality) = (item.IconName_Man, item.Name, item.Desc, (ColorQuality)item.Quality);
        return shown;
    }
}
