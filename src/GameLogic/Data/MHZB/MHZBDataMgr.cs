namespace GameLogic;

public sealed class MHZBDataMgr : BaseLogicSys<MHZBDataMgr>;
