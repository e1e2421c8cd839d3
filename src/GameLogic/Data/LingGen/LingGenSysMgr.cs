namespace GameLogic;

public sealed class LingGenSysMgr : BaseLogicSys<LingGenSysMgr>;
