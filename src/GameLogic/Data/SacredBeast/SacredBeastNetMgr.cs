namespace GameLogic;

public sealed class SacredBeastNetMgr : NetModule<SacredBeastNetMgr>;
