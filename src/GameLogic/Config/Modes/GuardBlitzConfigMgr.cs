/*
 * Finds birth positions by type, waves by difficulty and monsters by library. Each table groups
 * its rows into lists; the list getters give null for an unknown key, and the two getters with a
 * second argument pick one row within a group.
 */
namespace GameLogic;

/// <summary>The guard blitz: where and in which waves its monsters come.</summary>
public sealed class GuardBlitzConfigMgr : Singleton<GuardBlitzConfigMgr>
{
    readonly ResDictionaryList<int, GuardBlitzBornPosConfig> m_dictGuardBlitzBornPos = new(row => row.PosType);
    readonly ResDictionaryList<int, GuardBlitzMonsterConfig> m_dictGuardBlitzMonster = new(row => row.Difficult);
    readonly ResDictionaryList<uint, GuardBlitzMonsterLibraryConfig> m_dictGuardBlitzLibraryMonster = new(row => row.MonsterLibraryID);

    /// <summary>
    /// Only turns the enum into its number, which must match PosType in the table.
    /// </summary>
    public List<GuardBlitzBornPosConfig>? GetBornPosConfigList(GuardBlitzBornPosType posType) => GetBornPosConfigList((int)posType);

    public List<GuardBlitzBornPosConfig>? GetBornPosConfigList(int posType) => m_dictGuardBlitzBornPos.Data.GetValueOrDefault(posType);

    public List<GuardBlitzMonsterConfig>? GetGuardBlitzMonsterCfgList(int difficult) =>
        m_dictGuardBlitzMonster.Data.GetValueOrDefault(difficult);

    /// <summary>
    /// Wave IDs are looked for within one difficulty only, so the same wave may have a different
    /// row in another.
    /// </summary>
    public GuardBlitzMonsterConfig? GetGuardBlitzMonsterCfg(uint waveId, int difficult) =>
        m_dictGuardBlitzMonster[difficult].Find(row => row.WaveID == waveId);

    public List<GuardBlitzMonsterLibraryConfig>? GetGuardBlitzMonsterLibraryCfg(uint monsterLibraryId) =>
        m_dictGuardBlitzLibraryMonster.Data.GetValueOrDefault(monsterLibraryId);

    /// <summary>
    /// The first row with this monster wins; null if the library does not list it.
    /// </summary>
    public GuardBlitzMonsterLibraryConfig? GetGuardBlitzMonsterLibraryCfg(uint monsterLibraryId, uint monsterId) =>
        m_dictGuardBlitzLibraryMonster[monsterLibraryId].Find(row => row.MonsterID == monsterId);
}
