namespace GameLogic;

public sealed class PvpNetMsgMgr : NetModule<PvpNetMsgMgr>;
