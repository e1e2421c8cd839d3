namespace GameLogic;

public sealed class FBActNetMgr : NetModule<FBActNetMgr>
{
    public bool HaveRedNode() => false;
    public bool IsFBActOpen => false;
}
