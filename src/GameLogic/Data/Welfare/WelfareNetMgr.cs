namespace GameLogic;

public sealed class WelfareNetMgr : NetModule<WelfareNetMgr>;
