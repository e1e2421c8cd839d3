namespace GameLogic;

public sealed class RedNodeDataMgr : BaseLogicSys<RedNodeDataMgr>;
