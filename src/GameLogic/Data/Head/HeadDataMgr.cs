namespace GameLogic;

public sealed class HeadDataMgr : BaseLogicSys<HeadDataMgr>
{
    public void OnLoginData() { }
}
