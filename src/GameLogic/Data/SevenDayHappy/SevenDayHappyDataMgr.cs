namespace GameLogic;

public sealed class SevenDayHappyDataMgr : BaseLogicSys<SevenDayHappyDataMgr>;
