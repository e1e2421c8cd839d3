namespace GameLogic;

public sealed class HeadNetMgr : NetModule<HeadNetMgr>;
