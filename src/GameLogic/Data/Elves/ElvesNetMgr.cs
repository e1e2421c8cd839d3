namespace GameLogic;

public sealed class ElvesNetMgr : NetModule<ElvesNetMgr>;
