/*
 * Runs a web socket without holding up the frame. Connect starts an attempt, whose Link holds the
 * socket, its buffer and its tasks; Update looks at those tasks, raises the events and moves
 * arrived bytes into a ring that Recv empties. Sends are chained one behind the other. Closing
 * drops the Link, so a late result cannot reach the attempt that follows.
 */
using System.Net.Sockets;
using System.Net.WebSockets;
using WebLine = System.Net.WebSockets.ClientWebSocket;

namespace GameNative;

/// <summary>
/// A line that web servers pass on. As with the plain one, workers
/// only leave results behind, and all else happens in the frame.
/// </summary>
public sealed class ClientWebSocket : IClientSocket
{
    /// <summary>
    /// Carry offers a whole receive to the ring at once, so a ring smaller than one would refuse it
    /// at every frame. Here 20 full buffers fit (2,097,152 / 102,400).
    /// </summary>
    const int BufferSize = 102400,
        RingSize = 2 * 1024 * 1024; // must hold more than one full buffer

    /// <summary>One attempt with its work in flight. What an abandoned one still brings is not looked at.</summary>
    sealed class Link
    {
        public readonly WebLine Socket = new();
        public readonly byte[] Buffer = new byte[BufferSize];
        public readonly double Start = Time.Live;
        public Task Connecting = Task.CompletedTask,
            Sending = Task.CompletedTask;
        public Task<ValueWebSocketReceiveResult>? Receiving;
        public int Received;
    }

    readonly RingBuffer m_received = new(RingSize, false);
    Action<SocketEventType>? m_events;
    Link? m_link;
    string m_address = "";
    int m_timeout,
        m_attemptsLeft;

    public bool IsConnected { get; private set; }
    public SocketError LastSockError { get; private set; }
    public string LastErrDesc { get; private set; } = "";

    public void RegEventHandle(Action<SocketEventType> handler) => m_events += handler;

    /// <summary>
    /// True means only that an attempt has begun; the outcome comes as an event from a later
    /// Update. retryNum counts all attempts: 3 gives three, and 0 is raised to one.
    /// </summary>
    public bool Connect(string server, int port, int iTimeout, int retryNum)
    {
        // The port is put at the very end of the text, so a server given with a path works only in
        // the first case.
        m_address = server.StartsWith("wss:") && port == 443 ? server : $"{server}:{port}";
        (m_timeout, m_attemptsLeft) = (iTimeout, Math.Max(1, retryNum));
        BLogger.Warning("start connect web socket {0}", m_address);
        StartAttempt();
        return true;
    }

    void StartAttempt()
    {
        Close();
        m_attemptsLeft--;
        m_link = new();
        m_link.Connecting = Reach(m_link.Socket, m_address);
    }

    /// <summary>
    /// Being async, this also catches a malformed address in the task, so it shows up in Update as
    /// a failed connect and does not throw out of Connect.
    /// </summary>
    static async Task Reach(WebLine socket, string address) => await socket.ConnectAsync(new(address), default).ConfigureAwait(false);

    public void Close()
    {
        Shutdown();
        m_received.Clear();
        LastSockError = SocketError.Success;
    }

    /// <summary>What has arrived can still be read.</summary>
    public void Shutdown()
    {
        if (m_link is { } link)
            _ = TakeLeave(link, IsConnected);
        (m_link, IsConnected) = (null, false);
    }

    static async Task TakeLeave(Link link, bool politely)
    {
        using var socket = link.Socket;
        if (!politely)
            return;
        // One limit covers both steps: if the earlier sends take 1.5 seconds, the closing message
        // has half a second left.
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(2));
        try
        {
            await link.Sending.WaitAsync(patience.Token).ConfigureAwait(false);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, patience.Token).ConfigureAwait(false);
        }
        // it was gone already
        catch (Exception e) when (e is WebSocketException or OperationCanceledException or InvalidOperationException) { }
    }

    /// <summary>
    /// Only a timeout uses up further attempts; a connect that fails outright ends the matter even
    /// if some are left. With a timeout of 10 and two attempts, the failure is reported after about
    /// 20. A timeout of 0 or less sets no limit here.
    /// </summary>
    public void Update()
    {
        if (m_link is not { } link)
            return;
        if (IsConnected)
            Carry(link);
        else if (link.Connecting.IsCompletedSuccessfully)
        {
            IsConnected = true;
            m_events?.Invoke(SocketEventType.EventConnected);
        }
        else if (link.Connecting.IsCompleted)
            End(SocketEventType.EventConnectFail, Fault(link.Connecting));
        else if (m_timeout > 0 && Time.Live > link.Start + m_timeout)
        {
            if (m_attemptsLeft > 0)
                StartAttempt();
            else
                End(SocketEventType.EventConnectFail, new TimeoutException("connect time out"));
        }
    }

    public void LateUpdate() { }

    /// <summary>
    /// A cancelled task carries no exception, so one is made for it.
    /// </summary>
    static Exception Fault(Task work) => work.Exception?.InnerException ?? new OperationCanceledException();

    void End(SocketEventType how, Exception why)
    {
        // Shutdown keeps the ring, so the handler can still read what arrived. The event comes
        // last: by then the error fields are set, and a Connect from the handler is not undone.
        Shutdown();
        LastSockError = why.GetBaseException() is SocketException s ? s.SocketErrorCode : SocketError.SocketError;
        LastErrDesc = $"errcode:{LastSockError}, err: {why.Message}";
        BLogger.Info("socket error: {0}", LastErrDesc);
        m_events?.Invoke(how);
    }

    // ---- bytes

    /// <summary>Each call is one message.</summary>
    public bool Send(byte[] data, int offset, int len)
    {
        if (!IsConnected)
            return false;
        // The bytes are copied because the caller may reuse its array at once, as NetClient does.
        // True means queued, not sent.
        m_link!.Sending = SendAfter(m_link.Sending, m_link.Socket, data.AsMemory(offset, len).ToArray());
        return true;
    }

    /// <summary>
    /// The socket allows one send at a time, so each waits for the one before. If one fails, those
    /// queued behind it fail too.
    /// </summary>
    static async Task SendAfter(Task earlier, WebLine socket, byte[] message)
    {
        await earlier.ConfigureAwait(false);
        await socket.SendAsync(message, WebSocketMessageType.Binary, true, default).ConfigureAwait(false);
    }

    public int Recv(byte[] buf, int iOffset, int maxSize) => Math.Max(0, m_received.FetchData(buf, iOffset, maxSize));

    void Carry(Link link)
    {
        if (link.Receiving is { } receiving)
        {
            if (!receiving.IsCompleted)
                return;
            // Result may be read only after success, since on a failed task it would throw; the
            // order of the tests guards that.
            if (!receiving.IsCompletedSuccessfully || receiving.Result.MessageType == WebSocketMessageType.Close)
            {
                End(
                    SocketEventType.EventDisconnected,
                    receiving.IsCompletedSuccessfully
                        ? new WebSocketException($"close by peer: {link.Socket.CloseStatusDescription}")
                        : Fault(receiving)
                );
                return;
            }
            (link.Received, link.Receiving) = (receiving.Result.Count, null);
        }
        // without room the bytes wait here, and the peer with them
        if (link.Received > 0 && !m_received.PushData(link.Buffer, 0, link.Received))
            return;
        // The buffer is lent to the next receive only now that its bytes are in the ring. Message
        // ends are not looked at: the reader gets one stream of bytes.
        link.Received = 0;
        link.Receiving = link.Socket.ReceiveAsync(link.Buffer.AsMemory(), default).AsTask();
    }
}
