namespace GameLogic;

public sealed class HolidayActNetMgr : NetModule<HolidayActNetMgr>;
