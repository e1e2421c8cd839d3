namespace GameLogic;

public sealed class DanYaoDataMgr : BaseLogicSys<DanYaoDataMgr>
{
    public bool CheckCanEating() => false;
}
