namespace GameLogic;

public sealed class ChargeMgr;
