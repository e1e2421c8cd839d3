namespace GameLogic;

/// <summary>When a feature opens and how it is announced.</summary>
public sealed class FuncOpenCfgMgr : Singleton<FuncOpenCfgMgr>
{
    readonly ResDictionary<uint, FuncOpenConfig> m_dicFuncOpenCfg = new(row => row.FuncID);

    public FuncOpenConfig? GetFuncOpenCfg(uint funcType) => m_dicFuncOpenCfg[funcType];
    public List<FuncOpenConfig> GetAllFuncOpenCfgs() => [.. m_dicFuncOpenCfg.RawList];
}
