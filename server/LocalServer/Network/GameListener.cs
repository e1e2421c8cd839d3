using System.Net;
using System.Net.Sockets;

namespace LocalServer.Network;

/// <summary>Takes connections from this machine.</summary>
sealed class GameListener : IDisposable
{
    readonly Server m_server;
    readonly TcpListener m_listener;
    readonly HashSet<Connection> m_all = [];

    public GameListener(Server server, int port)
    {
        m_server = server;
        m_listener = new TcpListener(IPAddress.Loopback, port);
        m_listener.Start();
        Port = ((IPEndPoint)m_listener.LocalEndpoint).Port;
    }

    public int Port { get; }

    public void Start()
    {
        m_listener.Start();
        _ = Listen();
    }

    /// <summary>As if the program had ended: nobody is let in until it starts again.</summary>
    public void Stop()
    {
        m_listener.Stop();
        CutAll();
    }

    async Task Listen()
    {
        while (true)
        {
            Socket socket;
            try
            {
                socket = await m_listener.AcceptSocketAsync();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                return;
            }
            socket.NoDelay = true;
            var connection = new Connection(m_server, socket);
            lock (m_all)
                m_all.Add(connection);
            _ = Task.Run(async () =>
            {
                await connection.Run();
                lock (m_all)
                    m_all.Remove(connection);
            });
        }
    }

    public void CutAll()
    {
        lock (m_all)
            foreach (var connection in m_all)
                connection.Close();
    }

    public void Dispose()
    {
        Stop();
        m_listener.Dispose();
    }
}
