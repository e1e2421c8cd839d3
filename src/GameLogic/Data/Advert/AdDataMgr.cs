namespace GameLogic;

public sealed class AdDataMgr : Singleton<AdDataMgr>
{
    public void Init() { }
    public void OnRoleLogout() { }
}
