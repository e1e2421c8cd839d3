/*
 * Runs one client's session with the relay server as a state machine over m_status. Connect opens
 * the socket and logs in, SendReadyBattleData asks to enter the battle, and the reply leads to
 * StatusBattle or, when far behind, to StatusWaitTraceReady until the gap has closed. Update and
 * LateUpdate pump the socket, whose data passes through HandleRead to a handler for its command.
 * Received frames go into the shared RelayFrameDataSet, while commands wait in m_oneFrameData
 * until CheckUpload sends them. Silence or a notice from the server leads back to
 * StatusWaitBattle, and a return that stays unanswered ends in StatusOffline.
 */
namespace BattleCore;

/// <summary>
/// The errorCode is 0 except for EventConnectFail, which carries the server's Ret or, when the room
/// does not match, ErrorWrongRoom.
/// </summary>
public delegate void ClientSocketEventHandle(ClientSocketEventType type, int errorCode);

/// <summary>
/// The client of the frame-relay server: it joins a room, sends its player's commands and takes in the frames that all
/// players share. The host pumps it; no thread of its own.
/// </summary>
public sealed class BattleClient
{
    private const int ErrorWrongRoom = 20040018;
    private const int SendBuffSize = 2048;

    private readonly BattleClientConfig m_config = new();
    private readonly byte[] m_sendBuff = new byte[SendBuffSize];
    private readonly PbStack m_pbStack = new();
    private readonly PbWriteBuf m_sendProtoBuf = new();
    private readonly PbReadBuf m_readProtoBuf = new();
    private readonly CSRelayPkgHead m_pkgHead = new();
    private readonly CSRelayRoomInfo m_roomInfo = new();
    /// <summary>
    /// Only the slots below FrameCmdCount are pending; those above it keep old contents until they
    /// are overwritten.
    /// </summary>
    private readonly CSRelayOnePlayerFrameCmd m_oneFrameData = new();
    /// <summary>
    /// Ids of the frames received since the last upload. As a set it counts a frame that came twice
    /// once; only its count is read, to trigger an upload and for m_sendStat.
    /// </summary>
    private readonly HashSet<uint> m_toRelayFrameList = [];
    /// <summary>
    /// One reusable packet per command, indexed by the command's number. Its contents last until
    /// the next packet of that command is built or read.
    /// </summary>
    private readonly CSRelayPkg?[] m_cachePkg = new CSRelayPkg?[256];
    private IBattleSocket? m_socket;
    private RelayFrameDataSet? m_frameDataSet;
    private ClientSocketEventHandle? m_eventHandle;
    private ulong m_roleId;
    private BattleClientStatus m_status;
    private double m_statusTime;
    private double m_lastRecvFrameTime;
    private double m_connectTimeout = 2;
    private int m_connectRetryCount;
    /// <summary>
    /// Set by the first reply that lets the client in and kept until Close. It separates the first
    /// entry, which is retried without a time limit, from a return, which is given up after
    /// ReReadyTimeout.
    /// </summary>
    private bool m_onceReadyed;
    private bool m_waitOtherReady;
    private double m_lastSendReadyBattleTime;
    private double m_syncMinDurTime = 0.03;
    private double m_lastSendThisFrameTime;

    public readonly BattleNetStat m_sendStat = new();
    public readonly BattleNetStat m_recvStat = new();

    /// <summary>The local player's actor, known from the first frame that names him.</summary>
    public ActorEntity? OwnEntity;

    public bool SlowMode { get; private set; }
    public byte PlayerId { get; private set; }
    public BattleClientFinishReason FinishReason { get; private set; }

    public BattleClientStatus Status
    {
        get => m_status;
        private set
        {
            // Setting the same status must not restart m_statusTime: each resent ready request
            // sets StatusWaitBattle again, and the limit for a return counts from the first one.
            if (value == m_status)
                return;
            // Commands still waiting are dropped on leaving the battle, so none from before an
            // interruption goes out after it.
            if (m_status == BattleClientStatus.StatusBattle)
            {
                m_oneFrameData.FrameCmdCount = 0;
                m_toRelayFrameList.Clear();
            }
            m_status = value;
            m_statusTime = Now;
            BLogger.Warning("battle client status: {0}, time:{1}", value, m_statusTime);
        }
    }

