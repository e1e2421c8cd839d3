using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Galaxies and the star stones set into them.</summary>
public sealed class GalaxyConfigMgr : Singleton<GalaxyConfigMgr>
{
    public ResDictionary<uint, GalaxyConfig> GalaxyConfigs { get; } = new(row => row.GalaxyID);
    public ResDictionary<string, GalaxyLevelConfig> GalaxyLevelConfigs { get; } =
        new(row => MakeStringKey(row.GalaxyID, row.Stage, row.Level));
    public ResDictionary2<uint, uint, GalaxyStoneMosaicConfig> GalaxyStoneMosaicConfigs { get; } =
        new(row => row.GalaxyID, row => row.Hole);
    public ResDictionary<uint, GalaxyStoneAttrConfig> GalaxyStoneAttrConfigs { get; } = new(row => row.GalaxyStoneID);

    public GalaxyConfig? GetGalaxyConfig(uint galaxyID) => GalaxyConfigs[galaxyID];

    public GalaxyLevelConfig? GetGalaxyLevelConfig(uint galaxyID, uint stage, uint level) =>
        GalaxyLevelConfigs[MakeStringKey(galaxyID, stage, level)];

    public GalaxyStoneMosaicConfig? GetGalaxyStoneMosaicConfig(uint galaxyID, uint hole) => GalaxyStoneMosaicConfigs[galaxyID, hole];

    public GalaxyStoneAttrConfig? GetGalaxyStoneAttrConfig(uint galaxyStoneID) => GalaxyStoneAttrConfigs[galaxyStoneID];

    public bool IsStarSton(uint galaxyStoneID) => GalaxyStoneAttrConfigs[galaxyStoneID] != null;
}
