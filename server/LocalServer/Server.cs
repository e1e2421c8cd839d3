using LocalServer.Features;
using LocalServer.Http;
using LocalServer.Network;
using LocalServer.Players;
using LocalServer.Relay;

namespace LocalServer;

/// <summary>The game's world for one machine: web services and game server, on loopback only.</summary>
sealed class Server : IDisposable
{
    readonly WebServices m_web;
    readonly GameListener m_listener;
    readonly Lazy<Task> m_rehearsal;
    string? m_encryptKey;

    public Server(Options options)
    {
        Clock.Share();
        OwnFolder.Create(options.Data);
        Options = options;
        Secret = new WorldSecret(options.Word == "" ? WorldSecret.NewWord() : options.Word);
        // what the players' own games have: first what this world hands out, then what an earlier one has
        var content = new ContentFiles(
            options.Content,
            options.Updates == "" ? "" : Path.Combine(options.Updates, "ab"),
            options.Downloaded
        );
        Tables = new Tables(content, options.English);
        Authored = new Authored(options.English);
        Accounts = new Accounts(Path.Combine(options.Data, "world.db"));
        Clock.GoOn(Accounts.Roles().Select(role => role.Counts.Day).Append(Clock.Day).Max());
        People = new People(Accounts, Authored.List<Role>("Residents"));
        Leagues = new LeagueBook(Accounts, Authored.List<League>("Leagues"));
        Boss = new BossBook(Accounts);
        new BattleHost(content).Register();
        BattleCore.BattleGmMgr.IsOpen = options.Developers == "*";
        Sessions = new Sessions(this);
        Router = new Router(this);
        foreach (var register in Feature.All)
            register(Game);
        m_listener = new GameListener(this, options.Port == 0 ? 0 : options.Port + 1);
        Rooms = new Rooms(options.Port == 0 ? 0 : options.Port + 1, Secret);
        m_web = new WebServices(this, options.Port);
        Faults = new Faults(m_listener, Rooms, Accounts);
        m_rehearsal = new(() => Task.Run(() => Login.Rehearse(Tables)));
    }

    public Options Options { get; }

    /// <summary>Who does not know it is answered on no port.</summary>
    public WorldSecret Secret { get; }
    public Tables Tables { get; }
    public Authored Authored { get; }
    public Accounts Accounts { get; }
    public People People { get; }
    public LeagueBook Leagues { get; }
    public BossBook Boss { get; }
    public Orders Orders { get; } = new();
    public Rooms Rooms { get; }
    public TeamBook Teams { get; } = Features.Teams.NewBook();

    /// <summary>Who is in one can neither set out for a chapter nor be taken along.</summary>
    public Duels Duels { get; } = new();
    public Game Game { get; } = new();
    public Sessions Sessions { get; }
    public Router Router { get; }
    public Notices Notices { get; } = new();
    public Faults Faults { get; }
    public string Address => m_web.Address;
    public int GamePort => m_listener.Port;

    /// <summary>Null unless this role is being played now.</summary>
    public Player? PlayerOf(ulong role) => Accounts.RoleById(role) is { } known ? Sessions.Present(known.Uin) : null;

    /// <summary>Changes another player's role under that role's lock and saves it. "tell" notifies its client.</summary>
    public void Change(Role other, Action<Role> what, Action<Player>? tell = null)
    {
        if (other.Uin == 0)
        {
            what(other); // residents have no player, and are not kept
            return;
        }
        var player = Sessions.Of(other.Uin);
        player.Do(role =>
        {
            what(role);
            if (player is { IsAway: false, Role: not null })
                tell?.Invoke(player);
        });
    }

    /// <summary>
    /// For what several want of him, such as his seat: whoever takes it changes it at once, under a lock that all of them share, however
    /// busy he is. This saves it and notifies his client.
    /// </summary>
    public void Keep(Role other, Action<Player>? tell = null) => Change(other, _ => { }, tell);

    /// <summary>The connection key of the frames, made of the secret and of the key in the platform configuration.</summary>
    public string EncryptKey => m_encryptKey ??= Secret.FrameKey(Tables.EncryptKey);

    /// <summary>Once, beside all else. What fails here fails again for the first player, and is told then.</summary>
    public void Rehearse() => _ = m_rehearsal.Value;

    public void Start()
    {
        m_listener.Start();
        m_web.Start();
    }

    public void Dispose()
    {
        m_web.Dispose();
        Rooms.Dispose();
        m_listener.Dispose();
        Accounts.Dispose();
    }
}
