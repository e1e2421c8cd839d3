using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Network;

/// <summary>Routes each request to the handler of its feature.</summary>
sealed class Router
{
    static readonly string[] s_questions =
    [
        "DataReq",
        "CfgReq",
        "InfoReq",
        "DetailReq",
        "RecordReq",
        "RefreshLeagueListReq",
        "RefreshMazeRoomListReq",
    ];

    delegate void Handler(Player player, IMessage request, Action<IMessage> reply);

    readonly Dictionary<Type, Handler> m_handlers = [];
    readonly Dictionary<uint, Player> m_players = [];

    /// <summary>Half of the processors stay free for answers.</summary>
    readonly SemaphoreSlim m_arrivals = new(Math.Max(1, Environment.ProcessorCount / 2));

    /// <summary>Functions with a handler. All others stay closed, whatever their table rows say.</summary>
    public HashSet<FuncType> Functions { get; } = [];

    /// <summary>For functions whose windows exist. When each opens for a role stands in its table.</summary>
    public void Open(params ReadOnlySpan<FuncType> functions)
    {
        foreach (var function in functions)
            Functions.Add(function);
    }

    /// <summary>Timed activities with a handler. The calendar leaves out all others.</summary>
    public HashSet<ActivityType> Activities { get; } = [];

    public void Open(params ReadOnlySpan<ActivityType> activities)
    {
        foreach (var activity in activities)
            Activities.Add(activity);
    }

    /// <summary>Receivers of souls: the level that limits them, and the limit for awakened souls where it differs.</summary>
    public Dictionary<ResSoulType, (Func<Role, uint> Level, Func<Tables, Role, uint?>? Awakened)> Souls { get; } = [];

    /// <summary>By the kind of the goods, where more belongs to them than a price and a limit.</summary>
    public Dictionary<int, Sale> Sales { get; } = [];

    /// <summary>One-time items that a role has used already: shops do not offer them again.</summary>
    public List<Func<Role, Tables, IEnumerable<uint>>> Spent { get; } = [];

    /// <summary>What people are ranked by on a day. Null: not ranked.</summary>
    public Dictionary<CSRankIDCommonList, Func<Role, Tables, int, Standing?>> Ranks { get; } = [];

    /// <summary>Lists that pay when they are over: the day for which a role has not been paid yet; 0: none.</summary>
    public Dictionary<CSRankIDCommonList, Func<Role, Tables, int>> Unpaid { get; } = [];

    /// <summary>Battle modes outside the story, by chapter type.</summary>
    public Dictionary<ChapterType, Mode> Modes { get; } = [];

    /// <summary>Chapters outside the story that teams can go to, and whether one is open to a role.</summary>
    public Dictionary<ChapterType, Func<Role, Server, ChapterInfo, bool>> TeamGoals { get; } = [];

    /// <summary>Who is in one can neither set out for a chapter nor be taken along.</summary>
    public Duels Duels { get; } = new();

    /// <summary>What passes grant, in parts of ten thousand.</summary>
    public List<Func<Role, Server, IEnumerable<KeyValuePair<PrivilegeType, uint>>>> Privileges { get; } = [];

    /// <summary>What a run of an activity owes, whatever its window asks. See Leftovers.</summary>
    public Dictionary<ActivityType, Debts> Debts { get; } = [];

    /// <summary>What a day owes: who finished something and went to bed finds it in a letter.</summary>
    public List<Func<Player, int, IEnumerable<Claim>>> DayDebts { get; } = [];

    /// <param name="claims">Those of a day that has passed.</param>
    public void OweDay(Func<Player, int, IEnumerable<Claim>> claims) => DayDebts.Add(claims);

    /// <param name="take">Takes what somebody has earned and not fetched, and says what it was.</param>
    public void Owe(ActivityType type, Func<Player, Tally, IEnumerable<CSBootyAwardItem>> take) =>
        Owe(type, take, (role, server) => Calendar.RunOf(role, server, type, lingers: true));

    /// <param name="run">For what the calendar does not know.</param>
    public void Owe(
        ActivityType type,
        Func<Player, Tally, IEnumerable<CSBootyAwardItem>> take,
        Func<Role, Server, CSActivityOpenEntry?> run
    )
    {
        if (!Debts.TryGetValue(type, out var debts))
            Debts[type] = debts = new(run, []);
        debts.Take.Add(take);
    }

    /// <summary>Tells a role that has just entered the world what each feature keeps for it.</summary>
    public event Action<Player>? Entered;

    /// <summary>Tells what has followed from a change of the role.</summary>
    public event Action<Player>? Changed;

