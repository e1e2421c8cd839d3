namespace GameLogic;

public sealed class SacredEquipDataMgr : BaseLogicSys<SacredEquipDataMgr>;
