namespace GameLogic;

public sealed class XianYuHuiKuiNetMgr : NetModule<XianYuHuiKuiNetMgr>;
