namespace GameLogic;

public sealed class ShareNetMgr : NetModule<ShareNetMgr>;
