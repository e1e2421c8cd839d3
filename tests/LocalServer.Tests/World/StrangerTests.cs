using System.Net;
using System.Net.Sockets;
using System.Text;

namespace LocalServer.Tests;

/// <summary>Every user of the machine and every web page reaches its loopback ports.</summary>
public sealed class StrangerTests
{
    [Fact]
    public async Task Web_services_answer_only_who_knows_the_secret()
    {
        using var world = new World();
        var server = world.Server;
        using var http = new HttpClient();

        async Task<HttpStatusCode> Ask(Uri address, params (string Name, string Value)[] headers)
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            foreach (var (name, value) in headers)
                request.Headers.TryAddWithoutValidation(name, value);
            using var answer = await http.SendAsync(request);
            return answer.StatusCode;
        }

        string port = server.Address[server.Address.LastIndexOf(':')..];
        Uri asked = new(server.Address + "/auth?uuid=ada&passwd="),
            signed = server.Secret.Sign(asked);
        Assert.Equal(HttpStatusCode.OK, await Ask(signed));
        Assert.Equal(HttpStatusCode.OK, await Ask(signed, ("Host", "localhost" + port)));
        Assert.Equal(HttpStatusCode.Forbidden, await Ask(signed, ("Host", "page.example" + port)));
        Assert.Equal(HttpStatusCode.Forbidden, await Ask(signed, ("Origin", "http://page.example")));
        Assert.Equal(HttpStatusCode.Forbidden, await Ask(new WorldSecret("a guess").Sign(asked)));
        Assert.Equal(HttpStatusCode.Forbidden, await Ask(new(signed.AbsoluteUri.Replace("ada", "bob"))));
        foreach (
            string path in new[] { "/auth?uuid=bob", "/dir?uin=1001", "/version?ver=1", "/feedback?Content=x", "/page?n=0", "/none", "/" }
        )
            Assert.Equal(HttpStatusCode.Forbidden, await Ask(new(server.Address + path)));
        Assert.Null(server.Accounts.RoleOf(1002));

        // a notice can be opened in the browser, and nothing else with it
        using var notices = System.Text.Json.JsonDocument.Parse(await world.Get("/notice"));
        string page = notices.RootElement.GetProperty("list")[0].GetProperty("url").GetString()!;
        Assert.Equal(HttpStatusCode.OK, await Ask(new(page)));
        Assert.Equal(HttpStatusCode.Forbidden, await Ask(new(page.Replace("n=0", "n=1"))));
    }

    [Fact]
    public async Task Whoever_asks_word_by_word_is_not_listened_to_for_ever()
    {
        using var world = new World();
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Connect(IPAddress.Loopback, new Uri(world.Server.Address).Port);
        socket.Send("GET / HTTP/1.1\r\n"u8);
        var heard = Task.Run(() => Heard(socket));
        for (int second = 0; second < 30 && !heard.IsCompleted; second++)
        {
            socket.Send("a: b\r\n"u8);
            await Task.WhenAny(heard, Task.Delay(1000));
        }
        Assert.True(heard.IsCompleted);
        Assert.Equal(0, await heard);
    }

    [Fact]
    public async Task Callers_who_say_nothing_keep_no_player_waiting()
    {
        const int many = 200;
        using var world = new World();
        List<Socket> silent = [];
        try
        {
            for (int i = 0; i < many; i++)
            {
                silent.Add(new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp));
                await silent[^1].ConnectAsync(IPAddress.Loopback, new Uri(world.Server.Address).Port);
            }
            await world.Authenticate("ada");
            Assert.DoesNotContain(silent, caller => caller.Poll(0, SelectMode.SelectRead)); // she was heard before their time was over
        }
        finally
        {
            silent.ForEach(caller => caller.Dispose());
        }
    }

    /// <summary>The key that every copy of the game has, and no key at all.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_game_port_hangs_up_on_strangers(bool simple)
    {
        using var world = new World();
        var frame = new SecureFrame();
        frame.SetEncryptKey(world.Server.Tables.EncryptKey);
        var packet = new CSPkg();
        packet.Head.create();
        IMessage request = new CSActLoginReq { Uin = 1001, LoginKey = "x" };
        (packet.Head.Cmd, packet.Body.Message) = ((ushort)request.MsgId, request);
        var bytes = new PbWriteBuf(1 << 12);
        Assert.True(packet.pack(bytes, 0, new PbStack()) == 0);
        byte[] sent = new byte[1 << 12];
        int length = frame.Write(bytes.getBeginPtr().AsSpan(0, bytes.getUsedSize()), sent, simple);

        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = 10000 };
        socket.Connect(IPAddress.Loopback, world.Server.GamePort);
        socket.Send(sent.AsSpan(0, length));
        Assert.Equal(0, Heard(socket));
    }

    static int Heard(Socket socket)
    {
        try
        {
            return socket.Receive(new byte[100]);
        }
        catch (SocketException e) when (e.SocketErrorCode == SocketError.ConnectionReset)
        {
            return 0;
        }
    }
}
