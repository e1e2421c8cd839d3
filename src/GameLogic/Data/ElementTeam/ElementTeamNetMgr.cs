namespace GameLogic;

public sealed class ElementTeamNetMgr : NetModule<ElementTeamNetMgr>;
