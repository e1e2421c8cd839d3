namespace GameLogic;

public sealed class FireworksNetMgr : NetModule<FireworksNetMgr>;
