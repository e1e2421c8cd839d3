namespace GameLogic;

public sealed class FaBaoNetMgr : NetModule<FaBaoNetMgr>;
