namespace GameLogic;

public sealed class SaoDangDataMgr : Singleton<SaoDangDataMgr>
{
    public void OnRoleLogout() { }
}
