namespace GameLogic;

public sealed class SacredBeastDataMgr : BaseLogicSys<SacredBeastDataMgr>;
