namespace LocalServer.Players;

/// <summary>A league: members, applicants, shared chests and fights.</summary>
sealed class League
{
    public ulong Id { get; set; }
    public string Name { get; set; } = "";
    public string Icon { get; set; } = "";
    public string Notice { get; set; } = "";
    public ulong Founder { get; set; }
    public int Level { get; set; } = 1;
    public uint Exp { get; set; }
    public Dictionary<ulong, Member> Members { get; set; } = [];

    /// <summary>Applicants, and the time of each application.</summary>
    public Dictionary<ulong, uint> Applicants { get; set; } = [];

    /// <summary>Votes against the leader; the first of them becomes the next one.</summary>
    public List<ulong> Against { get; set; } = [];
    public List<Entry> Log { get; set; } = [];
    public Trial Trial { get; set; } = new();
    public List<Maze> Mazes { get; set; } = [];

    /// <summary>The Monday on which they were last cleared.</summary>
    public int MazeWeek { get; set; }

    /// <summary>Unclaimed prizes of the last trial: the league's rank, by role.</summary>
    public Dictionary<ulong, int> Owed { get; set; } = [];

    // ---- the chest that all fill
    public int Day { get; set; }
    public uint ScoreBefore { get; set; }
    public uint Opened { get; set; }
    public uint OpenedInWeek { get; set; }

    public ulong Leader => Members.FirstOrDefault(member => member.Value.Pos == LEAGUE_POS.LEAGUE_POS_LEADER).Key;
    public uint ScoreToday => (uint)Members.Values.Sum(member => member.ScoreOn(Clock.Day));

    public sealed class Member
    {
        public LEAGUE_POS Pos { get; set; } = LEAGUE_POS.LEAGUE_POS_NORMAL;
        public uint Since { get; set; }
        public uint Contributed { get; set; }
        public int Day { get; set; }
        public uint Score { get; set; }
        public uint ScoredAt { get; set; }

        public uint ScoreOn(int day) => Day == day ? Score : 0;
    }

    public sealed record Entry(LEAGUE_LOG_TYPE Type, uint Time, ulong Who, string Other, List<CSBootyAwardItem>? Awards, ulong Damage = 0);

    public void Note(LEAGUE_LOG_TYPE type, ulong who, string other = "", List<CSBootyAwardItem>? awards = null, ulong damage = 0)
    {
        const int most = 32;
        Log.Add(new(type, Clock.Now, who, other, awards, damage));
        if (Log.Count > most)
            Log.RemoveAt(0);
    }

    /// <summary>What was filled yesterday decides on the chest of today; weeks begin on Monday.</summary>
    public void StartDay()
    {
        int today = Clock.Day;
        Day = Math.Min(Day, today); // the clock may have been ahead
        if (Day == today)
            return;
        ScoreBefore = Day == today - 1 ? (uint)Members.Values.Sum(member => member.ScoreOn(Day)) : 0;
        if (Clock.WeekOf(today) != Clock.WeekOf(Day))
            OpenedInWeek = 0;
        (Day, Opened) = (today, 0);
    }
}

/// <summary>All leagues of the world. Some belong to residents, so that nobody finds an empty list.</summary>
sealed class LeagueBook
{
    const string Key = "leagues";

    readonly Accounts m_accounts;
    readonly Dictionary<ulong, League> m_all;

    public LeagueBook(Accounts accounts, IEnumerable<League> first)
    {
        m_accounts = accounts;
        m_all = (accounts.Shared<List<League>>(Key) ?? [.. first]).ToDictionary(league => league.Id);
    }

    public Lock Lock { get; } = new();
    public IEnumerable<League> All => Ever.Where(league => league.Members.Count > 0);

    /// <summary>Also those that everybody has left: whoever has fought for them is still paid.</summary>
    public IEnumerable<League> Ever => m_all.Values;

    public League? Find(ulong id) => m_all.GetValueOrDefault(id) is { Members.Count: > 0 } league ? league : null;

    public League? Of(ulong role) => m_all.Values.FirstOrDefault(league => league.Members.ContainsKey(role));

    public League Add(string name, ulong founder)
    {
        var league = new League
        {
            Id = m_all.Keys.Max() + 1,
            Name = name,
            Founder = founder,
            Day = Clock.Day,
        };
        return m_all[league.Id] = league;
    }

    /// <summary>Forgets those that are left and owe nothing.</summary>
    public void Clear()
    {
        foreach (var league in Ever.Where(one => one.Members.Count + one.Owed.Count + one.Trial.Members.Count == 0).ToArray())
            m_all.Remove(league.Id);
    }

    public void Save() => m_accounts.Share(Key, m_all.Values.ToList());
}
