namespace GameLogic;

public sealed class SuperVipDataMgr : BaseLogicSys<SuperVipDataMgr>;
