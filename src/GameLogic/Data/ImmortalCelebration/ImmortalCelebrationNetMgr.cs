namespace GameLogic;

public sealed class ImmortalCelebrationNetMgr : NetModule<ImmortalCelebrationNetMgr>;
