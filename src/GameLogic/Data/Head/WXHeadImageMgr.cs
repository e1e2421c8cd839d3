namespace GameLogic;

public sealed class WXHeadImageMgr : BaseLogicSys<WXHeadImageMgr>;
