namespace GameLogic;

public sealed class PlayerRankNetMgr : NetModule<PlayerRankNetMgr>;