    public bool IsOfflined => m_status == BattleClientStatus.StatusOffline;
    public bool IsOfflineAndAutoConnecting => m_status == BattleClientStatus.StatusWaitBattle && m_onceReadyed;
    public bool IsFirstTryReady => m_status == BattleClientStatus.StatusWaitBattle && !m_onceReadyed;
    public bool IsWaitOtherReady => m_status == BattleClientStatus.StatusWaitBattle && m_waitOtherReady;
    public bool IsConnected => IsInRoom(BattleClientStatus.StatusConnected, BattleClientStatus.StatusBattle);
    public bool CanReReadyStatus => IsInRoom(BattleClientStatus.StatusConnected, BattleClientStatus.StatusOffline);
    public bool IsReady => IsInRoom(BattleClientStatus.StatusBattle, BattleClientStatus.StatusBattle);
    public bool IsTraceReady => IsInRoom(BattleClientStatus.StatusWaitTraceReady, BattleClientStatus.StatusWaitTraceReady);

    private static double Now => BattleContext.Driver.GetEngineRealTime();

    public void RegEventHandle(ClientSocketEventHandle handler) => m_eventHandle += handler;

    public void Destroy() => m_eventHandle = null;

    public bool Connect(
        double syncMinDurTime,
        RelayFrameDataSet relaySourceData,
        string server,
        int port,
        uint roomId,
        uint roomSeq,
        ulong roleId,
        double timeout
    )
    {
        BLogger.Warning("start battle connect: {0}:{1}, sync durTime:{2}", server, port, syncMinDurTime);
        // Must come before the assignments below, since it clears the frame data, the room and the
        // status of the previous session.
        Close(false);
        m_sendStat.Reset();
        m_recvStat.Reset();
        m_frameDataSet = relaySourceData;
        m_syncMinDurTime = syncMinDurTime;
        if (string.IsNullOrEmpty(server))
        {
            BLogger.EditorFatal("invalid server address");
            return false;
        }

        m_connectTimeout = timeout;
        BLogger.Warning("connect relay server: {0}:{1}", server, port);
        m_socket = BattleSockectFactory.CreateBattleSocket();
        m_socket.SetHandleRead((data, length, _) => HandleRead(data, length));
        Status = BattleClientStatus.StatusConnecting;
        // SendLogin is the callback of Create and reads the role and the room, so they are stored
        // before the socket is created.
        m_roleId = roleId;
        m_roomInfo.RoomID = roomId;
        m_roomInfo.RoomSeq = roomSeq;
        m_connectRetryCount = 0;
        if (m_socket.Create(server, 0, port, SendLogin))
            return true;
        BLogger.Warning("socket create error");
        return false;
    }

    /// <summary>Once a rendered frame.</summary>
    public void Update()
    {
        // The socket is pumped before the time checks, so a frame that has just arrived renews
        // m_lastRecvFrameTime before silence is judged.
        m_socket?.Update();
        double now = Now;
        switch (m_status)
        {
            case BattleClientStatus.StatusConnecting:
                CheckConnectTimeout(now);
                break;
            case BattleClientStatus.StatusWaitBattle:
                // With the default times a ready request goes out about every 0.2 seconds, so a
                // returning client gets around ten tries in 2 seconds before it goes offline.
                if (m_onceReadyed && now > m_statusTime + m_config.ReReadyTimeout)
                    Status = BattleClientStatus.StatusOffline;
                else if (now > m_lastSendReadyBattleTime + m_config.SendReadyIntervalTime)
                    SendReadyBattleData(m_frameDataSet!.RecvedRunFrameId);
                break;
            case BattleClientStatus.StatusWaitTraceReady:
            case BattleClientStatus.StatusBattle:
                // While the client catches up this only confirms frames, because SendFrameCmdData
                // takes commands in StatusBattle alone.
                CheckUpload(now);
                if (now > m_lastRecvFrameTime + m_config.OfflineTimeout)
                    PrepareReReady();
                break;
        }
    }

