namespace GameLogic;

/// <summary>Finds what the tables say about items and rewards, and keeps what random boxes may hold.</summary>
public sealed class ItemConfigDataMgr : Singleton<ItemConfigDataMgr>
{
    readonly Dictionary<uint, CSClickBoxItemRes> m_itemRandomRateCfgDict = [];
    ItemConfigData? m_defaultEmptyCfgData;

    /// <summary>Marks an empty slot.</summary>
    public ItemConfigData? DefaultEmptyCfgData =>
        m_defaultEmptyCfgData ??= GetItemConfig((uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DefaultItemCfgID));

    public ItemConfigData? GetItemConfig(uint itemID) => ItemConfigData.GetItemConifgData(itemID);

    public ItemConfigData? GetItemConfig(CSBootyAwardItem? booty)
    {
        if (booty == null)
            return null;
        uint money = GetItemIDByBootyItemType((BootyItemType)booty.AwardItemType);
        return GetItemConfig(money != 0 ? money : (uint)booty.AwardItemID);
    }

    public uint GetItemIDByBootyItemType(BootyItemType type) =>
        type switch
        {
            BootyItemType.BOOTY_ITEM_TYPE_DIAMOND => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.DiamondItemId),
            BootyItemType.BOOTY_ITEM_TYPE_GOLD => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GoldItemId),
            _ => 0,
        };

    public CSClickBoxItemRes? GetCsClickBoxItemRes(uint itemId) => m_itemRandomRateCfgDict.GetValueOrDefault(itemId);

    public void UpdateItemRandomRateData(CSClickBoxItemRes res)
    {
        m_itemRandomRateCfgDict[res.ItemID] = res.Keep();
        GameEvent.Get<IEquipUI>().RefreshEquipTips();
    }
}
