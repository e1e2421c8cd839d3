namespace GameLogic;

public sealed class ShareDataMgr : Singleton<ShareDataMgr>
{
    public void Init() { }

    public void OnRoleLogout() { }

    public bool CheckHaveShareCount(SharePlatformType platform) => false;
}
