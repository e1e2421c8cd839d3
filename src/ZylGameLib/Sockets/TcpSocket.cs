using System.Net;
using System.Net.Sockets;

namespace ZylGameLib;

public enum SocketState
{
    StateInit = 0,
    StateConnecting = 1,
    StateConnected = 2,
    StateShutDown = 3,
    StateSocketError = 4,
}

public enum SocketEventType
{
    EventConnected = 0,
    EventConnectFail = 1,
    EventDisconnected = 2,
}

/// <summary>
/// A TCP client that never blocks the game. Workers only leave results behind; events, time-outs and the moving of
/// bytes between socket and queues happen in the frame, on the main thread.
/// </summary>
public sealed class TcpSocket(int appSendBuffLen, int appRecvBuffLen, bool autoIncreaseBuffSize)
{
    /// <summary>One platform socket with its work in flight. What an abandoned one still brings is not looked at.</summary>
    sealed class Link(int sendSize, int recvSize)
    {
        // speaks both kinds of address where the system does
        public readonly Socket Socket = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        public readonly byte[] SendBuffer = new byte[sendSize],
            RecvBuffer = new byte[recvSize];
        public Task? Connecting;
        public Task<int>? Sending,
            Receiving;
        public int SendLen,
            RecvLen;
    }

    readonly RingBuffer m_appSendBuff = new(appSendBuffLen, autoIncreaseBuffSize),
        m_appRecvBuff = new(appRecvBuffLen, autoIncreaseBuffSize);
    static readonly Action s_hurry = App.Hurry;
    Link? m_link;
    string m_host = "";
    int m_port,
        m_timeout,
        m_attempts,
        m_attemptsMax;
    double m_attemptStart;
    SocketState m_state;

    /// <summary>Raised in the frame, in the order of registration.</summary>
    public event Action<SocketEventType>? Events;
    public SocketState State => m_state;
    public bool Connected => m_link != null && m_state == SocketState.StateConnected;
    public SocketError LastSockError { get; private set; }
    public string LastErrDesc { get; private set; } = "";

    // ---- connecting

    /// <summary>False while an earlier one is still under way. The outcome comes as an event.</summary>
    public bool ConnectSocket(string server, int port, int iTimeout, int retryNum)
    {
        if (m_state == SocketState.StateConnecting)
        {
            BLogger.Info("socket is connectting now...");
            return false;
        }
        m_host = server;
        m_port = port;
        m_timeout = iTimeout;
        m_attempts = 0;
        m_attemptsMax = Math.Max(1, retryNum);
        StartAttempt();
        return true;
    }

    void StartAttempt()
    {
        Close();
        m_attempts++;
        m_attemptStart = Time.Live;
        m_link = new Link(m_appSendBuff.GetCapacity(), m_appRecvBuff.GetCapacity());
        m_link.Connecting = Reach(
            m_link.Socket,
            m_host,
            m_port,
            m_attempts == 1 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork
        );
        HurryAfter(m_link.Connecting);
        m_state = SocketState.StateConnecting;
    }

    /// <summary>What has come is looked at in a frame of its own.</summary>
    static void HurryAfter(Task work) => work.ConfigureAwait(false).GetAwaiter().UnsafeOnCompleted(s_hurry);

    /// <summary>Addresses of one kind may lead nowhere from here, so a later attempt begins with the other.</summary>
    static async Task Reach(Socket socket, string host, int port, AddressFamily first)
    {
        var addresses = await Dns.GetHostAddressesAsync(host).ConfigureAwait(false);
        await socket.ConnectAsync([.. addresses.OrderBy(a => a.AddressFamily != first)], port).ConfigureAwait(false);
    }

    void UpdateConnecting(Link link)
    {
        if (link.Connecting!.IsCompletedSuccessfully)
        {
            m_state = SocketState.StateConnected;
            ProcessRecv(link);
            Events?.Invoke(SocketEventType.EventConnected);
        }
        else if (link.Connecting.IsFaulted)
        {
            Fail(link.Connecting.Exception!.InnerException!);
            Shutdown();
            Events?.Invoke(SocketEventType.EventConnectFail);
        }
        else if (m_timeout > 0 && Time.Live > m_attemptStart + m_timeout)
        {
            bool again = m_attempts < m_attemptsMax;
            BLogger.Warning(
                "connect timeout: {0} need retry:{1}, last connect time: {2}",
                Time.Live - m_attemptStart,
                again,
                m_attemptStart
            );
            if (again)
                StartAttempt();
            else
            {
                Close();
                Events?.Invoke(SocketEventType.EventConnectFail);
            }
        }
    }

