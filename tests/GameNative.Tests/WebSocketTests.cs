using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Engine;
using Line = GameNative.ClientWebSocket;

namespace GameNative.Tests;

/// <summary>Real lines to a web server in the test.</summary>
public sealed class WebSocketTests : IDisposable
{
    readonly HttpListener m_server = new();
    readonly Line m_line = new();
    readonly List<SocketEventType> m_events = [];
    readonly byte[] m_buffer = new byte[102400];
    readonly int m_port;

    public WebSocketTests()
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            m_port = ((IPEndPoint)free.LocalEndpoint).Port;
        }
        m_server.Prefixes.Add($"http://127.0.0.1:{m_port}/");
        m_line.RegEventHandle(m_events.Add);
        Dev.Boot(new("Line", AppMode.Headless, "", ""), () => { });
    }

    void Until(Func<bool> test) =>
        Assert.True(
            Dev.Until(() =>
            {
                m_line.Update();
                return test();
            })
        );

    [Fact]
    public void Each_packet_is_a_message_and_all_come_back_whole_before_the_end_is_told()
    {
        m_server.Start();
        var lengths = new List<int>();
        _ = Task.Run(async () =>
        {
            var peer = (await (await m_server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
            var message = new byte[50000];
            for (int i = 0; i < 8; i++)
            {
                int length = 0;
                while (true)
                {
                    var part = await peer.ReceiveAsync(message.AsMemory(length), default);
                    length += part.Count;
                    if (part.EndOfMessage)
                        break;
                }
                lengths.Add(length);
                await peer.SendAsync(message.AsMemory(0, length), WebSocketMessageType.Binary, true, default);
            }
            await peer.CloseAsync(WebSocketCloseStatus.NormalClosure, "enough", default);
        });
        Assert.False(m_line.Send(m_buffer, 0, 1));
        m_line.Connect("ws://127.0.0.1", m_port, 5, 3);
        Until(() => m_line.IsConnected);
        var sent = new byte[8 * 40000];
        new Random(3).NextBytes(sent);
        for (int i = 0; i < 8; i++)
            Assert.True(m_line.Send(sent, i * 40000, 40000));
        var back = new List<byte>();
        void Read() => back.AddRange(m_buffer.AsSpan(0, m_line.Recv(m_buffer, 0, m_buffer.Length)));
        Until(() =>
        {
            Read();
            return m_events.Count == 2;
        });
        Read();
        Assert.Equal(sent, back);
        Assert.Equal(Enumerable.Repeat(40000, 8), lengths);
        Assert.Equal([SocketEventType.EventConnected, SocketEventType.EventDisconnected], m_events);
        Assert.Contains("enough", m_line.LastErrDesc);
    }

    [Fact]
    public void A_message_faster_than_the_frames_comes_through()
    {
        m_server.Start();
        var sent = new byte[4000000];
        new Random(5).NextBytes(sent);
        _ = Task.Run(async () =>
        {
            var peer = (await (await m_server.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket;
            await peer.SendAsync(sent, WebSocketMessageType.Binary, true, default);
        });
        m_line.Connect("ws://127.0.0.1", m_port, 5, 3);
        Until(() => m_line.IsConnected);
        var back = new List<byte>();
        Until(() =>
        {
            back.AddRange(m_buffer.AsSpan(0, m_line.Recv(m_buffer, 0, m_buffer.Length)));
            return back.Count >= sent.Length;
        });
        Assert.Equal(sent, back);
    }

    [Theory]
    [InlineData("ws://127.0.0.1")]
    [InlineData("no address")]
    public void Whom_nobody_answers_is_told_once(string server)
    {
        m_line.Connect(server, m_port, 5, 3);
        Until(() => m_events.Count > 0);
        m_line.Update();
        Assert.Equal([SocketEventType.EventConnectFail], m_events);
    }

    [Fact]
    public void Who_keeps_silent_is_asked_as_often_as_allowed()
    {
        using var silent = new TcpListener(IPAddress.Loopback, m_port);
        silent.Start();
        m_line.Connect("ws://127.0.0.1", m_port, 1, 2);
        Until(() => m_events.Count > 0);
        Assert.Equal([SocketEventType.EventConnectFail], m_events);
        // held until the end: where one hangs up, the framework may knock once more by itself
        using TcpClient first = silent.AcceptTcpClient(),
            second = silent.AcceptTcpClient();
        Assert.False(silent.Pending());
    }

    public void Dispose()
    {
        m_line.Close();
        if (m_server.IsListening) // one that never began would knock at its port to say goodbye
            m_server.Close();
    }
}