    /// <summary>Once an engine fixed step.</summary>
    public void LateUpdate() => m_socket?.Update();

    /// <summary>
    /// Works from StatusConnected through StatusOffline. The status changes before the packet is
    /// sent, so a failed send is made up for by the repeats in Update.
    /// </summary>
    public bool SendReadyBattleData(uint frameId)
    {
        if (!CanReReadyStatus)
            return false;
        Status = BattleClientStatus.StatusWaitBattle;
        m_lastSendReadyBattleTime = Now;
        CSRelayPkg pkg = FProtoUtil.CreateRelayPkg(RelayCmd.Ready);
        CSRelayReadyBattleReq request = pkg.Body.ReadyBattleReq!;
        request.RoomInfo = m_roomInfo;
        request.RoomPlayerID = PlayerId;
        request.ClientFrameId = frameId;
        return Send(pkg);
    }

    public void TryReReadyFromOffline()
    {
        if (IsOfflined)
            SendReadyBattleData(m_frameDataSet!.RecvedRunFrameId);
    }

    /// <summary>Of each type only the latest command waits for the upload; a move and a stop replace each other.</summary>
    public bool SendFrameCmdData(BattleFrameCmd cmd)
    {
        if (m_status != BattleClientStatus.StatusBattle)
            return false;
        // For example, the slots hold a move and then a command X. A stop takes out the move, X
        // slides to slot 0 and the stop lands in slot 1.
        if (cmd.Type == (byte)FrameCmdType.FRAME_CMD_STOP_MOVE)
            RemovePending(FrameCmdType.FRAME_CMD_MOVE);
        else if (cmd.Type == (byte)FrameCmdType.FRAME_CMD_MOVE)
            RemovePending(FrameCmdType.FRAME_CMD_STOP_MOVE);

        int slot = FindPending(cmd.Type);
        if (slot < 0)
        {
            // Only a type that is not waiting yet needs a free slot; a stop that has just pushed
            // out a move finds the slot it freed.
            if (m_oneFrameData.FrameCmdCount >= m_oneFrameData.FrameCmdData.Capacity)
                return false;
            slot = m_oneFrameData.FrameCmdCount++;
        }
        // The contents go into the slot's own object because BattleRelayInput passes the same
        // command objects again and again.
        cmd.CopyTo(m_oneFrameData.FrameCmdData[slot]);
        return true;
    }

    /// <summary>
    /// Also runs at the start of Connect, so it has to work when there is no socket yet. It raises
    /// no event and keeps the registered handlers, which only Destroy drops.
    /// </summary>
    public void Close(bool peerClose)
    {
        m_socket?.Close();
        m_socket?.SetHandleRead(null);
        m_socket = null;
        m_roomInfo.RoomID = 0;
        PlayerId = 0;
        Status = BattleClientStatus.StatusInit;
        m_toRelayFrameList.Clear();
        m_frameDataSet = null;
        m_lastSendThisFrameTime = 0;
        m_lastSendReadyBattleTime = 0;
        FinishReason = BattleClientFinishReason.NoReason;
        m_onceReadyed = false;
        m_waitOtherReady = false;
        SlowMode = false;
    }

    /// <summary>
    /// The socket and the room stay until Close, which also resets the reason. In StatusFinish,
    /// Update does nothing but pump the socket.
    /// </summary>
    public void Finish(BattleClientFinishReason reason)
    {
        FinishReason = reason;
        Status = BattleClientStatus.StatusFinish;
    }

    /// <summary>
    /// Room states 2 to 5 let the battle go on; another value, such as 1 or 6, finishes it. True
    /// tells the caller to drop the rest of its packet.
    /// </summary>
    public bool CheckNeedFinishBattle(int svrRoomStatus)
    {
        if (svrRoomStatus is >= 2 and <= 5)
            return false;
        Finish(BattleClientFinishReason.SvrRoomStatusFinish);
        return true;
    }

