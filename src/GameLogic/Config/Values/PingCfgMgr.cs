namespace GameLogic;

/// <summary>Signs for the quality of the connection.</summary>
public sealed class PingCfgMgr : Singleton<PingCfgMgr>
{
    readonly ResDictionary<int, PingConfig> m_dicPingCfg = new(row => row.ID);

    /// <summary>The range that holds the value, else the one that reaches furthest.</summary>
    public PingConfig? GetConfig(int PingVal) =>
        m_dicPingCfg.RawList.Find(row => row.PingRangeMin <= PingVal && PingVal <= row.PingRangeMax)
        ?? m_dicPingCfg.RawList.MaxBy(row => row.PingRangeMax);
}
