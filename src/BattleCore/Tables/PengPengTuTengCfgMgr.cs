namespace BattleCore;

public sealed class PengPengTuTengCfgMgr : FSingleton<PengPengTuTengCfgMgr>
{
    private readonly ResDictionaryList<uint, PPTTMonsterWaveConfig> m_dictWaveCfg = new();
    private readonly ResDictionary<uint, PPTTMonsterAttrLibraryConfig> m_dictAttrLibraryCfg = new();
    private readonly ResDictionary<int, PPTTLevelUpConfig> m_dictLevelUpCfg = new();

    public PengPengTuTengCfgMgr()
    {
        m_dictWaveCfg.Init(row => row.ChapterID);
        m_dictAttrLibraryCfg.Init(row => row.MonsterAttrLibraryID);
        m_dictLevelUpCfg.Init(row => row.Lv);
    }

    public List<PPTTMonsterWaveConfig>? GetAllPPTTMonsterWaveCfgs(uint chapterId) => m_dictWaveCfg.Find(chapterId);

    public PPTTMonsterWaveConfig? GetPPTTMonsterWaveCfg(uint chapterId, uint waveId) =>
        GetAllPPTTMonsterWaveCfgs(chapterId)?.Find(row => row.WaveID == waveId);

    public PPTTMonsterAttrLibraryConfig? GetPPTTMonsterAttrLibCfg(uint id) => m_dictAttrLibraryCfg[id];
    public PPTTLevelUpConfig? GetPPTTLevelUpCfg(int level) => m_dictLevelUpCfg[level];
}
