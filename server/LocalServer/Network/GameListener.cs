using System.Net;
using System.Net.Sockets;

namespace LocalServer.Network;

/// <summary>Takes connections from this machine.</summary>
sealed class GameListener : IDisposable
{
    readonly Server m_server;
    readonly TcpListener m_listener;
    readonly Dictionary<Connection, Task> m_all = [];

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

    /// <summary>Closes the listener and all connections, as the end of the process would; for tests of reconnects.</summary>
    public void Stop()
    {
        m_listener.Stop();
        CutAll();
    }

    async Task Listen()
    {
        while (await Accept(m_listener) is { } socket)
        {
            socket.NoDelay = true;
            var connection = new Connection(m_server, socket);
            lock (m_all)
                m_all[connection] = Task.Run(async () =>
                {
                    await connection.Run();
                    lock (m_all)
                        m_all.Remove(connection);
                });
        }
    }

    /// <summary>Null once the listener has stopped. An aborted connection, or one beyond the limit, does not end the loop.</summary>
    public static async Task<Socket?> Accept(TcpListener listener)
    {
        const int pause = 100;
        while (listener.Server.IsBound)
            try
            {
                return await listener.AcceptSocketAsync();
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                await Task.Delay(pause);
            }
        return null;
    }

    public void CutAll()
    {
        lock (m_all)
            foreach (var connection in m_all.Keys)
                connection.Close();
    }

    /// <summary>Requests that are being handled come to their end: what they change is still kept.</summary>
    public void Dispose()
    {
        const int patience = 1500;
        Stop();
        Task[] last;
        lock (m_all)
            last = [.. m_all.Values];
        Task.WaitAll(last, patience);
        m_listener.Dispose();
    }
}
