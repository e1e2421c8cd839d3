namespace GameLogic;

/// <summary>Parts of the game that this edition hides.</summary>
public sealed class FuncMaskConfigMgr : Singleton<FuncMaskConfigMgr>
{
    readonly ResDictionary<int, FuncMaskConfig> m_funcMaskDic = new(row => row.FuncID);

    public bool GetFuncMaskState(FuncMaskIdDef type) => m_funcMaskDic[(int)type] is { FuncVal: not 0 };
}
