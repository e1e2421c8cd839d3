namespace LocalServer.Players;

/// <summary>A team before a shared fight. The first member leads.</summary>
sealed class Team(ulong leader, ChapterInfo goal)
{
    public List<ulong> Members { get; } = [leader];
    public HashSet<ulong> Invited { get; } = [];

    /// <summary>Open to all after a public call for partners.</summary>
    public bool IsOpen { get; set; }
    public ChapterInfo Goal { get; set; } = goal;
    public ulong Leader => Members[0];
}

/// <summary>All teams of one kind, for as long as the world runs. Everybody is in one of them at most.</summary>
/// <param name="places">How many make a whole team.</param>
sealed class TeamBook(int places)
{
    readonly Dictionary<ulong, Team> m_of = [];

    /// <summary>Held while teams are read or changed.</summary>
    public Lock Lock { get; } = new();

    public Team? Of(ulong role) => m_of.GetValueOrDefault(role);

    public bool IsFull(Team team) => team.Members.Count >= places;

    /// <summary>The player's present team, or a new one.</summary>
    public Team Found(ulong leader, ChapterInfo goal)
    {
        if (!m_of.TryGetValue(leader, out var team))
            m_of[leader] = team = new(leader, goal);
        return team;
    }

    /// <summary>Joins by invitation or after a public call; else false.</summary>
    public bool Join(Team team, ulong role)
    {
        if (Of(role) != null || IsFull(team) || !team.IsOpen && !team.Invited.Contains(role))
            return false;
        team.Invited.Remove(role);
        team.Members.Add(role);
        m_of[role] = team;
        return true;
    }

    /// <summary>Leaves; the next member leads.</summary>
    /// <returns>The team left.</returns>
    public Team? Leave(ulong role)
    {
        if (!m_of.Remove(role, out var team))
            return null;
        team.Members.Remove(role);
        return team;
    }
}
