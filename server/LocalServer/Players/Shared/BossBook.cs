namespace LocalServer.Players;

/// <summary>State of the world boss: health, ranking, open prizes.</summary>
sealed class BossBook(Accounts accounts)
{
    const string Key = "world boss";

    public Lock Lock { get; } = new();
    public SharedBoss Now { get; set; } = accounts.Shared<SharedBoss>(Key) ?? new();

    public void Save() => accounts.Share(Key, Now);
}

/// <summary>What it was when it woke, and what each player has done to it. Residents strike by the clock.</summary>
sealed class SharedBoss
{
    public uint Since { get; set; }
    public uint Ends { get; set; }
    public int Boss { get; set; }

    /// <summary>What the strongest hero of that day does in one fight.</summary>
    public long Measure { get; set; }
    public Dictionary<ulong, long> Harm { get; set; } = [];

    /// <summary>Its places are counted. They are shown until the next one wakes.</summary>
    public bool IsSettled { get; set; }

    /// <summary>Unclaimed prizes of the last round, by role: rank and last stage beaten.</summary>
    public Dictionary<ulong, Prize> Owed { get; set; } = [];

    public sealed record Prize(int Place, int Stage);
}
