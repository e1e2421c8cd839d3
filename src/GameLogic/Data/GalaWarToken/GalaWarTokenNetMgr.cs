namespace GameLogic;

public sealed class GalaWarTokenNetMgr : NetModule<GalaWarTokenNetMgr>;
