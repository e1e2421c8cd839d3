/*
 * Indexes the toughness table by row id on construction and looks rows up by that id.
 */
namespace BattleCore;

public sealed class ToughnessConfigMgr : FSingleton<ToughnessConfigMgr>
{
    private readonly ResDictionary<int, ToughnessConfig> m_toughnessDic = new();

    public ToughnessConfigMgr() => m_toughnessDic.Init(row => row.ID);

    public ToughnessConfig? GetToughnessCfgById(int id) => m_toughnessDic[id];
}
