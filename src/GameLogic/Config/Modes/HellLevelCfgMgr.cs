/*
 * Looks up the tables of the hell levels by id and hands out rows, icons and numeric parameters.
 * Each table is read into a dictionary when the singleton is built, and the methods only query it.
 * A missing row comes back as null from the row getters, while the icon and parameter getters turn
 * it into an empty string or 0.
 */
namespace GameLogic;

/// <summary>Hell levels: kinds, difficulties and what a full set of skills adds.</summary>
public sealed class HellLevelCfgMgr : Singleton<HellLevelCfgMgr>
{
    /// <summary>
    /// Shares its key, RandomSkillLibGroupID, with the group table below, so one group id leads to
    /// both the bonus row and the skills of the group.
    /// </summary>
    readonly ResDictionary<int, WuXingSkillActiveAddAttrConfig> m_wuXingSkillActiveAddAttrCfgDic = new(row => row.RandomSkillLibGroupID);
    readonly ResDictionaryList<int, RandomSkillLibGroupConfig> m_randomSkillLibGroupCfgDic = new(row => row.RandomSkillLibGroupID);
    readonly ResDictionary<int, HellLevelTypeConfig> m_hellLevelTypeCfgDic = new(row => row.HellLevelType);
    readonly ResDictionary<int, HellFuncParamConfig> m_paramDictionary = new(row => row.FuncID);

    public ResDictionary<int, HellDifficultTypeConfig> HellDifficultTypeConfigCfgDic { get; } = new(row => row.RedoubleCnt);

    public HellDifficultTypeConfig? GetHellDifficultTypeCfg(int redoubleCnt) => HellDifficultTypeConfigCfgDic[redoubleCnt];

    public HellLevelTypeConfig? GetHellLevelTypeConfig(int hellLevelType) => m_hellLevelTypeCfgDic[hellLevelType];

    public string GetHellLevelTypeIcon(HellLevelType hellLevelType) => GetHellLevelTypeIcon((int)hellLevelType);

    public string GetHellLevelTypeIcon(int hellLevelType) => GetHellLevelTypeConfig(hellLevelType)?.Icon ?? "";

    public List<WuXingSkillActiveAddAttrConfig> GetWuXingSkillActiveAddAttrCfgs() => m_wuXingSkillActiveAddAttrCfgDic.RawList;

    /// <summary>
    /// Goes through Data and not the indexer, so a group without rows gives null and callers must
    /// check for it.
    /// </summary>
    public List<RandomSkillLibGroupConfig>? GetRandomSkillLibGroupCfgList(int groupId) =>
        m_randomSkillLibGroupCfgDic.Data.GetValueOrDefault(groupId);

    public float GetHellLevelParam(HellFuncIdDef id) => m_paramDictionary[(int)id]?.FuncVal ?? 0;

    /// <summary>
    /// The cast drops the fraction: 2.9 becomes 2. An id without a row gives 0.
    /// </summary>
    public int GetHellLevelIntParam(HellFuncIdDef id) => (int)GetHellLevelParam(id);
}
