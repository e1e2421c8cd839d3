using System.Collections.Concurrent;
using LocalServer.Network;

namespace LocalServer.Players;

/// <summary>A logged-in account. It outlives a lost connection, so that a client that comes back goes on where it was.</summary>
sealed class Player(Server server, uint uin)
{
    const int Remembered = 32;
    const string Here = "seconds here";

    readonly Queue<(uint echo, IMessage answer)> m_answers = [];
    readonly ConcurrentQueue<Action<Role>> m_inbox = [];
    Connection? m_connection;
    uint m_here;

    public Server Server => server;
    public uint Uin => uin;

    /// <summary>Null until the role has entered the world.</summary>
    public Role? Role
    {
        get;
        set
        {
            field = value;
            value?.Guard = Lock;
        }
    }

    /// <summary>The present run of an activity; null while there is none.</summary>
    public CSActivityOpenEntry? RunOf(ActivityType type) => Role is { } role ? Features.Calendar.RunOf(role, server, type) : null;

    /// <summary>Also one that has ended, as long as its page stays.</summary>
    public CSActivityOpenEntry? ShownRunOf(ActivityType type) =>
        Role is { } role ? Features.Calendar.RunOf(role, server, type, lingers: true) : null;

    /// <summary>On how many days of a run he can be there: fewer for who begins to play in its middle.</summary>
    public int DaysOf(ActivityType type) => ShownRunOf(type) is { } run ? Features.Calendar.DaysOf(Role!, run) : int.MaxValue;

    /// <summary>Of what a run brings day by day: nothing is promised for days that he does not have.</summary>
    public IReadOnlyList<T> InDaysOf<T>(ActivityType type, IReadOnlyList<T> all, Func<T, long> day) =>
        DaysOf(type) is var days && all.Any(one => day(one) > days) ? [.. all.Where(one => day(one) <= days)] : all;

    /// <summary>One request of a player is handled at a time.</summary>
    public Lock Lock { get; } = new();
    public bool IsAway => m_connection == null;

    public bool IsAt(Connection connection) => m_connection == connection;

    /// <summary>The login is answered, but the client has not heard yet what each feature keeps for the role.</summary>
    public bool IsArriving { get; set; }

    public uint LastSeen { get; set; }

    /// <summary>Number of the request that is being answered. One that is sent again keeps its number.</summary>
    public uint Asking { get; set; }

    /// <summary>Of the limits and tasks that the client knows.</summary>
    public int Day { get; set; }

    /// <summary>How far the wall clock was from the time since the machine started, when the client last heard of it.</summary>
    public long TimeTold { get; set; }

    /// <summary>A developer wants to meet this after each stage; 0: whatever comes.</summary>
    public int Meets { get; set; }

    /// <summary>A developer wants all fights to have the same luck; 0: each has its own.</summary>
    public int Luck { get; set; }

    /// <summary>The chapter that he wants to begin.</summary>
    public ChapterInfo Asks { get; set; } = new();

    /// <summary>How many functions the client knows to be open.</summary>
    public int FunctionsTold { get; set; }

    /// <summary>The role has changed since they were counted.</summary>
    public bool HasGrown { get; set; }

    /// <summary>When a resident last spoke; 0: it has not heard yet what was said before it came.</summary>
    public uint HeardAt { get; set; }

    /// <summary>Times of the last chat messages, for the rate limit.</summary>
    public Queue<uint> SpokeAt { get; } = [];

    /// <summary>State of the running mini-game, owned by its feature.</summary>
    public object? MiniGame { get; set; }

    /// <summary>When the player last heard what idle hours have brought.</summary>
    public uint IdleTold { get; set; }

    /// <param name="isElsewhere">Another program has logged in: the one before is told why it ends.</param>
    public void Joined(Connection connection, bool isElsewhere = false)
    {
        var old = m_connection;
        m_connection = connection;
        connection.Player = this;
        if (old == null)
            m_here = Clock.Now;
        if (old == null || old == connection)
            return;
        if (isElsewhere)
            old.Dismiss();
        else
            old.Close();
    }

    /// <summary>A client that hears nothing asks again with the same number: it gets the same answer, and nothing happens twice.</summary>
    public IMessage? AnswerTo(uint echo)
    {
        foreach (var (known, answer) in m_answers)
            if (known == echo)
                return answer;
        return null;
    }

    public void Remember(uint echo, IMessage answer)
    {
        if (m_answers.Count == Remembered)
            m_answers.Dequeue();
        m_answers.Enqueue((echo, answer));
    }

    public void ForgetAnswers() => m_answers.Clear();

    public void Left(Connection connection)
    {
        lock (Lock)
        {
            if (m_connection != connection)
                return;
            SecondsHere();
            if (Role is { } role)
                server.Accounts.Save(role); // the window may have been closed, and the world with it
            m_connection = null;
            LastSeen = Clock.Now;
        }
        if (Role is { } gone)
            server.Game.Notice(server, gone);
        EmptyInbox();
    }

