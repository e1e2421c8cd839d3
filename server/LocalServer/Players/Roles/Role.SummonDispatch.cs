using System.Text.Json.Serialization;

namespace LocalServer.Players;

// Summons at work. Others read and change this, too: lists are replaced, never changed.
sealed partial class Role
{
    public IReadOnlyList<Errand> Errands { get; set; } = [];

    /// <summary>Somebody has driven them out while he was busy: their places are taken.</summary>
    [JsonIgnore]
    public IReadOnlyList<Errand> ErrandsLost { get; set; } = [];

    /// <summary>Earnings of helpers that have returned, not yet claimed.</summary>
    public uint ErrandPay { get; set; }

    /// <summary>Places lost to other players, the newest first.</summary>
    public IReadOnlyList<ErrandLoss> ErrandLosses { get; set; } = [];
}

/// <param name="Fight">Power at the time of the claim: a rival must reach it to take the place.</param>
sealed record Errand(uint Place, uint Summon, int Fight, uint Since)
{
    public IReadOnlyList<ulong> Helpers { get; init; } = [];

    /// <summary>Though it has been paid, or helped, meanwhile.</summary>
    public bool IsSame(Errand other) => (Place, Summon) == (other.Place, other.Summon);
}

sealed record ErrandLoss(uint Time, ulong Who, uint Place, uint Summon, int Fight);
