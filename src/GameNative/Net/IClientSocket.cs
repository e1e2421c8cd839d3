/*
 * Sets out the stream that NetClient works on, with a form of it that hands its calls to a
 * TcpSocket. The owner registers a handler, connects, and then calls Update and LateUpdate frame
 * by frame, reading with Recv.
 */
using System.Net.Sockets;

namespace GameNative;

/// <summary>The stream below the secure transport.</summary>
public interface IClientSocket
{
    bool IsConnected { get; }
    SocketError LastSockError { get; }
    string LastErrDesc { get; }
    void RegEventHandle(Action<SocketEventType> handler);
    /// <summary>
    /// After true, NetClient waits for an event to tell the outcome; on false it marks the connect
    /// as failed itself.
    /// </summary>
    bool Connect(string server, int port, int iTimeout, int retryNum);
    void Close();
    /// <summary>
    /// Unlike Close, this must leave received bytes readable, because NetClient still delivers
    /// packets after the line is lost.
    /// </summary>
    void Shutdown();
    bool Send(byte[] data, int offset, int len);
    /// <summary>
    /// The answer is added to NetClient's count of held bytes, so it must be 0, not negative, when
    /// there is nothing to read.
    /// </summary>
    int Recv(byte[] buf, int iOffset, int maxSize);
    void Update();
    void LateUpdate();
}

public sealed class ClientTcpSocket : IClientSocket
{
    const int QueueSize = 102400;
    readonly TcpSocket m_socket = new(QueueSize, QueueSize, false);

    public bool IsConnected => m_socket.Connected;
    public SocketError LastSockError => m_socket.LastSockError;
    public string LastErrDesc => m_socket.LastErrDesc;

    public void RegEventHandle(Action<SocketEventType> handler) => m_socket.Events += handler;

    public bool Connect(string server, int port, int iTimeout, int retryNum) => m_socket.ConnectSocket(server, port, iTimeout, retryNum);

    public void Close() => m_socket.Close();

    public void Shutdown() => m_socket.Shutdown();

    public bool Send(byte[] data, int offset, int len) => m_socket.Send(data, offset, len);

    public int Recv(byte[] buf, int iOffset, int maxSize) => m_socket.Recv(buf, iOffset, maxSize);

    public void Update() => m_socket.Update();

    public void LateUpdate() => m_socket.LateUpdate();
}
