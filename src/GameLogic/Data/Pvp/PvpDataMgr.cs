namespace GameLogic;

public sealed class PvpDataMgr : BaseLogicSys<PvpDataMgr>;
