/*
 * Finds elixirs by item ID or type, together with two groups of rows for each: use limits by role
 * level, and attribute steps by number of uses.
 */
namespace GameLogic;

/// <summary>Elixirs: how many a role may take and what repetition adds.</summary>
public sealed class DanYaoConfigMgr : Singleton<DanYaoConfigMgr>
{
    readonly ResDictionary<uint, DanYaoConfig> m_danyaoCfgDic = new(row => row.DanYaoItemID);
    readonly ResDictionaryList<uint, DanYaoMaxUseCntConfig> m_maxUseCntCfgDicList = new(row => row.DanYaoItemID);
    readonly ResDictionaryList<uint, SameDanYaoAttrAddConfig> m_sameDanYaoAttrAddDicList = new(row => row.DanYaoItemID);

    public DanYaoConfig? GetDanYaoCfg(uint danYaoItemId) => m_danyaoCfgDic[danYaoItemId];

    public List<DanYaoConfig> GetDanYaoCfgList() => m_danyaoCfgDic.RawList;

    public List<DanYaoConfig> GetDanYaoCfgListByType(int nType) => m_danyaoCfgDic.RawList.FindAll(row => row.Type == nType);

    /// <summary>
    /// Copies the rows, so a caller may sort or change the result without touching the table.
    /// </summary>
    public List<DanYaoMaxUseCntConfig>? GetDanYaoMaxItemCntCfgs(uint danyaoItemId) =>
        m_maxUseCntCfgDicList[danyaoItemId] is { Count: > 0 } rows ? [.. rows] : null;

    /// <summary>
    /// Both ends of a level range count; a level outside all ranges gives a limit of 0.
    /// </summary>
    public uint GetDanYaoItemLimitCnt(uint danyaoItemId, int Level) =>
        m_maxUseCntCfgDicList[danyaoItemId].Find(row => row.MinLv <= Level && Level <= row.MaxLv)?.MaxUseCnt ?? 0;

    public List<SameDanYaoAttrAddConfig>? GetSameDanYaoAttrAddCfgs(uint danyaoItemId) =>
        m_sameDanYaoAttrAddDicList[danyaoItemId] is { Count: > 0 } rows ? [.. rows] : null;

    /// <summary>The last step that the number of uses has reached; an only step always holds.</summary>
    public SameDanYaoAttrAddConfig? GetSameDanYaoAttrAddCfg(uint danyaoItemId, uint useCnt)
    {
        var steps = m_sameDanYaoAttrAddDicList[danyaoItemId];
        // Must come before the choice below, which would return an only step even for no uses.
        if (useCnt == 0)
            return null;
        // Relies on steps in rising order of UseCnt: with steps at 1, 5 and 10, seven uses give
        // the step at 5. Fewer uses than the first of several steps give null.
        return steps.Count == 1 ? steps[0] : steps.FindLast(row => row.UseCnt <= useCnt);
    }
}
