namespace GameLogic;

public sealed class XiaKeRoadDataMgr : DataCenterModule<XiaKeRoadDataMgr>;
