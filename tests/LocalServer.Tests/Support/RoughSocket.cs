using BattleCore;

namespace LocalServer.Tests;

/// <summary>A bad line: packets get lost, come late and pass each other.</summary>
sealed class RoughSocket(Func<double> now, double loss, double delay, double jitter, int seed) : IBattleSocket
{
    readonly UdpSocket m_socket = new();
    readonly Random m_random = new(seed);
    readonly PriorityQueue<byte[], double> m_in = new(),
        m_out = new();
    OnHandleRead? m_handle;

    /// <summary>Nothing passes at all.</summary>
    public bool IsCut { get; set; }

    public bool Create(string server, int localPort, int remotePort, BattleSocketOnConnect callback) =>
        m_socket.Create(server, localPort, remotePort, callback);

    public void Close() => m_socket.Close();

    public void SetHandleRead(OnHandleRead? handleRead)
    {
        m_handle = handleRead;
        m_socket.SetHandleRead(handleRead == null ? null : (data, length, _) => Pass(m_in, data.AsSpan(0, length)));
    }

    void Pass(PriorityQueue<byte[], double> way, ReadOnlySpan<byte> packet)
    {
        if (!IsCut && m_random.NextDouble() >= loss)
            way.Enqueue(packet.ToArray(), now() + delay + jitter * m_random.NextDouble());
    }

    public void Update()
    {
        m_socket.Update();
        while (m_out.TryPeek(out var packet, out double due) && due <= now())
        {
            m_out.Dequeue();
            m_socket.SendTo(packet, 0, packet.Length);
        }
        while (m_in.TryPeek(out var packet, out double due) && due <= now() && m_handle != null)
        {
            m_in.Dequeue();
            m_handle(packet, packet.Length, null!);
        }
    }

    public bool SendTo(byte[] sendBuff, int offset, int iUsedSize)
    {
        Pass(m_out, sendBuff.AsSpan(offset, iUsedSize));
        return true;
    }
}
