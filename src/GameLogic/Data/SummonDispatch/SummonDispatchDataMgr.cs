namespace GameLogic;

public sealed class SummonDispatchDataMgr : BaseLogicSys<SummonDispatchDataMgr>
{
    public bool CheckDisLogRed() => false;
    public bool CheckDisTimeFullRed() => false;
    public bool CheckDayClickRed() => false;
}
