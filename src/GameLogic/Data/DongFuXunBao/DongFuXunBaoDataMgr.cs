namespace GameLogic;

public sealed class DongFuXunBaoDataMgr : BaseLogicSys<DongFuXunBaoDataMgr>
{
    public bool RefreshRedPoint() => false;
}
