/*
 * Turns a stream of bytes into packets and back, and keeps the state of the connection. Socket
 * events arrive through OnSocketEvent and move ClientState; Update then takes frames out of the
 * stream with DeliverOne and hands them to the registered handler. SendCsMsg wraps a packet in a
 * frame and passes it to the socket. Handlers run in the midst of these methods and may close or
 * reconnect, so the code looks at the state again after calling them.
 */
using System.Buffers.Binary;

namespace GameNative;

public enum GameClientConnState
{
    StatusInit = 0,
    StatusWaitClose = 1,
    StatusClosed = 2,
    StatusConnect = 3,
    StatusConnectFail = 4,
    StatusConnected = 5,
}

/// <summary>
/// The numbers go to the handlers as plain ints, so changing one changes what they receive.
/// </summary>
public enum GameClientDisconnReason
{
    ReasonUnknown = 0,
    ReasonSocketErr = 1,
    ReasonSvrClose = 2,
    ReasonInvalidPkg = 3,
}

/// <summary>Carries packets in secure frames over a stream, and takes them out of it again.</summary>
public sealed class NetClient : IGameClient
{
    /// <summary>
    /// Bounds the work of one frame when much has arrived; the rest waits in the buffers for the
    /// next Update.
    /// </summary>
    const int MostFramesPerUpdate = 100;

    readonly IClientSocket m_socket;
    readonly NetClientConfig m_config;
    readonly SecureFrame m_frame = new();
    readonly byte[] m_recvBuff,
        m_sendEncBuff;
    readonly PbReadBuf m_readPbBuff = new();
    /// <summary>
    /// The first m_iRecvBuffTail bytes of m_recvBuff are received but not yet delivered, and they
    /// begin at the start of a frame.
    /// </summary>
    int m_iRecvBuffTail,
        m_lastPrevCmdId;
    string m_host = "";
    int m_port;
    GameClientDisconnReason m_lastDisconnReason;
    GameClientEventHandle.OnConnected? m_onConnected;
    GameClientEventHandle.OnConnectFail? m_onConnectFail;
    GameClientEventHandle.OnClosed? m_onClosed;
    GameClientEventHandle.OnRecvData? m_onRecvData;

    public NetClient(IClientSocket socket, NetClientConfig config)
    {
        m_socket = socket;
        m_config = config;
        m_recvBuff = new byte[config.m_recvBuffSize];
        m_sendEncBuff = new byte[config.m_sendBuffSize];
        m_frame.SetEncryptKey(config.encKey);
        socket.RegEventHandle(OnSocketEvent);
    }

    public GameClientConnState ClientState { get; private set; }

    /// <summary>
    /// As with the other three events, a second registration replaces the first.
    /// </summary>
    public void RegEventConnected(GameClientEventHandle.OnConnected handler) => m_onConnected = handler;

    public void RegEventConnectFail(GameClientEventHandle.OnConnectFail handler) => m_onConnectFail = handler;

    public void RegEventClosed(GameClientEventHandle.OnClosed handler) => m_onClosed = handler;

    public void RegEventRecvData(GameClientEventHandle.OnRecvData handler) => m_onRecvData = handler;

    public void SetSimpleEncKey(uint key) => m_frame.SetSimpleEncKey(key);

    public void SetEncryptKey(string key) => m_frame.SetEncryptKey(key);

    // ---- connecting

    public bool Connect(string host, int port)
    {
        // Clears what is left of an earlier connection before the new state is set. The state must
        // be StatusConnect before the socket is started, since OnSocketEvent accepts a connect in
        // no other state.
        Close();
        BLogger.Warning("start connect server[{0}:{1}]...", host, port);
        (m_host, m_port, ClientState) = (host, port, GameClientConnState.StatusConnect);
        if (m_socket.Connect(host, port, m_config.connTimeout, m_config.connRetryMaxNum))
            return true;
        // If an event during the call has already changed the state, that result stands.
        if (ClientState == GameClientConnState.StatusConnect)
        {
            CloseConnect();
            ClientState = GameClientConnState.StatusConnectFail;
        }
        return false;
    }

    public void Close()
    {
        CloseConnect();
        ClientState = GameClientConnState.StatusInit;
    }

    /// <summary>
    /// Brings buffer, reason, frame and socket back to the start together, so that no half frame of
    /// the old connection is read as part of the new one. ClientState is left to the caller.
    /// </summary>
    void CloseConnect()
    {
        m_iRecvBuffTail = 0;
        m_lastDisconnReason = GameClientDisconnReason.ReasonUnknown;
        m_frame.Restart();
        m_socket.Close();
    }

    void OnSocketEvent(SocketEventType type)
    {
        switch (type)
        {
            case SocketEventType.EventConnected when ClientState == GameClientConnState.StatusConnect:
                ClientState = GameClientConnState.StatusConnected;
                m_onConnected?.Invoke();
                break;
            case SocketEventType.EventConnected:
                BLogger.Warning("invalid connect status: {0}", ClientState);
                break;
            case SocketEventType.EventConnectFail:
                OnConnectFailed(GameClientDisconnReason.ReasonSocketErr);
                break;
            case SocketEventType.EventDisconnected:
                OnLineLost();
                break;
        }
    }

    /// <summary>The last packet often says why, so whatever has arrived comes first.</summary>
    void OnLineLost()
    {
        // The state tells whether someone else has dealt with the end meanwhile. If a handler
        // calls Close, it goes from StatusConnected to StatusInit, and no closed event follows;
        // the same holds when DeliverOne refuses a frame.
        var before = ClientState;
        try
        {
            // Update would not do here, as it stops once the socket is no longer connected.
            while (ClientState == GameClientConnState.StatusConnected && DeliverOne()) { }
        }
        finally
        {
            if (ClientState == before)
                OnDisconnect(GameClientDisconnReason.ReasonSvrClose);
        }
    }

