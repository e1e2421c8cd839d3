using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using LocalServer;
using LocalServer.Network;
using LocalServer.Players;
using net;

namespace Bench;

/// <summary>One player with full bags: what does a granted request cost, with all that follows from it?</summary>
static class RequestBench
{
    const int Things = 300,
        Requests = 2000,
        WarmUp = 5 * Requests;

    public static void Run(Action<string> print)
    {
        string data = Directory.CreateTempSubdirectory("request").FullName;
        using (var server = new Server(new Options(0, data, LoadBench.Content, English: true)))
        {
            server.Start();
            Measure(server, print);
        }
        Directory.Delete(data, recursive: true);
    }

    static void Measure(Server server, Action<string> print)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var client = new TcpClient();
        client.Connect((IPEndPoint)listener.LocalEndpoint);
        var connection = new Connection(server, listener.AcceptSocket());
        _ = connection.Run();
        _ = client.GetStream().CopyToAsync(Stream.Null);

        var account = server.Accounts.Authenticate("rich", "")!;
        var role = server.Accounts.Create(account.Uin, "Rich", 1, LocalServer.Clock.Now)!;
        Fill(role, server.Tables);
        uint echo = 0;
        server.Router.Handle(connection, new CSActLoginReq { Uin = account.Uin, LoginKey = account.LoginKey }, ++echo);
        server.Router.Handle(connection, new CSRoleLoginReq { RoleID = role.Id }, ++echo);

        var times = new List<double>();
        long bytes = 0;
        for (int i = -WarmUp; i < Requests; i++)
        {
            if (i < 0 && i % Requests == 0)
                Thread.Sleep(300); // the compiler improves what runs often
            long held = GC.GetAllocatedBytesForCurrentThread(),
                start = Stopwatch.GetTimestamp();
            server.Router.Handle(connection, new CSEquipLockReq { ItemGID = 1 }, ++echo);
            if (i < 0)
                continue;
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            bytes += GC.GetAllocatedBytesForCurrentThread() - held;
        }
        var report = new Report();
        report.Row($"a granted request of a role with {Things} things", Clock.Middle(times), "ms");
        report.Row("memory that a granted request asks for", bytes / 1024.0 / Requests, "KiB");
        report.Print(print);
    }

    /// <summary>A sixth of them is gear.</summary>
    static void Fill(Role role, Tables tables)
    {
        (role.HasEverything, role.Level) = (true, 40);
        foreach (var row in tables.Rows<GoodsConfig>().Take(Things * 5 / 6))
            role.Add(row.ItemID, 5);
        foreach (var row in tables.Rows<EquipConfig>().Take(Things / 6 - role.Pieces.Count))
            role.Add(new Piece { Id = row.ItemID });
    }
}
