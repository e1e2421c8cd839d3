namespace GameLogic;

/// <summary>An item: a stack of the bag, a worn piece, or one made to be shown.</summary>
public sealed partial class GoodsInfo
{
    public uint ItemGID { get; private set; }
    public uint ItemNum { get; private set; }
    public uint Level { get; private set; }
    public uint InitPrefix { get; private set; }
    public uint InitQuality { get; private set; }
    public int StoneCnt { get; private set; }
    public CSEquipHoleStone[] EquipHoleStone { get; private set; } = [];
    public int EquipQuality { get; private set; }
    public int EquipPrefix { get; set; }
    public bool EquipLockState { get; private set; }
    public uint EquipStarLv { get; private set; }
    public uint EquipWishVal { get; private set; }
    public bool IsNewGoods { get; private set; }
    public CSExtraAttrData? ExtraAttrData { get; private set; }

    /// <summary>A refinement that the player has not decided on.</summary>
    public CSExtraAttrData? ExtraXiLianAttrData { get; private set; }

    /// <summary>Whose it is; null: the player's.</summary>
    public OtherPlayerData? Owner { get; set; }

    /// <summary>null: no table knows the item.</summary>
    public ItemConfigData? ConfigData { get; private set; }
    public ItemType ItemType { get; private set; }

    int m_reforgeReturnQiHun;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    // ---- where it comes from
    public void UpdateData(CSItemData itemData)
    {
        TakeConfig(itemData.ItemID);
        (ItemGID, ItemNum, ItemType) = (itemData.ItemGID, itemData.StackCnt, (ItemType)itemData.ItemType);
        if (ItemType != ItemType.ITEM_EQUIP || itemData.Detail?.EquipDetail is not { } equip)
            return;
        var own = equip.Keep();
        Level = own.Level;
        InitPrefix = own.InitPrefix;
        InitQuality = own.InitQuality;
        EquipQuality = own.Quality;
        EquipPrefix = own.Prefix;
        (StoneCnt, EquipHoleStone, ExtraAttrData) = (own.StoneCnt, [.. own.EquipHoleStone], own.ExtraAttrData);
        m_reforgeReturnQiHun = own.ReforgeUseQiHun;
        EquipLockState = own.IsLock != 0;
        IsNewGoods = own.IsNew != 0;
        EquipStarLv = own.StarLv;
        EquipWishVal = own.WishVal;
        ExtraXiLianAttrData = own.HaveXiLianTmpData != 0 ? own.XiLianTmpExtraAttrData : null;
        m_maxEquipStarNum = 0;
    }

    /// <summary>To show an item that nobody has yet.</summary>
    public void UpdateData(uint itemId, uint level, uint count)
    {
        TakeConfig(itemId);
        (ItemNum, Level, ItemType) = (count, level, ConfigData?.ItemType ?? ItemType.ITEM_GOODS);
    }

    public void UpdateData(BootyItemType bootyType, uint itemId, uint count, int[]? runParam)
    {
        if (runParam is [var quality, var prefix, ..])
            (EquipQuality, EquipPrefix) = (quality, prefix);
        ItemType = bootyType == BootyItemType.BOOTY_ITEM_TYPE_EQUIP ? ItemType.ITEM_EQUIP : ItemType.ITEM_GOODS;
        switch (bootyType)
        {
            case BootyItemType.BOOTY_ITEM_TYPE_QIHUN:
                itemId = TianFuConfigMgr.Instance.GetQiHunConfig(itemId)?.QiHunItemID ?? itemId;
                break;
            case BootyItemType.BOOTY_ITEM_TYPE_QIYUAN:
                itemId = TianFuConfigMgr.Instance.GetQiYuanConfig(itemId)?.QiYuanItemID ?? itemId;
                break;
            case BootyItemType.BOOTY_ITEM_TYPE_FIX_ATTR_EQUIP when Tables.GetEquipBootyCfg(itemId) is { } booty:
                (itemId, ItemType, EquipQuality) = (booty.EquipID, ItemType.ITEM_EQUIP, booty.EquipQuality);
                break;
        }
        if (itemId == 0)
            itemId = (uint)BootyHelper.GetItemIdByBootyItemType(bootyType);
        (ConfigData, ItemNum) = (ItemConfigDataMgr.Instance.GetItemConfig(itemId), count);
    }

