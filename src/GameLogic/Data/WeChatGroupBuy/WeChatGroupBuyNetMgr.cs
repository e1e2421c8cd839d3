namespace GameLogic;

public sealed class WeChatGroupBuyNetMgr : NetModule<WeChatGroupBuyNetMgr>;
