namespace GameLogic;

public sealed class MHZBNetMgr : NetModule<MHZBNetMgr>;