    /// <summary>For whoever has stayed: tells what clients ask for by themselves at a login.</summary>
    public event Action<Player>? DayBegan;

    /// <summary>After a login, after a lost connection, and when a new day begins.</summary>
    public void Enter(Player player)
    {
        bool arrives = player.IsArriving,
            staysUp = !arrives && player.Day != Clock.Day;
        player.IsArriving = false;
        player.Day = Clock.Day;
        player.Role?.BeginAnew();
        if (player.Role != null)
        {
            Rankings.Close(player.Server);
            if (arrives)
                Mail.JoinOld(player); // his client holds no letters yet
            Leftovers.Send(player);
        }
        Entered?.Invoke(player);
        if (staysUp)
            DayBegan?.Invoke(player);
        if (player.Role is { } role)
        {
            Notice(player.Server, role);
            player.Server.Accounts.Save(role); // what was told has been counted and drawn meanwhile
        }
    }

    /// <summary>Tells how far tasks have come, after a change of what they count: deeds, levels, chapters.</summary>
    public event Action<Player>? Progressed;

    public void Change(Player player)
    {
        Changed?.Invoke(player);
        if (player.Role?.HasNewDeeds() == true)
            Progressed?.Invoke(player);
    }

    /// <summary>The program was closed: one that starts anew does not know what the player was about to do.</summary>
    public event Action<Player>? Closed;

    public void Close(Player player)
    {
        var role = player.Role;
        if (role != null)
            Closed?.Invoke(player);
        player.Leave();
        if (role != null && !player.IsAway)
            Notice(player.Server, role);
    }

    /// <summary>Others see him otherwise: he has come, has gone, or has another name.</summary>
    public event Action<Server, Role>? Noticed;

    public void Notice(Server server, Role role) => Noticed?.Invoke(server, role);

    /// <summary>Raised when a player starts a chapter, so that queues and invitations elsewhere drop him.</summary>
    public event Action<Player>? SetOut;

    public void Leave(Player player) => SetOut?.Invoke(player);

    /// <summary>Tells what has followed from a request, once its answer is out.</summary>
    public event Action<Player>? Answered;

    /// <summary>Seconds that a lost client may take to come back and go on where it was.</summary>
    public uint SessionPatience { get; set; } = 3600;

    /// <summary>Answers a request. What it pushes leaves before its answer.</summary>
    public void On<Q, R>(Func<Player, Q, R?> answer)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, new() =>
        m_handlers[typeof(Q)] = (player, request, reply) =>
        {
            if (answer(player, (Q)request) is { } message)
                reply(message);
        };

    /// <summary>
    /// A rule of the game: it refuses, or changes the role and fills the reply. All that has changed is kept and told
    /// before the reply.
    /// </summary>
    /// <param name="tell">Sends what the role's own data does not hold.</param>
    public void Rule<Q, R>(Func<Player, Role, Q, R, Refusal> rule, Action<Player>? tell = null)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        On<Q, R>(
            (player, request) =>
            {
                var reply = new R();
                var refusal =
                    player.Server.Accounts.Refuses ? Refusal.NotKept
                    : player.Role is { } role ? rule(player, role, request, reply)
                    : Refusal.WrongState;
                if (refusal == Refusal.None)
                {
                    tell?.Invoke(player);
                    player.PushChanges();
                }
                reply.Result.Ret = (int)refusal;
                return reply;
            }
        );

    /// <summary>Pays what was reached: name what was asked for, be it one thing or all of a list.</summary>
    public void Claim<Q, R>(Func<Player, Q, IEnumerable<Claim>> which, Action<Player>? tell = null)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new() =>
        Rule<Q, R>((player, role, q, reply) => Features.Claim.Take(player, role.Counts, which(player, q), reply), tell);

    /// <summary>For requests with another road than push and reply.</summary>
    public void On<Q>(Action<Player, Q, Action<IMessage>> answer)
        where Q : class, IMessage => m_handlers[typeof(Q)] = (player, request, reply) => answer(player, (Q)request, reply);

    /// <summary>
    /// The session of an account, shared by its connections. Idle ones are evicted here; their data lies with the accounts.
    /// </summary>
    public Player PlayerOf(Server server, uint uin)
    {
        lock (m_players)
        {
            uint now = Clock.Now;
            foreach (var (id, other) in m_players)
                if (
                    other.IsAway
                    && other.LastSeen + SessionPatience <= now
                    && server.Accounts.RoleOf(id)?.Run?.Party == null // his partners know him by it
                )
                    m_players.Remove(id);
            if (!m_players.TryGetValue(uin, out var player))
                m_players[uin] = player = new Player(server, uin);
            player.LastSeen = now;
            return player;
        }
    }

