namespace GameLogic;

public sealed class MiJingNetMgr : NetModule<MiJingNetMgr>;
