namespace GameLogic;

public sealed class LevelNetMsgMgr : NetModule<LevelNetMsgMgr>;
