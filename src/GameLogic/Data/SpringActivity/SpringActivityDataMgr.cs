namespace GameLogic;

public sealed class SpringActivityDataMgr : BaseLogicSys<SpringActivityDataMgr>
{
    public void RegisterLoginRedPoint() { }
}
