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
        if (score > RealmScores.GetValueOrDefault(Clock.Day)) RealmScores = new(RealmScores.Where(day => day.Key > Clock.Day - KeptDays)) { [Clock.Day] = score };
    }
}
