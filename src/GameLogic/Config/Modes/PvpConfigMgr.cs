/*
 * Serves the duels' parameters, divisions, pickups, level rows and streak tips. Divisions and
 * streak tips are open at the top: a value beyond the highest row gets that row, while other
 * values need an exact match.
 */
namespace GameLogic;

/// <summary>Duels: divisions, things to pick up and tips for streaks.</summary>
public sealed class PvpConfigMgr : Singleton<PvpConfigMgr>
{
    readonly ResDictionary<int, PvpParamConfig> m_pvpParams = new(row => row.PvpFuncID);
    readonly ResDictionary<int, PvpDivisionConfig> m_pvpDivisions = new(row => row.DivisionID);
    readonly ResDictionary<uint, CollectItemConfig> m_dictPvpItemCfgs = new(row => row.ItemID);
    readonly ResDictionary<int, PvpLevelUpConfig> m_dictPvpLevelUpCfgs = new(row => row.Lv);
    readonly ResDictionary<int, PvpContinueKillTipConfig> m_dicPvpKillTips = new(row => row.KillCnt);

    public int GetPvpIntParam(PvpFuncID funcId) => (int)(m_pvpParams[(int)funcId]?.FuncVal ?? 0);

    /// <summary>
    /// Builds a new sorted list on each call, so callers may change it and need not rely on the
    /// table's order.
    /// </summary>
    public List<PvpDivisionConfig> GetPvpDivisionList() => [.. m_pvpDivisions.RawList.OrderBy(row => row.DivisionID)];

    public PvpDivisionConfig? GetMaxDivisionCfg() => m_pvpDivisions.RawList.MaxBy(row => row.DivisionID);

    /// <summary>
    /// Only ids above the top are clamped: with 20 as the highest, 25 gives row 20, while an
    /// unknown id below 20 gives null.
    /// </summary>
    public PvpDivisionConfig? GetPvpDivisionCfgById(int id) =>
        GetMaxDivisionCfg() is { } top && id > top.DivisionID ? top : m_pvpDivisions[id];

    public CollectItemConfig? GetPvpItemCfg(uint itemID) => m_dictPvpItemCfgs[itemID];

    public PvpLevelUpConfig? GetPvpLevelUpCfg(int level) => m_dictPvpLevelUpCfgs[level];

    /// <summary>True for the highest level, whose row is then handed over.</summary>
    public bool GetPvpMaxLevelUpCfg(int level, ref PvpLevelUpConfig? maxLeveCfg)
    {
        if (m_dictPvpLevelUpCfgs.RawList.MaxBy(row => row.Lv) is not { } top || top.Lv != level)
            return false;
        // Set only on success; on false the caller's variable keeps what it held before.
        maxLeveCfg = top;
        return true;
    }

    /// <summary>
    /// Null for an empty table. GetCurKillTip builds on it: with steps at 3, 5 and 10, a count of 4
    /// gives null and 12 gives the row of 10.
    /// </summary>
    public PvpContinueKillTipConfig? GetMaxKillTip() => m_dicPvpKillTips.RawList.MaxBy(row => row.KillCnt);

    /// <summary>Streaks between two steps are not announced, those beyond the last always.</summary>
    public PvpContinueKillTipConfig? GetCurKillTip(int cnt) =>
        GetMaxKillTip() is { } top && cnt >= top.KillCnt ? top : m_dicPvpKillTips[cnt];
}
