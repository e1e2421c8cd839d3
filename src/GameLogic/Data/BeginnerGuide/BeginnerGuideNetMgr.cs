namespace GameLogic;

public sealed class BeginnerGuideNetMgr : NetModule<BeginnerGuideNetMgr>;
