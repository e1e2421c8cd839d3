namespace GameLogic;

public sealed class ShareDataMgr : Singleton<ShareDataMgr>
{
    public void Init() { }
    public void OnRoleLogout() { }
}
