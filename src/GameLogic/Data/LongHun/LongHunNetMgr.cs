namespace GameLogic;

public sealed class LongHunNetMgr : NetModule<LongHunNetMgr>;
