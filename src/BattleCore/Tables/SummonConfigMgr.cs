/*
 * Answers questions about summons from three tables: base rows are indexed by summon id, while
 * skill and awake rows are lists scanned for the first row that matches three values.
 */
namespace BattleCore;

/// <summary>What is missing answers 0.</summary>
public sealed class SummonConfigMgr : FSingleton<SummonConfigMgr>
{
    private readonly ResDictionary<uint, SummonBaseConfig> m_dictBaseCfg = new();
    /// <summary>
    /// A table that reads as null becomes an empty list, so the lookups below can call Find without
    /// a check.
    /// </summary>
    private readonly List<SummonSkillConfig> m_listSkillCfg = ResBinUtil.ReadResBin<SummonSkillConfig>() ?? [];
    private readonly List<SummonAwakeConfig> m_listAwakeCfg = ResBinUtil.ReadResBin<SummonAwakeConfig>() ?? [];

    public SummonConfigMgr() => m_dictBaseCfg.Init(row => row.SummonID);

    public uint GetSummonTime(uint summonID) => m_dictBaseCfg[summonID]?.FightTime ?? 0;

    public uint GetBaseModelID(uint summonId) => m_dictBaseCfg[summonId]?.ModelID ?? 0;

    /// <summary>
    /// A missing row gives a speed of one here, not 0.
    /// </summary>
    public FP GetSummonSpeed(uint summonId) => m_dictBaseCfg[summonId]?.Speed ?? FP.One;

    public uint GetSummonSkillID(uint summonId, uint skillType, uint level) =>
        m_listSkillCfg.Find(row => row.SummonID == summonId && row.SkillType == skillType && row.SkillLv == level)?.SummonSkillID ?? 0;

    public uint GetAwakeModelID(uint summonId, uint awakeType, uint level) =>
        m_listAwakeCfg.Find(row => row.SummonID == summonId && row.SummonAwakeType == awakeType && row.Level == level)?.ModelID ?? 0;

    /// <summary>
    /// The casts let one comparison reject both ends: an index of -1 turns into 4294967295, which
    /// is beyond the array.
    /// </summary>
    public uint GetSummonAI(uint summonId, int index) =>
        m_dictBaseCfg[summonId] is { } row && (uint)index < (uint)row.SummonAI.Length ? row.SummonAI[index] : 0;
}
