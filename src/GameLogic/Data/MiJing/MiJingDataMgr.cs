namespace GameLogic;

public sealed class MiJingDataMgr : BaseLogicSys<MiJingDataMgr>;
