namespace GameLogic;

public sealed class WXSubscribeNetMgr : NetModule<WXSubscribeNetMgr>;
