namespace GameLogic;

public sealed class AdvancedTreasureNetMgr : NetModule<AdvancedTreasureNetMgr>;
