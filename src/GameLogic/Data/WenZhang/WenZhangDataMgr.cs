namespace GameLogic;

public sealed class WenZhangDataMgr : BaseLogicSys<WenZhangDataMgr>;
