namespace GameLogic;

public sealed class GameClubDataMgr : BaseLogicSys<GameClubDataMgr>;
