namespace GameLogic;

public sealed class YYBActNetMgr : NetModule<YYBActNetMgr>
{
    public void OnLoginData() { }

    public byte ActState => 0;
    public bool IsYYBActOpen => false;
}
