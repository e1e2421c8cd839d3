namespace GameLogic;

public sealed class SacredEquipNetMgr : NetModule<SacredEquipNetMgr>;
