using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using LocalServer.Features;

namespace LocalServer.Http;

/// <summary>The operator's web services: account, directory, notices.</summary>
sealed class WebServices(Server server, int port) : IDisposable
{
    const int WorldId = 1;
    readonly HttpListener m_http = new();

    public string Address { get; private set; } = "";

    public void Start()
    {
        int free = port != 0 ? port : FreePort();
        Address = $"http://127.0.0.1:{free}";
        m_http.Prefixes.Add(Address + "/");
        m_http.Start();
        _ = Listen();
    }

    static int FreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    async Task Listen()
    {
        while (m_http.IsListening)
        {
            HttpListenerContext call;
            try { call = await m_http.GetContextAsync(); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { return; }
            _ = Task.Run(() => Answer(call));
        }
    }

    void Answer(HttpListenerContext call)
    {
        try
        {
            while (server.Faults.IsHanging) Thread.Sleep(50);
            var query = call.Request.QueryString;
            const string content = "/content/";
            object? body = call.Request.Url?.AbsolutePath switch
            {
                "/version" => Version(query["ver"] ?? "", query["repairClient"] == "1"),
                { } path when path.StartsWith(content) => Content(path[content.Length..]),
                "/auth" => Authenticate(query["uuid"] ?? "", query["passwd"] ?? ""),
                "/dir" => Directory(Number(query["uin"])),
                "/order" => Charges.Open(server, Number(query["uin"]), Number(query["goodid"])),
                "/pay" => Charges.Pay(server, query["app_order_id"] ?? "", (int)Number(query["amount"])),
                "/notice" => new { list = Pages("notice").Select(page => new { title = page.Title, url = AddressOf(page) }) },
                "/feedback" => Keep(Number(query["Uin"]), query["Content"] ?? ""),
                "/privacy" => Pages(query["openType"] ?? "").Select(page => new { title = page.Title, content_url = AddressOf(page) }).FirstOrDefault(),
                "/page" => AllPages.ElementAtOrDefault((int)Number(query["n"])),
                "/stop" => new { stop_reason = server.Options.English ? "The world is being mended." : "世界正在修缮。" },
                _ => null,
            };
            call.Response.StatusCode = body == null ? 404 : 200;
            call.Response.ContentType = body switch { Page => "text/html; charset=utf-8", byte[] => "application/octet-stream", _ => "application/json" };
            if (body != null) call.Response.OutputStream.Write(body switch { Page text => Encoding.UTF8.GetBytes(text.Html), byte[] file => file, _ => JsonSerializer.SerializeToUtf8Bytes(body) });
            call.Response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or IOException) { }
    }

    sealed class Page
    {
        public string Kind { get; set; } = "";
        public string Title { get; set; } = "";
        public string[] Paragraphs { get; set; } = [];

        public string Html => $"<!doctype html><meta charset=utf-8><title>{WebUtility.HtmlEncode(Title)}</title><body>{string.Concat(Paragraphs.Select(text => $"<p>{WebUtility.HtmlEncode(text)}</p>"))}</body>";
    }

    IReadOnlyList<Page> AllPages => server.Authored.List<Page>("Pages");
    IEnumerable<Page> Pages(string kind) => AllPages.Where(page => page.Kind == kind);
    string AddressOf(Page page) => $"{Address}/page?n={AllPages.ToList().IndexOf(page)}";

    /// <summary>Read by the operator, a line for each word of a player.</summary>
    object? Keep(uint uin, string words)
    {
        const int longest = 1000, most = 1 << 20;
        var file = new FileInfo(Path.Combine(server.Options.Data, "feedback.txt"));
        if (words.Length > longest || file is { Exists: true, Length: > most }) return null;
        lock (m_http) File.AppendAllText(file.FullName, $"{DateTime.UtcNow:yyyy-MM-dd HH:mm} {uin} {words.ReplaceLineEndings(" ")}\n");
        return new { ret = 0 };
    }

    static uint Number(string? text) => uint.TryParse(text, out uint number) ? number : 0;

    /// <summary>A program tells its own two numbers, then those of its content.</summary>
    object Version(string told, bool repair)
    {
        const int none = 0, content = 1, everything = 4;
        string[] numbers = told.Split('.');
        string program = string.Join('.', numbers.Take(2)), theirs = string.Join('.', numbers.Skip(2));
        string ours = Read(AssetMd5List.RootFile) is { } root && AssetMd5List.Parse(AssetMd5List.RootFile, root, out _) is { } list ? list.Version : theirs;
        return new { name = "demo", asseturl = Address + "/content", version = $"{program}.{ours}", update = server.Options.Updates == "" ? none : repair ? everything : ours == theirs ? none : content };
    }

    byte[]? Content(string name) => AssetBundleUtil.IsFileName(name) && !server.Faults.KeepsContent() ? Read(name) : null;

    byte[]? Read(string name) => server.Options.Updates != "" && Path.Combine(server.Options.Updates, "ab", name) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null;

    object Authenticate(string name, string password)
    {
        const int refused = 1;
        if (server.Accounts.Authenticate(name, password) is not { } account) return new { ret = refused, info = "" };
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
            ? [new { world_id = $"{WorldId}", level = $"{role.Level}", role_name = role.Name }] : [];
        return new { world_list = new[] { world }, role_world_ids = roles, last_vist_worlds = roles.Length > 0 ? new[] { $"{WorldId}" } : [] };
    }

    public void Dispose() => m_http.Close();
}
