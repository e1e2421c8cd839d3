namespace GameLogic;

public sealed class RedDotDataMgr : BaseLogicSys<RedDotDataMgr>;
