namespace GameLogic;

public sealed class FrostTreasureDataMgr : BaseLogicSys<FrostTreasureDataMgr>;
