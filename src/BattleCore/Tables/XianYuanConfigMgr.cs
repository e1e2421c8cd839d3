/*
 * Finds a rank row by id and rank, packed into one 64-bit key in the same order for indexing and
 * lookup.
 */
namespace BattleCore;

public sealed class XianYuanConfigMgr : FSingleton<XianYuanConfigMgr>
{
    private readonly ResDictionary<ulong, XianYuanRankConfig> m_dictRankCfg = new();

    public XianYuanConfigMgr() => m_dictRankCfg.Init(row => ResBinUtil.Make64Key(row.XianYuanID, row.XianYuanRank));

    public XianYuanRankConfig? GetXianYuanRankConfig(uint id, uint rank) => m_dictRankCfg[ResBinUtil.Make64Key(id, rank)];
}
