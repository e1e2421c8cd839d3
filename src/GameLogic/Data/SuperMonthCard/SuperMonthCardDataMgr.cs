namespace GameLogic;

public sealed class SuperMonthCardDataMgr : BaseLogicSys<SuperMonthCardDataMgr>;
