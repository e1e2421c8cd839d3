/*
 * Drives NetClient over a line held in memory. The test writes frames with its own SecureFrame
 * under the same key, puts them on the line with Arrive and raises socket events with Happen;
 * Update then lets the client take frames apart and call its handlers. Everything the client
 * reports lands in m_heard as a short word, in order, so a test compares one string or list.
 * Connect has to come before any frame arrives, and it empties m_heard.
 */
using System.Buffers.Binary;

namespace GameNative.Tests;

public class NetClientTests
{
    const string Key = "demo-key-0123456";

    readonly StreamOfBytes m_line = new();
    readonly NetClient m_client;
    /// <summary>
    /// The other end of the line: it writes the frames that the client receives and reads those
    /// that the client sends.
    /// </summary>
    readonly SecureFrame m_server = new();
    readonly List<string> m_heard = [];

    public NetClientTests()
    {
        m_server.SetEncryptKey(Key);
        m_client = new(m_line, new NetClientConfig { encKey = Key, m_recvBuffSize = 4000 });
        m_client.RegEventConnected(() => m_heard.Add("connected"));
        m_client.RegEventConnectFail((reason, _) => m_heard.Add($"failed {reason}"));
        m_client.RegEventClosed((reason, _) => m_heard.Add($"closed {reason}"));
        m_client.RegEventRecvData(packet =>
        {
            m_heard.Add($"{NumberIn(packet)}");
            return true;
        });
    }

    /// <summary>A packet of any length that says its own length and a number.</summary>
    static byte[] Packet(int number, int length = 16)
    {
        // Bytes 4 and 5 hold the length and bytes 8 to 11 the number, high byte first: Packet(5)
        // has 0, 16 and 0, 0, 0, 5 there. The length must be at least 12 for the number to fit.
        var packet = new byte[length];
        BinaryPrimitives.WriteUInt16BigEndian(packet, 0x3243);
        BinaryPrimitives.WriteUInt16BigEndian(packet.AsSpan(4), (ushort)length);
        BinaryPrimitives.WriteInt32BigEndian(packet.AsSpan(8), number);
        return packet;
    }

    /// <summary>
    /// The packet begins at the used size of the buffer, not at the start of its array.
    /// </summary>
    static int NumberIn(PbReadBuf packet) => BinaryPrimitives.ReadInt32BigEndian(packet.beginPtr!.AsSpan(packet.getUsedSize() + 8));

    byte[] Frame(int number, int length = 16, bool simple = false)
    {
        // The extra 40 bytes leave room for what the frame adds; Write returns the true length,
        // and the rest is cut off.
        var frame = new byte[length + 40];
        return frame[..m_server.Write(Packet(number, length), frame, simple)];
    }

    void Connect()
    {
        m_client.Connect("server", 1);
        m_line.Happen(SocketEventType.EventConnected);
        // Drops "connected", so that tests hear only what follows.
        m_heard.Clear();
    }

    /// <summary>Lets some frames pass, and answers what was heard in them.</summary>
    string Hear(int updates = 1)
    {
        m_heard.Clear();
        for (int i = 0; i < updates; i++)
            m_client.Update();
        return string.Join(" ", m_heard);
    }

    [Fact]
    public void Packets_arrive_once_and_in_order_however_the_line_cuts_them()
    {
        var random = new Random(7);
        // The frames are written once and sent again on four connections, so each connection must
        // accept them from the first one on.
        byte[] all = [.. Enumerable.Range(0, 60).SelectMany(i => Frame(i, 12 + random.Next(900), simple: i % 3 == 0))];
        string expected = string.Join(" ", Enumerable.Range(0, 60));
        // The greatest size of a piece: 1 delivers single bytes, while 3000 can bring several
        // frames and a part of the next at once.
        foreach (int most in (int[])[1, 7, 300, 3000])
        {
            Connect();
            for (int at = 0; at < all.Length; )
            {
                int count = Math.Min(all.Length - at, 1 + random.Next(most));
                m_line.Arrive(all.AsSpan(at, count));
                m_client.Update();
                at += count;
            }
            m_client.Update();
            Assert.Equal(expected, string.Join(" ", m_heard));
        }
    }

    [Fact]
    public void A_flood_is_spread_over_frames()
    {
        Connect();
        for (int i = 0; i < 150; i++)
            m_line.Arrive(Frame(i));
        // One update hands out at most 100 packets; the other 50 wait for the next one and must
        // not be lost.
        Assert.Equal(string.Join(" ", Enumerable.Range(0, 100)), Hear());
        Assert.Equal(string.Join(" ", Enumerable.Range(100, 50)), Hear());
        Assert.Equal("", Hear());
    }

    /// <summary>
    /// Each case spoils one field of a frame. Bytes 2 and 3 are the length, high byte first: 0 and
    /// 10 give 10, 15 and 160 give 4000, which is the size of the receiving buffer.
    /// </summary>
    public static TheoryData<string, Action<byte[]>> Damages() =>
        new()
        {
            { "magic", frame => frame[0] ^= 1 },
            { "shorter than any frame", frame => (frame[2], frame[3]) = (0, 10) },
            { "longer than the buffer", frame => (frame[2], frame[3]) = (4000 >> 8, 4000 & 255) },
            { "checksum", frame => frame[5] ^= 1 },
            { "content", frame => frame[^1] ^= 1 },
        };

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_frame_ends_the_connection_and_the_next_one_starts_clean(string what, Action<byte[]> damage)
    {
        Connect();
        byte[] broken = Frame(2);
        damage(broken);
        // The frame before the broken one is still delivered. The one behind it is not, even
        // though it is intact, for after a bad frame nothing tells where the next begins.
        m_line.Arrive([.. Frame(1), .. broken, .. Frame(3)]);
        // The name of the case is in both tuples only so that a failure shows it.
        Assert.Equal((what, "1 closed 3"), (what, Hear(3)));
        Assert.Equal(GameClientConnState.StatusClosed, m_client.ClientState);
        Connect();
        m_line.Arrive(Frame(4));
        Assert.Equal("4", Hear());
    }

