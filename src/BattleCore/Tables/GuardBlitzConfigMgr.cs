/*
 * Looks up waves by difficulty, spawn positions by type, monsters by library, and attributes,
 * parameters and level-ups by their own keys. Single waves and single library monsters have no
 * index: they are searched for in the list of their difficulty or library, so both lookups cost a
 * scan.
 */
namespace BattleCore;

public sealed class GuardBlitzConfigMgr : FSingleton<GuardBlitzConfigMgr>
{
    private readonly ResDictionaryList<int, GuardBlitzMonsterConfig> m_dictMonsterCfg = new();
    private readonly ResDictionaryList<int, GuardBlitzBornPosConfig> m_dictBornPosCfg = new();
    private readonly ResDictionaryList<uint, GuardBlitzMonsterLibraryConfig> m_dictLibraryCfg = new();
    private readonly ResDictionary<uint, GuardBlitzParamConfig> m_dictParamCfg = new();
    private readonly ResDictionary<uint, GuardBlitzMonsterAttrLibraryConfig> m_dictAttrLibraryCfg = new();
    private readonly ResDictionary<ulong, GuardBlitzLevelUpConfig> m_dictLevelUpCfg = new();

    public GuardBlitzConfigMgr()
    {
        m_dictMonsterCfg.Init(row => row.Difficult);
        m_dictBornPosCfg.Init(row => row.PosType);
        m_dictLibraryCfg.Init(row => row.MonsterLibraryID);
        m_dictParamCfg.Init(row => row.FuncID);
        m_dictAttrLibraryCfg.Init(row => row.MonsterAttrLibraryID);
        m_dictLevelUpCfg.Init(row => ResBinUtil.Make64Key((uint)row.Difficult, (uint)row.Lv));
    }

    /// <summary>
    /// A missing row gives zero without a warning, so callers can't tell it from a parameter set to
    /// 0.
    /// </summary>
    public FP GetFloatParam(GuardBlitzParam paramID) => m_dictParamCfg[(uint)paramID]?.FuncValue ?? FP.Zero;

    public List<GuardBlitzBornPosConfig>? GetBornPosConfigList(GuardBlitzBornPosType posType) => m_dictBornPosCfg.Find((int)posType);

    public List<GuardBlitzMonsterLibraryConfig>? GetGuardBlitzMonsterLibraryCfg(uint monsterLibraryId) =>
        m_dictLibraryCfg.Find(monsterLibraryId);

    /// <summary>
    /// Null when either the library or the monster in it is unknown; the first match wins if a
    /// monster is listed twice.
    /// </summary>
    public GuardBlitzMonsterLibraryConfig? GetGuardBlitzMonsterLibraryCfg(uint monsterLibraryId, uint monsterId) =>
        GetGuardBlitzMonsterLibraryCfg(monsterLibraryId)?.Find(row => row.MonsterID == monsterId);

    public List<GuardBlitzMonsterConfig>? GetGuardBlitzMonsterCfgList(int difficult) => m_dictMonsterCfg.Find(difficult);

    /// <summary>
    /// Wave IDs need to be unique only within one difficulty. Note that the wave comes first here
    /// and the difficulty second.
    /// </summary>
    public GuardBlitzMonsterConfig? GetGuardBlitzMonsterCfg(uint waveId, int difficulty) =>
        GetGuardBlitzMonsterCfgList(difficulty)?.Find(row => row.WaveID == waveId);

    public GuardBlitzMonsterAttrLibraryConfig? GetGuardBlitzMonsterAttrLibraryCfg(uint id) => m_dictAttrLibraryCfg[id];

    /// <summary>
    /// Difficulty goes into the key before level, as in the constructor.
    /// </summary>
    public GuardBlitzLevelUpConfig? GetGuardBlitzLevelUpCfg(int diff, int level) =>
        m_dictLevelUpCfg[ResBinUtil.Make64Key((uint)diff, (uint)level)];
}
