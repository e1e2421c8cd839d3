/*
 * Looks up waves by chapter, spawn positions by type and position library, monsters by library,
 * and attribute and level-up rows one by one. A single wave is searched for within its chapter's
 * list.
 */
namespace BattleCore;

public sealed class PengPengTuTengCfgMgr : FSingleton<PengPengTuTengCfgMgr>
{
    private readonly ResDictionaryList<uint, PPTTMonsterWaveConfig> m_dictWaveCfg = new();
    private readonly ResDictionaryList<ulong, PPTTBornPosConfig> m_dictBornPosCfg = new();
    private readonly ResDictionaryList<uint, PPTTMonsterLibraryConfig> m_dictLibraryCfg = new();
    private readonly ResDictionary<uint, PPTTMonsterAttrLibraryConfig> m_dictAttrLibraryCfg = new();
    private readonly ResDictionary<int, PPTTLevelUpConfig> m_dictLevelUpCfg = new();

    public PengPengTuTengCfgMgr()
    {
        m_dictWaveCfg.Init(row => row.ChapterID);
        // Position type first, library second; GetPPTTBornPosCfgList builds its key in the same
        // order and with the same cast, or it would miss the rows.
        m_dictBornPosCfg.Init(row => ResBinUtil.Make64Key((uint)row.PosType, row.PosLibID));
        m_dictLibraryCfg.Init(row => row.MonsterLibraryID);
        m_dictAttrLibraryCfg.Init(row => row.MonsterAttrLibraryID);
        m_dictLevelUpCfg.Init(row => row.Lv);
    }

    public List<PPTTBornPosConfig>? GetPPTTBornPosCfgList(PPTTBornPosType posType, uint posLibID) =>
        m_dictBornPosCfg.Find(ResBinUtil.Make64Key((uint)posType, posLibID));

    public List<PPTTMonsterLibraryConfig>? GetMonsterLibCfgs(uint libId) => m_dictLibraryCfg.Find(libId);

    public List<PPTTMonsterWaveConfig>? GetAllPPTTMonsterWaveCfgs(uint chapterId) => m_dictWaveCfg.Find(chapterId);

    /// <summary>
    /// The chapter narrows the search, so a wave ID needs to be unique only within it. Null when
    /// the chapter or the wave is unknown.
    /// </summary>
    public PPTTMonsterWaveConfig? GetPPTTMonsterWaveCfg(uint chapterId, uint waveId) =>
        GetAllPPTTMonsterWaveCfgs(chapterId)?.Find(row => row.WaveID == waveId);

    public PPTTMonsterAttrLibraryConfig? GetPPTTMonsterAttrLibCfg(uint id) => m_dictAttrLibraryCfg[id];

    public PPTTLevelUpConfig? GetPPTTLevelUpCfg(int level) => m_dictLevelUpCfg[level];
}
