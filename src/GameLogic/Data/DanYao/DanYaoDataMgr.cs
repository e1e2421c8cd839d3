namespace GameLogic;

public sealed class DanYaoDataMgr : BaseLogicSys<DanYaoDataMgr>;
