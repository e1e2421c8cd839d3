namespace GameLogic;

/// <summary>A reward as every window shows it.</summary>
public sealed partial class BootyBaseShowData
{
    public int ItemId,
        Num;
    public string Icon = "",
        ItemName = "",
        QualityIconName = "",
        Des = "";
    public ColorQuality Quality;
    public BootyItemType type;

    /// <summary>Fixed qualities and attributes of equipment, for its tip.</summary>
    public EquipBootyConfig? EqBtyCfg { get; set; }
    public SacredEquipBootyConfig? SacredEqBtyCfg { get; set; }

    // ---- what the tables know; a missing row leaves everything as it is
    void Look(string icon, string name, string? des = null)
    {
        (Icon, ItemName) = (icon, name);
        if (des != null)
            Des = des;
    }

    /// <param name="over">Colours the name in place of the quality that the frame shows; 0: none.</param>
    void Rate(int quality, int over = 0)
    {
        QualityIconName = UICommonCfg.GetItemQualityImgName((ColorQuality)quality);
        Quality = (ColorQuality)(over != 0 ? over : quality);
    }

    bool LookItem(int id, int over = 0)
    {
        if (ItemConfigDataMgr.Instance.GetItemConfig((uint)id) is not { } item)
            return false;
        Look(item.IconName, item.ItemName, item.Desc);
        Rate(over != 0 ? over : item.Quality);
        return true;
    }

    bool LookEquip(uint id)
    {
        if (ItemConfigMgr.Instance.GetEquipCfg(id) is not { } equip)
            return false;
        Look(equip.Icon, equip.Name);
        return true;
    }

    bool LookCard(int id, int over = 0)
    {
        if (CardConfigMgr.Instance.GetCardCfgById((uint)id) is not { } card)
            return false;
        ItemId = id;
        Look(card.CardIcon, card.CardName, card.PeomDesc);
        Rate(card.Quality, over);
        return true;
    }

    void LookSpiritSkill(int id, int over = 0)
    {
        if (SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig((uint)id) is not { } skill)
            return;
        Look(skill.SkillIcon, skill.SKillName, skill.SKillDesc);
        Rate(skill.SkillQuality, over);
    }

    void LookLongHun(int id)
    {
        if (LongHunConfigMgr.Instance.GetLongHunEquipCfg((uint)id) is { } equip)
            Look(ItemConfigData.BodyIcon(equip.Icon, equip.IconFemale), equip.Name, equip.Description);
    }

    void LookSacred(int id)
    {
        if (SacredEquipCfgMgr.Instance.GetSacredEquipCfg((uint)id) is { } equip)
            Look(ItemConfigData.BodyIcon(equip.Icon, equip.IconFemale), equip.Name, equip.Description);
    }

    /// <summary>Sacred equipment with attributes of its own.</summary>
    bool TakeSacredBooty(int id)
    {
        if (SacredEquipCfgMgr.Instance.GetSacredEquipBootyCfg((uint)id) is not { } booty)
            return false;
        SacredEqBtyCfg = booty;
        ItemId = (int)booty.EquipID;
        Rate(booty.Quality);
        return true;
    }

    // ---- equipment without such a row gets one made for its tip
    public void SetEquipCfgData(uint bootyId, uint itemId, int level, int quality, int prefix) =>
        EqBtyCfg ??= new()
        {
            BootyID = bootyId,
            EquipID = itemId,
            Level = (byte)level,
            EquipQuality = (byte)quality,
            EquipPrefix = (byte)prefix,
        };

    public void SetSacredEquipCfgData(uint bootyId, uint itemId, int level, int quality, int prefix) =>
        SacredEqBtyCfg ??= new()
        {
            BootyID = bootyId,
            EquipID = itemId,
            Level = (byte)level,
            Quality = (byte)quality,
            Prefix = (byte)prefix,
        };
}

public sealed class BootyBaseShowDataList
{
    public List<BootyBaseShowData> List = [];
}
