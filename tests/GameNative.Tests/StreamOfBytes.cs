using System.Net.Sockets;

namespace GameNative.Tests;

/// <summary>A line whose other end is the test: it decides which bytes have arrived, and what happens to the line.</summary>
sealed class StreamOfBytes : IClientSocket
{
    readonly Queue<byte> m_arrived = [];
    Action<SocketEventType> m_events = _ => { };

    public readonly List<byte[]> Sent = [];
    public bool IsConnected { get; private set; }
    public SocketError LastSockError => SocketError.Success;
    public string LastErrDesc => "";

    public void Arrive(ReadOnlySpan<byte> bytes)
    {
        foreach (byte b in bytes)
            m_arrived.Enqueue(b);
    }

    public void Happen(SocketEventType type)
    {
        IsConnected = type == SocketEventType.EventConnected;
        m_events(type);
    }

    public void RegEventHandle(Action<SocketEventType> handler) => m_events += handler;

    public bool Connect(string server, int port, int iTimeout, int retryNum) => true;

    public void Close() => Shutdown();

    public void Shutdown()
    {
        IsConnected = false;
        m_arrived.Clear();
    }

    public bool Send(byte[] data, int offset, int len)
    {
        Sent.Add(data[offset..(offset + len)]);
        return true;
    }

    public int Recv(byte[] buf, int iOffset, int maxSize)
    {
        int count = Math.Min(maxSize, m_arrived.Count);
        for (int i = 0; i < count; i++)
            buf[iOffset + i] = m_arrived.Dequeue();
        return count;
    }

    public void Update() { }

    public void LateUpdate() { }
}
