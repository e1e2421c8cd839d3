/*
 * Reads the tuning values once as floats and serves them by id.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The numbers that tune the game.</summary>
public sealed class ParamConfigMgr : Singleton<ParamConfigMgr>
{
    readonly Dictionary<int, float> m_dictVal = ReadParams<FuncParamConfig>(row => (row.FuncID, row.FuncVal));

    /// <summary>
    /// An id without a row gives 0.
    /// </summary>
    public float GetFloatParam(FuncIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    /// <summary>
    /// Cuts towards zero: 2.9 gives 2.
    /// </summary>
    public int GetIntParam(FuncIdDef paramID) => (int)GetFloatParam(paramID);
}
