namespace GameLogic;

public sealed class FrostTreasureNetMgr : NetModule<FrostTreasureNetMgr>;
