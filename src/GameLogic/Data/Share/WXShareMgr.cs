namespace GameLogic;

public sealed class WXShareMgr : BaseLogicSys<WXShareMgr>;
