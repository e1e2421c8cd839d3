namespace GameLogic;

/// <summary>Where each red dot hangs, and which mark of the server lights it.</summary>
public sealed class RedDotConfigMgr : Singleton<RedDotConfigMgr>
{
    readonly ResDictionary<ushort, RedDotConfig> m_redDotConfigDic = new(row => row.RedDotID);

    public RedDotConfig? GetRedDotConfig(ushort id) => m_redDotConfigDic[id];

    public List<RedDotConfig> GetRedDotCfgLst() => m_redDotConfigDic.RawList;

    public List<RedDotConfig> GetLeafRedDotCfgLst() => GetRedDotCfgLst().FindAll(row => row.IsLeafNode == 1);
}
