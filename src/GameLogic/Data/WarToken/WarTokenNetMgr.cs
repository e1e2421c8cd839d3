namespace GameLogic;

public sealed class WarTokenNetMgr : NetModule<WarTokenNetMgr>;
