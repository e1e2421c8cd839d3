namespace GameLogic;

public sealed class IslandAdventureNetMgr : NetModule<IslandAdventureNetMgr>;
