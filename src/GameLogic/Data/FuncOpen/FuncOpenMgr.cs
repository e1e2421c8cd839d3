namespace GameLogic;

public sealed class FuncOpenMgr : DataCenterModule<FuncOpenMgr>
{
    public void ReqFuncOpenData() { }
    public bool CheckFuncOpen(FuncType funcType, bool showTips) => CheckFuncOpenUint((uint)funcType, showTips);
    public bool CheckFuncOpenUint(uint funcType, bool showTips) => false;
}
