namespace GameLogic;

public sealed class FuncOpenMgr : DataCenterModule<FuncOpenMgr>
{
    public void ReqFuncOpenData() { }
}
