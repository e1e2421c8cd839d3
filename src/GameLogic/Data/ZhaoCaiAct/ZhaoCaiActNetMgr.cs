namespace GameLogic;

public sealed class ZhaoCaiActNetMgr : NetModule<ZhaoCaiActNetMgr>;
