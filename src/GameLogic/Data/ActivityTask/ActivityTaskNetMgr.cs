namespace GameLogic;

public sealed class ActivityTaskNetMgr : NetModule<ActivityTaskNetMgr>;
