namespace GameLogic;

public sealed class QunYingDataMgr : DataCenterModule<QunYingDataMgr>;
