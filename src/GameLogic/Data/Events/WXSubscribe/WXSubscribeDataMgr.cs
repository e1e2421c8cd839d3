namespace GameLogic;

public sealed class WXSubscribeDataMgr : BaseLogicSys<WXSubscribeDataMgr>;
