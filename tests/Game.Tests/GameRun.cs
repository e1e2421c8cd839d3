using Desktop.Game;

namespace Game.Tests;

/// <summary>The whole game without a screen, with a server of its own. It lives as long as the tests.</summary>
public sealed class GameRun : IDisposable
{
    readonly string m_data = Directory.CreateTempSubdirectory("game").FullName;
    readonly GameStart m_start;

    public GameRun()
    {
        string content = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../content"));
        m_start = new(["--data", m_data, "--language", "zh", "--hidden", "--no-guide"], content, m_data);
        Dev.Boot(
            new(
                "Game",
                AppMode.Headless,
                content,
                m_data,
                Components: [typeof(GameStart).Assembly, typeof(GameBase.SpriteSaveInfo).Assembly, typeof(UISys).Assembly]
            ),
            m_start.Open
        );
        Until<MainLoginUI>(60); // some tests need no more than a game that has started
    }

    public static void Until<W>(float seconds = 10)
        where W : UIWindow => Until(() => UISys.Mgr.CheckWindowValid<W>(true), typeof(W).Name, seconds);

    public static void Until(Func<bool> seen, string what, float seconds = 10)
    {
        if (!Dev.Until(seen, seconds))
            Assert.Fail($"{what}: not within {seconds} s; {string.Join("; ", Dev.Faults)}\n{Dev.Dump()}");
    }

    /// <summary>For what takes minutes and hardly ever asks the server.</summary>
    public static void UntilLater(Func<bool> seen, string what, float seconds)
    {
        for (int frame = 0; !seen(); frame++)
        {
            Assert.True(frame < seconds * 60, $"{what}: not within {seconds} s");
            if (frame % 10 == 0)
                Thread.Sleep(1);
            Dev.Step();
        }
    }

    public static void Click(string target) => Until(() => Dev.Click(target) == null, "click " + target);

    /// <summary>A fight waits while it offers cards: the first one is taken.</summary>
    public static void Fight(Func<bool> seen, string what, float seconds = 10) =>
        Until(
            () =>
            {
                if (UISys.Mgr.CheckWindowValid<NewLevelUpRandomSkillUI>(true))
                    Dev.Click("NewLvUpSkillItem");
                return seen();
            },
            what,
            seconds
        );

    /// <summary>Lets something go wrong on the server's side.</summary>
    public static void Fault(string line) => Play("server " + line);

    public static void Play(params string[] lines)
    {
        string script = Path.GetTempFileName();
        File.WriteAllLines(script, lines);
        Assert.Equal(0, Dev.Play(script));
        File.Delete(script);
    }

    /// <summary>As if the server had sent it.</summary>
    public static void Push(net.IMessage message)
    {
        var bytes = new ProtoBase.PbWriteBuf(1 << 16);
        var packet = ProtoUtil.BuildCSMsg(message);
        packet.Head.Echo = 0; // nobody has asked for it
        Assert.Equal(0, (int)packet.pack(bytes, 0, new()));
        Assert.True(GameClient.Instance.OnRecvData(new(bytes.getBeginPtr()!, bytes.getUsedSize())));
    }

    /// <summary>Hears an event until it is disposed.</summary>
    public static IDisposable Listen(EventId id, Action handler) => Hear(id, handler);

    public static IDisposable Listen<A>(EventId<A> id, Action<A> handler) => Hear(id, handler);

    public static IDisposable Listen<A, B>(EventId<A, B> id, Action<A, B> handler) => Hear(id, handler);

    public static IDisposable Listen<A, B, C>(EventId<A, B, C> id, Action<A, B, C> handler) => Hear(id, handler);

    static Ear Hear(AnyEvent id, Delegate handler)
    {
        GameEvent.Add(id, handler);
        return new Ear(id, handler);
    }

    sealed record Ear(AnyEvent Id, Delegate Handler) : IDisposable
    {
        public void Dispose() => GameEvent.RemoveListener(Id, Handler);
    }

    /// <summary>
    /// From the login window to the hub, with a new role if the account
    /// has none. All that a login asks for is there when this returns.
    /// </summary>
    public static void Enter(string account)
    {
        // a test that failed on its way must not take all others with it
        if (Me != null || !UISys.Mgr.CheckWindowValid<MainLoginUI>(true))
            Leave();
        Click("m_inputUser");
        UISys.Mgr.GetWindow<MainLoginUI>()!.m_accountLogin.m_inputUser.Value = ""; // it remembers who came last
        Dev.Type(account);
        Click("m_btnLogin");
        Click("m_btnStart");
        Until(() => UISys.Mgr.CheckWindowValid<InputRoleNameUI>(true) || UISys.Mgr.CheckWindowValid<GameMainUI>(true), "a role");
        if (UISys.Mgr.CheckWindowValid<InputRoleNameUI>(true))
            Click("m_btnCommit");
        Until<GameMainUI>();
        Until(() => !UISys.Mgr.CheckWindowValid<LoadingUI>(true), "the end of loading");
        Settle();
    }

    /// <summary>
    /// The server answers in order: once it has answered this, it has
    /// answered everything before, and then what the answers led to.
    /// </summary>
    public static void Settle()
    {
        for (int round = 0; round < 2; round++)
        {
            bool answered = false;
            Net.Request(new net.CSHeatBeatReq(), done: _ => answered = true);
            Until(() => answered, "the server's answers");
        }
    }

    public static void Leave()
    {
        DataCenterSys.Instance.AuthMgr.OnPlatformLogout();
        Until<MainLoginUI>();
    }

    public void Dispose()
    {
        Dev.Boot(new("", AppMode.Headless, "", ""), () => { });
        m_start.Dispose();
        try
        {
            Directory.Delete(m_data, recursive: true);
        }
        catch (IOException) { }
    }
}

[CollectionDefinition("game")]
public sealed class GameCollection : ICollectionFixture<GameRun>;
