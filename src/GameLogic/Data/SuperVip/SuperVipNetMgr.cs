namespace GameLogic;

public sealed class SuperVipNetMgr : NetModule<SuperVipNetMgr>;
