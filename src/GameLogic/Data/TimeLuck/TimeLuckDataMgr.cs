namespace GameLogic;

public sealed class TimeLuckDataMgr : BaseLogicSys<TimeLuckDataMgr>;
