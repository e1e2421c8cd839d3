/*
 * Holds the equipment tables of the item manager: pieces, weapons, stones, prefixes, upgrades,
 * stars and suits. Rows that depend on two numbers sit under a 64-bit key, and reforge rows, which
 * depend on three, under a string key. A getter must build its key from the same parts and in the
 * same order as the table's key selector, or it misses the row. The star levels of suits are
 * sorted into a shared list on first request; with no such suits, the lowest level reads as
 * int.MaxValue and the highest as int.MinValue.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

public sealed partial class ItemConfigMgr
{
    readonly ResDictionary<uint, EquipConfig> m_dictEquipCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, WeaponConfig> m_dictWeaponCfg = new(row => row.WeaponType);
    readonly ResDictionary<ulong, EquipPrefixParamConfig> m_dictEquipPrefixParamCfg = new(row => Make64Key(row.Quality, row.Prefix));
    readonly ResDictionary<ulong, EquipUpLevelConfig> m_dictEquipUpLevelCfg = new(row => Make64Key(row.Type, row.Level));
    /// <summary>
    /// The limit depends on grade and quality together; GetEquipMaxUpLevelConfig takes the grade as
    /// its type and assumes quality 1 when none is given.
    /// </summary>
    readonly ResDictionary<ulong, EquipMaxUpLevelConfig> m_dicEquipMaxUpLvCfg = new(row => Make64Key(row.PinJie, row.Quality));
    /// <summary>
    /// Grade, quality and prefix together pick the row, one part more than the 64-bit keys here are
    /// built from.
    /// </summary>
    readonly ResDictionary<string, EquipReforgeConfig> m_dictEquipReforgeCfg = new(row =>
        MakeStringKey(row.EquipPinJie, row.Quality, row.Prefix)
    );
    readonly ResDictionary<uint, EquipBootyConfig> m_dictEquipBootyCfg = new(row => row.BootyID);
    readonly ResDictionary<uint, StoneConfig> m_dictStoneCfg = new(row => row.ItemID);
    readonly ResDictionary<uint, EquipSuitConfig> m_dictEquipSuitCfg = new(row => (uint)row.SuitID);
    readonly ResDictionary<ulong, EquipQualitySuitConfig> m_dictEquipQualitySuitCfg = new(row => Make64Key(row.PinJie, row.Quality));
    readonly ResDictionary<ulong, EquipUpStarLvConfig> m_dictEquipUpStarLvCfg = new(row => Make64Key(row.EquipType, row.StarLv));
    readonly ResDictionary<uint, EquipStarLvSuitConfig> m_dictEquipStarLvSuitCfg = new(row => row.SuitStarLv);
    readonly ResDictionary<int, ZhaoShiAttrConfig> m_dictZhaoShiAttrCfg = new(row => row.ZhaoShiID);
    /// <summary>
    /// Filled by GetEquipStarLvList on first use; an empty list means that it is not built yet.
    /// </summary>
    readonly List<int> m_equipStarLvList = [];

    public EquipConfig? GetEquipCfg(uint equipID) => m_dictEquipCfg[equipID];

    /// <summary>
    /// The number behind the enum value is the table key, so renumbering the enum would break the
    /// match.
    /// </summary>
    public WeaponConfig? GetWeaponConfig(WeaponType weaponType) => m_dictWeaponCfg[(uint)weaponType];

    public EquipPrefixParamConfig? GetEquipPrefixParamCfg(uint quality, uint prefix) =>
        m_dictEquipPrefixParamCfg[Make64Key(quality, prefix)];

    public EquipUpLevelConfig? GetEquipUpLevelCfg(uint type, uint level) => m_dictEquipUpLevelCfg[Make64Key(type, level)];

    /// <param name="type">The grade of the piece.</param>
    public EquipMaxUpLevelConfig? GetEquipMaxUpLevelConfig(uint type, uint quality = 1) => m_dicEquipMaxUpLvCfg[Make64Key(type, quality)];

    public EquipReforgeConfig? GetEquipReforgeCfg(uint equipPinJie, uint quality, uint prefix) =>
        m_dictEquipReforgeCfg[MakeStringKey(equipPinJie, quality, prefix)];

    public EquipBootyConfig? GetEquipBootyCfg(uint bootyId) => m_dictEquipBootyCfg[bootyId];

    public StoneConfig? GetStoneCfg(uint stoneId) => m_dictStoneCfg[stoneId];

    public EquipSuitConfig? GetEquipSuitCfg(uint suitId) => m_dictEquipSuitCfg[suitId];

    public EquipQualitySuitConfig? GetEquipQualitySuitCfg(uint pinJie, uint quality) =>
        m_dictEquipQualitySuitCfg[Make64Key(pinJie, quality)];

    /// <summary>
    /// The number of the position is matched against EquipType, so the enum and the table must
    /// count positions alike.
    /// </summary>
    public EquipUpStarLvConfig? GetEquipUpStarLvConfig(EquipPosDefine pos, uint starLv) =>
        m_dictEquipUpStarLvCfg[Make64Key((int)pos, starLv)];

    public EquipStarLvSuitConfig? GetEquipStarLvSuitConfig(uint starLv) => m_dictEquipStarLvSuitCfg[starLv];

    public ZhaoShiAttrConfig? GetZhaoShiAttrConfig(int zhaoshiId) => m_dictZhaoShiAttrCfg[zhaoshiId];

    /// <summary>
    /// Gives out the table object itself, not a copy of its rows.
    /// </summary>
    public ResDictionary<uint, EquipConfig> GetDicEquiCfg() => m_dictEquipCfg;

    public ResDictionary<uint, StoneConfig> GetStoneConfigDict() => m_dictStoneCfg;

    public ResDictionary<ulong, EquipUpStarLvConfig> GetDictEquipStarLvConfig() => m_dictEquipUpStarLvCfg;

    /// <param name="type">0: the lowest star level of a suit, 1: the highest.</param>
    public int GetEquipStarLvSuitCfgTypeLv(int type) =>
        type switch
        {
            0 => GetEquipStarLvList() is [var lowest, ..] ? lowest : int.MaxValue,
            1 => GetEquipStarLvList() is [.., var highest] ? highest : int.MinValue,
            _ => int.MinValue,
        };

    /// <summary>The star levels of all suits, rising.</summary>
    public List<int> GetEquipStarLvList()
    {
        // The sorting puts the lowest level first and the highest last, which
        // GetEquipStarLvSuitCfgTypeLv relies on when it reads the two ends.
        if (m_equipStarLvList.Count == 0)
            m_equipStarLvList.AddRange(m_dictEquipStarLvSuitCfg.RawList.Select(row => (int)row.SuitStarLv).Order());
        // This is the shared list itself, so callers must only read it; a change would show in
        // later answers.
        return m_equipStarLvList;
    }
}