    public void UpdateData(CSBootyAwardItem award) =>
        UpdateData((BootyItemType)award.AwardItemType, (uint)award.AwardItemID, (uint)award.AwardItemCnt, award.AwardItemRunParam);

    public void UpdateData(BootyConfig booty)
    {
        UpdateData((BootyItemType)booty.ItemType, (uint)booty.ItemID, (uint)booty.ItemCnt, null);
        EquipQuality = (int)booty.BootyQuality;
    }

    void TakeConfig(uint itemId)
    {
        ConfigData = ItemConfigDataMgr.Instance.GetItemConfig(itemId);
        DLogger.EditorAssert(ConfigData != null, $"找不到道具配置{itemId}");
    }

    /// <summary>An empty slot.</summary>
    public void ClearData()
    {
        (ItemGID, ItemType, ConfigData) = (0, ItemType.ITEM_ALL, ItemConfigDataMgr.Instance.DefaultEmptyCfgData);
        StoneCnt = 0;
        EquipQuality = 0;
        EquipPrefix = 0;
        m_reforgeReturnQiHun = 0;
        EquipStarLv = 0;
        EquipWishVal = 0;
        IsNewGoods = false;
    }

    public void SetBootyQuality(int quality) => EquipQuality = quality;

    /// <summary>Fixed attributes of a reward; a piece that has some keeps them.</summary>
    public void SetExtraAttrData(ResZhaoShiAttrImpactData[]? attrs)
    {
        if (attrs is not { Length: > 0 } || ExtraAttrData is { ExtraAttrCount: > 0 })
            return;
        ExtraAttrData = new() { ExtraAttrCount = (byte)attrs.Length, ExtraAttrList = Array.ConvertAll(attrs, attr => new CSExtraAttrEntry
            {
                ZhaoShiID = attr.ZhaoShiID,
                AttrID = (byte)attr.DataType,
                AddType = (byte)attr.AddType,
                AttrValue = attr.Value,
            }) };
    }

    // ---- what the tables say about it
    public uint ItemID => ConfigData?.ItemID ?? 0;
    public string ItemName => ConfigData?.ItemName ?? "";
    public EquipPosDefine EquipPos => (EquipPosDefine)(ConfigData?.EquipCfg?.Type ?? 0);
    uint Pos => (uint)EquipPos;
    public uint Grade => (uint)(ConfigData?.EquipCfg?.PinJie ?? 0);

    /// <summary>Comes back when the piece is taken apart.</summary>
    public int ReforgeReturnQiHun =>
        (int)MathF.Floor(ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.EquipReforgeQiHunBackRate) * m_reforgeReturnQiHun);
    public EquipPrefixParamConfig? GetEquipPrefixParamConfig => Tables.GetEquipPrefixParamCfg((uint)EquipQuality, (uint)EquipPrefix);
    public EquipUpLevelConfig? GetEquipUpLevelConfig => Tables.GetEquipUpLevelCfg(Pos, Level);
    public EquipReforgeConfig? GetEquipReforgeConfig => Tables.GetEquipReforgeCfg(Grade, (uint)EquipQuality, (uint)EquipPrefix);
    public EquipReforgeConfig? GetInitEquipReforgeConfig =>
        InitQuality != 0 && InitPrefix != 0 ? Tables.GetEquipReforgeCfg(Grade, InitQuality, InitPrefix) : GetEquipReforgeConfig;
    public EquipSuitConfig? GetEquipSuitConfig => Tables.GetEquipSuitCfg((uint)(ConfigData?.EquipCfg?.SuitID ?? 0));
    public bool IsMaxEquipLv => Tables.GetEquipUpLevelCfg(Pos, Level + 1) == null;
}
