namespace GameLogic;

public sealed class XiaKeXingDataMgr : DataCenterModule<XiaKeXingDataMgr>;
