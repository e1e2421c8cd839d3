namespace GameLogic;

public sealed class ActivityTaskDataMgr : BaseLogicSys<ActivityTaskDataMgr>;
