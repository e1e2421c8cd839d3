namespace LocalServer.Players;

/// <summary>Who is here, and whose place is still kept.</summary>
sealed class Sessions(Server server)
{
    readonly Dictionary<uint, Player> m_players = [];

    /// <summary>Seconds that a lost client may take to come back and go on where it was.</summary>
    public uint Patience { get; set; } = 3600;

    /// <summary>
    /// The session of an account, shared by its connections. Idle ones are evicted here; their data lies with the accounts.
    /// </summary>
    public Player Of(uint uin)
    {
        lock (m_players)
        {
            uint now = Clock.Now;
            foreach (var (id, other) in m_players)
                if (
                    other.IsAway
                    && other.LastSeen + Patience <= now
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
}
