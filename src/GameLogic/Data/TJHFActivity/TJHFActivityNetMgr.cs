namespace GameLogic;

public sealed class TJHFActivityNetMgr : NetModule<TJHFActivityNetMgr>;
