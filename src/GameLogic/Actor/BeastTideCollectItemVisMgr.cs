namespace GameLogic;

public sealed class BeastTideCollectItemVisMgr : BaseLogicSys<BeastTideCollectItemVisMgr>;
