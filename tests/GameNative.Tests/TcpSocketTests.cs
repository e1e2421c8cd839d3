using System.Net;
using System.Net.Sockets;
using Engine;

namespace GameNative.Tests;

/// <summary>Real lines to a listener in the test.</summary>
public sealed class TcpSocketTests : IDisposable
{
    readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    readonly TcpSocket m_socket = new(102400, 102400, false);
    readonly List<SocketEventType> m_events = [];
    readonly byte[] m_buffer = new byte[70000];

    public TcpSocketTests()
    {
        m_listener.Start();
        m_socket.Events += m_events.Add;
        Dev.Boot(new("Line", AppMode.Headless, "", ""), () => { });
    }

    int Port => ((IPEndPoint)m_listener.LocalEndpoint).Port;

    void Until(Func<bool> test) =>
        Assert.True(
            Dev.Until(() =>
            {
                m_socket.Update();
                m_socket.LateUpdate();
                return test();
            })
        );

    [Fact]
    public void More_than_the_queues_hold_goes_there_and_back_whole_and_the_end_is_told()
    {
        // the name may have an address of the other kind too, where nobody listens
        Assert.True(m_socket.ConnectSocket("localhost", Port, 5, 3));
        Assert.False(m_socket.ConnectSocket("localhost", Port, 5, 3));
        Until(() => m_socket.Connected);
        using var peer = m_listener.AcceptTcpClient();
        var sent = new byte[300000];
        new Random(3).NextBytes(sent);
        _ = Task.Run(() =>
        {
            var back = new byte[sent.Length];
            peer.GetStream().ReadExactly(back);
            peer.GetStream().Write(back);
            peer.Close();
        });
        int at = 0;
        var received = new List<byte>();
        Until(() =>
        {
            int most = Math.Min(50000, sent.Length - at);
            if (most > 0 && m_socket.Send(sent, at, most))
                at += most;
            received.AddRange(m_buffer.AsSpan(0, m_socket.Recv(m_buffer, 0, m_buffer.Length)));
            return !m_socket.Connected && m_events.Count == 2;
        });
        received.AddRange(m_buffer.AsSpan(0, m_socket.Recv(m_buffer, 0, m_buffer.Length)));
        Assert.Equal(sent, received);
        Assert.Equal([SocketEventType.EventConnected, SocketEventType.EventDisconnected], m_events);
        Assert.Contains("close by peer", m_socket.LastErrDesc);
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("no such host")]
    public void Whom_nobody_answers_is_told_once(string host)
    {
        int port = Port;
        m_listener.Stop();
        Assert.True(m_socket.ConnectSocket(host, port, 5, 3));
        Until(() => m_events.Count > 0);
        m_socket.Update();
        Assert.Equal([SocketEventType.EventConnectFail], m_events);
    }

    public void Dispose()
    {
        m_socket.Close();
        m_listener.Stop();
    }
}
