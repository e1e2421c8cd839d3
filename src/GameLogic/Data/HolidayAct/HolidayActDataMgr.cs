namespace GameLogic;

public sealed class HolidayActDataMgr : BaseLogicSys<HolidayActDataMgr>
{
    public bool CheckCanGetFestivalExchange() => false;
    public bool CheckIsCanGetChargeEntry() => false;
    public bool CheckLianXuRedNode() => false;
    public CSNotifyFestActCfg? FestActCfg => null;
    public bool IsHavaDoneActive() => false;
    public bool IsNeedLevelLimitGiftRed() => false;
}
