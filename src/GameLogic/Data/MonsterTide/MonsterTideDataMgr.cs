namespace GameLogic;

public sealed class MonsterTideDataMgr : BaseLogicSys<MonsterTideDataMgr>;
