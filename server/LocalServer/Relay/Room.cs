using System.Buffers.Binary;
using System.Net;
using BattleCore;

namespace LocalServer.Relay;

/// <summary>A fight of several players: all of them run the same frames, so all of them see the same fight.</summary>
sealed class Room
{
    const int MostFrames = 10,
        LargestPacket = 1200,
        HeadSize = 17;

    /// <summary>Catch-up of a client that lags: packets in one burst, and how far they run ahead of its acknowledgement.</summary>
    const int Burst = 16,
        Ahead = 600;

    /// <summary>In frames. What has not arrived by then is sent again.</summary>
    const uint Lost = 15;

    /// <summary>Timeouts in seconds: for slow loading, until an empty room pauses, and until it is closed.</summary>
    const double LoadingPatience = 20,
        Quiet = 10,
        Forgotten = 1800;

    /// <summary>In seconds: how often automatic players decide.</summary>
    const double Glance = 0.15;

    const int Waits = 2,
        Runs = 3,
        Over = 6;

    readonly Rooms m_rooms;
    readonly Seat[] m_seats;
    readonly FrameLog m_log = new();
    readonly CSRelaySyncOneFrameData m_frame = new();
    readonly byte[] m_packet = new byte[LargestPacket];
    readonly CSBattleLevelStartParam m_start;
    readonly Lock m_judging = new();
    Outcome? m_outcome;
    Referee? m_referee;
    Seat[] m_led = [];
    int m_status = Waits;
    double m_firstReady;

    public Room(Rooms rooms, uint id, CSBattleLevelStartParam start)
    {
        (m_rooms, Id, m_start) = (rooms, id, start);
        m_seats =
        [
            .. start
                .PlayerData.Take(start.PlayerCount)
                .Select((player, i) => new Seat(player.BaseData.RoleID, (byte)(i + 1), rooms.KeyOf(id, i + 1))),
        ];
        HeardAt = rooms.Now;
    }

    public uint Id { get; }
    public bool IsOver => m_status == Over;

    /// <summary>When the next frame is due, in seconds.</summary>
    public double Due { get; private set; }
    double HeardAt { get; set; }
    double Step => 1.0 / m_start.Fps;

    /// <summary>Room data for one player, with the secret key of his seat.</summary>
    public CSRoomInfo For(ulong role) =>
        new()
        {
            RoomID = Id,
            RoomSeq = m_seats.First(seat => seat.Role == role).Key,
            RelaySvrHost = IPAddress.Loopback.ToString(),
            RelaySvrPort = m_rooms.Port,
        };

    /// <summary>A paid revival, at the place of the fall.</summary>
    public void Raise(ulong role)
    {
        lock (m_rooms.Lock)
            foreach (var seat in m_seats)
                if (seat.Role == role)
                    seat.PaidRelives++;
    }

    /// <summary>Ends the room and tells the clients that are still connected.</summary>
    public void Close()
    {
        lock (m_rooms.Lock)
            m_status = Over;
    }

    /// <summary>Null for what no player of this room has sent.</summary>
    public Seat? SeatOf(CSRelayRoomInfo room, byte number) =>
        Array.Find(m_seats, seat => seat.Key == room.RoomSeq && seat.Number == number);

    // ---- what clients say
    public CSRelayLoginRoomRes? Enter(CSRelayLoginRoomReq q, SocketAddress from)
    {
        if (IsOver || Array.Find(m_seats, seat => seat.Key == q.RoomInfo.RoomSeq && seat.Role == q.RoleID) is not { } seat)
            return null;
        seat.Address = from;
        var reply = new CSRelayLoginRoomRes { RoomInfo = q.RoomInfo, SlowMode = (byte)(m_start.Fps < Rooms.NormalFps ? 1 : 0) };
        Tell(reply.AllPlayerInfo);
        return reply;
    }

    public CSRelayReadyBattleRes Ready(Seat seat, CSRelayReadyBattleReq q, SocketAddress from)
    {
        if (m_firstReady == 0)
            m_firstReady = m_rooms.Now;
        (seat.Address, seat.IsReady) = (from, true); // he may have come back by another way
        seat.StartFrom(q.ClientFrameId, m_log.Newest);
        Hear(seat);
        if (m_status == Waits)
            Begin();
        var reply = new CSRelayReadyBattleRes
        {
            RoomInfo = q.RoomInfo,
            Status = m_status,
            ClientFrameId = q.ClientFrameId,
            ServerFrameId = m_log.Newest,
        };
        Tell(reply.AllPlayerInfo);
        return reply;
    }

    public void Act(Seat seat, CSRelaySyncFrameDataReq q)
    {
        if (IsOver)
            return;
        Hear(seat);
        seat.Acknowledge(q.RevClientFrameID, m_log.Newest);
        seat.Say(q.FrameData, m_log.Newest);
    }

    void Hear(Seat seat)
    {
        // the room was paused while all clients were disconnected
        if (m_rooms.Now > HeardAt + Quiet)
            Due = m_rooms.Now;
        seat.HeardAt = HeardAt = m_rooms.Now;
    }

