namespace GameLogic;

/// <summary>Bars that break before a monster does.</summary>
public sealed class ToughnessConfigMgr : Singleton<ToughnessConfigMgr>
{
    readonly ResDictionary<int, ToughnessConfig> m_toughnessDic = new(row => row.ID);

    public ToughnessConfig? GetToughnessCfgById(int id) => m_toughnessDic[id];

    public ToughnessConfig? GetToughnessCfgByType(int type) => m_toughnessDic.RawList.Find(row => row.ToughnessType == type);
}
