namespace GameLogic;

public sealed class JingMaiNetMgr : NetModule<JingMaiNetMgr>;