    /// <summary>
    /// Relies on the numeric order of BattleClientStatus, with both ends included: StatusConnected
    /// to StatusOffline covers 2 to 6. Close sets RoomID to 0, so a closed client is in no room.
    /// </summary>
    private bool IsInRoom(BattleClientStatus first, BattleClientStatus last) =>
        m_socket != null && m_roomInfo.RoomID != 0 && m_status >= first && m_status <= last;

    /// <summary>
    /// With a timeout of 2 seconds and 3 retries, login is sent at 0 and again after about 2, 4 and
    /// 6 seconds; after about 8 the client gives up and closes.
    /// </summary>
    private void CheckConnectTimeout(double now)
    {
        if (now <= m_statusTime + m_connectTimeout)
            return;
        BLogger.Warning("connect to client timeout: {0}, max timeout:{1}", now - m_statusTime, m_connectTimeout);
        if (m_connectRetryCount < m_config.ConnectRetryCount)
        {
            BLogger.Warning("resend connect request: {0}", m_connectRetryCount);
            // Set directly to restart the wait, because the Status setter ignores a status that
            // does not change.
            m_statusTime = now;
            m_connectRetryCount++;
            SendLogin();
            return;
        }
        m_eventHandle?.Invoke(ClientSocketEventType.EventConnectTimeout, 0);
        Close(false);
    }

    /// <summary>
    /// With the send time at zero, the next Update asks again without waiting out
    /// SendReadyIntervalTime. The list is cleared here as well because the Status setter does so
    /// only on leaving StatusBattle, and silence can also strike in StatusWaitTraceReady.
    /// </summary>
    private void PrepareReReady()
    {
        Status = BattleClientStatus.StatusWaitBattle;
        m_toRelayFrameList.Clear();
        m_lastSendReadyBattleTime = 0;
        m_waitOtherReady = false;
    }

    private int FindPending(byte type)
    {
        for (int i = 0; i < m_oneFrameData.FrameCmdCount; i++)
        {
            if (m_oneFrameData.FrameCmdData[i].Type == type)
                return i;
        }
        return -1;
    }

    private void RemovePending(FrameCmdType type)
    {
        int at = FindPending((byte)type);
        if (at < 0)
            return;
        // Copies contents down one slot, which keeps the order of the others: with A, B and C
        // waiting, removing A leaves B in slot 0 and C in slot 1.
        for (int i = at + 1; i < m_oneFrameData.FrameCmdCount; i++)
            m_oneFrameData.FrameCmdData[i].CopyTo(m_oneFrameData.FrameCmdData[i - 1]);
        m_oneFrameData.FrameCmdCount--;
    }

    /// <summary>An upload also tells the server which frames have arrived; it is never repeated.</summary>
    private void CheckUpload(double now)
    {
        // Nothing goes out too soon after the last upload, or when there is neither a command nor
        // a frame to confirm. With 0.03 seconds and an upload at 10.00, a call at 10.02 waits and
        // one at 10.04 sends.
        if (now - m_lastSendThisFrameTime < m_syncMinDurTime || (m_oneFrameData.FrameCmdCount == 0 && m_toRelayFrameList.Count == 0))
            return;
        m_sendStat.ReportOnePkgFrameCount(m_toRelayFrameList.Count);
        m_lastSendThisFrameTime = now;
        CSRelayPkg pkg = CachedPkg(RelayCmd.Act);
        CSRelaySyncFrameDataReq request = pkg.Body.RelaySyncFrameDataReq!;
        request.RoomInfo = m_roomInfo;
        request.RoomPlayerID = PlayerId;
        // Frames are confirmed by this single number; the collected ids themselves do not travel.
        request.RevClientFrameID = m_frameDataSet!.RecvedRunFrameId;
        m_oneFrameData.CopyTo(request.FrameData);
        Send(pkg);
        // Emptied whatever Send returned, so the next upload holds only what came after this one.
        m_oneFrameData.FrameCmdCount = 0;
        m_toRelayFrameList.Clear();
    }

    private bool SendLogin()
    {
        CSRelayPkg pkg = CachedPkg(RelayCmd.Enter);
        pkg.Body.RelayLoginRoomReq!.RoomInfo = m_roomInfo;
        pkg.Body.RelayLoginRoomReq.RoleID = m_roleId;
        return Send(pkg);
    }

