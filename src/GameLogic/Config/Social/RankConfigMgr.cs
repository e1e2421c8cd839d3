namespace GameLogic;

/// <summary>What the world is ranked by.</summary>
public sealed class RankConfigMgr : Singleton<RankConfigMgr>
{
    readonly ResDictionary<uint, RankConfig> m_rankConfigs = new(row => row.RankID);

    /// <summary>Those that the ranking window offers.</summary>
    public List<RankConfig> RankCfgList => [.. m_rankConfigs.RawList.Where(row => row.IsHide == 0).OrderBy(row => row.RankSort)];

    public RankConfig? GetRankCfgById(uint id) => m_rankConfigs[id];
}
