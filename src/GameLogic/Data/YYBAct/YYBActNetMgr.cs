namespace GameLogic;

public sealed class YYBActNetMgr : NetModule<YYBActNetMgr>
{
    public void OnLoginData() { }
}
