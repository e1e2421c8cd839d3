namespace GameLogic;

public sealed class TianGongNetMgr : NetModule<TianGongNetMgr>;
