/*
 * Serves levels, special objects grouped by level, and settings of the ball game. A setting row
 * carries two arrays, FuncParam for whole numbers and FuncParam2 for floats, and the getters
 * differ in which one they read.
 */
namespace GameLogic;

/// <summary>Levels and settings of the ball game.</summary>
public sealed class LYXFConfigMgr : Singleton<LYXFConfigMgr>
{
    readonly ResDictionary<uint, LYXFLevelConfig> m_dicLYXFLevelCfg = new(row => row.LevelID);
    readonly ResDictionary<uint, LYXFArgConfig> m_dicLYXFArgCfg = new(row => row.FuncID);
    readonly ResDictionaryList<uint, LYXFSpecialObjConfig> m_dicListLYXFSpecialObjCfg = new(row => row.LevelID);

    public LYXFLevelConfig? GetLevelConfig(uint levelID) => m_dicLYXFLevelCfg[levelID];

    public List<LYXFSpecialObjConfig> GetSpecialObjCfgListByLevelID(uint levelID) => m_dicListLYXFSpecialObjCfg[levelID];

    public uint[]? GetMultiFuncParam(LYXFFuncArg id) => m_dicLYXFArgCfg[(uint)id]?.FuncParam;

    /// <summary>
    /// Takes the first entry of the array. A missing row gives 0, but a row that exists must hold
    /// at least one entry.
    /// </summary>
    public uint GetSingleFuncParam(LYXFFuncArg id) => GetMultiFuncParam(id)?[0] ?? 0;

    public float GetSingleFloatFuncParam(LYXFFuncArg id) => m_dicLYXFArgCfg[(uint)id]?.FuncParam2[0] ?? 0;
}