    /// <summary>Also throws away what was to be sent or read.</summary>
    public void Close()
    {
        Drop();
        m_appSendBuff.Clear();
        m_appRecvBuff.Clear();
        m_state = SocketState.StateInit;
        LastSockError = SocketError.Success;
    }

    /// <summary>What has arrived can still be read.</summary>
    public void Shutdown()
    {
        Drop();
        m_state = SocketState.StateShutDown;
    }

    void Drop()
    {
        var link = m_link;
        m_link = null;
        link?.Socket.Dispose();
    }

    void Fail(Exception e)
    {
        LastSockError = e is SocketException s ? s.SocketErrorCode : SocketError.SocketError;
        LastErrDesc = $"errcode:{LastSockError}, err: {e.Message}";
        m_state = SocketState.StateSocketError;
    }

    // ---- bytes

    /// <summary>Queues all bytes or none.</summary>
    public bool Send(byte[] buf, int iOffet, int dataSize)
    {
        if (m_appSendBuff.PushData(buf, iOffet, dataSize))
            return true;
        BLogger.Warning("socket send buffer overflow, currsize[{0}], SendSize[{1}]", m_appSendBuff.GetDataLen(), dataSize);
        return false;
    }

    public int Recv(byte[] buf, int iOffset, int maxSize) => Math.Max(0, m_appRecvBuff.FetchData(buf, iOffset, maxSize));

    public void Update()
    {
        if (m_link is not { } link)
            return;
        if (m_state == SocketState.StateConnecting)
        {
            UpdateConnecting(link);
            return;
        }
        ProcessSend(link);
        ProcessRecv(link);
        if (m_state != SocketState.StateSocketError)
            return;
        BLogger.Info("socket error: {0}", LastErrDesc);
        Shutdown();
        LastSockError = SocketError.Success;
        Events?.Invoke(SocketEventType.EventDisconnected);
    }

    /// <summary>What was queued during the frame leaves in the same frame.</summary>
    public void LateUpdate()
    {
        if (m_state == SocketState.StateConnected)
            ProcessSend(m_link!);
    }

    void ProcessSend(Link link)
    {
        if (link.Sending is { } sending)
        {
            if (!sending.IsCompleted)
                return;
            link.Sending = null;
            if (!Finished(sending, out int sent))
                return;
            if (sent != link.SendLen)
            {
                Fail(
                    new SocketException(
                        (int)SocketError.Success,
                        $"socket send error, send size[{sent}] not equal required[{link.SendLen}]"
                    )
                );
                return;
            }
        }
        link.SendLen = m_appSendBuff.FetchData(link.SendBuffer, 0, link.SendBuffer.Length);
        if (link.SendLen > 0)
            link.Sending = SendAll(link.Socket, link.SendBuffer.AsMemory(0, link.SendLen));
    }

    static async Task<int> SendAll(Socket socket, ReadOnlyMemory<byte> bytes)
    {
        int sent = 0;
        while (sent < bytes.Length)
            sent += await socket.SendAsync(bytes[sent..]).ConfigureAwait(false);
        return sent;
    }

    /// <summary>All that has come by now.</summary>
    void ProcessRecv(Link link)
    {
        while (true)
        {
            if (link.Receiving is { } receiving)
            {
                if (!receiving.IsCompleted)
                    return;
                link.Receiving = null;
                if (!Finished(receiving, out link.RecvLen))
                    return;
                if (link.RecvLen == 0)
                {
                    Fail(new SocketException((int)SocketError.Shutdown, "close by peer"));
                    return;
                }
            }
            // without room the bytes wait here, and the peer with them
            if (link.RecvLen > 0 && !m_appRecvBuff.PushData(link.RecvBuffer, 0, link.RecvLen))
                return;
            link.RecvLen = 0;
            if (m_state != SocketState.StateConnected)
                return;
            link.Receiving = link.Socket.ReceiveAsync(link.RecvBuffer.AsMemory()).AsTask();
            if (!link.Receiving.IsCompleted)
                HurryAfter(link.Receiving);
        }
    }

    bool Finished(Task<int> work, out int count)
    {
        count = work.IsCompletedSuccessfully ? work.Result : 0;
        if (work.IsCompletedSuccessfully)
            return true;
        Fail(work.Exception?.InnerException ?? new OperationCanceledException());
        return false;
    }
}
