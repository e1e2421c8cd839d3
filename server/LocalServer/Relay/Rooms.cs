using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using BattleCore;

namespace LocalServer.Relay;

/// <summary>All fights of several players. One thread hears what their clients do and gives out the frames.</summary>
sealed class Rooms : IDisposable
{
    const int IgnoreUnreachablePorts = unchecked((int)0x9800000C),
        LargestPacket = 2048,
        BufferSize = 1 << 22;
    public const int NormalFps = 30;
    const double LongestWait = 0.05;
    const int MostSeats = 6;
    const uint NoSuchRoom = 20040018;

    readonly Socket m_socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp)
    {
        ReceiveBufferSize = BufferSize,
        SendBufferSize = BufferSize,
    };
    readonly Dictionary<uint, Room> m_rooms = [];
    readonly List<uint> m_closed = [];
    readonly Thread m_thread;
    readonly WorldSecret m_secret;
    readonly CSRelayPkg m_in = new();
    readonly PbReadBuf m_read = new();
    readonly PbWriteBuf m_write = new(LargestPacket);
    readonly PbStack m_stack = new();
    readonly byte[] m_buffer = new byte[LargestPacket];
    volatile bool m_over;

    public Rooms(int port, WorldSecret secret)
    {
        m_secret = secret;
        if (OperatingSystem.IsWindows())
            m_socket.IOControl(IgnoreUnreachablePorts, [0], null);
        m_socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        Port = ((IPEndPoint)m_socket.LocalEndPoint!).Port;
        m_thread = new(Run) { IsBackground = true, Name = "relay" };
        m_thread.Start();
    }

    public int Port { get; }

    /// <summary>Held while rooms are read or changed.</summary>
    public Lock Lock { get; } = new();

    /// <summary>Monotonic seconds, independent of the world's clock, which tests and developers move.</summary>
    public double Now => Speed * Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    /// <summary>Time scale for tests. Set before the first room opens.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>
    /// Opens a room for the players of the start data. Each needs his <see
    /// cref="Room.For"/>; <see cref="Room.Judge"/> checks the result.
    /// </summary>
    public Room Open(CSBattleLevelStartParam start)
    {
        if (start.Fps == 0)
            start.Fps = NormalFps;
        lock (Lock)
        {
            uint id;
            do id = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);
            while (m_rooms.ContainsKey(id));
            return m_rooms[id] = new(this, id, start);
        }
    }

    public void Dispose()
    {
        m_over = true;
        m_thread.Join();
        foreach (var room in m_rooms.Values)
            room.Close();
        m_socket.Dispose();
    }

    void Run()
    {
        while (!m_over)
            try
            {
                double wait;
                lock (Lock)
                    wait = Update();
                if (wait > 0 && !m_socket.Poll(TimeSpan.FromSeconds(wait / Speed), SelectMode.SelectRead))
                    continue;
                lock (Lock)
                    while (m_socket.Available > 0)
                        Receive();
            }
            // one faulty fight must not take all others with it
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"relay: {e}");
            }
    }

    /// <returns>Seconds until the next frame is due.</returns>
    double Update()
    {
        double wait = LongestWait;
        foreach (var (id, room) in m_rooms)
        {
            if (room.IsOver)
                m_closed.Add(id);
            else if (Now >= room.Due)
                room.Update();
            wait = Math.Min(wait, room.Due - Now);
        }
        foreach (uint id in m_closed)
            m_rooms.Remove(id);
        m_closed.Clear();
        return wait;
    }

    void Receive()
    {
        var from = new SocketAddress(AddressFamily.InterNetwork);
        int length = m_socket.ReceiveFrom(m_buffer, SocketFlags.None, from);
        m_read.set(m_buffer, length);
        // what is cut or too long says nothing
        if (length >= 4 && m_buffer[0] == CSRelayPkg.Magic && m_in.unpack(m_read, 1, m_stack) == 0 && !m_read.Overran)
            Handle(from);
    }

    void Handle(SocketAddress from)
    {
        var body = m_in.Body;
        switch ((RelayCmd)m_in.Head.Cmd)
        {
            case RelayCmd.Enter:
                var asked = body.RelayLoginRoomReq!;
                var entered = m_rooms.GetValueOrDefault(asked.RoomInfo.RoomID)?.Enter(asked, from);
                if (entered == null && IsOurs(asked.RoomInfo))
                    entered = new() { Ret = NoSuchRoom, RoomInfo = asked.RoomInfo };
                if (entered != null)
                    Answer(RelayCmd.Entered, from, answer => answer.RelayLoginRoomRes = entered);
                break;
            case RelayCmd.Ready:
                var ready = body.ReadyBattleReq!;
                var begins =
                    Find(ready.RoomInfo, ready.RoomPlayerID) is var (room, seat) ? room.Ready(seat, ready, from)
                    : IsOurs(ready.RoomInfo) ? new() { RoomInfo = ready.RoomInfo }
                    : null;
                if (begins != null)
                    Answer(RelayCmd.Begins, from, answer => answer.ReadyBattleRes = begins);
                break;
            case RelayCmd.Act:
                var act = body.RelaySyncFrameDataReq!;
                if (Find(act.RoomInfo, act.RoomPlayerID) is var (where, who) && from.Equals(who.Address))
                    where.Act(who, act);
                break;
        }
    }

    /// <summary>Secret of a seat: packets without it are dropped, so no client can act for another.</summary>
    public uint KeyOf(uint room, int seat) => BitConverter.ToUInt32(m_secret.Digest($"seat {room} {seat}"));

    /// <summary>Whoever was once given a seat is told that its room is gone, also by a world that has begun anew. Strangers hear nothing.</summary>
    bool IsOurs(CSRelayRoomInfo info)
    {
        for (int seat = 1; seat <= MostSeats; seat++)
            if (info.RoomSeq == KeyOf(info.RoomID, seat))
                return true;
        return false;
    }

    (Room, Seat)? Find(CSRelayRoomInfo info, byte number) =>
        m_rooms.GetValueOrDefault(info.RoomID) is { } room && room.SeatOf(info, number) is { } seat ? (room, seat) : null;

    void Answer(RelayCmd cmd, SocketAddress to, Action<CSRelayPkgBody> fill)
    {
        var answer = new CSRelayPkg();
        answer.Head.Cmd = (byte)cmd;
        fill(answer.Body);
        m_write.clearUsedData();
        if (answer.pack(m_write, 1, m_stack) == 0)
            Send(m_write.getBeginPtr().AsSpan(0, m_write.getUsedSize()), to);
    }

    public void Send(ReadOnlySpan<byte> packet, SocketAddress to) => m_socket.SendTo(packet, SocketFlags.None, to);
}
