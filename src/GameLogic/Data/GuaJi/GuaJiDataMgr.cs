namespace GameLogic;

public sealed class GuaJiDataMgr : Singleton<GuaJiDataMgr>
{
    public void UpdateGuaJiData(CSGuaJiData data) { }
    public void OnRoleLogout() { }
}
