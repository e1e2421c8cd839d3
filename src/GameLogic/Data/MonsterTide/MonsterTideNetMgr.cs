namespace GameLogic;

public sealed class MonsterTideNetMgr : NetModule<MonsterTideNetMgr>;