    [Fact]
    public void No_changed_byte_gets_through()
    {
        var random = new Random(11);
        for (int round = 0; round < 100_000; round++)
        {
            Connect();
            byte[] frame = Frame(5, 12 + random.Next(60), simple: round % 2 == 0);
            // the running number and the filling are under no checksum
            int at;
            // In odd rounds the frame is not a simple one and any byte may change. In a simple
            // frame the choice is 0 to 7 or 10 to 21, which leaves out bytes 8 and 9 and all from
            // 22 on.
            if (round % 2 != 0)
                at = random.Next(frame.Length);
            else
                at = random.Next(2) == 0 ? random.Next(8) : 10 + random.Next(12);
            byte before = frame[at];
            frame[at] = (byte)random.Next(256);
            // The random value can equal the old one; then nothing was damaged and the frame would
            // rightly be heard.
            if (frame[at] == before)
                continue;
            m_line.Arrive(frame);
            string heard = Hear(2);
            // a length that grew may wait for more
            Assert.True(
                heard == "closed 3" || heard == "" && at is 2 or 3,
                $"byte {at} of {frame.Length}, {before} to {frame[at]}: '{heard}'"
            );
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_handler_may_end_the_connection(bool andStartAnother)
    {
        Connect();
        int calls = 0;
        // This handler takes the place of the one from the constructor.
        m_client.RegEventRecvData(packet =>
        {
            calls++;
            m_client.Close();
            if (andStartAnother)
                Connect();
            return true;
        });
        // Two whole frames and a piece of a third lie in the buffer when the first handler closes
        // the connection. Neither the second frame nor the piece may reach a connection opened
        // afterwards, not even one opened inside the handler.
        m_line.Arrive([.. Frame(1), .. Frame(2), .. Frame(3, 300).AsSpan(0, 90)]);
        m_client.Update();
        m_client.Update();
        Assert.Equal(1, calls);
        Connect();
        m_line.Arrive(Frame(4));
        m_client.Update();
        // The second call comes from frame 4, which shows that no remains of the old connection
        // stood before it.
        Assert.Equal(2, calls);
    }

    [Fact]
    public void A_handler_that_raises_costs_its_own_packet_only()
    {
        Connect();
        m_client.RegEventRecvData(packet => NumberIn(packet) == 1 ? throw new InvalidOperationException() : Note(NumberIn(packet)));
        m_line.Arrive([.. Frame(1), .. Frame(2)]);
        // The exception goes through to the caller of Update. The packet has already been taken
        // from the buffer by then, so the next update goes on with 2 instead of raising again.
        Assert.Throws<InvalidOperationException>(m_client.Update);
        Assert.Equal("2", Hear());
    }

    bool Note(int number)
    {
        m_heard.Add($"{number}");
        return true;
    }

    [Fact]
    public void A_line_lost_while_connecting_is_a_failed_attempt_and_later_a_closed_connection()
    {
        m_client.Connect("server", 1);
        // The same event has two meanings: before the connection stands it is a failed attempt,
        // afterwards a closed connection. The reason is 2 in both cases.
        m_line.Happen(SocketEventType.EventDisconnected);
        Assert.Equal(["failed 2"], m_heard);
        Assert.Equal(GameClientConnState.StatusConnectFail, m_client.ClientState);
        Connect();
        m_line.Happen(SocketEventType.EventDisconnected);
        Assert.Equal(["closed 2"], m_heard);
    }

    [Fact]
    public void What_arrived_before_the_line_was_lost_is_still_heard()
    {
        Connect();
        for (int i = 0; i < 150; i++)
            m_line.Arrive(Frame(i));
        m_line.Happen(SocketEventType.EventDisconnected);
        // No update runs here: the loss itself hands out all 150 packets, beyond the 100 of one
        // update, and only then reports the end.
        Assert.Equal([.. Enumerable.Range(0, 150).Select(i => $"{i}"), "closed 2"], m_heard);
    }

    [Fact]
    public void What_is_sent_can_be_read_and_what_no_frame_holds_is_refused()
    {
        Connect();
        Assert.True(Send(Packet(9)));
        Assert.Equal(FrameState.Good, m_server.Read(m_line.Sent[0], 1000, out _));
        // Read has decoded the frame in place, so the packet lies open behind the prefix.
        Assert.Equal(Packet(9), m_line.Sent[0].AsSpan(SecureFrame.PrefixSize, 16).ToArray());
        // Too long for a frame: the call returns false and nothing goes out on the line.
        Assert.False(Send(new byte[65515]));
        Assert.Single(m_line.Sent);
    }

    bool Send(byte[] packet)
    {
        var buffer = new PbWriteBuf(packet, packet.Length);
        // The array is filled already; reserving its length makes the buffer count those bytes as
        // written.
        buffer.reserve(packet.Length);
        return m_client.SendCsMsg(buffer, false);
    }
}
