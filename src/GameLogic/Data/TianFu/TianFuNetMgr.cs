namespace GameLogic;

public sealed class TianFuNetMgr : NetModule<TianFuNetMgr>;
