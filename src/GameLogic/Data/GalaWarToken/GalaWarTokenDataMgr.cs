namespace GameLogic;

public sealed class GalaWarTokenDataMgr : BaseLogicSys<GalaWarTokenDataMgr>;
