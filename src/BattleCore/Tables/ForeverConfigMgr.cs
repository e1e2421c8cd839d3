/*
 * Answers questions about parameters, spawn positions, waves, monster libraries and level-ups. A
 * wave is found by level and wave ID together, and its MonsterLibraryID leads on to its monsters;
 * the elite checks follow that path through LibraryOf. The monster table is held twice, by level
 * and wave for a single row and by level alone for the whole list.
 */
namespace BattleCore;

/// <summary>Tables of the challenge without end, whose levels have waves of their own.</summary>
public sealed class ForeverConfigMgr : FSingleton<ForeverConfigMgr>
{
    /// <summary>
    /// Compared with MonsterType in the library rows, whereas the boss mark stands in the wave row.
    /// </summary>
    private const int EliteType = 2;

    private readonly Dictionary<int, FP> m_dictVal = [];
    private readonly ResDictionaryList<int, ForeverBornPosConfig> m_dictForeverBornPos = new();
    private readonly ResDictionary<ulong, ForeverMonsterConfig> m_dictForeverMonster = new();
    private readonly ResDictionaryList<uint, ForeverMonsterConfig> m_dictForeverMonsterList = new();
    private readonly ResDictionaryList<uint, ForeverMonsterLibraryConfig> m_dictForeverLibraryMonster = new();
    private readonly ResDictionary<int, ForeverLevelUpConfig> m_dictForeverLevelUpCfgs = new();
    private readonly ResDictionary<uint, ForeverAtrEntryConfig> m_atrsDictionary = new();

    public ForeverConfigMgr()
    {
        // Of two rows with the same ID the later one wins; without the table the dictionary stays
        // empty.
        foreach (ForeverParamConfig row in ResBinUtil.ReadResBin<ForeverParamConfig>() ?? [])
            m_dictVal[row.ForeverFuncID] = row.FuncVal;
        m_dictForeverBornPos.Init(row => row.PosType);
        m_dictForeverMonster.Init(row => ResBinUtil.Make64Key(row.LevelID, row.WaveID));
        m_dictForeverMonsterList.Init(row => row.LevelID);
        m_dictForeverLibraryMonster.Init(row => row.MonsterLibraryID);
        m_dictForeverLevelUpCfgs.Init(row => row.Lv);
        m_atrsDictionary.Init(row => row.LevelID);
    }

    /// <summary>
    /// A parameter without a row gives the default FP, with no warning.
    /// </summary>
    public FP GetFloatParam(ForeverFuncID paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    public int GetIntParam(ForeverFuncID paramID) => GetFloatParam(paramID).AsInt();

    public List<ForeverBornPosConfig>? GetBornPosConfigList(MiJingBornPosType posType) => GetBornPosConfigList((int)posType);

    public List<ForeverBornPosConfig>? GetBornPosConfigList(int posType) => m_dictForeverBornPos.Find(posType);

    /// <summary>
    /// Level comes before wave in the key, just as in the constructor; the two must stay in step.
    /// </summary>
    public ForeverMonsterConfig? GetForeverMonsterCfg(uint levelID, uint waveId) =>
        m_dictForeverMonster[ResBinUtil.Make64Key(levelID, waveId)];

    public List<ForeverMonsterConfig>? GetForeverMonsterCfgList(uint levelID) => m_dictForeverMonsterList.Find(levelID);

    /// <summary>
    /// An ID of 0 is answered with false before the table is asked, and no row also means no boss.
    /// </summary>
    public bool CheckIsBoss(uint levelID, uint waveId) =>
        levelID != 0 && waveId != 0 && GetForeverMonsterCfg(levelID, waveId) is { IsBoss: 1 };

    /// <summary>
    /// One elite monster in the wave's library is enough. The overload with a monster ID asks about
    /// that monster alone; without a wave or library both give false.
    /// </summary>
    public bool CheckIsElite(uint levelID, uint waveId) => LibraryOf(levelID, waveId)?.Exists(row => row.MonsterType == EliteType) ?? false;

    public bool CheckIsElite(uint levelID, uint waveId, uint monsterId) =>
        LibraryOf(levelID, waveId)?.Exists(row => row.MonsterID == monsterId && row.MonsterType == EliteType) ?? false;

    public List<ForeverMonsterLibraryConfig>? GetForeverMonsterLibraryCfg(uint monsterLibraryId) =>
        m_dictForeverLibraryMonster.Find(monsterLibraryId);

    public ForeverMonsterLibraryConfig? GetForeverMonsterLibraryCfg(uint monsterLibraryId, uint monsterId) =>
        GetForeverMonsterLibraryCfg(monsterLibraryId)?.Find(row => row.MonsterID == monsterId);

    /// <summary>
    /// Adds up RefreshNum over the library: rows of 3, 5 and 2 give 10, and an unknown library
    /// gives 0.
    /// </summary>
    public uint GetMaxRefreshNum(uint monsterLibraryId)
    {
        uint sum = 0;
        foreach (ForeverMonsterLibraryConfig row in GetForeverMonsterLibraryCfg(monsterLibraryId) ?? [])
            sum += row.RefreshNum;
        return sum;
    }

    public ForeverLevelUpConfig? GetForeverLevelUpCfg(int level) => m_dictForeverLevelUpCfgs[level];

    public ForeverAtrEntryConfig? GetAtrEntryConfig(uint level) => m_atrsDictionary[level];

    private List<ForeverMonsterLibraryConfig>? LibraryOf(uint levelID, uint waveId) =>
        GetForeverMonsterCfg(levelID, waveId) is { } wave ? GetForeverMonsterLibraryCfg(wave.MonsterLibraryID) : null;
}
