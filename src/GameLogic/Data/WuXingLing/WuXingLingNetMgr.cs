namespace GameLogic;

public sealed class WuXingLingNetMgr : NetModule<WuXingLingNetMgr>;
