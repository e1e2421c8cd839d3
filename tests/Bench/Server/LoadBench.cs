using System.Collections.Concurrent;
using System.Diagnostics;
using LocalServer;
using net;
using ProtoBase;

namespace Bench;

/// <summary>A world full of players, each in its own connection: how long do they wait for their answers?</summary>
static class LoadBench
{
    const int RequestsPerSecond = 20;

    public static readonly string Content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content"));

    static readonly IMessage[] s_requests =
    [
        new CSHeatBeatReq { HeatEchoTime = 1 },
        new CSGuideFuncOpenedReq(),
        new CSQueryRandNameReq { BodyType = 1 },
        new CSEquipLockReq { ItemGID = 1 },
    ];

    public static void Run(Action<string> print, int seconds)
    {
        Measure("players", 500, s_requests, inLeague: false, seconds, print);
        // each says something every three seconds, which all others hear
        var word = new CSChatSpeakReq { ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_LEAGUE, Text = "Is the lamp still burning?" };
        Measure(
            "who talk in one league",
            50,
            [word, .. Enumerable.Range(0, 3 * RequestsPerSecond - 1).Select(i => s_requests[i % s_requests.Length])],
            inLeague: true,
            seconds,
            print
        );
    }

    static void Measure(string who, int players, IMessage[] requests, bool inLeague, int seconds, Action<string> print)
    {
        string data = Directory.CreateTempSubdirectory("load").FullName;
        using (var server = new Server(new Options(0, data, Content, English: true)))
        {
            server.Start();
            Play(server, $"{players} {who}", players, requests, inLeague, seconds, print).GetAwaiter().GetResult();
        }
        Directory.Delete(data, recursive: true);
    }

    static async Task Play(Server server, string who, int players, IMessage[] requests, bool inLeague, int seconds, Action<string> print)
    {
        var accounts = new ConcurrentBag<(string Name, uint Uin, string Key)>();
        Parallel.For(0, players, i =>
        {
            var account = server.Accounts.Authenticate($"player{i}", "")!;
            accounts.Add(($"p{i}", account.Uin, account.LoginKey));
        });
        // one has come before: the server that players get is compiled ahead, this one is not
        var known = server.Accounts.Authenticate("early", "")!;
        using var early = new LoadClient(server);
        await early.Enter("early", known.Uin, known.LoginKey);
        if (inLeague)
        {
            // all of them come back at once, and each hears of the others
            var league = server.Leagues.Add("Lamps", 0);
            foreach (var (name, uin, _) in accounts)
                league.Members[server.Accounts.Create(uin, name, 1, LocalServer.Clock.Now)!.Id] = new();
        }
        LoadClient[] clients = [.. accounts.Select(_ => new LoadClient(server))];
        var work = new Work();
        await Task.WhenAll(
            clients.Zip(accounts, (client, account) => Task.Run(() => client.Enter(account.Name, account.Uin, account.Key)))
        );
        double[] entering = Sorted(clients);
        var report = new Report();
        report.Part($"{who}, all logging in at once");
        report.Row("a login, middle", At(entering, 0.5), "ms");
        report.Row("a login, slowest of 100", At(entering, 0.99), "ms");
        report.Row("all that a login brings, slowest of 100", At(Milliseconds(clients.Select(client => client.Entering)), 0.99), "ms");
        work.Tell(report, "login", players);

        long before = GC.GetTotalMemory(forceFullCollection: true);
        long until = Stopwatch.GetTimestamp() + seconds * Stopwatch.Frequency;
        work = new();
        await Task.WhenAll(clients.Select(client => client.Ask(until, 1000 / RequestsPerSecond, requests)));
        double[] waits = Sorted(clients);
        report.Part($"{who}, playing");
        report.Row("an answer, middle", At(waits, 0.5), "ms");
        report.Row("an answer, slowest of 100", At(waits, 0.99), "ms");
        report.Row("answers a second", waits.Length / seconds, "", isMuch: true);
        work.Tell(report, "answer", waits.Length);
        long grown = GC.GetTotalMemory(forceFullCollection: true) - before;
        report.Row("requests without an answer", clients.Sum(client => client.Sent) - waits.Length, "");
        report.Row("memory gained, clients' notes included", grown / 1024.0 / 1024, "MiB");
        report.Print(print);
        foreach (var client in clients)
            client.Dispose();
    }

    /// <summary>What the whole process does from now on, with the clients in it: on a busy machine that says more than time.</summary>
    sealed class Work
    {
        readonly TimeSpan m_worked = Process.GetCurrentProcess().TotalProcessorTime;
        readonly long m_asked = GC.GetTotalAllocatedBytes();

        public void Tell(Report report, string each, int count)
        {
            report.Row(
                $"processor time of each {each}",
                (Process.GetCurrentProcess().TotalProcessorTime - m_worked).TotalMilliseconds / count,
                "ms"
            );
            report.Row($"memory that each {each} asks for", (GC.GetTotalAllocatedBytes() - m_asked) / 1024.0 / count, "KiB");
        }
    }

    static double[] Sorted(LoadClient[] clients) => Milliseconds(clients.SelectMany(client => client.Waits));

    static double[] Milliseconds(IEnumerable<long> waits) =>
        [.. waits.Select(wait => Stopwatch.GetElapsedTime(0, wait).TotalMilliseconds).Order()];

    static double At(double[] waits, double part) => waits[(int)((waits.Length - 1) * part)];
}
