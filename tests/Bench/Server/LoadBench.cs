using System.Collections.Concurrent;
using System.Diagnostics;
using LocalServer;
using net;

namespace Bench;

/// <summary>A world full of players, each in its own connection: how long do they wait for their answers?</summary>
static class LoadBench
{
    const int Players = 500, RequestsPerSecond = 20;

    public static void Run(Action<string> print, int seconds)
    {
        string data = Directory.CreateTempSubdirectory("load").FullName, content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content"));
        using (var server = new Server(new Options(0, data, content, English: true)))
        {
            server.Start();
            Play(server, seconds, print).GetAwaiter().GetResult();
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task Play(Server server, int seconds, Action<string> print)
    {
        var accounts = new ConcurrentBag<(string Name, uint Uin, string Key)>();
        Parallel.For(0, Players, i =>
        {
            var account = server.Accounts.Authenticate($"player{i}", "")!;
            accounts.Add(($"p{i}", account.Uin, account.LoginKey));
        });
        var clients = await Task.WhenAll(accounts.Select(account => Task.Run(() => LoadClient.Enter(server, account.Name, account.Uin, account.Key))));

        long before = GC.GetTotalMemory(forceFullCollection: true);
        long until = Stopwatch.GetTimestamp() + seconds * Stopwatch.Frequency;
        await Task.WhenAll(clients.Select(client => client.Ask(until, 1000 / RequestsPerSecond)));
        long grown = GC.GetTotalMemory(forceFullCollection: true) - before;

        long[] waits = [.. clients.SelectMany(client => client.Waits).Order()];
        double At(double part) => Stopwatch.GetElapsedTime(0, waits[(int)((waits.Length - 1) * part)]).TotalMilliseconds;
        var report = new Report();
        report.Row($"{Players} players, {waits.Length / seconds} answers a second: half within", At(0.5), "ms");
        report.Row("99 of 100 within", At(0.99), "ms");
        report.Row("requests without an answer", clients.Sum(client => client.Sent) - waits.Length, "");
        report.Row("memory gained, clients' notes included", grown / 1024.0 / 1024, "MiB");
        report.Print(print);
        foreach (var client in clients) client.Dispose();
    }
}
