namespace BattleCore;

public sealed class ParamConfigMgr : FSingleton<ParamConfigMgr>
{
    private readonly Dictionary<int, FP> m_dictVal = [];

    public ParamConfigMgr()
    {
        foreach (FuncParamConfig row in ResBinUtil.ReadResBin<FuncParamConfig>() ?? [])
            m_dictVal[row.FuncID] = row.FuncVal;
    }

    public FP GetFloatParam(FuncIdDef paramID) => m_dictVal.GetValueOrDefault((int)paramID);
    public int GetIntParam(FuncIdDef paramID) => GetFloatParam(paramID).AsInt();
}
