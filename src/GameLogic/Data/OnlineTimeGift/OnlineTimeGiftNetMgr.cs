namespace GameLogic;

public sealed class OnlineTimeGiftNetMgr : NetModule<OnlineTimeGiftNetMgr>;
