namespace GameLogic;

public sealed class LeagueNetMgr : NetModule<LeagueNetMgr>;
