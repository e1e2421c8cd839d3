namespace GameLogic;

public sealed class PowerBoostGuideDataMgr : BaseLogicSys<PowerBoostGuideDataMgr>;
