/*
 * Serves the seats, their ranks and the parameters of the ranked fights. A rank row is identified
 * by seat and rank together, packed into one 64-bit key. The two list getters divide a seat's rows
 * at TopRank, so that together they cover the seat without overlap.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Ranked seats for which players fight.</summary>
public sealed class XianYuanConfigMgr : Singleton<XianYuanConfigMgr>
{
    /// <summary>
    /// The last rank that counts as top. Both list getters compare with it, so a change here moves
    /// rows from one list to the other.
    /// </summary>
    const int TopRank = 3;

    readonly ResDictionary<uint, XianYuanBaseConfig> m_xianYuanBaseConfig = new(row => row.XianYuanID);
    readonly ResDictionary<ulong, XianYuanRankConfig> m_xianYuanRankConfig = new(row => Make64Key(row.XianYuanID, row.XianYuanRank));
    readonly ResDictionary<int, XianYuanParamConfig> m_xianYuanParamConfig = new(row => row.FuncID);

    public List<XianYuanBaseConfig> GetXanYuanBaseListConfig() => m_xianYuanBaseConfig.RawList;

    public XianYuanBaseConfig? GetXianYuanBaseConfig(uint XianYuanID) => m_xianYuanBaseConfig[XianYuanID];

    public XianYuanRankConfig? GetXianYuanRankConfig(uint XianYuanID, uint XianYuanRank) =>
        m_xianYuanRankConfig[Make64Key(XianYuanID, XianYuanRank)];

    /// <summary>
    /// Ranks up to and including 3, in table order; an unknown seat gives an empty list, not null.
    /// </summary>
    public List<XianYuanRankConfig> GetXianYuanRankTopThreeConfigList(uint XianYuanID) =>
        m_xianYuanRankConfig.RawList.FindAll(row => row.XianYuanID == XianYuanID && row.XianYuanRank <= TopRank);

    public List<XianYuanRankConfig> GetXianYuanRankNotTopThreeConfigList(uint XianYuanID) =>
        m_xianYuanRankConfig.RawList.FindAll(row => row.XianYuanID == XianYuanID && row.XianYuanRank > TopRank);

    public int GetIntParam(XianYuanParam funcId) => m_xianYuanParamConfig[(int)funcId]?.FuncVal ?? 0;
}
