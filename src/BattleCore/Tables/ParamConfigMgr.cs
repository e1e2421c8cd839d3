/*
 * Holds the battle parameters by FuncID, read in the constructor and given out as FP or int.
 */
using System.Collections.Concurrent;

namespace BattleCore;

public sealed class ParamConfigMgr : FSingleton<ParamConfigMgr>
{
    /// <summary>
    /// Concurrent because a lookup may also write: GetFloatParam adds an entry for a missing ID.
    /// </summary>
    private readonly ConcurrentDictionary<int, FP> m_dictVal = [];

    public ParamConfigMgr()
    {
        foreach (FuncParamConfig row in ResBinUtil.ReadResBin<FuncParamConfig>() ?? [])
            m_dictVal[row.FuncID] = row.FuncVal;
    }

    /// <summary>0 without such a row, which is said once.</summary>
    public FP GetFloatParam(FuncIdDef paramID)
    {
        if (m_dictVal.TryGetValue((int)paramID, out FP value))
            return value;
        BLogger.Warning("no battle parameter {0} {1}, it counts as 0", (int)paramID, paramID);
        // With the zero stored, the next call finds a value and skips the warning.
        m_dictVal[(int)paramID] = FP.Zero;
        return FP.Zero;
    }

    public int GetIntParam(FuncIdDef paramID) => GetFloatParam(paramID).AsInt();
}
