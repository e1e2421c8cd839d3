namespace GameLogic;

public sealed class PrivilegeDataMgr : DataCenterModule<PrivilegeDataMgr>;
