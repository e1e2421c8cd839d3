namespace GameLogic;

public sealed class SnatchTreasureNetMgr : NetModule<SnatchTreasureNetMgr>;
