namespace GameLogic;

public sealed class BianShenNetMgr : NetModule<BianShenNetMgr>;
