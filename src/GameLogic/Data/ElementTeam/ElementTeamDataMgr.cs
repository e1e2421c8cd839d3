namespace GameLogic;

public sealed class ElementTeamDataMgr : BaseLogicSys<ElementTeamDataMgr>;
