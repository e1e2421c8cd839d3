namespace GameLogic;

public sealed class BeginnerGuideDataMgr : BaseLogicSys<BeginnerGuideDataMgr>;
