namespace GameLogic;

public sealed class SpiritNetMgr : NetModule<SpiritNetMgr>;
