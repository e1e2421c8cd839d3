namespace GameLogic;

public sealed class PvpDataMgr : BaseLogicSys<PvpDataMgr>
{
    public int GetCurDivisionID() => 0;
    public bool DailyAwardIsNeedRed() => false;
    public bool DuanweiAwardIsNeedRed() => false;
    public bool HuoYueAwardIsNeedRed() => false;
}
