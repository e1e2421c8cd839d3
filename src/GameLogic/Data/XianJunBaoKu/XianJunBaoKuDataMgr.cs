namespace GameLogic;

public sealed class XianJunBaoKuDataMgr : BaseLogicSys<XianJunBaoKuDataMgr>;
