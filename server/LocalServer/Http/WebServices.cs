using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Web;
using LocalServer.Features;
using LocalServer.Network;

namespace LocalServer.Http;

/// <summary>The operator's web services: account, directory, notices.</summary>
sealed class WebServices(Server server, int port) : IDisposable
{
    const int WorldId = 1;
    readonly TcpListener m_listener = new(IPAddress.Loopback, port);

    public string Address { get; private set; } = "";

    public void Start()
    {
        m_listener.Start();
        Address = $"http://127.0.0.1:{((IPEndPoint)m_listener.LocalEndpoint).Port}";
        _ = Listen();
    }

    async Task Listen()
    {
        while (await GameListener.Accept(m_listener) is { } caller)
            _ = Task.Run(() => Answer(caller));
    }

    /// <summary>
    /// One call a connection. No thread waits for a caller: those who only hold the line would keep players waiting. The system's own
    /// listener asks for rights on some systems, and is another program on each.
    /// </summary>
    async Task Answer(Socket caller)
    {
        const int patience = 10000,
            piece = 1 << 16;
        using var hungUp = caller;
        using var late = new CancellationTokenSource(patience); // for all that he asks, not for each byte
        try
        {
            using var stream = new NetworkStream(caller);
            using var from = new BufferedStream(stream);
            var own = new Uri(Address);
            string first = await Line(from, late.Token);
            if (first.Split(' ') is not [_, var asked, _] || !Uri.TryCreate(own, asked, out var address))
                return;
            int sent = 0;
            bool isOurs = server.Secret.HasSigned(asked);
            while (await Line(from, late.Token) is { Length: > 0 } header)
            {
                int colon = Math.Max(0, header.IndexOf(':'));
                string value = header[(colon + 1)..].Trim();
                switch (header[..colon].ToUpperInvariant())
                {
                    case "CONTENT-LENGTH":
                        int.TryParse(value, out sent);
                        break;
                    case "ORIGIN":
                        isOurs = false; // a web page asks
                        break;
                    case "HOST":
                        isOurs &= value == own.Authority || value == $"localhost:{own.Port}"; // no name that a web page has pointed here
                        break;
                }
            }
            if (!isOurs)
            {
                await stream.WriteAsync("HTTP/1.1 403 Forbidden\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray(), late.Token);
                return;
            }
            while (sent-- > 0 && await Next(from, late.Token) >= 0) { } // who hangs up on unread words is not heard himself
            late.CancelAfter(Timeout.Infinite);
            while (server.Faults.IsHanging)
                await Task.Delay(50);
            object? body = BodyOf(address.AbsolutePath, HttpUtility.ParseQueryString(address.Query));
            string kind = body switch
            {
                Page => "text/html; charset=utf-8",
                byte[] => "application/octet-stream",
                _ => "application/json",
            };
            byte[] bytes = body switch
            {
                null => [],
                Page text => Encoding.UTF8.GetBytes(text.Html),
                byte[] file => file,
                _ => JsonSerializer.SerializeToUtf8Bytes(body),
            };
            byte[] head = Encoding.ASCII.GetBytes(
                $"HTTP/1.1 {(body == null ? "404 Not Found" : "200 OK")}\r\n"
                    + $"Content-Type: {kind}\r\nContent-Length: {bytes.Length}\r\nConnection: close\r\n\r\n"
            );
            late.CancelAfter(patience);
            await stream.WriteAsync(head, late.Token);
            for (int at = 0; at < bytes.Length; at += piece)
            {
                late.CancelAfter(patience);
                await stream.WriteAsync(bytes.AsMemory(at, Math.Min(piece, bytes.Length - at)), late.Token);
            }
        }
        catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException or OperationCanceledException) { }
    }

    static async ValueTask<int> Next(Stream from, CancellationToken late)
    {
        byte[] one = new byte[1];
        return await from.ReadAsync(one, late) > 0 ? one[0] : -1;
    }

    static async Task<string> Line(Stream from, CancellationToken late)
    {
        const int longest = 8192;
        var line = new StringBuilder();
        for (int next; line.Length < longest && (next = await Next(from, late)) is >= 0 and not '\n'; )
            if (next != '\r')
                line.Append((char)next);
        return line.ToString();
    }

    object? BodyOf(string path, NameValueCollection query)
    {
        const string content = "/content/";
        return path switch
        {
            "/version" => Version(query["ver"] ?? "", query["repairClient"] == "1"),
            _ when path.StartsWith(content) => Content(path[content.Length..]),
            "/auth" => Authenticate(query["uuid"] ?? "", query["passwd"] ?? ""),
            "/dir" => Directory(Number(query["uin"])),
            "/order" => Charges.Open(server, Number(query["uin"]), Number(query["goodid"])),
            "/pay" => Charges.Pay(server, query["app_order_id"] ?? "", (int)Number(query["amount"])),
            "/notice" => new { list = Pages("notice").Select(page => new { title = page.Title, url = AddressOf(page) }) },
            "/feedback" => Keep(Number(query["Uin"]), query["Content"] ?? ""),
            "/privacy" => Pages(query["openType"] ?? "")
                .Select(page => new { title = page.Title, content_url = AddressOf(page) })
                .FirstOrDefault(),
            "/page" => AllPages.ElementAtOrDefault((int)Number(query["n"])),
            "/stop" => new { stop_reason = server.Options.English ? "The world is being mended." : "世界正在修缮。" },
            _ => null,
        };
    }

