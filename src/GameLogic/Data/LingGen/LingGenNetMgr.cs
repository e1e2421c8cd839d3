namespace GameLogic;

public sealed class LingGenNetMgr : NetModule<LingGenNetMgr>;
