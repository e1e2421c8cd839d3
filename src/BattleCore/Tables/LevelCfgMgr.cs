namespace BattleCore;

public sealed class LevelCfgMgr : FSingleton<LevelCfgMgr>
{
    private readonly ResDictionary<uint, MapConfig> m_dictLevelCfg = new();
    private readonly ResDictionary<uint, LevelBaseConfig> m_dictLevelBaseCfg = new();

    public LevelCfgMgr()
    {
        m_dictLevelCfg.Init(row => row.MapID);
        m_dictLevelBaseCfg.Init(row => row.LevelID);
    }

    public MapConfig? GetMapCfg(uint mapID) => m_dictLevelCfg[mapID];

    public List<MapConfig> GetAllMapCfg() => m_dictLevelCfg.RawList;

    public List<LevelBaseConfig> GetAllLevelBaseCfg() => m_dictLevelBaseCfg.RawList;

    public LevelBaseConfig? GetLevelBaseCfg(uint levelID) => m_dictLevelBaseCfg[levelID];
}
