namespace BattleCore;

public sealed class GuardBlitzConfigMgr : FSingleton<GuardBlitzConfigMgr>
{
    private readonly ResDictionaryList<int, GuardBlitzMonsterConfig> m_dictMonsterCfg = new();
    private readonly ResDictionary<uint, GuardBlitzMonsterAttrLibraryConfig> m_dictAttrLibraryCfg = new();
    private readonly ResDictionary<ulong, GuardBlitzLevelUpConfig> m_dictLevelUpCfg = new();

    public GuardBlitzConfigMgr()
    {
        m_dictMonsterCfg.Init(row => row.Difficult);
        m_dictAttrLibraryCfg.Init(row => row.MonsterAttrLibraryID);
        m_dictLevelUpCfg.Init(row => ResBinUtil.Make64Key((uint)row.Difficult, (uint)row.Lv));
    }

    public List<GuardBlitzMonsterConfig>? GetGuardBlitzMonsterCfgList(int difficult) => m_dictMonsterCfg.Find(difficult);

    public GuardBlitzMonsterConfig? GetGuardBlitzMonsterCfg(uint waveId, int difficulty) =>
        GetGuardBlitzMonsterCfgList(difficulty)?.Find(row => row.WaveID == waveId);

    public GuardBlitzMonsterAttrLibraryConfig? GetGuardBlitzMonsterAttrLibraryCfg(uint id) => m_dictAttrLibraryCfg[id];

    public GuardBlitzLevelUpConfig? GetGuardBlitzLevelUpCfg(int diff, int level) =>
        m_dictLevelUpCfg[ResBinUtil.Make64Key((uint)diff, (uint)level)];
}
