using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;

namespace GameNative.Tests;

/// <summary>The first screen before a content server that says this and that.</summary>
public sealed class StartupTests : IDisposable
{
    readonly string m_content = Directory.CreateTempSubdirectory("startup").FullName;
    readonly HttpListener m_server = new();
    readonly Queue<string> m_replies = [];
    bool m_entered;

    public StartupTests()
    {
        using (var port = new TcpListener(IPAddress.Loopback, 0))
        {
            port.Start();
            m_server.Prefixes.Add($"http://127.0.0.1:{((IPEndPoint)port.LocalEndpoint).Port}/");
        }
        m_server.Start();
        _ = Answer();
        string baked = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content")),
            texts = "Resources/Config/ResBin/StartupTextConfig.bytes";
        Directory.CreateDirectory(Path.Combine(m_content, Path.GetDirectoryName(texts)!));
        Directory.CreateDirectory(Path.Combine(m_content, "StreamingAssets"));
        File.Copy(Path.Combine(baked, texts), Path.Combine(m_content, texts));
    }

    async Task Answer()
    {
        while (m_server.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await m_server.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(m_replies.Dequeue()));
            context.Response.Close();
        }
    }

    void Start(string config)
    {
        File.WriteAllText(Path.Combine(m_content, "StreamingAssets/Config.bytes"), config);
        Start();
    }

    void Start()
    {
        StartupTextConfigMgr.Instance.English = false;
        Dev.Boot(new("Start", AppMode.Headless, m_content, "", Components: [typeof(SpriteSaveInfo).Assembly]), () =>
        {
            ZylNativeMgr.Init();
            BaseLibMgr.InitLib();
            new Node("SceneRelease").Add<TavexStartup>().EnterScene = () => m_entered = true;
        });
    }

    void Ask(params string[] replies)
    {
        foreach (string reply in replies)
            m_replies.Enqueue(reply);
        Start($$"""{"channel":"demo","version":"1.0","stage":1,"verurl":"{{m_server.Prefixes.First()}}version"}""");
    }

    static string Seen() =>
        string.Join(
            "|",
            Scenes.Find("SceneRelease")!.AllBelow<Text>().Where(text => text.Node.Shown && text.Content != "").Select(text => text.Content)
        );

    void Until(string seen) => Assert.True(Dev.Until(() => Seen().Contains(seen)), $"'{seen}' is not in '{Seen()}'");

    [Theory]
    [InlineData("""{"update":3,"err":"closed today"}""", "closed today")]
    [InlineData("""{"update":2,"err":"a new program","prog_url":"https://far.example/"}""", "a new program|确定|取消")]
    [InlineData("""{"update":2,"err":"a new program","prog_help":"https://far.example/help"}""", "a new program|确定|帮助")]
    [InlineData("""{"update":0,"version":"1.2"}""", "版本信息有误: 1.2")]
    [InlineData("[]", "版本检查失败：版本信息无法读取(1)|确定")]
    public void What_the_server_says_is_told(string reply, string told)
    {
        Ask(reply);
        Until(told);
        Assert.False(m_entered);
    }

    [Fact]
    public void A_failed_check_can_be_tried_again()
    {
        Ask("not even json", """{"update":"2","version":"1.0.1.1"}"""); // a number as text is none
        Until("确定");
        Assert.Null(Dev.Click("Confirm/Panel/Confirm"));
        Assert.True(Dev.Until(() => m_entered));
        TavexStartup.EnterFailed("no scene");
        Until("进入游戏失败：no scene");
        TavexStartup.DestroyStartupGo();
        Assert.Null(Scenes.Find("SceneRelease"));
    }

    [Theory]
    [InlineData("{")]
    [InlineData("""{"version":1.0}""")]
    [InlineData("""{"local_area_name":"MOON"}""")]
    [InlineData("""{"local_area_name":"99999999999"}""")]
    public void Without_a_configuration_nothing_starts(string config)
    {
        Start(config);
        Until("读取配置失败");
        Assert.False(m_entered);
    }

    [Fact]
    public void Without_any_content_that_is_said()
    {
        Directory.Delete(Path.Combine(m_content, "Resources"), recursive: true);
        Start();
        Until("游戏文件缺失或损坏：Config.bytes");
    }

    public void Dispose()
    {
        TavexStartup.DestroyStartupGo();
        m_server.Close();
        Directory.Delete(m_content, recursive: true);
    }
}
