namespace GameLogic;

public sealed class WingNetMgr : NetModule<WingNetMgr>;
