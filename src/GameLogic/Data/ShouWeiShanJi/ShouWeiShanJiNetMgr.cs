namespace GameLogic;

public sealed class ShouWeiShanJiNetMgr : NetModule<ShouWeiShanJiNetMgr>;
