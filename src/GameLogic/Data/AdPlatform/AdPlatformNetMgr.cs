namespace GameLogic;

public sealed class AdPlatformNetMgr : NetModule<AdPlatformNetMgr>;
