namespace LocalServer.Players;

/// <summary>What the members of a league have done to the boss of the week.</summary>
sealed class Trial
{
    const int MostBlows = 10;

    /// <summary>The Monday on which it began.</summary>
    public int Since { get; set; }
    public uint Boss { get; set; }
    public Dictionary<ulong, Hits> Members { get; set; } = [];

    /// <summary>The last ones, oldest first.</summary>
    public List<Blow> Blows { get; set; } = [];

    public ulong Damage => Members.Values.Aggregate(0ul, (sum, hits) => sum + hits.Damage);

    public Hits Of(ulong role) => Members.GetValueOrDefault(role) ?? new();

    public void Strike(ulong role, string name, ulong damage)
    {
        var hits = Members.GetValueOrDefault(role) ?? (Members[role] = new());
        (hits.Damage, hits.Best) = (hits.Damage + damage, Math.Max(hits.Best, damage));
        Blows.Add(new(name, damage, Damage));
        if (Blows.Count > MostBlows)
            Blows.RemoveAt(0);
    }

    public sealed class Hits
    {
        public ulong Damage { get; set; }
        public ulong Best { get; set; }
    }

    /// <param name="Sum">Of the whole league by then.</param>
    public sealed record Blow(string Name, ulong Damage, ulong Sum);
}