    /// <summary>The session of an account that is online, else null.</summary>
    public Player? Present(uint uin)
    {
        lock (m_players)
            return m_players.GetValueOrDefault(uin) is { IsAway: false, Role: not null } player ? player : null;
    }

    /// <summary>All online sessions.</summary>
    public Player[] AllPresent()
    {
        lock (m_players)
            return [.. m_players.Values.Where(player => player is { IsAway: false, Role: not null })];
    }

    /// <summary>False ends the connection.</summary>
    public bool Handle(Server server, Connection connection, IMessage request, uint echo)
    {
        if (request is CSActLoginReq login)
        {
            Login.Enter(server, connection, login, echo);
            return true;
        }
        if (connection.Player is not { } player)
            return false;
        lock (player.Lock)
        {
            if (!player.IsAt(connection))
                return false;
            if (player.AnswerTo(echo) is { } before)
            {
                connection.Send(before, echo);
                return true;
            }
            player.Asking = echo;
            player.Role?.ForgetFuture(Clock.Now, Clock.Day);
            bool wasIn = player.Role != null;
            int day = player.Day;
            IMessage? answer = null;
            using var outbox = Outbox.Open(player);
            try
            {
                Login.KeepDay(player);
                Answer(player, request, reply =>
                {
                    player.Remember(echo, answer = reply);
                    connection.Send(reply, echo);
                });
                if (!player.IsArriving)
                    Answered?.Invoke(player);
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                // one faulty rule must not take the world with it; the client's request runs out of time
                Console.Error.WriteLine($"{request.GetType().Name}: {e}");
            }
            var kept = outbox.Close(isPromise: true);
            if (kept != null || player.IsArriving)
                connection.Settling = Settle(kept);

            async Task Settle(Task<bool>? kept)
            {
                if (kept == null || await kept)
                {
                    if (player.IsArriving)
                        await Arrive(player, connection);
                    return;
                }
                lock (player.Lock)
                {
                    player.Undo(wasIn);
                    player.Day = day; // its midnight is undone, too
                    player.ForgetAnswers();
                    if (answer != null)
                        connection.Send(Refused(request, answer), echo);
                }
            }
        }
        player.EmptyInbox();
        return true;
    }

    /// <summary>
    /// The second half of a login: the client loads its hub meanwhile, and its next request waits.
    /// When hundreds come together, all have their answers before most of them are told the rest.
    /// </summary>
    async Task Arrive(Player player, Connection connection)
    {
        Task<bool>? kept;
        await m_arrivals.WaitAsync();
        try
        {
            await Task.Yield();
            kept = TellAll(player, connection);
        }
        finally
        {
            m_arrivals.Release();
        }
        player.EmptyInbox();
        if (kept == null || await kept)
            return;
        // nothing was told: the client begins anew once the disk writes again
        lock (player.Lock)
            if (player.IsAt(connection))
                player.Undo(wasIn: false);
        connection.Close();
    }

    /// <returns>The transaction that it waits for, if any.</returns>
    Task<bool>? TellAll(Player player, Connection connection)
    {
        lock (player.Lock)
        {
            if (!player.IsArriving || !player.IsAt(connection))
                return null; // a later connection is told instead
            using var outbox = Outbox.Open(player);
            try
            {
                Enter(player);
                Chapters.TellOpenChapter(player);
                Answered?.Invoke(player);
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Console.Error.WriteLine($"login: {e}");
            }
            return outbox.Close(isPromise: true);
        }
    }

    /// <summary>What was granted is taken back. Answers that cannot refuse promise nothing, either.</summary>
    static IMessage Refused(IMessage request, IMessage answer)
    {
        if (answer is CSMailGetAllAttachRes)
            return Mail.RefuseAll();
        if (answer is not IResult { Result.Ret: 0 } || request is not IRequest asks)
            return answer;
        var refusal = asks.NewReply();
        refusal.create();
        ((IResult)refusal).Result.Ret = (int)Refusal.NotKept;
        return refusal;
    }

    static bool OnlyAsks(IMessage request) => s_questions.Any(request.GetType().Name.EndsWith);

    void Answer(Player player, IMessage request, Action<IMessage> reply)
    {
        if (m_handlers.TryGetValue(request.GetType(), out var handler))
        {
            handler(player, request, reply);
            return;
        }
        if (request is not IRequest asks)
            return;
        var answer = asks.NewReply();
        answer.create();
        // a command without a handler must fail, or the client would book a prize or a price; a query gets an empty answer
        if (answer is IResult granted && !OnlyAsks(request))
            granted.Result.Ret = (int)Refusal.NobodyThere;
        reply(answer);
    }
}
