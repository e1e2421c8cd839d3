using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Pets: breeding, skills, taming and altars.</summary>
public sealed class PetConfigMgr : Singleton<PetConfigMgr>
{
    readonly ResDictionary<uint, PetBaseConfig> m_dictPetBaseConfig = new(row => row.PetID);
    readonly ResDictionary<string, PetQualityConfig> m_dictPetQualityConfig = new(row => MakeStringKey(row.PetID, row.Quality, row.Prefix));
    readonly ResDictionary<uint, PetLvUpConsumeConfig> m_dictPetLvUpConfig = new(row => row.Level);
    readonly ResDictionary<uint, PetTalentConfig> m_dictPetTalentConfig = new(row => row.TalentID);
    readonly ResDictionary<ulong, PetComposeConfig> m_dictPetCompoundConfig = new(row => Make64Key(row.Quality, row.Prefix));
    readonly ResDictionary<uint, PetSkillComposeConfig> m_petSkillComposeConfig = new(row => row.ComposeGroupID);
    readonly ResDictionary<uint, PetSkillConfig> m_dictPetSkillConfig = new(row => row.PetSkillID);
    readonly ResDictionary<uint, PetSkillTypeLimitConfig> m_dictSkillLimitCfg = new(row => row.SkillType);
    readonly ResDictionary<uint, DomesticateLevelConfig> m_dictPetDomesticateLevelConfig = new(row => row.DomesticateLevel);
    readonly ResDictionary<uint, DomesticateTaskConfig> m_dictPetDomesticateTaskConfig = new(row => row.TaskID);
    readonly ResDictionary<uint, PetAltarConfig> m_dictPetAltarConfig = new(row => row.AltarID);
    readonly Dictionary<uint, List<uint>> m_levelToTaskIdDic;

    public PetConfigMgr() =>
        m_levelToTaskIdDic = m_dictPetDomesticateTaskConfig
            .RawList.GroupBy(row => row.DomesticateLevel, row => row.TaskID)
            .ToDictionary(level => level.Key, level => level.ToList());

    public PetBaseConfig? GetPetBaseConfig(uint petId) => m_dictPetBaseConfig[petId];

    public PetQualityConfig? GetPetQualityConfig(uint petId, uint quality, uint prefix) =>
        m_dictPetQualityConfig[MakeStringKey(petId, quality, prefix)];

    public PetLvUpConsumeConfig? GetPetLvUpConfig(uint level) => m_dictPetLvUpConfig[level];

    public PetTalentConfig? GetPetTalentConfig(uint talentId) => m_dictPetTalentConfig[talentId];

    public PetComposeConfig? GetPetCompoundConfig(uint quality, uint prefix) => m_dictPetCompoundConfig[Make64Key(quality, prefix)];

    public List<PetComposeConfig> GetAllPetComposeConfigs() => m_dictPetCompoundConfig.RawList;

    public PetSkillComposeConfig? GPetSkillComposeConfig(uint groupId) => m_petSkillComposeConfig[groupId];

    public bool IsCanCompose(uint groupId) => m_petSkillComposeConfig[groupId] != null;

    public PetSkillConfig? GetPetSkillConfig(uint skillId) => m_dictPetSkillConfig[skillId];

    public uint GetSkillTypeBySkillId(uint skillId) => GetPetSkillConfig(skillId)?.SkillType ?? 0;

    public uint GetPetSkillGroupId(uint skillId) => GetPetSkillConfig(skillId)?.ComposeGroupID ?? 0;

    public uint GetGroupIdByPetSkillId(uint petSkillId) => GetPetSkillGroupId(petSkillId);

    public uint GetSkillMaxEquipNum(uint skillId) =>
        GetPetSkillConfig(skillId) is { } skill ? m_dictSkillLimitCfg[skill.SkillType]?.MaxEquipCnt ?? 0 : 0;

    public DomesticateLevelConfig? GetPetDomesticateLevelConfig(uint domesticateLevel) => m_dictPetDomesticateLevelConfig[domesticateLevel];

    public DomesticateTaskConfig? GetPetDomesticateTaskConfig(uint taskId) => m_dictPetDomesticateTaskConfig[taskId];

    public List<uint>? GetAllTaskIdByDomeLevel(uint level) => m_levelToTaskIdDic.GetValueOrDefault(level);

    public PetAltarConfig? GetPetAltarConfig(uint altarId) => m_dictPetAltarConfig[altarId];

    public PetAltarConfig? GetAltarConfigBySort(uint sort) => m_dictPetAltarConfig.RawList.Find(row => row.AltarSort == sort);

    /// <summary>The altars that the role's level shows.</summary>
    public List<PetAltarConfig> GetAllPetAltarConfigs() =>
        Game.Me is { } role ? m_dictPetAltarConfig.RawList.FindAll(row => row.canShowLevel <= role.Level) : [];
}
