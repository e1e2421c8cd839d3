namespace GameLogic;

public sealed class BraveRoadNetMgr : NetModule<BraveRoadNetMgr>;
