namespace GameLogic;

public sealed class BraveRoadDataMgr : BaseLogicSys<BraveRoadDataMgr>;
