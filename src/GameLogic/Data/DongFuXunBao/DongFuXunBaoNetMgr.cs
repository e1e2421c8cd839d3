namespace GameLogic;

public sealed class DongFuXunBaoNetMgr : NetModule<DongFuXunBaoNetMgr>;
