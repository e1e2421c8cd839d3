namespace GameLogic;

public sealed class XianYuanNetMgr : NetModule<XianYuanNetMgr>;
