using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LocalServer;
using net;
using ProtoBase;

namespace Bench;

/// <summary>A player who asks without pause and notes how long each answer took.</summary>
sealed class LoadClient : IDisposable
{
    const int FrameLimit = 1 << 16,
        EchoAt = 8;

    readonly Socket m_socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    readonly SecureFrame m_in = new(),
        m_out = new();
    readonly byte[] m_buffer = new byte[2 * FrameLimit],
        m_frame = new byte[1024];
    readonly PbWriteBuf m_packet = new(1024);
    readonly Dictionary<uint, long> m_asked = [];
    int m_held;
    uint m_echo;
    volatile bool m_last;

    public int Sent { get; private set; }
    public List<long> Waits { get; } = [];

    /// <summary>From the first request of the login until all that it brings has been told.</summary>
    public long Entering { get; private set; }

    readonly Server m_server;

    public LoadClient(Server server)
    {
        m_server = server;
        m_in.SetEncryptKey(server.EncryptKey);
        m_out.SetEncryptKey(server.EncryptKey);
    }

    public async Task Enter(string name, uint uin, string key)
    {
        long start = Stopwatch.GetTimestamp();
        await m_socket.ConnectAsync(IPAddress.Loopback, m_server.GamePort);
        await Answer(new CSActLoginReq { Uin = uin, LoginKey = key });
        ulong role = m_server.Accounts.RoleOf(uin)?.Id
            ?? ((CSRoleCreateRes)await Answer(new CSRoleCreateReq { BodyType = 1, RoleName = name })).RoleID;
        await Answer(new CSRoleLoginReq { RoleID = role });
        await Answer(new CSHeatBeatReq());
        Waits.RemoveAt(Waits.Count - 1); // answered once all else has been told
        Entering = Stopwatch.GetTimestamp() - start;
    }

    async Task<IMessage> Answer(IMessage request)
    {
        long start = Stopwatch.GetTimestamp();
        uint echo = await Send(request);
        while (true)
        {
            if (await Next(echo) is not (_, { } answer))
                continue;
            Waits.Add(Stopwatch.GetTimestamp() - start);
            return answer;
        }
    }

    /// <param name="requests">Sent in turn, again and again.</param>
    public async Task Ask(long until, int everyMs, IMessage[] requests)
    {
        (Sent, m_echo) = (0, 1000);
        Waits.Clear();
        var reading = Read();
        // not all in the same moment
        await Task.Delay(Random.Shared.Next(everyMs));
        while (Stopwatch.GetTimestamp() < until)
        {
            await Send(requests[Sent % requests.Length]);
            Sent++;
            await Task.Delay(everyMs);
        }
        // the last answer ends the reading
        (m_last, Sent) = (true, Sent + 1);
        await Send(requests[0]);
        await reading;
    }

    async Task Read()
    {
        while (!m_last || Waits.Count < Sent)
        {
            uint echo = (await Next()).Echo;
            lock (m_asked)
                if (m_asked.Remove(echo, out long at))
                    Waits.Add(Stopwatch.GetTimestamp() - at);
        }
    }

    async Task<uint> Send(IMessage message)
    {
        var packet = new CSPkg();
        packet.Head.create();
        (packet.Head.Cmd, packet.Head.Echo, packet.Body.Message) = ((ushort)message.MsgId, ++m_echo, message);
        m_packet.clearUsedData();
        packet.pack(m_packet, 0, new PbStack());
        int length = m_out.Write(m_packet.getBeginPtr().AsSpan(0, m_packet.getUsedSize()), m_frame, simple: false);
        lock (m_asked)
            m_asked[m_echo] = Stopwatch.GetTimestamp();
        await m_socket.SendAsync(m_frame.AsMemory(0, length));
        return m_echo;
    }

    /// <summary>
    /// The next packet. Real clients have a processor of their own:
    /// here only the answer that is waited for is read in full.
    /// </summary>
    async Task<(uint Echo, IMessage? Answer)> Next(uint awaited = 0)
    {
        while (true)
        {
            if (m_held > 0 && m_in.Read(m_buffer.AsSpan(0, m_held), FrameLimit, out int length) == FrameState.Good)
            {
                uint echo = BinaryPrimitives.ReadUInt32BigEndian(m_buffer.AsSpan(SecureFrame.PrefixSize + EchoAt));
                var packet = new CSPkg();
                if (awaited != 0 && echo == awaited)
                {
                    var bytes = new PbReadBuf(m_buffer, length);
                    bytes.setUsedSize(SecureFrame.PrefixSize);
                    packet.unpack(bytes, 0, new PbStack());
                }
                m_held -= length;
                Buffer.BlockCopy(m_buffer, length, m_buffer, 0, m_held);
                return (echo, packet.Body.Message);
            }
            int got = await m_socket.ReceiveAsync(m_buffer.AsMemory(m_held));
            if (got == 0)
                throw new EndOfStreamException();
            m_held += got;
        }
    }

    public void Dispose() => m_socket.Dispose();
}
