namespace GameLogic;

public sealed class SummonDispatchDataMgr : BaseLogicSys<SummonDispatchDataMgr>;