    private CSRelayPkg CachedPkg(RelayCmd cmd) => m_cachePkg[(int)cmd] ??= FProtoUtil.CreateRelayPkg(cmd);

    /// <summary>
    /// Needs an open socket. Each packet is built in the same buffer, so the next send overwrites
    /// this one.
    /// </summary>
    private bool Send(CSRelayPkg pkg)
    {
        m_sendProtoBuf.set(m_sendBuff, m_sendBuff.Length);
        if (pkg.pack(m_sendProtoBuf, 1, m_pbStack) != PbError.ErrorType.PB_NO_ERROR)
            return false;
        if (m_socket!.SendTo(m_sendBuff, 0, m_sendProtoBuf.getUsedSize()))
            return true;
        BLogger.Warning("m_socket.SendTo failed, CmdID[{0}]", pkg.Head.Cmd);
        return false;
    }

    private void HandleRead(byte[] data, int length)
    {
        m_readProtoBuf.set(data, length);
        PbError.ErrorType result = m_pkgHead.unpack(m_readProtoBuf, 1, m_pbStack);
        if (result != PbError.ErrorType.PB_NO_ERROR)
        {
            BLogger.Warning("unpack udp data failed: {0}", result);
            return;
        }
        if (m_pkgHead.Magic != CSRelayPkg.Magic)
        {
            BLogger.Warning("unpack udp magic failed: {0}", m_pkgHead.Magic);
            return;
        }
        // The first pass reads only the head, to learn which command's packet object can take the
        // body. The buffer is then set back to its start and the whole packet is read.
        CSRelayPkg pkg = CachedPkg((RelayCmd)m_pkgHead.Cmd);
        m_readProtoBuf.set(data, length);
        result = pkg.unpack(m_readProtoBuf, 1, m_pbStack);
        if (result != PbError.ErrorType.PB_NO_ERROR)
        {
            BLogger.Warning("unpack udp data failed: {0}, cmd: {1}", result, m_pkgHead.Cmd);
            return;
        }
        // What is missing reads as zero and would turn into moves along +x.
        if (m_readProtoBuf.Overran)
        {
            BLogger.Warning("udp packet too short, cmd: {0}", m_pkgHead.Cmd);
            return;
        }

        switch ((RelayCmd)pkg.Head.Cmd)
        {
            case RelayCmd.Entered:
                OnLogin(pkg.Body.RelayLoginRoomRes!);
                break;
            case RelayCmd.Frames:
                OnBroadcast(pkg.Body.RelayBroadcastFrameData!);
                break;
            case RelayCmd.Begins:
                OnReady(pkg.Body.ReadyBattleRes!);
                break;
            case RelayCmd.ReadyAgain:
                OnNeedReReady(pkg.Body.RelayNotifyNeedReReady!);
                break;
        }
    }

    private void OnLogin(CSRelayLoginRoomRes reply)
    {
        // Login may have been sent several times, so replies can still arrive after one has been
        // accepted; those are ignored.
        if (m_status != BattleClientStatus.StatusConnecting)
            return;
        if (reply.Ret != 0)
        {
            BLogger.Warning("connect kcp result failed: {0}", reply.Ret);
            m_eventHandle?.Invoke(ClientSocketEventType.EventConnectFail, (int)reply.Ret);
            return;
        }
        if (!CompareRoomInfo(reply.RoomInfo))
        {
            BLogger.Warning("connect relay failed, check room info error");
            m_eventHandle?.Invoke(ClientSocketEventType.EventConnectFail, ErrorWrongRoom);
            return;
        }

        SlowMode = reply.SlowMode != 0;
        CSRelayRoomAllPlayerInfo players = reply.AllPlayerInfo;
        // Going backwards lets the lowest index win if a role is listed twice. PlayerId stays 0
        // when the role is not listed.
        for (int i = players.PlayerCount - 1; i >= 0; i--)
        {
            if (players.PlayerInfo[i].RoleID == m_roleId)
                PlayerId = players.PlayerInfo[i].PlayId;
        }
        m_frameDataSet!.UpdateListPlayer(players.PlayerCount, players.PlayerInfo);
        Status = BattleClientStatus.StatusConnected;
        // Raised last, so handlers already see the player id, the player list and StatusConnected.
        m_eventHandle?.Invoke(ClientSocketEventType.EventConnected, 0);
        BLogger.Info("relay connected ok....");
    }

