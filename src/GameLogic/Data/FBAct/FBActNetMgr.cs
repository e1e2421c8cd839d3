namespace GameLogic;

public sealed class FBActNetMgr : NetModule<FBActNetMgr>;
