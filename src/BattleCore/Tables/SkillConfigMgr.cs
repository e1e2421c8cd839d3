/*
 * Looks up skills, sub-skills, random skill lists, level-ups and GCD rows by their keys. Sub-skill
 * attributes differ: the constructor collects all rows of a skill into one SubSkillAttrData, which
 * later picks the row for a stack count. The animation time also needs SkillDispConfigMgr, reached
 * through the skill's display ID.
 */
namespace BattleCore;

public sealed class SkillConfigMgr : FSingleton<SkillConfigMgr>
{
    private readonly ResDictionary<uint, SkillBaseConfg> m_dictSkillBaseConfig = new();
    private readonly ResDictionary<uint, RandomSkillLibraryConfig> m_dictRandomSkillLibraryConfig = new();
    private readonly ResDictionaryList<ulong, RandomSkillConfig> m_dictRandomSkillCfgList = new();
    private readonly ResDictionary<uint, SubSkillConfg> m_dictSubSkillConfig = new();
    private readonly Dictionary<uint, SubSkillAttrData> m_dictSubAttrData = [];
    private readonly ResDictionary<ulong, WuXueLevelUpConfig> m_dictWuXueLevelUpCfgs = new();
    private readonly ResDictionary<uint, GCDConfig> m_dictGCDCfgs = new();

    public SkillConfigMgr()
    {
        m_dictSkillBaseConfig.Init(row => row.SkillID);
        m_dictRandomSkillLibraryConfig.Init(row => row.ID);
        // Several rows may share a chapter and difficulty, so this key leads to a list.
        m_dictRandomSkillCfgList.Init(row => ResBinUtil.Make64Key((uint)row.ChapterID, (uint)row.Difficult));
        m_dictSubSkillConfig.Init(row => row.SkillID);
        m_dictWuXueLevelUpCfgs.Init(row => ResBinUtil.Make64Key((uint)row.ID, (uint)row.Level));
        m_dictGCDCfgs.Init(row => row.ID);
        LoadSubSkillAttr();
    }

    public SkillBaseConfg? GetSkillBaseConfig(uint skillID) => m_dictSkillBaseConfig[skillID];

    /// <summary>
    /// Gives 0 both for an unknown skill and for one whose display ID is 0.
    /// </summary>
    public int GetSkillDispIdBySkillId(uint skillId) => (int)(GetSkillBaseConfig(skillId)?.SkillDispID ?? 0);

    public SubSkillConfg? GetSubSkillConfig(uint skillID) => m_dictSubSkillConfig[skillID];

    public RandomSkillLibraryConfig? GetRandomSkillLibraryConfigById(uint id) => m_dictRandomSkillLibraryConfig[id];

    public GCDConfig? GetSkillGCDCfg(uint id) => m_dictGCDCfgs[id];

    public List<RandomSkillConfig>? GetRandomSkillCfgList(uint chapterID, uint difficult) =>
        m_dictRandomSkillCfgList.Find(ResBinUtil.Make64Key(chapterID, difficult));

    public WuXueLevelUpConfig? GetWuXueLevelUpCfg(uint wuxueId, uint level) => m_dictWuXueLevelUpCfgs[ResBinUtil.Make64Key(wuxueId, level)];

    /// <summary>The row of the highest stack count reached.</summary>
    public SubSkillAttrConfig? GetSubSkillAttrConfig(uint skillID, int stackNum) =>
        m_dictSubAttrData.GetValueOrDefault(skillID)?.FindMatchAttr(stackNum);

    /// <summary>How long the skill's main animation takes, in seconds.</summary>
    public FP GetSkillBaseDurTime(uint skillId)
    {
        int dispId = GetSkillDispIdBySkillId(skillId);
        // Without a display there is no animation to measure, so the time is zero.
        if (dispId <= 0)
            return FP.Zero;
        SkillElemAnimation[]? animations = SkillDispConfigMgr.Instance.GetSkillDispData(dispId)?.m_allElemAnimation;
        if (animations == null || animations.Length == 0)
            return FP.Zero;
        // A single animation counts even if it is a prepare animation; among several, the first
        // that is not one is taken. With a prepare animation of 1 second followed by a main one of
        // 2, the result is 2. If all of several are prepare animations, nothing is found and the
        // time is zero.
        SkillElemAnimation? main = animations.Length == 1 ? animations[0] : Array.Find(animations, a => !a.m_prepareAnim);
        return main?.m_animatorTime?.m_durTime ?? FP.Zero;
    }

    private void LoadSubSkillAttr()
    {
        List<SubSkillAttrConfig>? rows = ResBinUtil.ReadResBin<SubSkillAttrConfig>();
        // Without the table the dictionary stays empty, and GetSubSkillAttrConfig returns null for
        // each skill.
        if (rows == null)
        {
            BLogger.EditorFatal("subskill attr config failed");
            return;
        }
        foreach (SubSkillAttrConfig row in rows)
        {
            // The first row of a skill creates its collector, and later rows join it in file
            // order, even if other skills' rows lie between.
            if (!m_dictSubAttrData.TryGetValue(row.SkillID, out SubSkillAttrData? data))
                m_dictSubAttrData.Add(row.SkillID, data = new SubSkillAttrData());
            data.AddAttrItem(row);
        }
    }
}
