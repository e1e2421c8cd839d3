namespace GameLogic;

public sealed class SuperMonthCardNetMgr : NetModule<SuperMonthCardNetMgr>;
