using System.Buffers.Binary;
using System.Net.Sockets;
using LocalServer.Network;

namespace LocalServer.Tests;

/// <summary>What only broken or hostile clients send.</summary>
[Collection("alone")]
public class HostileTests
{
    const int EchoAt = 8;

    [Fact]
    public async Task Broken_frames_end_only_their_own_connection()
    {
        using var world = new World();
        using var good = await world.Enter("calm");
        byte[] Login(Client client) => client.Frame(new CSActLoginReq { Uin = 1001, LoginKey = "k" }, 1);
        foreach (
            var damage in (Action<byte[]>[])
                [
                    frame => frame[0]++,
                    frame => frame[^1]++,
                    frame => (frame[2], frame[3]) = (0, 9),
                    frame => (frame[2], frame[3]) = (255, 253), // longer than any frame: the rest is not awaited
                ]
        )
        {
            using var bad = world.Connect();
            byte[] frame = Login(bad);
            damage(frame);
            bad.SendRaw(frame);
            Assert.Null(bad.Next());
        }
        Assert.Equal(7u, good.Ask<CSHeatBeatRes>(new CSHeatBeatReq { HeatEchoTime = 7 }).HeatEchoTime);
    }

    /// <summary>Every kind of request that exists, changed here and there, in frames that are sound or not.</summary>
    [Fact]
    public async Task A_hundred_thousand_changed_requests_harm_nobody()
    {
        const int rounds = 100_000;
        using var world = new World();
        using var victim = await world.Enter("target");
        var player = world.Server.Sessions.Of((await world.Authenticate("target")).Uin);
        var (random, frame, before) = (new Random(5), new byte[1 << 17], GC.GetTotalMemory(forceFullCollection: true));
        var codec = Codec(world);
        Assert.Equal(
            "",
            Complaints(() =>
            {
                var connection = New(world.Server, player);
                for (int i = 0; i < rounds; i++)
                {
                    byte[] packet = [.. s_requests[random.Next(s_requests.Length)]];
                    BinaryPrimitives.WriteInt32BigEndian(packet.AsSpan(EchoAt), i + 1);
                    // the head stays: what it names is tried, not whether it is known
                    if (packet.Length > 16 && i % 4 != 0)
                        Change(packet, 16, packet.Length, random);
                    int length = codec.Write(packet, frame, simple: false);
                    if (i % 4 == 0)
                        Change(frame, 0, length, random);
                    if (connection.Take(frame, 0, length) == 0)
                        connection = New(world.Server, player);
                }
            })
        );
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 30 << 20);
    }

    [Fact]
    public async Task Who_has_no_role_yet_can_ask_for_anything()
    {
        using var world = new World();
        var player = world.Server.Sessions.Of((await world.Authenticate("nobody")).Uin);
        var (codec, frame) = (Codec(world), new byte[1 << 17]);
        Assert.Equal(
            "",
            Complaints(() =>
            {
                var connection = New(world.Server, player);
                for (int i = 0; i < s_requests.Length; i++)
                {
                    BinaryPrimitives.WriteInt32BigEndian(s_requests[i].AsSpan(EchoAt), i + 1);
                    Assert.NotEqual(0, connection.Take(frame, 0, codec.Write(s_requests[i], frame, simple: false)));
                }
            })
        );
    }

    static readonly byte[][] s_requests =
    [
        .. typeof(CSPkg)
            .Assembly.GetTypes()
            .Where(type =>
                type is { IsClass: true, IsAbstract: false }
                && type.IsAssignableTo(typeof(IMessage))
                && (type.IsAssignableTo(typeof(IRequest)) || type.Name.EndsWith("Req")) // some have no answer
                && type != typeof(CSActLogoutReq)
                && type != typeof(CSActLoginReq)
            )
            .Select(type => Packet((IMessage)Activator.CreateInstance(type)!))
            .OfType<byte[]>(),
    ];

    static SecureFrame Codec(World world)
    {
        var codec = new SecureFrame();
        codec.SetEncryptKey(world.Server.EncryptKey);
        return codec;
    }

    /// <summary>What the server writes about its own faults meanwhile.</summary>
    static string Complaints(Action meanwhile)
    {
        var (error, log) = (Console.Error, new StringWriter());
        Console.SetError(log);
        try
        {
            meanwhile();
        }
        finally
        {
            Console.SetError(error);
        }
        return log.ToString();
    }

    static void Change(byte[] bytes, int from, int to, Random random)
    {
        for (int flips = random.Next(1, 6); flips > 0; flips--)
            bytes[random.Next(from, to)] = (byte)random.Next(256);
    }

    static Connection New(Server server, Players.Player player)
    {
        var connection = new Connection(server, new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp));
        player.Joined(connection);
        return connection;
    }

    /// <summary>Null for one that cannot be sent empty.</summary>
    static byte[]? Packet(IMessage message)
    {
        var packet = new CSPkg();
        packet.Head.create();
        (packet.Head.Cmd, packet.Body.Message) = ((ushort)message.MsgId, message);
        var bytes = new PbWriteBuf(1 << 16);
        return packet.pack(bytes, 0, new PbStack()) == 0 ? bytes.getBeginPtr().AsSpan(0, bytes.getUsedSize()).ToArray() : null;
    }
}
