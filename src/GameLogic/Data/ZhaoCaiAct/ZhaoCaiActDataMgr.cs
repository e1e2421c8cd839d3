namespace GameLogic;

public sealed class ZhaoCaiActDataMgr : BaseLogicSys<ZhaoCaiActDataMgr>
{
    public bool isNeedRedPoint() => false;
}
