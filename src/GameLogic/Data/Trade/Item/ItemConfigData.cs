namespace GameLogic;

/// <summary>What the tables say about an item id: goods or equipment behind one face.</summary>
public sealed class ItemConfigData
{
    static readonly Dictionary<uint, ItemConfigData> s_known = [];

    readonly uint m_id;

    public GoodsConfig? GoodsConfig => ItemType == ItemType.ITEM_GOODS ? ItemConfigMgr.Instance.GetGoodsConfig((int)m_id) : null;
    public EquipConfig? EquipCfg => ItemType == ItemType.ITEM_EQUIP ? ItemConfigMgr.Instance.GetEquipCfg(m_id) : null;
    public ItemType ItemType { get; }

    ItemConfigData(uint id, ItemType type) => (m_id, ItemType) = (id, type);

    /// <summary>An id in both tables is goods; null when neither has it.</summary>
    public static ItemConfigData? GetItemConifgData(uint itemID)
    {
        if (s_known.TryGetValue(itemID, out var known))
            return known;
        var made =
            ItemConfigMgr.Instance.GetGoodsConfig((int)itemID) != null ? new ItemConfigData(itemID, ItemType.ITEM_GOODS)
            : ItemConfigMgr.Instance.GetEquipCfg(itemID) != null ? new ItemConfigData(itemID, ItemType.ITEM_EQUIP)
            : null;
        if (made != null)
            s_known.Add(itemID, made);
        return made;
    }

    public uint ItemID => GoodsConfig?.ItemID ?? EquipCfg?.ItemID ?? 0;
    public string ItemName => GoodsConfig?.Name ?? EquipCfg?.Name ?? "";
    public string IconName
    {
        get
        {
            if (GoodsConfig != null)
                return UICommonCfg.ItemCfgIconNameBySex(GoodsConfig);
            if (EquipCfg != null)
                return BodyIcon(EquipCfg.Icon, EquipCfg.IconFemale);
            return "";
        }
    }
    public string Desc => GoodsConfig?.FuncDesc ?? EquipCfg?.Description ?? "";

    /// <summary>0 for equipment: each piece has its own.</summary>
    public byte Quality => (byte)(GoodsConfig?.Quality ?? 0);

    /// <summary>Kind of goods, or where equipment is worn.</summary>
    public int SubType => GoodsConfig?.ItemType ?? EquipCfg?.Type ?? 0;
    public bool CanCompose => GoodsConfig?.CanCompose == 1;
    public int WearMinLv => Math.Max(1, (int)(GoodsConfig?.UseLevel ?? (uint)Math.Max(0, EquipCfg?.WearMinLv ?? 0)));

    /// <summary>Women have pictures of their own where there are any.</summary>
    public static string BodyIcon(string usual, string female) =>
        Game.Me?.BodyType == RoleBodyType.ROLE_BODY_FEMALE && female != "" ? female : usual;
}
