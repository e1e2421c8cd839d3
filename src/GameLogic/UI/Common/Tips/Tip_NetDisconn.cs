namespace GameLogic;

/// <summary>The connection is lost and does not come back by itself.</summary>
public sealed partial class Tip_NetDisconn : PanelWindow
{
    public override bool IsFixedUI() => true;

    public void SetErrCode(int code) { }

    protected override void OnCreate() => m_btnClose.Show(false);

    protected override void OnUpdate() => m_goContanier.Show(UISys.Mgr.GetUIWindowByType("LoadingUI") == null);

    void OnClickReconnectBtn()
    {
        ClientConnectWatcher.CheckClientVersion();
        GameClient.Instance.Reconnect();
        Close();
    }

    void OnClickReloginBtn()
    {
        Close();
        if (ZylPlatform.IsSDKVersion())
            DZylLib.GameToPlatformLogout();
        else
            DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
    }
}
