namespace GameLogic;

public sealed class SmallPkgSys : BaseLogicSys<SmallPkgSys>
{
    public void OnLoginSucc() { }
}
