namespace GameLogic;

public sealed class GameClubNetMgr : NetModule<GameClubNetMgr>;
