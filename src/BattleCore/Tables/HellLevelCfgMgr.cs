/*
 * Serves the active-skill attribute bonuses as one list, the random skill groups by group ID, and
 * the monster bonuses by level and WuXing type.
 */
namespace BattleCore;

public sealed class HellLevelCfgMgr : FSingleton<HellLevelCfgMgr>
{
    /// <summary>
    /// A missing table becomes an empty list, so callers need no null check.
    /// </summary>
    private readonly List<WuXingSkillActiveAddAttrConfig> m_listActiveCfg = ResBinUtil.ReadResBin<WuXingSkillActiveAddAttrConfig>() ?? [];
    private readonly ResDictionaryList<int, RandomSkillLibGroupConfig> m_dictGroupCfg = new();
    private readonly ResDictionary<ulong, MonsterWuXingAddAttrConfig> m_dictMonsterCfg = new();

    public HellLevelCfgMgr()
    {
        m_dictGroupCfg.Init(row => row.RandomSkillLibGroupID);
        m_dictMonsterCfg.Init(row => ResBinUtil.Make64Key(row.LevelID, row.WuXingType));
    }

    /// <summary>
    /// Hands out the shared list itself, so a change by one caller is seen by the others.
    /// </summary>
    public List<WuXingSkillActiveAddAttrConfig> GetWuXingSkillActiveAddAttrCfgs() => m_listActiveCfg;

    public List<RandomSkillLibGroupConfig>? GetRandomSkillLibGroupCfgList(int groupId) => m_dictGroupCfg.Find(groupId);

    public MonsterWuXingAddAttrConfig? GetMonsterWuXingAddAttrConfig(uint levelId, uint type) =>
        m_dictMonsterCfg[ResBinUtil.Make64Key(levelId, type)];
}
