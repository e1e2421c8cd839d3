namespace GameLogic;

public sealed class SummonNetMgr : NetModule<SummonNetMgr>;
