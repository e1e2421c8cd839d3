namespace GameLogic;

public sealed class HarvestCeremonyNetMgr : NetModule<HarvestCeremonyNetMgr>;
