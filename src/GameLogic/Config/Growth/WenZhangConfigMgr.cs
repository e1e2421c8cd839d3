/*
 * Answers questions about seals from five tables, four of them keyed by seal ID and the resonances
 * by their own ID. Base and resonance rows are found directly, while stages, levels and talents
 * are grouped into a list per seal and then searched for the wanted number. Fallbacks to the last
 * row go by position, so the rows of a seal must lie in rising order in the table.
 */
namespace GameLogic;

/// <summary>Seals: stages, levels, talents and resonances.</summary>
public sealed class WenZhangConfigMgr : Singleton<WenZhangConfigMgr>
{
    readonly ResDictionaryList<uint, SealStageConfig> m_dicSealStageCfg = new(row => row.SealID);
    readonly ResDictionaryList<uint, SealLevelConfig> m_dicSealLevelCfg = new(row => row.SealID);
    readonly ResDictionaryList<uint, SealAwakeConfig> m_dicSealAwakeCfg = new(row => row.SealID);
    readonly ResDictionary<uint, SealResonanceConfig> m_dicSealResonanceCfg = new(row => row.ResonanceID);

    public ResDictionary<uint, SealBaseConfig> dicSealBaseCfg { get; } = new(row => row.SealID);

    public SealBaseConfig? GetSealBaseConfigByID(uint id) => dicSealBaseCfg[id];

    /// <summary>
    /// The index is a position in table order, not a seal ID; one outside the list gives null.
    /// </summary>
    public SealBaseConfig? GetSealBaseConfigByIndex(int index) => dicSealBaseCfg.RawList.ElementAtOrDefault(index);

    public SealBaseConfig? GetSealBaseCfgByTowerId(int towerId) => dicSealBaseCfg.RawList.Find(row => row.TowerID == towerId);

    /// <summary>A stage past the last one keeps the last row.</summary>
    public SealStageConfig? GetCurSealStageConfigByID(uint id, int curStage)
    {
        var stages = m_dicSealStageCfg[id];
        // With stages 1 to 5, stage 7 has no row of its own and, as 5 < 7, gets the row of stage
        // 5. A missing stage below the last gives null instead.
        return stages.Find(row => row.Stage == curStage) ?? (stages.LastOrDefault() is { } last && last.Stage < curStage ? last : null);
    }

    /// <summary>Before the first level the first row, past the last or in a gap the last.</summary>
    public SealLevelConfig? GetCurLevelSealLevelConfigByID(uint id, int level)
    {
        var levels = m_dicSealLevelCfg[id];
        // The fallback to the last row belongs only to the branch for level 1 and up, since ??
        // binds tighter than the conditional.
        return level < 1 ? levels.FirstOrDefault() : levels.Find(row => row.Level == level) ?? levels.LastOrDefault();
    }

    /// <summary>
    /// Takes the last row by position and compares no levels.
    /// </summary>
    public SealLevelConfig? GetCurLevelMaxSealLevelConfigByID(uint id) => m_dicSealLevelCfg[id].LastOrDefault();

    /// <summary>Null for a seal without any talents.</summary>
    public List<SealAwakeConfig>? GetCurAwakeLevelSealAwakeCfgListByID(uint id, int awakeLevel) =>
        m_dicSealAwakeCfg.Data.GetValueOrDefault(id)?.FindAll(row => row.AwakeLevel == awakeLevel && row.TalentType is not (0 or 3));

    /// <summary>
    /// Searches the filtered list, so a talent of type 0 or 3 is not found even if its ID matches.
    /// </summary>
    public SealAwakeConfig? GetSealAwakeCfgByTalentId(int talentId, int id, int awakeLevel) =>
        GetCurAwakeLevelSealAwakeCfgListByID((uint)id, awakeLevel)?.Find(row => row.TalentID == talentId);

    public SealResonanceConfig? GetSealResonanceCfgByID(uint id) => m_dicSealResonanceCfg[id];

    public List<SealResonanceConfig> GetSealResonanceCfgList() => m_dicSealResonanceCfg.RawList;
}
