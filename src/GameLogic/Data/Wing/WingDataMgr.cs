namespace GameLogic;

public sealed class WingDataMgr : BaseLogicSys<WingDataMgr>;
