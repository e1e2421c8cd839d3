using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>What the features make up together: each hands in what it opens, answers, sells, ranks and owes, and hears of players.</summary>
sealed class Game
{
    public delegate void Handler(Player player, IMessage request, Action<IMessage> reply);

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

    /// <summary>By the type of the request.</summary>
    public Dictionary<Type, Handler> Handlers { get; } = [];

    /// <summary>Answers a request. What it pushes leaves before its answer.</summary>
    public void On<Q, R>(Func<Player, Q, R?> answer)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, new() =>
        Handlers[typeof(Q)] = (player, request, reply) =>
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
        where Q : class, IMessage => Handlers[typeof(Q)] = (player, request, reply) => answer(player, (Q)request, reply);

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

    /// <summary>Tells what has followed from a change of the role.</summary>
    public event Action<Player>? Changed;

    /// <summary>Tells how far tasks have come, after a change of what they count: deeds, levels, chapters.</summary>
    public event Action<Player>? Progressed;

    public void Change(Player player)
    {
        Changed?.Invoke(player);
        if (player.Role?.HasNewDeeds() == true)
            Progressed?.Invoke(player);
    }

    /// <summary>Tells what has followed from a request, once its answer is out.</summary>
    public event Action<Player>? Answered;

    public void AfterAnswer(Player player) => Answered?.Invoke(player);

    /// <summary>Raised when a player starts a chapter, so that queues and invitations elsewhere drop him.</summary>
    public event Action<Player>? SetOut;

    public void SendOut(Player player) => SetOut?.Invoke(player);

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
}
