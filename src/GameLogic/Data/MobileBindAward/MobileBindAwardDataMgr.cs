namespace GameLogic;

public sealed class MobileBindAwardDataMgr : BaseLogicSys<MobileBindAwardDataMgr>;
