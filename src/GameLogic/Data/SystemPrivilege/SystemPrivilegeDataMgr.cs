namespace GameLogic;

public sealed class SystemPrivilegeDataMgr : BaseLogicSys<SystemPrivilegeDataMgr>;
