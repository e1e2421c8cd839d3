namespace GameLogic;

public sealed class GalaxyDataMgr : BaseLogicSys<GalaxyDataMgr>
{
    public bool HaveMainRedPoint() => false;
    public void OnLoginData() { }
}
