using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Skills as windows show them; the battle reads its own tables.</summary>
public sealed class SkillConfigMgr : Singleton<SkillConfigMgr>
{
    readonly ResDictionary<uint, SkillBaseConfg> m_dictSkillBaseConfig = new(row => row.SkillID);
    readonly ResDictionaryList<int, RandomSkillConfig> m_dictChapterRandomSkillCfg = new(row => row.ChapterID);
    readonly ResDictionary<uint, SubSkillConfg> m_dictSubSkillConfig = new(row => row.SkillID);
    readonly ResDictionary<uint, RandomSkillLibraryConfig> m_dictRandomSkillLibraryConfig = new(row => row.ID);
    readonly Dictionary<uint, SubSkillAttrData> m_dictSubAttrData = [];

    public SkillConfigMgr()
    {
        if (ReadResBin<SubSkillAttrConfig>() is not { } rows)
        {
            DLogger.EditorFatal("subskill attr config failed");
            return;
        }
        foreach (var row in rows)
        {
            if (!m_dictSubAttrData.TryGetValue(row.SkillID, out var skill))
                m_dictSubAttrData.Add(row.SkillID, skill = new SubSkillAttrData());
            skill.AddAttrItem(row);
        }
    }

    public SkillBaseConfg? GetSkillBaseConfig(uint skillID) => m_dictSkillBaseConfig[skillID];

    public IReadOnlyList<SkillBaseConfg> All => m_dictSkillBaseConfig.RawList;

    public int GetSkillDispIdBySkillId(uint skillId) => (int)(GetSkillBaseConfig(skillId)?.SkillDispID ?? 0);

    public SubSkillConfg? GetSubSkillConfig(uint skillID) => m_dictSubSkillConfig[skillID];

    public uint GetSkillIdByDispIdForEditor(int skillDispId) =>
        m_dictSkillBaseConfig.RawList.Find(row => row.SkillDispID == skillDispId)?.SkillID ?? (uint)skillDispId;

    public RandomSkillLibraryConfig? GetRandomSkillLibraryConfigById(uint id) => m_dictRandomSkillLibraryConfig[id];

    /// <summary>Null for a chapter without skills to choose from.</summary>
    public List<RandomSkillConfig>? GetRandomSkillConfigById(int chapterID) =>
        m_dictChapterRandomSkillCfg.Data.GetValueOrDefault(chapterID);

    public string GetRandomSkillLibIconName(uint skillLibId) => GetRandomSkillLibIconName(GetRandomSkillLibraryConfigById(skillLibId));

    public string GetRandomSkillLibIconName(RandomSkillLibraryConfig? cfg) =>
        (RandomSkillType)(cfg?.Type ?? 0) switch
        {
            RandomSkillType.AttachSkillIDType => GetSkillBaseConfig((uint)cfg!.SkillID)?.SkillIcon ?? "",
            RandomSkillType.SubSkillIDType => GetSubSkillConfig((uint)cfg!.SkillID)?.SkillIcon ?? "",
            RandomSkillType.RewardIDType => BootyHelper
                .GetBaseShowData(BootyConfigMgr.Instance.GetBootyConfigByBootyID(cfg!.RewardID)?[0])
                ?.Icon
                ?? "",
            RandomSkillType.BuffIDType => cfg!.BuffIcon,
            _ => "",
        };
}
