namespace GameLogic;

public sealed class HuntNetMgr : NetModule<HuntNetMgr>;
