namespace GameLogic;

public sealed class CustomBossNetMgr : NetModule<CustomBossNetMgr>;
