/*
 * Answers questions about parameters, spawn positions, waves, monster libraries and level-ups.
 * Because the numbering runs on from map to map, a wave ID alone finds its row, and the same table
 * is grouped by map as well. The elite checks go from the wave through its MonsterLibraryID to the
 * library rows, a path that LibraryOf keeps in one place.
 */
namespace BattleCore;

/// <summary>Tables of the secret realm, whose waves are numbered through all its maps.</summary>
public sealed class MiJingConfigMgr : FSingleton<MiJingConfigMgr>
{
    /// <summary>
    /// Compared with MonsterType in the library rows, while the boss mark is read from the wave
    /// row.
    /// </summary>
    private const int EliteType = 2;

    private readonly Dictionary<int, FP> m_dictVal = [];
    private readonly ResDictionaryList<int, MiJingBornPosConfig> m_dictMiJingBornPos = new();
    private readonly ResDictionary<uint, MiJingMonsterConfig> m_dictMiJingMonster = new();
    private readonly ResDictionaryList<uint, MiJingMonsterConfig> m_dictMiJingMonsterMap = new();
    private readonly ResDictionaryList<uint, MiJingMonsterLibraryConfig> m_dictMiJingLibraryMonster = new();
    private readonly ResDictionary<int, MiJingLevelUpConfig> m_dictMiJingLevelUpCfgs = new();

    public MiJingConfigMgr()
    {
        // Of two rows with the same ID the later one wins; a missing table leaves the dictionary
        // empty.
        foreach (MiJingParamConfig row in ResBinUtil.ReadResBin<MiJingParamConfig>() ?? [])
            m_dictVal[row.MiJingFuncID] = row.FuncVal;
        m_dictMiJingBornPos.Init(row => row.PosType);
        m_dictMiJingMonster.Init(row => row.WaveID);
        m_dictMiJingMonsterMap.Init(row => row.MapID);
        m_dictMiJingLibraryMonster.Init(row => row.MonsterLibraryID);
        m_dictMiJingLevelUpCfgs.Init(row => row.Lv);
    }

    /// <summary>
    /// A parameter without a row gives the default FP, with no warning.
    /// </summary>
    public FP GetFloatParam(MiJingFuncID paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    public int GetIntParam(MiJingFuncID paramID) => GetFloatParam(paramID).AsInt();

    public List<MiJingBornPosConfig>? GetBornPosConfigList(MiJingBornPosType posType) => GetBornPosConfigList((int)posType);

    public List<MiJingBornPosConfig>? GetBornPosConfigList(int posType) => m_dictMiJingBornPos.Find(posType);

    public MiJingMonsterConfig? GetMiJingMonsterCfg(uint waveId) => m_dictMiJingMonster[waveId];

    public List<MiJingMonsterConfig> GetMiJingMonsterCfgList() => m_dictMiJingMonster.RawList;

    /// <summary>
    /// Asks through the indexer and not through Find, and its return type promises a list where the
    /// other lookups by key may give null.
    /// </summary>
    public List<MiJingMonsterConfig> GetMiJingMonsterCfgListByMapId(uint mapId) => m_dictMiJingMonsterMap[mapId];

    /// <summary>
    /// Wave 0 is answered with false before the table is asked; otherwise only an IsBoss of exactly
    /// 1 counts.
    /// </summary>
    public bool CheckIsBoss(uint waveId) => waveId != 0 && GetMiJingMonsterCfg(waveId) is { IsBoss: 1 };

    /// <summary>
    /// One elite monster in the library is enough; the overload below wants the given monster
    /// itself to be elite.
    /// </summary>
    public bool CheckIsElite(uint waveId) => LibraryOf(waveId)?.Exists(row => row.MonsterType == EliteType) ?? false;

    public bool CheckIsElite(uint waveId, uint monsterId) =>
        LibraryOf(waveId)?.Exists(row => row.MonsterID == monsterId && row.MonsterType == EliteType) ?? false;

    public List<MiJingMonsterLibraryConfig>? GetMiJingMonsterLibraryCfg(uint monsterLibraryId) =>
        m_dictMiJingLibraryMonster.Find(monsterLibraryId);

    public MiJingMonsterLibraryConfig? GetMiJingMonsterLibraryCfg(uint monsterLibraryId, uint monsterId) =>
        GetMiJingMonsterLibraryCfg(monsterLibraryId)?.Find(row => row.MonsterID == monsterId);

    /// <summary>
    /// Adds up RefreshNum over the library: rows of 4 and 6 give 10, and an unknown library gives
    /// 0.
    /// </summary>
    public uint GetMaxRefreshNum(uint monsterLibraryId)
    {
        uint sum = 0;
        foreach (MiJingMonsterLibraryConfig row in GetMiJingMonsterLibraryCfg(monsterLibraryId) ?? [])
            sum += row.RefreshNum;
        return sum;
    }

    public MiJingLevelUpConfig? GetMiJingLevelUpCfg(int level) => m_dictMiJingLevelUpCfgs[level];

    /// <summary>
    /// Null when there is no wave row or its library has no rows, which the elite checks turn into
    /// false.
    /// </summary>
    private List<MiJingMonsterLibraryConfig>? LibraryOf(uint waveId) =>
        GetMiJingMonsterCfg(waveId) is { } wave ? GetMiJingMonsterLibraryCfg(wave.MonsterLibraryID) : null;
}
