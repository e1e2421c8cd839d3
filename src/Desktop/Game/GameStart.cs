using System.Runtime.InteropServices;
using System.Text;
using Engine;
using GameBase;
using GameLogic;
using GameNative;
using ProtoBase;

namespace Desktop.Game;

/// <summary>What the command line asks of the game, the server beside it, and the first scene.</summary>
sealed partial class GameStart : IDisposable
{
    /// <summary>Seconds for the server to come up.</summary>
    const float ServerPatience = 30;

    readonly Func<ServerProcess>? m_startServer;
    readonly string? m_url,
        m_restless,
        m_updates;
    readonly bool m_english,
        m_developer;
    readonly GameSkillEditorMain? m_skills;
    readonly WorldSecret? m_secret;
    bool m_isToldOnce;
    ServerProcess? m_server;

    public GameStart(string[] args, string content, string data)
    {
        string? Value(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;
        // without a Chinese font it is better to read English than nothing
        m_english = (Value("--language") ?? SystemLanguage) != "zh" || !Font.HasSystem('中');
        m_developer = args.Contains("--developer");
        m_url = Value("--server");
        m_restless = Value("--restless");
        if (args.Contains("--skills"))
            m_skills = new(args);
        string? word = Environment.GetEnvironmentVariable(WorldSecret.Variable);
        Environment.SetEnvironmentVariable(WorldSecret.Variable, null); // no browser that the game opens needs it
        if (string.IsNullOrEmpty(word))
            word = m_url == null ? WorldSecret.NewWord() : null;
        if (word != null)
            m_secret = new(word);
        if (m_url != null || m_skills != null)
            return;
        data = Value("--data") ?? data;
        bool guide = args.Contains("--guide") || !m_developer && !args.Contains("--no-guide");
        string beside = Path.Combine(AppContext.BaseDirectory, "LocalServer.dll");
        string program = File.Exists(beside)
            ? beside
            : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../LocalServer/release/LocalServer.dll"));
        content = Value("--content") is { } given ? Path.GetFullPath(given) : content;
        m_updates = Value("--updates");
        m_startServer = () =>
            new(
                program,
                word!,
                content,
                Path.Combine(data, AssetBundlePrepare.DestAbDir),
                Path.Combine(data, "server"),
                m_english,
                m_developer,
                guide,
                m_updates
            );
        if (!ContentFiles.IsPacked(content))
            m_server = m_startServer();
    }

    /// <summary>The server comes up while the first screen is seen, so there is hardly anything left to wait for.</summary>
    public void Open()
    {
        if (!Font.HasSystem('A'))
        {
            Log.Error("The game cannot write a word: no font is installed. On Debian: apt install fonts-noto-cjk");
            App.Quit(1);
            return;
        }
        GameRuntime.IsDeveloper = m_developer || m_skills != null;
        ClientTables.Instance.English = StartupTextConfigMgr.Instance.English = m_english;
        GameRuntime.Secret = m_secret;
        Web.Sign = address => m_secret != null && IsWorld(address) ? m_secret.Sign(address) : address;
        ZylNativeMgr.Init();
        BaseLibMgr.InitLib();
        AssetBundlePrepare.Start();
        if (m_skills != null)
        {
            m_skills.Open();
            return;
        }
        m_server ??= m_startServer?.Invoke(); // out of bundles the world plays by the same ones, so these had to be settled first
        var first = new Node("SceneRelease").Add<TavexStartup>();
        first.ConfigRead = () =>
        {
            if (m_english)
                BaseConfigInfo.LocalAreaType = LocalAreaType.US;
        };
        first.IsWorldReady = () => m_server is not { IsUp: false } || Time.Real > ServerPatience;
        first.World = () => m_url ?? m_server?.Address;
        first.EnterScene = EnterGame;
        if (m_updates != null && !File.Exists(Path.Combine(m_updates, "ab", AssetMd5List.RootFile)))
            first.NoUpdatesIn = m_updates;
        TeachWords();
        Action<string> tell = m_server != null ? m_server.Say : _ => { }; // the world of another game has its own troubles
        Dev.Word("restless", words => Restless.Start(words, tell));
        if (m_restless != null)
            Restless.Start(m_restless, tell, alone: true);
        if (m_server == null)
            return;
        Dev.Word("server", m_server.Say);
        Dev.Word("evening", Evening.Start);
        Dev.Word("almanac", Almanac.Start);
        Dev.Word("lamplighter", Lamplighter.Start);
        Dev.Await(() => m_server.IsAway);
    }

    /// <summary>What play scripts can say beyond the engine's own words.</summary>
    internal static void TeachWords()
    {
        WindowWords.Register();
        WindowDemos.Register();
        QuestionDemos.Register();
        FightDemos.Register();
    }

    bool IsWorld(Uri address) => (m_url ?? m_server?.Address) is { } world && new Uri(world).Authority == address.Authority;

    /// <summary>Asked of the system itself: all of the game's cultures are the invariant one.</summary>
    static string SystemLanguage
    {
        get
        {
            const int primary = 0x3ff,
                chinese = 4;
            if (OperatingSystem.IsWindows())
                return (GetUserDefaultUILanguage() & primary) == chinese ? "zh" : "en";
            if (OperatingSystem.IsMacOS())
                return MacLanguage.StartsWith("zh") ? "zh" : "en"; // its Finder starts programs without these variables
            string? set = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
                .Select(Environment.GetEnvironmentVariable)
                .FirstOrDefault(value => !string.IsNullOrEmpty(value));
            return set?.StartsWith("zh") == true ? "zh" : "en";
        }
    }

    const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    /// <summary>The first of those that its user reads.</summary>
    static string MacLanguage
    {
        get
        {
            const uint utf8 = 0x08000100;
            byte[] name = new byte[32];
            nint all = CFLocaleCopyPreferredLanguages();
            return CFArrayGetCount(all) > 0 && CFStringGetCString(CFArrayGetValueAtIndex(all, 0), name, name.Length, utf8) != 0
                ? Encoding.UTF8.GetString(name)
                : "";
        }
    }

    [LibraryImport(CoreFoundation)]
    private static partial nint CFLocaleCopyPreferredLanguages();

    [LibraryImport(CoreFoundation)]
    private static partial nint CFArrayGetCount(nint array);

    [LibraryImport(CoreFoundation)]
    private static partial nint CFArrayGetValueAtIndex(nint array, nint index);

    [LibraryImport(CoreFoundation)]
    private static partial byte CFStringGetCString(nint text, [Out] byte[] buffer, nint size, uint encoding);

    [LibraryImport("kernel32")]
    private static partial ushort GetUserDefaultUILanguage();

    void EnterGame()
    {
        if ((m_url ?? m_server?.Address) is not { } server)
        {
            TavexStartup.NoServer(m_server?.Notice ?? "");
            return;
        }
        if (m_server is { Notice: not "" } && !m_isToldOnce)
        {
            m_isToldOnce = true;
            TavexStartup.Tell(m_server.Notice, EnterGame);
            return;
        }
        GameRuntime.ServerUrl = server;
        new Node("GameMain").Add<GameMain>();
    }

    public void Dispose() => m_server?.Dispose();
}
