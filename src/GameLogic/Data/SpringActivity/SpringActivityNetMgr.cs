namespace GameLogic;

public sealed class SpringActivityNetMgr : NetModule<SpringActivityNetMgr>;
