namespace GameLogic;

public sealed class LuckWheelNetMgr : NetModule<LuckWheelNetMgr>;