    void Tell(CSRelayRoomAllPlayerInfo all)
    {
        all.PlayerCount = (byte)m_seats.Length;
        for (int i = 0; i < m_seats.Length; i++)
            (all.PlayerInfo[i].RoleID, all.PlayerInfo[i].PlayId, all.PlayerInfo[i].Status) = (
                m_seats[i].Role,
                m_seats[i].Number,
                (byte)(m_seats[i].IsReady ? 1 : 0)
            );
    }

    // ---- frames
    void Begin()
    {
        if (!Array.TrueForAll(m_seats, seat => seat.IsReady) && m_rooms.Now < m_firstReady + LoadingPatience)
            return;
        (m_status, Due) = (Runs, m_rooms.Now);
    }

    /// <summary>Runs the frame that is due.</summary>
    public void Update()
    {
        double now = m_rooms.Now;
        if (m_status == Runs && now < HeardAt + Quiet)
        {
            AddFrame();
            foreach (var seat in m_seats)
                if (seat.Address != null && now < seat.HeardAt + Quiet)
                    Send(seat);
            Due = Math.Max(Due + Step, now - Step);
            return;
        }
        if (m_status == Waits && m_firstReady > 0)
            Begin();
        else if (now > HeardAt + Forgotten)
            m_status = Over;
        if (m_status != Runs || now >= HeardAt + Quiet)
            Due = now + Quiet / 50;
    }

    void AddFrame()
    {
        (m_frame.FrameID, m_frame.PlayerCount) = (m_log.Newest + 1, 0);
        foreach (var seat in m_seats)
            if (seat.Take(m_frame.PlayerFrameData[m_frame.PlayerCount], m_log.Newest))
                m_frame.PlayerCount++;
        m_log.Add(m_frame);
    }

    /// <summary>Resends unacknowledged frames first, then new ones.</summary>
    void Send(Seat seat)
    {
        if (m_log.Newest > seat.HasSince + Lost && seat.Sent > seat.Has + MostFrames)
            seat.StartFrom(seat.Has, m_log.Newest);
        Send(seat, seat.Has + 1);
        for (int i = 0; i < Burst && seat.Sent < Math.Min(m_log.Newest, seat.Has + Ahead); i++)
            Send(seat, seat.Sent + 1);
    }

    void Send(Seat seat, uint first)
    {
        int count = m_log.Copy(first, MostFrames, m_packet.AsSpan(HeadSize), out int length);
        seat.Sent = Math.Max(seat.Sent, first + (uint)count - 1);
        (m_packet[0], m_packet[1], m_packet[16]) = (CSRelayPkg.Magic, (byte)RelayCmd.Frames, (byte)count);
        BinaryPrimitives.WriteUInt16BigEndian(m_packet.AsSpan(2), (ushort)(HeadSize + length));
        BinaryPrimitives.WriteUInt32BigEndian(m_packet.AsSpan(4), Id);
        BinaryPrimitives.WriteUInt32BigEndian(m_packet.AsSpan(8), seat.Key);
        BinaryPrimitives.WriteUInt32BigEndian(m_packet.AsSpan(12), m_log.Newest);
        m_rooms.Send(m_packet.AsSpan(0, HeadSize + length), seat.Address!);
    }

    // ---- the end
    /// <summary>
    /// How the fight stands by the frames of now, or how it has ended.
    /// It is fought again here, so no player has to be believed.
    /// </summary>
    public Outcome Judge()
    {
        lock (m_judging)
        {
            if (m_outcome is { IsDecided: true } known)
                return known;
            if (m_referee != null)
                return m_outcome = Follow(m_referee);
            using var referee = NewReferee();
            return m_outcome = Follow(referee);
        }
    }

    Referee NewReferee() =>
        new(m_start, [.. m_seats.Select(seat => new CSRelayRoomPlayerInfo { RoleID = seat.Role, PlayId = seat.Number })]);

    Outcome Follow(Referee referee)
    {
        byte[] frames;
        lock (m_rooms.Lock)
            frames = m_log.After(referee.Frame);
        referee.Run(frames);
        return referee.Judge();
    }

    // ---- automatic players
    /// <summary>Fights for these roles, from now on until the room is closed.</summary>
    public void Lead(IReadOnlyCollection<ulong> roles)
    {
        Seat[] led = [.. m_seats.Where(seat => roles.Contains(seat.Role))];
        if (led.Length == 0)
            return;
        foreach (var seat in led)
            seat.IsReady = true;
        lock (m_judging)
        {
            m_led = [.. m_led, .. led];
            if (m_referee != null)
                return;
            m_referee = NewReferee();
        }
        Task.Run(async () =>
        {
            try
            {
                while (!IsOver)
                {
                    await Task.Delay(TimeSpan.FromSeconds(Glance / m_rooms.Speed));
                    Steer();
                }
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"companion: {e}");
            }
            lock (m_judging)
            {
                if (m_referee != null)
                    m_outcome = Follow(m_referee);
                m_referee?.Dispose();
                m_referee = null;
            }
        });
    }

    void Steer()
    {
        lock (m_judging)
        {
            if (m_referee!.Frame == m_log.Newest)
                return;
            m_outcome = Follow(m_referee);
            foreach (var seat in m_led)
            {
                int way = m_referee.Way(seat.Role);
                var chosen = m_referee.Choose(seat.Role);
                lock (m_rooms.Lock)
                {
                    seat.Walk(way, m_log.Newest);
                    if (chosen != null)
                        seat.Do(chosen);
                }
            }
        }
    }
}
