using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The numbers that tune the game.</summary>
public sealed class ParamConfigMgr : Singleton<ParamConfigMgr>
{
    readonly Dictionary<int, float> m_dictVal = [];

    public ParamConfigMgr()
    {
        foreach (var row in ReadResBin<FuncParamConfig>() ?? []) m_dictVal[row.FuncID] = row.FuncVal;
    }

    public float GetFloatParam(FuncIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);
    public int GetIntParam(FuncIdDef paramID) => (int)GetFloatParam(paramID);
}
