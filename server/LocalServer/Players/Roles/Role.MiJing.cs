namespace LocalServer.Players;

// How far the role has come in the secret realm.
sealed partial class Role
{
    const int KeptDays = 7;

    public uint RealmBest { get; set; }

    /// <summary>The best run of each of the last days. Replaced, never changed.</summary>
    public Dictionary<int, uint> RealmScores { get; set; } = [];

    public void KeepRealmScore(uint score)
    {
        RealmBest = Math.Max(RealmBest, score);
        RealmScores = Best(RealmScores, score);
    }

    /// <summary>The same with today's, if it is better.</summary>
    static Dictionary<int, uint> Best(Dictionary<int, uint> days, uint score) =>
        score > days.GetValueOrDefault(Clock.Day) ? new(days.Where(day => day.Key > Clock.Day - KeptDays)) { [Clock.Day] = score } : days;
}
