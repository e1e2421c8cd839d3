namespace GameLogic;

public sealed class XianYuHuiKuiDataMgr : Singleton<XianYuHuiKuiDataMgr>
{
    public bool CheckCanTake() => false;
}
