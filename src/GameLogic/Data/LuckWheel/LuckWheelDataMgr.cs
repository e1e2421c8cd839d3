namespace GameLogic;

public sealed class LuckWheelDataMgr : BaseLogicSys<LuckWheelDataMgr>;
