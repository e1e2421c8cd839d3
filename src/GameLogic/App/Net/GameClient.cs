namespace GameLogic;

public enum GameClientStatus
{
    /// <summary>Not connected; a first attempt may be under way.</summary>
    StatusInit = 0,
    StatusReconnect = 1,

    /// <summary>The connection failed or was lost.</summary>
    StatusClose = 2,

    /// <summary>Connected; only the account login may be sent.</summary>
    StatusLogin = 3,

    /// <summary>Logged in; everything may be sent.</summary>
    StatusEnter = 4,
}

/// <summary>The one client of the game server.</summary>
public sealed class GameClient : Singleton<GameClient>
{
    const int SendBuffSize = 102400,
        RecvBuffSize = 204800,
        HeadSize = 8;
    const uint ConnectWaitKey = 1000002;
    readonly DClientConnection? m_connect;
    readonly PbWriteBuf m_sendBuff = new(SendBuffSize);
    readonly PbStack m_pbStack = new();
    readonly CSMiniPkgHead m_csMiniPkgHead = new();
    readonly MsgDispatcher m_dispatcher = new();
    readonly ClientConnectWatcher m_connectWatcher;
    readonly float m_heartBeatDurTime;
    readonly int m_heatBeatTimeoutMaxCount;
    float m_lastHbTime;
    int m_heatBeatTimeoutNum;
    int m_ping = -1;
    string m_lastHost = "";
    int m_lastPort;
    int m_probes;
    Action? m_wish;
    bool m_connecting,
        m_unheard,
        m_due;

