namespace GameLogic;

public enum ClientConnectWatcherStatus
{
    StatusInit = 0,
    StatusReconnectAuto = 1,
    StatusReconnectConfirm = 2,
    StatusWaitExit = 3,
}

/// <summary>Brings a player back after the connection is lost: by itself some times, then by asking.</summary>
public sealed class ClientConnectWatcher(GameClient client)
{
    ClientConnectWatcherStatus m_status;
    float m_statusTime = GameTime.unscaledTime;
    int m_reconnectCnt;
    int m_disconnectReason;
    bool m_enable;

    public bool Enable
    {
        set
        {
            if (m_enable == value)
                return;
            m_enable = value;
            Reset();
        }
    }

    public ClientConnectWatcherStatus Status
    {
        get => m_status;
        private set
        {
            if (m_status == value)
                return;
            m_status = value;
            m_statusTime = GameTime.unscaledTime;
        }
    }

    void Reset()
    {
        Status = ClientConnectWatcherStatus.StatusInit;
        m_reconnectCnt = 0;
    }

    public void OnReConnect()
    {
        if (m_status == ClientConnectWatcherStatus.StatusReconnectConfirm)
            Status = ClientConnectWatcherStatus.StatusReconnectAuto;
    }

    public void Update()
    {
        if (!m_enable)
            return;
        if (client.IsEntered)
        {
            if (m_status == ClientConnectWatcherStatus.StatusReconnectAuto)
                Reset();
            return;
        }
        switch (m_status)
        {
            case ClientConnectWatcherStatus.StatusInit
                when m_reconnectCnt > ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GameClientAutoReconnectCount):
                Status = ClientConnectWatcherStatus.StatusReconnectConfirm;
                m_reconnectCnt++;
                UISys.Mgr.ShowWindowAsync<Tip_NetDisconn>(w => w.SetErrCode(m_disconnectReason));
                break;
            case ClientConnectWatcherStatus.StatusInit:
                if (m_reconnectCnt == 0)
                    m_disconnectReason = client.LastNetErrCode;
                Status = ClientConnectWatcherStatus.StatusReconnectAuto;
                m_reconnectCnt++;
                CheckClientVersion();
                client.Reconnect();
                break;
            case ClientConnectWatcherStatus.StatusReconnectAuto:
                float allowed = 1.2f * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GameClientMsgTimeout);
                if (GameTime.unscaledTime > m_statusTime + allowed)
                    Status = ClientConnectWatcherStatus.StatusInit;
                break;
        }
    }

    /// <summary>Asks whether this version may still play. The connection does not wait for the answer.</summary>
    public static void CheckClientVersion()
    {
        if (ZylPlatform.IsUseAssetBundle() && BaseConfigInfo.VerCheckUrl != "")
            DHttpRequest.Request(DPlatform.GetCheckVersionUrl(false), OnVersionChecked, 0, false);
    }

    static void OnVersionChecked(CSMsgResult result, string response)
    {
        if (
            result != CSMsgResult.NoError
            || DJson.Deserialize(RSAHelper.Unwrap(response)) is not { } json
            || !json.TryGetInt("update", out int update)
            || update == 0
        )
            return;

        var texts = TextConfigMgr.Instance;
        GameEvent
            .Get<IConfirmUI>()
            .ShowTipTitleConfirmUI(
                new ButtonTipTitleConfirmUIParam
                {
                    m_title = texts.GetText(TextDefine.ID_LABEL_COMM_TIP),
                    m_content = texts.GetText(TextDefine.ID_ERR_VERSION_NEED_RELOGIN_GAME),
                    m_pivotType = Engine.Align.MiddleLeft,
                    m_arrBtnIcon =
                    [
                        UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Cancle),
                        UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Confirm),
                    ],
                    m_arrBtnName = [texts.GetText(TextDefine.ID_LABEL_COMM_CANCEL), texts.GetText(TextDefine.ID_LABEL_COMM_CONFIRM)],
                    m_arrBtnAction = [ZylPlatform.QuitGame, DZylLib.RestartApp],
                }
            );
    }
}
