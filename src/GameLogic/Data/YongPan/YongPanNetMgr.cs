namespace GameLogic;

public sealed class YongPanNetMgr : NetModule<YongPanNetMgr>;
