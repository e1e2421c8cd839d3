namespace GameLogic;

public sealed class TimeLuckDataMgr : BaseLogicSys<TimeLuckDataMgr>
{
    public bool CheckHaveAwardCanGet() => false;
}
