namespace GameLogic;

public sealed class WarTokenDataMgr : BaseLogicSys<WarTokenDataMgr>
{
    public bool IsBuy => false;

    public bool CheckHaveRedNode() => false;
}
