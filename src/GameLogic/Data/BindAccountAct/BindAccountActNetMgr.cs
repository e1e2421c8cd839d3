namespace GameLogic;

public sealed class BindAccountActNetMgr : NetModule<BindAccountActNetMgr>;
