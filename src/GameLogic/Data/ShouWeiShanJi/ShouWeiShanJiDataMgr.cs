namespace GameLogic;

public sealed class ShouWeiShanJiDataMgr : BaseLogicSys<ShouWeiShanJiDataMgr>;
