namespace GameLogic;

public sealed class IslandAdventureDataMgr : BaseLogicSys<IslandAdventureDataMgr>;
