namespace GameLogic;

public sealed class PingLunActNetMgr : NetModule<PingLunActNetMgr>;
