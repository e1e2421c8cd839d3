using System.Collections;
using System.Reflection;

namespace Game.Tests;

[Collection("game")]
public class AccountTests
{
    [Fact]
    public void Nothing_of_a_role_is_left_after_its_logout()
    {
        GameRun.Enter("first");
        var (id, name) = (Me!.roleid, Me.roleName);
        Assert.NotEmpty(Traces(id, name));
        GameRun.Leave();
        Assert.Equal([], Traces(id, name));
        GameRun.Enter("second");
        Assert.NotEqual(id, Me!.roleid);
        Assert.Equal([], Traces(id, name));
        GameRun.Leave();
    }

    sealed class Asked : GameBase.IHttpRequest
    {
        public readonly List<string> Addresses = [];

        public void Request(
            string url,
            IReadOnlyDictionary<string, string>? form,
            GameBase.DHttpRequest.CallBack? callback,
            float timeout,
            bool recordLog
        )
        {
            Addresses.Add(url);
            callback?.Invoke(GameBase.CSMsgResult.NetworkError, "");
        }
    }

    [Fact]
    public void Who_gets_no_worlds_can_ask_again_at_once()
    {
        GameRun.Until<MainLoginUI>();
        var asked = new Asked();
        try
        {
            GameBase.DHttpRequest.RegistImp(asked);
            DataCenterSys.Instance.DirMgr.LoadDir(false);
            GameRun.Until<NotEnoughConfirmUI>();
            Assert.False(UISys.Mgr.CheckWindowValid<WaitingUI>(true));
            GameRun.Click("m_btnComfirm");
            GameRun.Until(() => asked.Addresses.Count == 2, "the second question");
        }
        finally
        {
            GameBase.DHttpRequest.RegistImp(new GameNative.HttpRequestImp());
            UISys.Mgr.CloseWindow<NotEnoughConfirmUI>();
            DataCenterSys.Instance.DirMgr.LoadDir(false);
        }
    }

    [Fact]
    public void The_back_key_closes_what_lies_over_the_title_before_it_ends_the_game()
    {
        GameRun.Until<MainLoginUI>();
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<WaitingUI>(true), "the last answer");
        var title = UISys.Mgr.GetWindow<MainLoginUI>()!;
        title.m_accountLogin.Show(true);
        title.m_notifyWidget.Show(true);
        Assert.True(title.Back());
        Assert.Equal((false, true), (title.m_notifyWidget.Visible, title.m_accountLogin.Visible));
        Assert.True(title.Back());
        Assert.False(title.m_accountLogin.Visible);
        Assert.False(title.Back());
        GameRun.Click("m_btnSwitchAccount"); // calls the login back, though nobody has logged in yet
        Assert.True(title.m_accountLogin.Visible);
    }

    [Fact]
    public void A_broken_key_lets_no_query_out_in_the_clear()
    {
        using var rsa = System.Security.Cryptography.RSA.Create(1024);
        try
        {
            (GameBase.BaseConfigInfo.IsEncrpHttpRequest, GameBase.RSAHelper.PublicKey, GameBase.RSAHelper.PrivateKey) = (
                true,
                rsa.ToXmlString(false),
                rsa.ToXmlString(true)
            );
            string query = new('q', 300),
                wrapped = GameBase.RSAHelper.Wrap(query);
            Assert.DoesNotContain("qqq", wrapped);
            Assert.Equal((query, "a plain answer"), (GameBase.RSAHelper.Unwrap(wrapped), GameBase.RSAHelper.Unwrap("a plain answer")));
            GameBase.RSAHelper.PublicKey = "<broken/>";
            Assert.Equal("", GameBase.RSAHelper.Wrap(query));
        }
        finally
        {
            (GameBase.BaseConfigInfo.IsEncrpHttpRequest, GameBase.RSAHelper.PublicKey, GameBase.RSAHelper.PrivateKey) = (false, "", "");
        }
    }

    [Theory]
    [InlineData("http://far.example", false, false, false)]
    [InlineData("http://far.example", true, false, false)] // an edition that wraps its queries, but has no key
    [InlineData("http://far.example", true, true, true)]
    [InlineData("https://far.example", false, false, true)]
    public void A_password_does_not_leave_the_machine_in_the_clear(string server, bool wraps, bool hasKey, bool sent)
    {
        GameRun.Until<MainLoginUI>();
        string home = GameRuntime.ServerUrl;
        var asked = new Asked();
        using var rsa = System.Security.Cryptography.RSA.Create(1024);
        try
        {
            GameBase.DHttpRequest.RegistImp(asked);
            (GameRuntime.ServerUrl, GameBase.BaseConfigInfo.IsEncrpHttpRequest, GameBase.RSAHelper.PublicKey) = (
                server,
                wraps,
                hasKey ? rsa.ToXmlString(false) : ""
            );
            PlatformConfigMgr.Instance.LoadPlatformInfo();
            DataCenterSys.Instance.AuthMgr.RequestAuth("somebody", "open-sesame");
            Assert.Equal(sent ? 1 : 0, asked.Addresses.Count);
            Assert.DoesNotContain(asked.Addresses, address =>
                address.StartsWith("http:", StringComparison.Ordinal) && address.Contains("open-sesame")
            );
        }
        finally
        {
            (GameRuntime.ServerUrl, GameBase.BaseConfigInfo.IsEncrpHttpRequest, GameBase.RSAHelper.PublicKey) = (home, false, "");
            PlatformConfigMgr.Instance.LoadPlatformInfo();
            GameBase.DHttpRequest.RegistImp(new GameNative.HttpRequestImp());
        }
    }

    /// <summary>Walks through everything that the modules hold between them.</summary>
    static List<string> Traces(ulong id, string name)
    {
        var found = new List<string>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var queue = new Queue<(string Path, object Thing)>();
        queue.Enqueue(("data", DataCenterSys.Instance));
        while (queue.TryDequeue(out var next))
        {
            if (next.Thing is ulong number && number == id || next.Thing is string text && text == name)
                found.Add(next.Path);
            var type = next.Thing.GetType();
            if (
                type.IsPrimitive
                || type.IsEnum
                || next.Thing is string or Delegate or Type or Node
                || !type.IsValueType && !seen.Add(next.Thing)
            )
                continue;
            if (next.Thing is IEnumerable all && next.Thing is IDictionary or IList)
            {
                int i = 0;
                foreach (object? item in all)
                    if (item != null)
                        queue.Enqueue(($"{next.Path}[{i++}]", item));
                continue;
            }
            if (
                type.Namespace is null
                || !(
                    type.Namespace.StartsWith("GameLogic", StringComparison.Ordinal)
                    || type.Namespace is "net"
                    || type.Namespace.StartsWith("System.Collections", StringComparison.Ordinal)
                )
            )
                continue;
            for (var at = type; at != null && at != typeof(object); at = at.BaseType)
                foreach (
                    var field in at.GetFields(
                        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                    )
                )
                    if (field.GetValue(next.Thing) is { } value)
                        queue.Enqueue(($"{next.Path}.{field.Name}", value));
        }
        return found;
    }
}
