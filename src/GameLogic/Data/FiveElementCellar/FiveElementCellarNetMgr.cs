namespace GameLogic;

public sealed class FiveElementCellarNetMgr : NetModule<FiveElementCellarNetMgr>;
