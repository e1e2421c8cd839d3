namespace GameLogic;

public sealed class WingDataMgr : BaseLogicSys<WingDataMgr>
{
    public bool IsWearWing => false;
}
