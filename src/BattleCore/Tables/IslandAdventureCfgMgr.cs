/*
 * Indexes the tables by chapter, library, group, item or weapon ID and hands back either a list of
 * rows or a single one. Each lookup asks one table only, so following an ID from one row into the
 * next table is left to the caller. The parameters are the exception in storage: the constructor
 * copies their values into a plain dictionary.
 */
namespace BattleCore;

/// <summary>What drifts towards the band of the island adventure, and what it holds.</summary>
public sealed class IslandAdventureCfgMgr : FSingleton<IslandAdventureCfgMgr>
{
    private readonly ResDictionaryList<uint, IslandAdvWaveConfig> m_dicWaveCfgs = new();
    private readonly ResDictionaryList<uint, IslandAdvItemGroupLibraryConfig> m_dicItemGroupLibCfgs = new();
    private readonly ResDictionaryList<uint, IslandAdvItemGroupConfig> m_dicItemGroupCfgs = new();
    private readonly ResDictionary<uint, IslandAdvItemConfig> m_dicItemCfgs = new();
    /// <summary>
    /// The weapon library table is held twice: here by library, for all weapons of one library, and
    /// below by weapon.
    /// </summary>
    private readonly ResDictionaryList<uint, IslandAdvWeaponLibraryConfig> m_dicWeaponLibCfgs = new();
    /// <summary>
    /// Keyed by the weapon alone, so the caller can't choose which library the row comes from.
    /// </summary>
    private readonly ResDictionary<uint, IslandAdvWeaponLibraryConfig> m_dicWeaponLibCfgsByWeaponId = new();
    private readonly ResDictionaryList<uint, IslandAdvSkillLibraryConfig> m_dicSkillLibCfgs = new();
    private readonly ResDictionaryList<uint, IslandAdvCalcLibraryConfig> m_dicCalcLibCfgs = new();
    private readonly Dictionary<int, FP> m_dictVal = [];

    public IslandAdventureCfgMgr()
    {
        m_dicWaveCfgs.Init(row => row.ChapterID);
        m_dicItemGroupLibCfgs.Init(row => row.LibID);
        m_dicItemGroupCfgs.Init(row => row.GroupID);
        m_dicItemCfgs.Init(row => row.ItemID);
        m_dicWeaponLibCfgs.Init(row => row.WeaponLibID);
        m_dicWeaponLibCfgsByWeaponId.Init(row => row.WeaponID);
        m_dicSkillLibCfgs.Init(row => row.SkillLibID);
        m_dicCalcLibCfgs.Init(row => row.CalcLibID);
        // A later row with the same FuncID replaces an earlier one, and a missing table leaves no
        // parameters at all.
        foreach (IslandAdventureParamConfig row in ResBinUtil.ReadResBin<IslandAdventureParamConfig>() ?? [])
            m_dictVal[row.FuncID] = row.FuncVal;
    }

    /// <summary>
    /// In file order; null, not an empty list, for a chapter without waves.
    /// </summary>
    public List<IslandAdvWaveConfig>? GetAllHDMXMonsterWaveCfgs(uint chapterId) => m_dicWaveCfgs.Find(chapterId);

    public List<IslandAdvItemGroupLibraryConfig>? GetGroupLibCfgs(uint libId) => m_dicItemGroupLibCfgs.Find(libId);

    public List<IslandAdvItemGroupConfig>? GetItemGroupCfgs(uint groupId) => m_dicItemGroupCfgs.Find(groupId);

    public IslandAdvItemConfig? GetItemCfg(uint itemId) => m_dicItemCfgs[itemId];

    public List<IslandAdvWeaponLibraryConfig>? GetWeaponLibCfgs(uint libId) => m_dicWeaponLibCfgs.Find(libId);

    public IslandAdvWeaponLibraryConfig? GetWeaponLibCfgByWeaponId(uint weaponId) => m_dicWeaponLibCfgsByWeaponId[weaponId];

    public List<IslandAdvSkillLibraryConfig>? GetSkillLibCfgs(uint libId) => m_dicSkillLibCfgs.Find(libId);

    public List<IslandAdvCalcLibraryConfig>? GetCalcLibCfgs(uint libId) => m_dicCalcLibCfgs.Find(libId);

    /// <summary>
    /// Gives the default FP for a parameter without a row and says nothing about it.
    /// </summary>
    public FP GetFloatParam(IslandAdventureParamIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    public int GetIntParam(IslandAdventureParamIdDef paramID) => GetFloatParam(paramID).AsInt();
}
