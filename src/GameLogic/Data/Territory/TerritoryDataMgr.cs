namespace GameLogic;

public sealed class TerritoryDataMgr : BaseLogicSys<TerritoryDataMgr>;
