namespace GameLogic;

public sealed class DongFuXunBaoDataMgr : BaseLogicSys<DongFuXunBaoDataMgr>;