    public GameClient()
    {
        m_connectWatcher = new ClientConnectWatcher(this);
        m_heartBeatDurTime = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GameClientHeatBeatDurTime);
        m_heatBeatTimeoutMaxCount = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GameClientHeatBeatRetryCount);
        float timeout = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.GameClientMsgTimeout);
        m_dispatcher.SetTimeout(timeout);
        DLogger.Warning("GameClient timeout: {0}", timeout);

        m_connect = DGameClientFactory.CreateTcpClient(new NetClientConfig { m_recvBuffSize = RecvBuffSize });
        if (m_connect != null)
        {
            m_connect.RegEventConnected(OnEventConnected);
            m_connect.RegEventConnectFail(OnEventConnectFail);
            m_connect.RegEventClosed(OnEventClosed);
            m_connect.RegEventRecvData(OnRecvData);
        }
        if (!GameRuntime.IsDeveloper)
            return;
        Log.Written.Add(ShowFault);
        Dev.Await(IsServerDue);
    }

    public GameClientStatus Status { get; set; }
    public bool IsEntered => Status == GameClientStatus.StatusEnter;
    public bool IsNetworkOkAndLogined => IsEntered;
    public int LastNetErrCode { get; private set; }

    /// <summary>A quarter of the round trip in milliseconds; 0 while unknown.</summary>
    public int Ping => IsPingValid() ? m_ping / 4 : 0;

    public bool IsPingValid() => IsEntered && m_ping >= 0;

    public static CSNetworkType GetNetworkType() =>
        Device.Network switch
        {
            0 => CSNetworkType.CSNETWORK_UNKNOWN,
            1 => CSNetworkType.CSNETWORK_3G,
            _ => CSNetworkType.CSNETWORK_WIFI,
        };

    // ---- connecting

    /// <summary>The outcome arrives later. An attempt that cannot even start counts as failed.</summary>
    public bool Connect(string host, int port, bool reconnect)
    {
        ResetParam();
        if (reconnect)
            GameEvent.Get<ICommUI>().ShowWaitUITip(ConnectWaitKey, TextConfigMgr.Instance.GetText(TextDefine.ID_TIPS_RECONNECTING));
        else
        {
            SetWatchReconnect(false);
            GameEvent.Get<ICommUI>().ShowWaitUI(ConnectWaitKey);
        }
        (m_lastHost, m_lastPort) = (host, port);
        Status = reconnect ? GameClientStatus.StatusReconnect : GameClientStatus.StatusInit;
        m_connecting = true;
        if (m_connect != null && m_connect.Connect(host, port))
            return true;
        // the connection may have said why already
        if (Status != GameClientStatus.StatusClose)
            OnEventConnectFail(0, "the attempt could not start");
        return false;
    }

    public void Reconnect()
    {
        if (m_lastHost == "" || m_lastPort < 1)
        {
            UISys.Mgr.ShowTipMsg("Invalid reconnect param");
            return;
        }
        m_connectWatcher.OnReConnect();
        Connect(m_lastHost, m_lastPort, true);
    }

    public void Shutdown()
    {
        m_connecting = m_due = false;
        m_connect?.Close();
        m_wish = null;
        Status = GameClientStatus.StatusInit;
    }

    public void Destroy() => m_connect?.Close();

    public void SetWatchReconnect(bool needWatch) => m_connectWatcher.Enable = needWatch;

    public void SetSimpleEncKey(uint key) => m_connect?.SetSimpleEncKey(key);

    public void SetEncryptKey(string? key) => m_connect?.SetEncryptKey(key ?? "");

    public void ResetParam()
    {
        LastNetErrCode = 0;
        m_lastHbTime = 0;
        m_heatBeatTimeoutNum = 0;
        m_ping = -1;
    }

    void OnEventConnected()
    {
        m_connecting = m_due = false;
        GameEvent.Get<ICommUI>().FinWaitUI(ConnectWaitKey);
        bool isReconnect = Status == GameClientStatus.StatusReconnect;
        Status = GameClientStatus.StatusLogin;
        DEventLogReport.StartEnterServer(DataCenterSys.Instance.GetUserLoginId());
        DataCenterSys.Instance.OnServerConnected(isReconnect);
    }

    void OnEventConnectFail(int errCode, string err)
    {
        m_connecting = m_due = false;
        UISys.Mgr.ShowTipMsg(TextDefine.ID_TIPS_LOGIN_SVR_FAILED);
        GameEvent.Get<ICommUI>().FinWaitUI(ConnectWaitKey);
        LastNetErrCode = errCode;
        Status = GameClientStatus.StatusClose;
    }

    /// <summary>Requests that still wait are told when their time is over.</summary>
    void OnEventClosed(int errCode, string err)
    {
        m_connecting = m_due = false;
        UISys.Mgr.ShowTipMsg(TextDefine.ID_TIPS_CONNECTED_CLOSE);
        GameEvent.Get<ICommUI>().FinWaitUI(0);
        Status = GameClientStatus.StatusClose;
        LastNetErrCode = errCode;
    }

    /// <summary>Now, or as soon as a lost line stands again. Only the latest wish counts.</summary>
    public void OnceEntered(Action wish)
    {
        if (IsEntered)
        {
            wish();
            return;
        }
        m_wish = wish;
        if (Status == GameClientStatus.StatusClose)
            Reconnect();
    }

    // ---- handlers

    public void RegCmdHandle(int iCmdID, CSMsgDelegate msgDelegate) => m_dispatcher.RegCmdHandle(iCmdID, msgDelegate);

    public void RmvCmdHandle(int cmdId, CSMsgDelegate msgDelegate) => m_dispatcher.RmvCmdHandle(cmdId, msgDelegate);

    // ---- sending

    /// <summary>Sends without awaiting a reply.</summary>
    public bool SendCSMsg(CSPkg reqPkg) => MaySend(reqPkg) && DoSendData(reqPkg);

    /// <summary>
    /// Sends and calls the handler with the reply, a time-out or an error. While nothing may be sent the answer is
    /// false and the handler hears nothing.
    /// </summary>
    public bool SendCSMsg(CSPkg reqPkg, int resCmd, CSMsgDelegate? resHandler, bool needShowWaitUI)
    {
        if (!MaySend(reqPkg))
            return false;
        if (!DoSendData(reqPkg))
        {
            if (resHandler != null)
                MsgDispatcher.Call(resHandler, CSMsgResult.InternalError, null);
            m_dispatcher.NotifyCmdError(resCmd, CSMsgResult.InternalError);
            return false;
        }
        if (resHandler == null)
            return true;
        uint echo = reqPkg.Head.Echo;
        m_dispatcher.RegSeqHandle(echo, resCmd, resHandler);
        if (needShowWaitUI && echo != 0 && WaitingCmd.IsWaittingCmd(resCmd))
            GameEvent.Get<ICommUI>().ShowWaitUI(echo);
        return true;
    }

    bool MaySend(CSPkg reqPkg)
    {
        if (IsEntered || Status == GameClientStatus.StatusLogin && reqPkg.Head.Cmd == Net.Id<CSActLoginReq>())
            return true;
        UISys.Mgr.ShowTipMsg(TextDefine.ID_ERR_NETWORKD_DISCONNECT);
        return false;
    }

    bool DoSendData(CSPkg reqPkg)
    {
        m_unheard = true;
        m_sendBuff.clearUsedData();
        var error = reqPkg.pack(m_sendBuff, 0, m_pbStack);
        if (!ProtoUtil.Check(error))
            return m_connect != null && m_connect.SendCsMsg(m_sendBuff, false);
        DLogger.Log(DLogLevel.FATAL, "pkg encode failed, CmdId[{0}] Err[{1}] Stack[{2}]", reqPkg.Head.Cmd, error, m_pbStack.TrackStack());
        return false;
    }

    // ---- receiving

    /// <summary>One whole packet. Whatever it is, the server lives.</summary>
    public bool OnRecvData(PbReadBuf data)
    {
        int start = data.getUsedSize();
        if (data.getLeftSize() < HeadSize || ProtoUtil.Check(m_csMiniPkgHead.unpack(data, 0, m_pbStack)))
        {
            DLogger.Log(DLogLevel.FATAL, "unpack proto head failed, pkg len: {0}", data.getLeftSize());
            return false;
        }
        data.setUsedSize(start);
        m_heatBeatTimeoutNum = 0;
        switch (m_csMiniPkgHead.Magic)
        {
            case CSPkgHead.FullMagic:
                if (ProtoUtil.UnpackCSMsg(data) is { } msg)
                    m_dispatcher.NotifyMsg(msg);
                return true;
            case CSMiniPkgHead.MiniMagic:
                if (ProtoUtil.UnpackCSMiniMsg(data) is { } mini)
                    m_dispatcher.NotifyMiniMsg(mini);
                return true;
            default:
                DLogger.Log(DLogLevel.FATAL, "unpack proto failed, invalid magic {0}", m_csMiniPkgHead.Magic);
                return false;
        }
    }

    // ---- each frame

    public void OnUpdate()
    {
        m_dispatcher.Update();
        if (m_wish is { } wish && IsEntered)
        {
            m_wish = null;
            wish();
        }
        if (IsEntered && GameTime.unscaledTime > m_lastHbTime + m_heartBeatDurTime)
            SendHeartBeat(HandleHeatBeatRes);
        CheckHeatBeatTimeout();
        m_connectWatcher.Update();
    }

    bool SendHeartBeat(CSMsgDelegate answered)
    {
        m_lastHbTime = GameTime.unscaledTime;
        var request = new CSHeatBeatReq { HeatEchoTime = m_lastHbTime };
        return SendCSMsg(ProtoUtil.BuildCSMsg(request), Net.Id<CSHeatBeatRes>(), answered, true);
    }

    /// <summary>It answers in order: with a heartbeat it has said everything that it had to say before.</summary>
    bool IsServerDue()
    {
        if (m_unheard && IsEntered && !m_due)
        {
            int probe = ++m_probes; // one that was lost with an older line times out while the next is awaited
            m_due = SendHeartBeat((_, _) => m_due &= probe != m_probes);
            m_unheard = false;
        }
        return m_due || m_connecting || Status == GameClientStatus.StatusLogin;
    }

    void HandleHeatBeatRes(CSMsgResult result, CSPkg? msg)
    {
        if (result == CSMsgResult.NoError && msg?.Body.Message is CSHeatBeatRes reply)
        {
            m_heatBeatTimeoutNum = 0;
            m_ping = (int)((GameTime.unscaledTime - reply.HeatEchoTime) * 1000);
        }
        else if (result == CSMsgResult.MsgTimeOut)
        {
            m_heatBeatTimeoutNum++;
            DLogger.Warning("heat beat timeout: {0}", m_heatBeatTimeoutNum);
        }
    }

    /// <summary>False when the server has been silent for too long: then the connection is closed.</summary>
    public bool CheckHeatBeatTimeout()
    {
        if (m_heatBeatTimeoutNum < m_heatBeatTimeoutMaxCount)
            return true;
        Shutdown();
        m_heatBeatTimeoutNum = 0;
        Status = GameClientStatus.StatusClose;
        return false;
    }

    static void ShowFault(LogEntry entry)
    {
        if (entry.Kind != LogKind.Exception)
            return;
        UISys.Mgr.ShowLogUI($"客户端报错，请截图发群 \n#内容#：---{entry.Text} \n#位置#：---{entry.Stack}");
    }
}
