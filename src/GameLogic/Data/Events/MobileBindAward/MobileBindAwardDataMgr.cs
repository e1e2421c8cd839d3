namespace GameLogic;

public sealed class MobileBindAwardDataMgr : BaseLogicSys<MobileBindAwardDataMgr>
{
    public bool CheckRedPoint() => false;

    public bool IsShowThis => false;
    public bool IsReceivedReward => false;
}
