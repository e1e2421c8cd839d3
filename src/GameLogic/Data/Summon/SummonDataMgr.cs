namespace GameLogic;

public sealed class SummonDataMgr : BaseLogicSys<SummonDataMgr>;
