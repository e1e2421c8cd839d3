namespace GameLogic;

public sealed class AdvancedTreasureDataMgr : BaseLogicSys<AdvancedTreasureDataMgr>;
