namespace LocalServer.Players;

// Summons at work. Others read and change this, too: lists are replaced, never changed.
sealed partial class Role
{
    public IReadOnlyList<Errand> Errands { get; set; } = [];

    /// <summary>Earned by those who have come back.</summary>
    public uint ErrandPay { get; set; }

    /// <summary>Who has taken places from him, the newest first.</summary>
    public IReadOnlyList<ErrandLoss> ErrandLosses { get; set; } = [];
}

/// <param name="Fight">What he was worth when he came: whoever wants the place has to match it.</param>
sealed record Errand(uint Place, uint Summon, int Fight, uint Since)
{
    public IReadOnlyList<ulong> Helpers { get; init; } = [];
}

sealed record ErrandLoss(uint Time, ulong Who, uint Place, uint Summon, int Fight);
