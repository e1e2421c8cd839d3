/*
 * A small HTTP server on the local machine for tests of downloads that stall. Serve answers
 * callers one after another from the folder and counts in Asked how often each name was wanted.
 * The file named by Stall is promised whole but sent by half, and its connection stays open until
 * Dispose.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace GameNative.Tests;

/// <summary>Hands out the files of a folder. In the middle of one it falls silent, and does not hang up.</summary>
sealed class HalfServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, so Address can only be built after the listener
    /// has started.
    /// </summary>
    readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Keeps the stalled connections referenced and open; Dispose closes them.
    /// </summary>
    readonly ConcurrentBag<TcpClient> m_held = [];
    readonly string m_folder;

    public HalfServer(string folder, string stall)
    {
        (m_folder, Stall) = (folder, stall);
        m_listener.Start();
        Address = $"http://{m_listener.LocalEndpoint}";
        _ = Task.Run(Serve);
    }

    public string Address { get; }
    public string Stall { get; set; }
    public ConcurrentDictionary<string, int> Asked { get; } = [];

    async Task Serve()
    {
        // Disposing the listener makes the pending accept throw, which is how the loop ends.
        try
        {
            while (true)
            {
                var caller = await m_listener.AcceptTcpClientAsync();
                m_held.Add(caller);
                var words = new StreamReader(caller.GetStream(), Encoding.ASCII);
                // From "GET /a.ab HTTP/1.1" this takes "/a.ab" and drops the slash.
                string name = (await words.ReadLineAsync())!.Split(' ')[1][1..];
                while (await words.ReadLineAsync() is { Length: > 0 }) { }
                Asked.AddOrUpdate(name, 1, (_, times) => times + 1);
                byte[] body = File.ReadAllBytes(Path.Combine(m_folder, name));
                string head = $"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
                // The header always gives the full length: for a stalled file of 100 bytes the
                // caller is told 100 and gets 50.
                byte[] answer = [.. Encoding.ASCII.GetBytes(head), .. name == Stall ? body[..(body.Length / 2)] : body];
                await caller.GetStream().WriteAsync(answer);
                if (name != Stall)
                    caller.Close();
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    public void Dispose()
    {
        m_listener.Dispose();
        foreach (var caller in m_held)
            caller.Dispose();
    }
}