    sealed class Page
    {
        public string Kind { get; set; } = "";
        public string Title { get; set; } = "";
        public string[] Paragraphs { get; set; } = [];

        public string Html =>
            $"<!doctype html><meta charset=utf-8><title>{WebUtility.HtmlEncode(Title)}</title><body>"
            + string.Concat(Paragraphs.Select(text => $"<p>{WebUtility.HtmlEncode(text)}</p>"))
            + "</body>";
    }

    IReadOnlyList<Page> AllPages => server.Authored.List<Page>("Pages");

    IEnumerable<Page> Pages(string kind) => AllPages.Where(page => page.Kind == kind);

    /// <summary>Players may open it in their browser.</summary>
    string AddressOf(Page page) => server.Secret.Sign(new($"{Address}/page?n={AllPages.ToList().IndexOf(page)}")).AbsoluteUri;

    /// <summary>Read by the operator, a line for each word of a player.</summary>
    object? Keep(uint uin, string words)
    {
        const int longest = 1000,
            most = 1 << 20;
        var file = new FileInfo(Path.Combine(server.Options.Data, "feedback.txt"));
        if (words.Length > longest || file is { Exists: true, Length: > most })
            return null;
        lock (m_listener)
            File.AppendAllText(file.FullName, $"{DateTime.UtcNow:yyyy-MM-dd HH:mm} {uin} {words.ReplaceLineEndings(" ")}\n");
        return new { ret = 0 };
    }

    static uint Number(string? text) => uint.TryParse(text, out uint number) ? number : 0;

    /// <summary>A program tells its own two numbers, then those of its content.</summary>
    object Version(string told, bool repair)
    {
        const int none = 0,
            content = 1,
            everything = 4;
        string[] numbers = told.Split('.');
        string program = string.Join('.', numbers.Take(2)),
            theirs = string.Join('.', numbers.Skip(2));
        string ours =
            Read(AssetMd5List.RootFile) is { } root && AssetMd5List.Parse(AssetMd5List.RootFile, root, out _) is { } list
                ? list.Version
                : theirs;
        return new
        {
            name = "demo",
            asseturl = Address + "/content",
            version = $"{program}.{ours}",
            update = server.Options.Updates == "" ? none
            : repair ? everything
            : ours == theirs ? none
            : content,
        };
    }

    byte[]? Content(string name) => AssetBundleUtil.IsFileName(name) && !server.Faults.KeepsContent() ? Read(name) : null;

    byte[]? Read(string name) =>
        server.Options.Updates != "" && Path.Combine(server.Options.Updates, "ab", name) is var file && File.Exists(file)
            ? File.ReadAllBytes(file)
            : null;

    object Authenticate(string name, string password)
    {
        const int refused = 1;
        Players.Account? account;
        try
        {
            account = server.Accounts.Authenticate(name, password);
        }
        catch (Microsoft.Data.Sqlite.SqliteException e)
        {
            Console.Error.WriteLine($"{name} is not let in: {e.Message}");
            return new { ret = (int)Refusal.NotKept, info = "" };
        }
        if (account == null)
            return new { ret = refused, info = "" };
        return new
        {
            ret = 0,
            info = "",
            uin = account.Uin,
            authtime = DateTimeOffset.UtcNow.ToUnixTimeSeconds(),
            loginkey = account.LoginKey,
            channelname = "demo",
            channeltype = 0,
        };
    }

    object Directory(uint uin)
    {
        var world = new
        {
            world_id = WorldId,
            world_name = server.Options.English ? "Firefly" : "萤一区",
            state = server.Faults.IsClosed ? "open" : "open|run|new",
            conn_ip = "127.0.0.1",
            conn_port = server.GamePort,
            enter_svr_notice = "",
            uin_open_time = 0,
            ispingshen = 0,
        };
        object[] roles = server.Accounts.RoleOf(uin) is { } role
            ?
            [
                new
                {
                    world_id = $"{WorldId}",
                    level = $"{role.Level}",
                    role_name = role.Name,
                },
            ]
            : [];
        return new
        {
            world_list = new[] { world },
            role_world_ids = roles,
            last_vist_worlds = roles.Length > 0 ? new[] { $"{WorldId}" } : [],
        };
    }

    public void Dispose() => m_listener.Dispose();
}
