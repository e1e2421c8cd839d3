namespace GameLogic;

/// <summary>What the tables say about an item id: goods or equipment behind one face.</summary>
public sealed class ItemConfigData
{
    static readonly Dictionary<uint, ItemConfigData> s_known = [];

    public GoodsConfig? GoodsConfig { get; }
    public EquipConfig? EquipCfg { get; }
    public ItemType ItemType { get; set; }

    ItemConfigData(GoodsConfig goods) => (GoodsConfig, ItemType) = (goods, ItemType.ITEM_GOODS);

    ItemConfigData(EquipConfig equip) => (EquipCfg, ItemType) = (equip, ItemType.ITEM_EQUIP);

    /// <summary>An id in both tables is goods; null when neither has it.</summary>
    public static ItemConfigData? GetItemConifgData(uint itemID)
    {
        if (s_known.TryGetValue(itemID, out var known))
            return known;
        var made =
            ItemConfigMgr.Instance.GetGoodsConfig((int)itemID) is { } goods ? new ItemConfigData(goods)
            : ItemConfigMgr.Instance.GetEquipCfg(itemID) is { } equip ? new ItemConfigData(equip)
            : null;
        if (made != null)
            s_known.Add(itemID, made);
        return made;
    }

    public uint ItemID => GoodsConfig?.ItemID ?? EquipCfg?.ItemID ?? 0;
    public string ItemName => GoodsConfig?.Name ?? EquipCfg?.Name ?? "";
    public string IconName =>
        GoodsConfig != null ? UICommonCfg.ItemCfgIconNameBySex(GoodsConfig)
        : EquipCfg != null ? BodyIcon(EquipCfg.Icon, EquipCfg.IconFemale)
        : "";
    public string Desc => GoodsConfig?.FuncDesc ?? EquipCfg?.Description ?? "";

    /// <summary>0 for equipment: each piece has its own.</summary>
    public byte Quality => (byte)(GoodsConfig?.Quality ?? 0);

    /// <summary>Kind of goods, or where equipment is worn.</summary>
    public int SubType => GoodsConfig?.ItemType ?? EquipCfg?.Type ?? 0;
    public bool CanCompose => GoodsConfig?.CanCompose == 1;
    public int WearMinLv => Math.Max(1, (int)(GoodsConfig?.UseLevel ?? (uint)Math.Max(0, EquipCfg?.WearMinLv ?? 0)));

    /// <summary>Women have pictures of their own where there are any.</summary>
    public static string BodyIcon(string usual, string female) =>
        Ui.Me?.BodyType == RoleBodyType.ROLE_BODY_FEMALE && female != "" ? female : usual;
}
