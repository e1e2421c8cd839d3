namespace GameLogic;

public sealed class TianFuDataMgr : BaseLogicSys<TianFuDataMgr>;
