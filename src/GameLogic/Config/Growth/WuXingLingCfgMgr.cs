/*
 * Finds token rows by type and level together, and resonance rows by level alone. The lowest
 * resonance level is worked out once, when the instance is built.
 */
namespace GameLogic;

/// <summary>Five-element tokens and their resonance.</summary>
public sealed class WuXingLingCfgMgr : Singleton<WuXingLingCfgMgr>
{
    readonly ResDictionary2<int, int, FiveElemTokenLevelConfig> m_lvCfgDic = new(row => row.Type, row => row.Level);
    readonly ResDictionary<int, FiveElemResonanceConfig> m_resonanceCfgDic = new(row => row.Level);

    /// <summary>The lowest level at which the tokens resonate.</summary>
    public int MinGongMingLv { get; }

    /// <summary>
    /// A minimum of 0 means that no row was seen yet: levels 5, 3, 8 give 5, 3, 3 in turn. An empty
    /// table leaves 0.
    /// </summary>
    public WuXingLingCfgMgr() =>
        MinGongMingLv = m_resonanceCfgDic.RawList.Aggregate(0, (min, row) => min == 0 ? row.Level : Math.Min(min, row.Level));

    public FiveElemTokenLevelConfig? GetTokenLevelCfg(int type, int level) => m_lvCfgDic[type, level];

    public List<FiveElemResonanceConfig> ResonanceRows => m_resonanceCfgDic.RawList;

    public FiveElemResonanceConfig? GetResonanceCfg(int level) => m_resonanceCfgDic[level];
}
