namespace GameLogic;

public sealed class GalaxyNetMgr : NetModule<GalaxyNetMgr>;
