namespace GameLogic;

public sealed class RedNodeNetMgr : NetModule<RedNodeNetMgr>;
