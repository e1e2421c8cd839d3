using System.Net;
using System.Net.Sockets;

namespace LocalServer.Tests;

/// <summary>The other end of a connection: frames and records, no game.</summary>
sealed class Client : IDisposable
{
    /// <summary>In milliseconds: a busy machine fights slowly. Once somebody has waited in vain, nobody waits so long again.</summary>
    static int s_patience = 120000;

    readonly Socket m_socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp)
    {
        ReceiveTimeout = s_patience,
        NoDelay = true,
    };
    readonly SecureFrame m_in = new(),
        m_out = new();
    readonly byte[] m_buffer = new byte[1 << 17];
    readonly Server m_server;
    int m_held;

    public Client(Server server)
    {
        m_server = server;
        m_in.SetEncryptKey(server.EncryptKey);
        m_out.SetEncryptKey(server.EncryptKey);
        m_socket.Connect(IPAddress.Loopback, server.GamePort);
    }

    public CSRoleData Role { get; set; } = new();

    /// <summary>Whose connection this is, once he has logged in.</summary>
    public uint Uin { get; set; }

    /// <summary>Number of the last request. A program whose line was cut counts on.</summary>
    public uint LastEcho { get; set; }

    /// <summary>Everything sent and received, in order.</summary>
    public List<IMessage> Talk { get; } = [];

    public void SendRaw(byte[] bytes) => m_socket.Send(bytes);

    public uint Send(IMessage message, uint echo = 0)
    {
        if (echo == 0)
            echo = ++LastEcho;
        Talk.Add(message);
        SendRaw(Frame(message, echo));
        return echo;
    }

    public byte[] Frame(IMessage message, uint echo)
    {
        var packet = new CSPkg();
        packet.Head.create();
        (packet.Head.Cmd, packet.Head.Echo, packet.Body.Message) = ((ushort)message.MsgId, echo, message);
        var bytes = new PbWriteBuf(1 << 16);
        Assert.True(packet.pack(bytes, 0, new PbStack()) == 0);
        var frame = new byte[bytes.getUsedSize() + 32];
        return frame[..m_out.Write(bytes.getBeginPtr().AsSpan(0, bytes.getUsedSize()), frame, simple: false)];
    }

    /// <summary>Null when the server has ended the connection.</summary>
    public CSPkg? Next()
    {
        while (true)
        {
            if (m_held > 0 && m_in.Read(m_buffer.AsSpan(0, m_held), 1 << 16, out int length) is var state and not FrameState.Partial)
            {
                Assert.Equal(FrameState.Good, state);
                var packet = new CSPkg();
                var bytes = new PbReadBuf(m_buffer, length);
                bytes.setUsedSize(SecureFrame.PrefixSize);
                Assert.True(packet.unpack(bytes, 0, new PbStack()) == 0);
                m_held -= length;
                Buffer.BlockCopy(m_buffer, length, m_buffer, 0, m_held);
                if (packet.Body.Message is { } message)
                    Talk.Add(message);
                return packet;
            }
            int got;
            try
            {
                got = m_socket.Receive(m_buffer, m_held, m_buffer.Length - m_held, SocketFlags.None);
            }
            catch (SocketException e) when (e.SocketErrorCode == SocketError.ConnectionReset)
            {
                got = 0;
            }
            catch (SocketException e) when (e.SocketErrorCode == SocketError.TimedOut)
            {
                s_patience = 20000;
                throw;
            }
            if (got == 0)
                return null;
            m_held += got;
        }
    }

    /// <summary>Waits for the next message of a kind and passes over others.</summary>
    public T Until<T>(Func<T, bool>? which = null)
        where T : class, IMessage
    {
        while (true)
            if ((Next() ?? throw new EndOfStreamException()).Body.Message is T message && which?.Invoke(message) != false)
            {
                Settle();
                return message;
            }
    }

    public T Ask<T>(IMessage request)
        where T : class, IMessage
    {
        uint echo = Send(request);
        CSPkg packet;
        do packet = Next() ?? throw new EndOfStreamException();
        while (packet.Head.Echo != echo);
        Settle();
        return (T)packet.Body.Message!;
    }

    /// <summary>An answer leaves before the server has done all that follows from it, and tests change roles from outside.</summary>
    public void Settle()
    {
        if (Uin == 0)
            return;
        var player = m_server.Sessions.Of(Uin);
        SpinWait.SpinUntil(() => !player.IsArriving || player.IsAway);
        lock (player.Lock) { }
    }

    /// <summary>0, or why not.</summary>
    public int Try<R>(IRequest<R> request)
        where R : class, IMessage<R>, IResult, new() => Ask<R>(request).Result.Ret;

    /// <summary>Sets out for a chapter: 0, or why not.</summary>
    public int Start(int chapter, int difficulty = 1) => Start(new ChapterInfo { ChapterID = chapter, Difficult = difficulty });

    public int Start(ChapterInfo chapter) => Try(new CSStartChapterReq { Chapter = chapter });

    public void Dispose() => m_socket.Dispose();
}
