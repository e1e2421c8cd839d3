namespace GameLogic;

public sealed class WenZhangNetMgr : NetModule<WenZhangNetMgr>;
