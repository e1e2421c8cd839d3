namespace GameLogic;

public sealed class SystemPrivilegeNetMgr : NetModule<SystemPrivilegeNetMgr>
{
    public override void Init()
    {
        On<CSNotifySysPrivilegeCardData>(SystemPrivilegeDataMgr.Instance.DisposeSysPrivilegeData);
        On<CSNotifySysPrivilegeCardCfg>(SystemPrivilegeDataMgr.Instance.DisposeSysPrivilegeCfg);
    }
}
