namespace GameLogic;

public sealed class CustomBossDataMgr : BaseLogicSys<CustomBossDataMgr>;
