namespace GameLogic;

public sealed class WarTokenDataMgr : BaseLogicSys<WarTokenDataMgr>;
