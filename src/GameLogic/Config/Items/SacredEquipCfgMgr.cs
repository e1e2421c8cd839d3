/*
 * Finds sacred equipment, its stones, suits, series, upgrades and reforge results. Tables with a
 * single ID are read directly; those that depend on two numbers use a 64-bit key, and those on
 * three or four a string key. Getter and key selector must name the parts in the same order. The
 * highest quality and prefix are not stored but drawn from the prefix table at each call.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

public sealed class SacredEquipCfgMgr : Singleton<SacredEquipCfgMgr>
{
    readonly ResDictionary<uint, SacredEquipConfig> m_sacredEquipCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, SacredQualityPlanConfig> m_sacredEquipQualityPlanCfg = new(row => row.QualityPlanID);
    readonly ResDictionary<int, SacredEquipSuitConfig> m_sacredEquipSuitCfg = new(row => row.SuitID);
    readonly ResDictionary<uint, SacredEquipBootyConfig> m_sacredEquipBootyCfg = new(row => row.BootyID);
    readonly ResDictionary<uint, SacredStoneConfig> m_sacredStoneCfg = new(row => row.StoneID);
    /// <summary>
    /// Four parts pick a series row, in the order grade, serial number, quality, type;
    /// GetSacredEquipSeriesCfg repeats that order.
    /// </summary>
    readonly ResDictionary<string, SacredEquipSeriesConfig> m_sacredEquipSeriesCfg = new(row =>
        MakeStringKey(row.PinJie, row.SerialNumber, row.Quality, row.Type)
    );
    /// <summary>
    /// GetMaxQuality and GetMaxPrefix read these rows too, so a new row with a higher quality or
    /// prefix raises those limits.
    /// </summary>
    readonly ResDictionary<ulong, SacredEquipPrefixParamConfig> m_sacredEquipPrefixParamCfg = new(row =>
        Make64Key(row.Quality, row.Prefix)
    );
    readonly ResDictionary<ulong, SacredEquipMaxUpLevelConfig> m_sacredEquipMaxUpLevelCfg = new(row => Make64Key(row.PinJie, row.Quality));
    /// <summary>
    /// Keyed by grade, quality and prefix, so a row holds for one exact combination of the three.
    /// </summary>
    readonly ResDictionary<string, SacredReforgeDecomposeConfig> m_sacredEquipReforgeDecomposeCfg = new(row =>
        MakeStringKey(row.PinJie, row.Quality, row.Prefix)
    );
    readonly ResDictionary<ulong, SacredEquipUpLevelConfig> m_sacredEquipUpLevelCfg = new(row => Make64Key(row.Type, row.Level));

    public SacredEquipConfig? GetSacredEquipCfg(uint itemId) => m_sacredEquipCfg[itemId];

    public SacredQualityPlanConfig? GetSacredQualityPlan(uint qualityPlanID) => m_sacredEquipQualityPlanCfg[qualityPlanID];

    public SacredEquipBootyConfig? GetSacredEquipBootyCfg(uint bootyId) => m_sacredEquipBootyCfg[bootyId];

    public SacredEquipSuitConfig? GetSacredEquipSuitCfg(int suitId) => m_sacredEquipSuitCfg[suitId];

    public SacredReforgeDecomposeConfig? GetSacredReforgeDecomposeCfg(uint pingJie, uint quality, uint prefix) =>
        m_sacredEquipReforgeDecomposeCfg[MakeStringKey(pingJie, quality, prefix)];

    public SacredEquipUpLevelConfig? GetSacredEquipUpLevelCfg(uint type, uint level) => m_sacredEquipUpLevelCfg[Make64Key(type, level)];

    public SacredEquipMaxUpLevelConfig? GetSacredEquipMaxUpLevelCfg(uint pingJie, uint quality) =>
        m_sacredEquipMaxUpLevelCfg[Make64Key(pingJie, quality)];

    public SacredEquipSeriesConfig? GetSacredEquipSeriesCfg(uint pingJie, uint serialNumber, uint quality, uint type) =>
        m_sacredEquipSeriesCfg[MakeStringKey(pingJie, serialNumber, quality, type)];

    public SacredEquipPrefixParamConfig? GetSacredEquipPrefixParamCfg(uint quality, uint prefix) =>
        m_sacredEquipPrefixParamCfg[Make64Key(quality, prefix)];

    /// <summary>
    /// The argument is matched against StoneID.
    /// </summary>
    public SacredStoneConfig? GetSacredStoneCfg(uint itemId) => m_sacredStoneCfg[itemId];

    /// <summary>
    /// Scans all stones, as the table is keyed by ID and not by type; no match gives an empty list.
    /// </summary>
    public List<SacredStoneConfig> GetSacredStoneCfgByType(int type) => m_sacredStoneCfg.RawList.FindAll(row => row.Type == type);

    /// <summary>
    /// Counting starts at 1, so the result is at least 1 even for an empty table; qualities 2, 5, 3
    /// give 5.
    /// </summary>
    public int GetMaxQuality() => m_sacredEquipPrefixParamCfg.RawList.Aggregate(1, (max, row) => Math.Max(max, row.Quality));

    /// <summary>
    /// Found apart from the highest quality, so the two maxima may come from different rows and
    /// need not form a pair that has a row.
    /// </summary>
    public int GetMaxPrefix() => m_sacredEquipPrefixParamCfg.RawList.Aggregate(1, (max, row) => Math.Max(max, row.Prefix));
}
