namespace GameLogic;

public sealed class HolidayActDataMgr : BaseLogicSys<HolidayActDataMgr>;
