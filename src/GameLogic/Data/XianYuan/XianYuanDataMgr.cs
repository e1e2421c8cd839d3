namespace GameLogic;

public sealed class XianYuanDataMgr : BaseLogicSys<XianYuanDataMgr>;
