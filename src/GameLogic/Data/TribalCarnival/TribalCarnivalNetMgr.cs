namespace GameLogic;

public sealed class TribalCarnivalNetMgr : NetModule<TribalCarnivalNetMgr>;