    /// <summary>Online time of today.</summary>
    public long SecondsHere()
    {
        if (Role is not { } role)
            return 0;
        // his next request begins the new day, and settles the old one first
        if (Day != Clock.Day)
            return 0;
        uint from = Math.Max(m_here, Clock.BeginOf(Clock.Day)),
            now = Clock.Now;
        m_here = now;
        if (!IsAway && now > from)
            role.Counts.Add(Here, now - from);
        return role.Counts.Today(Here);
    }

    /// <summary>Online time of the last day, to its midnight if he stayed up.</summary>
    public long SecondsOn(int day) =>
        Role!.Counts.On(day, Here) + (IsAway ? 0 : Math.Max(0, (long)Clock.BeginOf(day + 1) - Math.Max(m_here, Clock.BeginOf(day))));

    /// <summary>Changes the role from any thread: at once when its lock is free, else at the end of the running request.</summary>
    public void Do(Action<Role> what)
    {
        if (!Lock.IsHeldByCurrentThread)
            server.Accounts.Share(); // somebody else's request
        m_inbox.Enqueue(what);
        EmptyInbox();
    }

    /// <summary>Runs queued changes. It never waits for a lock, so two players who change each other cannot deadlock.</summary>
    public void EmptyInbox()
    {
        while (!m_inbox.IsEmpty && Lock.TryEnter())
            try
            {
                while (m_inbox.TryDequeue(out var what))
                    if ((Role ?? server.Accounts.RoleOf(uin)) is { } role)
                    {
                        role.Counts.IsByOthers = true;
                        try
                        {
                            what(role);
                        }
                        finally
                        {
                            role.Counts.IsByOthers = false;
                        }
                        server.Accounts.Save(role);
                    }
            }
            finally
            {
                Lock.Exit();
            }
    }

    /// <summary>As he is now, also when he has just left the world.</summary>
    public void Keep()
    {
        if ((Role ?? server.Accounts.RoleOf(uin)) is not { } role)
            return;
        if (role.Run?.Party != null)
            server.Accounts.Share(); // his partners are in the same fight
        server.Accounts.Write(role);
    }

    /// <summary>The disk has refused what the last request has changed. What others have done to him meanwhile stays.</summary>
    public void Undo(bool wasIn)
    {
        for (bool isDone = false; !isDone; )
        {
            EmptyInbox();
            lock (server.People.Lock)
                if (isDone = m_inbox.IsEmpty)
                    server.Accounts.Undo(uin);
        }
        if (!wasIn)
            Leave();
    }

    /// <summary>Leaves the world, not the account.</summary>
    public void Leave() => (Role, IsArriving) = (null, false);

    public void Push(IMessage message) => m_connection?.Send(message);

    /// <summary>
    /// Tells what all players hear alike, such as the settings of
    /// an event: it is made and packed once a day for all of them.
    /// </summary>
    /// <param name="of">Where there are several to choose from: which one this is.</param>
    public void PushShared<T>(Func<T> make, long of = 0)
        where T : class, IMessage => m_connection?.Send(server.Notices.Find(make, of));

    /// <summary>Tells many the same: it is packed once.</summary>
    public static void PushAll(IEnumerable<Player> players, IMessage message)
    {
        byte[]? packet = null;
        foreach (var player in players)
            player.m_connection?.Send(packet ??= Connection.Pack(message));
    }

    /// <summary>Keeps the role and tells the client all that has changed.</summary>
    public void PushChanges()
    {
        if (Role is not { } role)
            return;
        var strength = new Attributes(role, server.Tables);
        Show(role, strength);
        foreach (var type in role.ChangedMoney)
            if (Features.RoleBlocks.PushMoney(type, role.Held(type)) is { } message)
                Push(message);
        role.ChangedMoney.Clear();
        Push(Features.RoleBlocks.PushChanges(role, strength));
        try
        {
            server.Game.Change(this);
        }
        finally
        {
            server.Accounts.Save(role); // once: events count what he has done, and others look at that
        }
    }

    /// <summary>Keeps the role, and a picture of it for the others.</summary>
    public void Save()
    {
        if (Role is { } role)
            Save(role, new Attributes(role, server.Tables));
    }

    /// <param name="strength">Of the role as it is now.</param>
    public void Save(Role role, Attributes strength)
    {
        Show(role, strength);
        server.Accounts.Save(role);
    }

    /// <summary>A picture for the others, of the role as it is now.</summary>
    public void Show(Role role, Attributes strength)
    {
        role.LastLogoutTime = Clock.Now; // few say goodbye
        role.Picture = Features.RoleBlocks.Show(role, server.Tables, strength);
    }
}
