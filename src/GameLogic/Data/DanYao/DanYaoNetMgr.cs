namespace GameLogic;

public sealed class DanYaoNetMgr : NetModule<DanYaoNetMgr>;
