using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Transformations and the stamps set into them.</summary>
public sealed class BianShenConfigMgr : Singleton<BianShenConfigMgr>
{
    readonly ResDictionary<int, BianShenParamConfig> m_bianShenParams = new(row => row.BianShenFuncID);
    readonly ResDictionary<ulong, BianShenLevelConfig> m_bianShenLevelCfgDic = new(row => Make64Key(row.BianShenLevel, row.BianShenType));
    readonly ResDictionary<uint, BianShenBaseConfig> m_bianShenBaseCfgDic = new(row => row.BianShenType);
    readonly ResDictionary<ulong, BianShenSkillActivateConfig> m_bianShenSkillActivateCfgDic = new(row =>
        Make64Key(row.SkillPos, row.BianShenType)
    );
    readonly ResDictionary<string, BianShenSkillLvUpConfig> m_bianShenSkillLvUpCfgDic = new(row =>
        MakeStringKey(row.SkillLv, row.BianShenType, row.SkillPos)
    );
    readonly ResDictionary<ulong, BianShenUpStarLvConfig> m_bianShenUpStarLvCfgDic = new(row => Make64Key(row.BianShenType, row.StarLv));
    readonly ResDictionary<uint, BianShenFightConfig> m_bianShenFightCfgDic = new(row => row.Index);
    readonly ResDictionary<ulong, BianShenStoneMosaicConfig> m_bianShenStoneMosaicCfgDic = new(row =>
        Make64Key(row.BianShenType, row.SlotID)
    );
    readonly ResDictionary<uint, BianShenStoneAttrConfig> m_bianShenStoneAttrCfg = new(row => row.StoneID);
    readonly ResDictionary<uint, StampSpecAttrShowConfig> m_bianShenStampSpecAttrCfg = new(row => row.SpecialAttrID);
    readonly ResDictionary<uint, BianShenStoneComposeItemConfig> m_stampGroups = new(row => row.ItemID);
    readonly ResDictionary<uint, BianShenStoneComposeConfig> m_stampRecipes = new(row => row.GroupID);

    /// <summary>What merging stamps of its kind takes, and how often it succeeds; null: it is of the highest level.</summary>
    public BianShenStoneComposeConfig? GetStampRecipe(uint stamp) => m_stampRecipes[m_stampGroups[stamp]?.GroupID ?? 0];

    public int GetIntParam(BianShenFuncID funcId) => (int)(m_bianShenParams[(int)funcId]?.FuncVal ?? 0);

    public BianShenBaseConfig? GetBianShenBaseConfig(uint bianShenType) => m_bianShenBaseCfgDic[bianShenType];

    /// <summary>The first transformation stands in for an item that activates none.</summary>
    public BianShenBaseConfig? GetBSBaseCfgByActItemID(uint actItemID) =>
        m_bianShenBaseCfgDic.RawList.Find(row => row.ActivateItemID == actItemID) ?? GetBianShenBaseConfig(1);

    public List<BianShenBaseConfig> GetBianShenBaseConfigs() => m_bianShenBaseCfgDic.RawList;

    public BianShenLevelConfig? GetBianShenLevelConfig(uint faBaoLevel, uint bianShenType) =>
        m_bianShenLevelCfgDic[Make64Key(faBaoLevel, bianShenType)];

    public BianShenSkillActivateConfig? GetBianShenSkillActivateConfig(uint skillPos, uint bianShenType) =>
        m_bianShenSkillActivateCfgDic[Make64Key(skillPos, bianShenType)];

    /// <summary>The skill slots that are open without stars.</summary>
    public List<BianShenSkillActivateConfig> GetFaBaSkillActiveCfgByType(uint bianShenType) =>
        m_bianShenSkillActivateCfgDic.RawList.FindAll(row => row.BianShenType == bianShenType && row.NeedBianShenStarLv == 0);

    public BianShenSkillLvUpConfig? GetBianShenSkillLvUpConfig(uint skillLv, uint bianShenType, uint skillPos) =>
        m_bianShenSkillLvUpCfgDic[MakeStringKey(skillLv, bianShenType, skillPos)];

    public BianShenUpStarLvConfig? GetBianShenUpStarLvConfig(uint bianShenType, uint starLv) =>
        m_bianShenUpStarLvCfgDic[Make64Key(bianShenType, starLv)];

    public BianShenFightConfig? GetBianShenFightConfig(uint index) => m_bianShenFightCfgDic[index];

    public BianShenStoneMosaicConfig? GetBianShenStoneMosaicCfg(uint bianShenType, uint slotId) =>
        m_bianShenStoneMosaicCfgDic[Make64Key(bianShenType, slotId)];

    public List<BianShenStoneMosaicConfig> GetBianShenStoneMosaicCfgLst() => m_bianShenStoneMosaicCfgDic.RawList;

    public BianShenStoneAttrConfig? GetBianShenStoneAttrCfg(uint stoneId) => m_bianShenStoneAttrCfg[stoneId];

    public BianShenStoneAttrConfig? GetFirstBianShenStoneAttrCfg() => m_bianShenStoneAttrCfg.RawList.FirstOrDefault();

    public bool IsBianShenStamp(uint itemID) => m_bianShenStoneAttrCfg[itemID] != null;

    public uint GetBianShenStoneLevel(uint itemID) => m_bianShenStoneAttrCfg[itemID]?.StoneLevel ?? 0;

    public string GetStampEleTypeName(StampEleType stampEleType) =>
        stampEleType switch
        {
            StampEleType.StampEleTypeNone => Text(ID_LABEL_BIANSHEN_ALL),
            StampEleType.StampEleTypeSky => Text(ID_LABEL_BIANSHEN_STAMEP_ELE_TYPE_SKY),
            StampEleType.StampEleTypeEarth => Text(ID_LABEL_BIANSHEN_STAMEP_ELE_TYPE_EARTH),
            StampEleType.StampEleTypeOcean => Text(ID_LABEL_BIANSHEN_STAMEP_ELE_TYPE_OCEAN),
            StampEleType.StampEleTypeChaos => Text(ID_LABEL_BIANSHEN_STAMEP_ELE_TYPE_CHAOS),
            _ => "",
        };

    public StampSpecialAttrShowType GetStampSpecAttrQuality(uint specAttrID) =>
        (StampSpecialAttrShowType)(m_bianShenStampSpecAttrCfg[specAttrID]?.Quality ?? 0);

    /// <summary>By which offers are compared.</summary>
    public string GetStampSpecAttrGrade(uint specAttrID) =>
        GetStampSpecAttrQuality(specAttrID) switch
        {
            StampSpecialAttrShowType.StampSpecialAttrShowTypeSS => "SS",
            StampSpecialAttrShowType.StampSpecialAttrShowTypeS => "S",
            StampSpecialAttrShowType.StampSpecialAttrShowTypeA => "A",
            StampSpecialAttrShowType.StampSpecialAttrShowTypeB => "B",
            _ => "",
        };

    static string Text(TextDefine id) => TextConfigMgr.Instance.GetText(id);
}
