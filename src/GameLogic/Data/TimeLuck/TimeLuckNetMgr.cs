namespace GameLogic;

public sealed class TimeLuckNetMgr : NetModule<TimeLuckNetMgr>;
