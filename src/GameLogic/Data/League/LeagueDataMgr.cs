namespace GameLogic;

public sealed class LeagueDataMgr : BaseLogicSys<LeagueDataMgr>;
