namespace GameLogic;

public sealed class OnlineTimeGiftDataMgr : BaseLogicSys<OnlineTimeGiftDataMgr>;
