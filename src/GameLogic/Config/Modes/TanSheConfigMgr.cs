/*
 * Reads the slingshot game's parameters once into a dictionary by id; unknown ids give 0, and the
 * integer getter drops the fraction.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The slingshot game.</summary>
public sealed class TanSheConfigMgr : Singleton<TanSheConfigMgr>
{
    readonly Dictionary<int, float> m_dictVal = ReadParams<TanSheParamConfig>(row => (row.FuncID, row.FuncVal));

    public float GetFloatParam(TanSheParamIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);

    public int GetIntParam(TanSheParamIdDef paramID) => (int)GetFloatParam(paramID);
}
