namespace LocalServer.Players;

// Summons at work. Whoever drives them out or helps them changes this at once, however busy their owner is:
// it is written under the lock of People, and lists are replaced, never changed.
sealed partial class Role
{
    public IReadOnlyList<Errand> Errands { get; set; } = [];

    /// <summary>Earnings of helpers that have returned, not yet claimed.</summary>
    public uint ErrandPay { get; set; }

    /// <summary>Places lost to other players, the newest first.</summary>
    public IReadOnlyList<ErrandLoss> ErrandLosses { get; set; } = [];
}

/// <param name="Fight">Power at the time of the claim: a rival must reach it to take the place.</param>
sealed record Errand(uint Place, uint Summon, int Fight, uint Since)
{
    public IReadOnlyList<ulong> Helpers { get; init; } = [];
}

sealed record ErrandLoss(uint Time, ulong Who, uint Place, uint Summon, int Fight);
