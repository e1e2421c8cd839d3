namespace GameLogic;

public sealed class AdPlatformDataMgr : BaseLogicSys<AdPlatformDataMgr>;
