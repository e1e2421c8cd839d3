namespace GameLogic;

public sealed class GalaWarTokenDataMgr : BaseLogicSys<GalaWarTokenDataMgr>
{
    public bool CheckHaveRedNode() => false;
}
