namespace GameLogic;

public sealed class GalaxyDataMgr : BaseLogicSys<GalaxyDataMgr>
{
    public void OnLoginData() { }
}