    void OnConnectFailed(GameClientDisconnReason reason)
    {
        BLogger.Warning(
            "OnConnectFailed, sockerr[{0}] Desc[{1}] DisconectReason[{2}] ServerAddr[{3}:{4}]",
            m_socket.LastSockError,
            m_socket.LastErrDesc,
            m_lastDisconnReason,
            m_host,
            m_port
        );
        m_onConnectFail?.Invoke((int)reason, m_socket.LastErrDesc);
        if (ClientState == GameClientConnState.StatusConnect)
        {
            CloseConnect();
            ClientState = GameClientConnState.StatusConnectFail;
        }
        // Set last, because CloseConnect puts the reason back to unknown.
        m_lastDisconnReason = reason;
    }

    void OnDisconnect(GameClientDisconnReason reason)
    {
        BLogger.Warning("Connect server disconnect");
        m_lastDisconnReason = reason;
        // A line lost before it was ever up counts as a failed connect, so the connect-fail
        // handler hears of it and not the closed one.
        if (ClientState == GameClientConnState.StatusConnect)
        {
            OnConnectFailed(reason);
            return;
        }
        // The state changes before the handler is called, so a Connect made from there is not
        // overwritten.
        ClientState = GameClientConnState.StatusClosed;
        m_onClosed?.Invoke((int)reason, "closed by server");
    }

    // ---- packets

    /// <summary>False also for a packet that no frame can hold.</summary>
    public bool SendCsMsg(PbWriteBuf buff, bool simpleEnc)
    {
        // All sends share m_sendEncBuff, so a socket must be done with it, or have copied it, when
        // Send returns.
        int length = m_frame.Write(buff.getBeginPtr().AsSpan(0, buff.getUsedSize()), m_sendEncBuff, simpleEnc);
        if (length > 0)
            return m_socket.Send(m_sendEncBuff, 0, length);
        BLogger.Warning("packet too long for a frame: {0}", buff.getUsedSize());
        return false;
    }

    public void LateUpdate() => m_socket.LateUpdate();

    public void Update()
    {
        m_socket.Update();
        // Both conditions are tested before each frame, because the handler of the last one may
        // have closed the connection.
        for (int i = 0; i < MostFramesPerUpdate && m_socket.IsConnected && ClientState == GameClientConnState.StatusConnected; i++)
            if (!DeliverOne())
                return;
    }

    /// <summary>False when no whole frame is there, or the connection has ended.</summary>
    bool DeliverOne()
    {
        // New bytes go behind those already held, so a frame may arrive in pieces over several
        // calls. The receive buffer's size is also the limit given to Read for a frame.
        m_iRecvBuffTail += m_socket.Recv(m_recvBuff, m_iRecvBuffTail, m_recvBuff.Length - m_iRecvBuffTail);
        var state = m_frame.Read(m_recvBuff.AsSpan(0, m_iRecvBuffTail), m_recvBuff.Length, out int length);
        if (state == FrameState.Partial)
            return false;
        if (state != FrameState.Good)
        {
            Refuse(state, length);
            return false;
        }
        m_lastPrevCmdId = SecureFrame.CmdOf(m_recvBuff);
        // The same read buffer serves each packet, so a handler must take what it needs before it
        // returns. The used size is set past the prefix for it.
        m_readPbBuff.set(m_recvBuff, length);
        m_readPbBuff.setUsedSize(SecureFrame.PrefixSize);
        try
        {
            m_onRecvData?.Invoke(m_readPbBuff);
        }
        finally
        {
            // a handler may have closed the connection, and nothing is held any more
            if (m_iRecvBuffTail >= length)
            {
                // With 150 bytes held and a frame of 100, the 50 left over move to the front.
                // Being in the finally block, this also drops a packet whose handler threw, so it
                // is not delivered again.
                m_iRecvBuffTail -= length;
                Buffer.BlockCopy(m_recvBuff, length, m_recvBuff, 0, m_iRecvBuffTail);
            }
        }
        return true;
    }

    void Refuse(FrameState state, int length)
    {
        // Kept now for the message below, since the closed handler runs before that is built and
        // may reset the count.
        int tail = m_iRecvBuffTail;
        m_socket.Shutdown();
        OnDisconnect(GameClientDisconnReason.ReasonInvalidPkg);
        // The body length is the frame's length without its first 4 bytes, so a frame of 104 is
        // reported as 100. The magic is read from the first two bytes and the checksum from the
        // four at offset 4.
        string fault = state switch
        {
            FrameState.BadLength => $"invalid pkg buff len: {length}",
            FrameState.BadMagic => $"invalid pkg magic: {BinaryPrimitives.ReadUInt16BigEndian(m_recvBuff)}, "
                + $"server host:{m_host}, port:{m_port}, recv tail: {tail}, last Cmd: {m_lastPrevCmdId}",
            FrameState.BadBodyLength => $"invalid pkg enc body len: {length - 4}",
            _ =>
                $"{(BinaryPrimitives.ReadUInt16BigEndian(m_recvBuff) == SecureFrame.SimpleMagic ? "Simple" : "Complex")} Pkg Crc not match: "
                    + $"{BinaryPrimitives.ReadUInt32BigEndian(m_recvBuff.AsSpan(4))}, {SecureFrame.SumOf(m_recvBuff.AsSpan(0, length)) ?? 0}, bodyLen[{length - 4}] Cmd[{SecureFrame.CmdOf(m_recvBuff)}] LastCmd[{m_lastPrevCmdId}]",
        };
        Log.Error(fault);
    }
}
