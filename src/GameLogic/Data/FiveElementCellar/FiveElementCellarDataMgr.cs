namespace GameLogic;

public sealed class FiveElementCellarDataMgr : BaseLogicSys<FiveElementCellarDataMgr>;