    private void OnReady(CSRelayReadyBattleRes reply)
    {
        if (m_status != BattleClientStatus.StatusWaitBattle)
            return;
        if (reply.Ret != 0)
        {
            Finish(BattleClientFinishReason.SvrRoomReadyError);
            return;
        }
        if (!CompareRoomInfo(reply.RoomInfo) || CheckNeedFinishBattle(reply.Status))
            return;
        if (reply.Status == 2)
            m_waitOtherReady = true;
        // Only room states 3 and 5 let the client in, and only if it already holds the frames up
        // to the one the reply names. Otherwise it stays in StatusWaitBattle and Update asks
        // again.
        if (reply.Status is not (3 or 5) || m_frameDataSet!.RecvedRunFrameId < reply.ClientFrameId)
            return;
        // The cast keeps the sum from wrapping at the end of the uint range. With client frame 100
        // and the default of 50, server frame 150 is near, while 151 means catching up first.
        bool near = (ulong)reply.ClientFrameId + m_config.EnterWaitReadyStatusFrameCount >= reply.ServerFrameId;
        Status = near ? BattleClientStatus.StatusBattle : BattleClientStatus.StatusWaitTraceReady;
        m_onceReadyed = true;
        // Starts the silence timer; with an old time the next Update could take the client
        // straight back out.
        m_lastRecvFrameTime = Now;
    }

    private void OnBroadcast(CSRelayBroadcastFrameData broadcast)
    {
        if (m_status is not (BattleClientStatus.StatusBattle or BattleClientStatus.StatusWaitTraceReady))
            return;
        if (!CompareRoomInfo(broadcast.RoomInfo))
        {
            BLogger.EditorFatal("invlaid broadcast room info");
            return;
        }
        m_recvStat.ReportOnePkgFrameCount(broadcast.FrameCount);
        m_lastRecvFrameTime = Now;
        RelayFrameDataSet frames = m_frameDataSet!;
        // Measured against frames that have run, not just arrived. With the default of 20 and
        // client frame 100, server frame 119 ends the catching up and 120 does not.
        if (
            m_status == BattleClientStatus.StatusWaitTraceReady
            && broadcast.SvrFrameId < frames.ClientRunFrameId + m_config.RecoveryReadyStatusFrameCount
        )
            Status = BattleClientStatus.StatusBattle;
        for (int i = 0; i < broadcast.FrameCount; i++)
        {
            m_toRelayFrameList.Add(broadcast.FrameList[i].FrameID);
            frames.ProcessFrameData(broadcast.FrameList[i]);
        }
        frames.SvrFrameId = broadcast.SvrFrameId;
    }

    private void OnNeedReReady(CSRelayNotifyNeedReReady notice)
    {
        // The room state is checked first, so a notice can finish the battle in other states too,
        // while only StatusBattle answers it with a new ready request.
        if (!CompareRoomInfo(notice.RoomInfo) || CheckNeedFinishBattle(notice.Status))
            return;
        if (m_status == BattleClientStatus.StatusBattle)
            PrepareReReady();
    }

    /// <summary>
    /// The id and the sequence must both match, which keeps out late packets that carry the same
    /// room id with another sequence.
    /// </summary>
    private bool CompareRoomInfo(CSRelayRoomInfo other)
    {
        if (other.RoomID == m_roomInfo.RoomID && other.RoomSeq == m_roomInfo.RoomSeq)
            return true;
        BLogger.Warning(
            "CompareRoomInfo failed, roomId:[{0}][{1}] SeqID:[{2}][{3}]",
            m_roomInfo.RoomID,
            other.RoomID,
            m_roomInfo.RoomSeq,
            other.RoomSeq
        );
        return false;
    }
}
