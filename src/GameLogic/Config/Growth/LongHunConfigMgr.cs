using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The dragon soul: its levels, skills and tasks, and the equipment it wears.</summary>
public sealed class LongHunConfigMgr : Singleton<LongHunConfigMgr>
{
    readonly ResDictionary<uint, LongHunEquipConfig> m_dictLongHunEquipCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, LongHunEquipBootyConfig> m_dictLongHunEquipBootyCfg = new(row => row.BootyID);
    readonly ResDictionary<ulong, LongHunEquipMingKeSuitCfg> m_dictMingKeSuitCfg = new(row =>
        Make64Key(row.MingKeSuitID, row.MingKeSuitType)
    );
    readonly ResDictionary<uint, LongHunEquipMingKeActiveCfg> m_dictMingKeActiveCfg = new(row => row.MingKeSuitID);
    readonly ResDictionary<ulong, LongHunEquipUpStarLvConfig> m_dictUpStarLvCfg = new(row => Make64Key(row.EquipType, row.StarLv));
    readonly ResDictionary<uint, LongHunEquipStarLvSuitConfig> m_dictStarLvSuitCfg = new(row => row.SuitStarLv);
    readonly ResDictionary<uint, LongHunStoneConfig> m_dictLongHunStoneCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, LongHunEquipUpLevelConfig> m_dictEquipUpLevelCfg = new(row => row.Level);
    readonly ResDictionary<string, LongHunEquipReforgeConfig> m_dictEquipReforgeCfg = new(row =>
        MakeStringKey(row.EquipPinJie, row.Quality, row.Prefix)
    );
    readonly ResDictionary<uint, LongHunLvUpConfig> m_dictLongHunUpLevelCfg = new(row => row.LongHunLv);
    readonly ResDictionary<ulong, LongHunEquipPrefixParamConfig> m_dictEquipPrefixParamCfg = new(row => Make64Key(row.Quality, row.Prefix));
    readonly ResDictionary<ulong, LongHunEquipLvFixAttrConfig> m_dictLvFixAttrCfg = new(row => Make64Key(row.EquipType, row.EquipLevel));
    readonly ResDictionary<ulong, LongHunEquipQualitySuitConfig> m_dictQualitySuitCfg = new(row => Make64Key(row.PinJie, row.Quality));
    readonly ResDictionary2<uint, uint, LongHunSkillConfig> m_dictSkillCfg = new(row => row.SkillID, row => row.SkillLv);
    readonly Dictionary<uint, List<LongHunTaskConfig>> m_taskTypeDic;

    public LongHunConfigMgr() =>
        m_taskTypeDic = new ResDictionary<uint, LongHunTaskConfig>(row => row.TaskID)
            .RawList.GroupBy(row => (uint)row.TaskType)
            .ToDictionary(type => type.Key, type => type.ToList());

    public LongHunEquipConfig? GetLongHunEquipCfg(uint itemId) => m_dictLongHunEquipCfg[itemId];

    public LongHunEquipBootyConfig? GetLongHunEquipBootyCfg(uint bootyId) => m_dictLongHunEquipBootyCfg[bootyId];

    public LongHunEquipMingKeSuitCfg? GetMingKeSuitCfg(uint mingKeSuitId, uint mingKeSuitType) =>
        m_dictMingKeSuitCfg[Make64Key(mingKeSuitId, mingKeSuitType)];

    public List<LongHunEquipMingKeSuitCfg> GetMingKeSuitCfgs(uint mingKeSuitId) =>
        m_dictMingKeSuitCfg.RawList.FindAll(row => row.MingKeSuitID == mingKeSuitId);

    public LongHunEquipMingKeActiveCfg? GetMingKeActiveCfg(uint mingKeSuitId) => m_dictMingKeActiveCfg[mingKeSuitId];

    public LongHunEquipUpStarLvConfig? GetUpStarLvCfg(LongHunEquipPosDefine pos, uint starLv) =>
        m_dictUpStarLvCfg[Make64Key((int)pos, starLv)];

    public ResDictionary<ulong, LongHunEquipUpStarLvConfig> GetDictEquipStarLvConfig() => m_dictUpStarLvCfg;

    public IReadOnlyList<LongHunEquipStarLvSuitConfig> StarSuits => m_dictStarLvSuitCfg.RawList;

    public LongHunSkillConfig? GetLongHunSkillCfg(uint skillID, uint lv) => m_dictSkillCfg[skillID, lv];

    public List<uint> GetSkillIDList() => [.. m_dictSkillCfg.RawList.Select(row => row.SkillID).Distinct()];

    public LongHunStoneConfig? GetLongHunStoneCfg(uint stoneId) => m_dictLongHunStoneCfg[stoneId];

    public ResDictionary<uint, LongHunStoneConfig> GetStoneConfigDict() => m_dictLongHunStoneCfg;

    public LongHunEquipUpLevelConfig? GetEquipUpLevelCfg(uint level) => m_dictEquipUpLevelCfg[level];

    public LongHunEquipReforgeConfig? GetEquipReforgeCfg(uint equipPinJie, uint quality, uint prefix) =>
        m_dictEquipReforgeCfg[MakeStringKey(equipPinJie, quality, prefix)];

    public IReadOnlyList<LongHunLvUpConfig> Levels => m_dictLongHunUpLevelCfg.RawList;

    public LongHunLvUpConfig? GetLongHunLvUpCCfg(uint level) => m_dictLongHunUpLevelCfg[level];

    public LongHunEquipPrefixParamConfig? GetEquipPrefixParamCfg(uint quality, uint prefix) =>
        m_dictEquipPrefixParamCfg[Make64Key(quality, prefix)];

    public LongHunEquipLvFixAttrConfig? GetLvFixAttrCfg(LongHunEquipPosDefine pos, uint level) =>
        m_dictLvFixAttrCfg[Make64Key((int)pos, level)];

    public LongHunEquipQualitySuitConfig? GetQualitySuitCfg(uint pinJie, uint quality) => m_dictQualitySuitCfg[Make64Key(pinJie, quality)];

    public Dictionary<uint, List<LongHunTaskConfig>> GetLongHunTaskCfgDic() => m_taskTypeDic;
}
