/*
 * Serves the island run's tables: calculation and weapon rows by id, the list of starting
 * attributes, and parameters by enum id. Parameters are flattened into a plain id-to-float
 * dictionary at construction, so their getters never meet a row.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The island run: gates, weapons and what a run starts with.</summary>
public sealed class IslandAdventureCfgMgr : Singleton<IslandAdventureCfgMgr>
{
    readonly ResDictionary<uint, IslandAdvCalcLibraryConfig> m_dicCalcLibCfgs = new(row => row.CalcID);
    readonly ResDictionary<uint, IslandAdvWeaponLibraryConfig> m_dicWeaponLibCfgs = new(row => row.WeaponID);
    readonly ResList<IslandAdventureAttrConfig> m_islandAdvAttrList = new();
    readonly Dictionary<int, float> m_dictVal = ReadParams<IslandAdventureParamConfig>(row => (row.FuncID, row.FuncVal));

    public IslandAdvCalcLibraryConfig? GetCalcLibCfg(uint calcId) => m_dicCalcLibCfgs[calcId];

    public IslandAdvWeaponLibraryConfig? GetWeaponLibCfg(uint weaponId) => m_dicWeaponLibCfgs[weaponId];

    /// <summary>
    /// An id that the table lacks gives 0, which callers cannot tell from a stored 0.
    /// </summary>
    public float GetFloatParam(IslandAdventureParamIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    /// <summary>
    /// Truncates towards zero, so 1.8 is read as 1; use the float getter where the fraction
    /// matters.
    /// </summary>
    public int GetIntParam(IslandAdventureParamIdDef paramID) => (int)GetFloatParam(paramID);

    public List<IslandAdventureAttrConfig> GetInitAttr() => m_islandAdvAttrList.Data;
}
