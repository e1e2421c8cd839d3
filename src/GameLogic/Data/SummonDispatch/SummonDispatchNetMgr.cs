namespace GameLogic;

public sealed class SummonDispatchNetMgr : NetModule<SummonDispatchNetMgr>;
