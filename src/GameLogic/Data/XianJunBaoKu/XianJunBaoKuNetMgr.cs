namespace GameLogic;

public sealed class XianJunBaoKuNetMgr : NetModule<XianJunBaoKuNetMgr>;
