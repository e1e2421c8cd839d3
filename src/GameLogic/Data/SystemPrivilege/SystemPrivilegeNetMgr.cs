namespace GameLogic;

public sealed class SystemPrivilegeNetMgr : NetModule<SystemPrivilegeNetMgr>;
