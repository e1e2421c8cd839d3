using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The hunt: ranks, bosses and the monsters of its chapters.</summary>
public sealed class HuntConfigMgr : Singleton<HuntConfigMgr>
{
    readonly ResDictionary<int, HuntLevelConfig> m_huntLevelCfg = new(row => row.Level);
    readonly ResDictionary<int, HuntMinorConfig> m_huntMinorCfg = new(row => row.Minor);
    readonly ResDictionary<uint, HuntMajorConfig> m_huntMajorCfg = new(row => row.Major);
    readonly ResDictionary<ulong, HuntBossConfig> m_huntBossCfg = new(row => Make64Key(row.Major, row.BossLevel));
    readonly ResDictionary<int, HuntMonsterConfig> m_huntMonsterCfg = new(row => row.MonsterID);
    readonly ResDictionary<int, HuntFunctionConfig> m_huntFunctionCfg = new(row => row.FunctionID);

    public HuntLevelConfig? GetHuntLevelConfig(int level) => m_huntLevelCfg[level];

    public HuntMinorConfig? GetHuntMinorConfig(int MinorId) => m_huntMinorCfg[MinorId];

    public HuntMajorConfig? GetHuntMajorConfig(uint MajorId) => m_huntMajorCfg[MajorId];

    /// <param name="Id">Major rank and boss level in one key.</param>
    public HuntBossConfig? GetHuntBossConfig(ulong Id) => m_huntBossCfg[Id];

    public HuntFunctionConfig? GetHuntFunctionConfig(HuntFunctionType functionID) => m_huntFunctionCfg[(int)functionID];

    public List<HuntMonsterConfig> GetHuntMonsterListByChapter(int chapter) =>
        m_huntMonsterCfg.RawList.FindAll(row => row.ChapterID == chapter);

    public List<HuntMonsterConfig> GetHuntBossListByChapter(int chapter) =>
        m_huntMonsterCfg.RawList.FindAll(row => row.ChapterID == chapter && row.IsBoss != 0);
}
