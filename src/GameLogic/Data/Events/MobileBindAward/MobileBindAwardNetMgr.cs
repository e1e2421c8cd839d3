namespace GameLogic;

public sealed class MobileBindAwardNetMgr : NetModule<MobileBindAwardNetMgr>;
