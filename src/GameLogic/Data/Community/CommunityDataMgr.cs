namespace GameLogic;

public sealed class CommunityDataMgr : BaseLogicSys<CommunityDataMgr>;
