namespace GameLogic;

public sealed class PlayerRankDataMgr : BaseLogicSys<PlayerRankDataMgr>;
