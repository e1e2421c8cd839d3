namespace GameLogic;

public sealed class TerritoryNetMgr : NetModule<TerritoryNetMgr>;
