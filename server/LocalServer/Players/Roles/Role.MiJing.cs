namespace LocalServer.Players;

// How far the role has come in the secret realm.
sealed partial class Role
{
    const int KeptDays = 7;

    public uint RealmBest { get; set; }

    /// <summary>The best run of each of the last days. Replaced, never changed.</summary>
    public Dictionary<int, uint> RealmScores { get; set; } = [];

    /// <summary>When it ended.</summary>
    public Dictionary<int, uint> RealmScoredAt { get; set; } = [];

    public void KeepRealmScore(uint score)
    {
        RealmBest = Math.Max(RealmBest, score);
        (RealmScores, RealmScoredAt) = Best(RealmScores, RealmScoredAt, score);
    }

    /// <summary>The same with today's, if it is better.</summary>
    static (Dictionary<int, uint>, Dictionary<int, uint>) Best(Dictionary<int, uint> days, Dictionary<int, uint> times, uint score)
    {
        return score > days.GetValueOrDefault(Clock.Day) ? (With(days, score), With(times, Clock.Now)) : (days, times);

        static Dictionary<int, uint> With(Dictionary<int, uint> days, uint today) =>
            new(days.Where(day => day.Key > Clock.Day - KeptDays)) { [Clock.Day] = today };
    }
}
