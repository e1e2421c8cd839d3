namespace LocalServer.Players;

/// <summary>A summoned helper.</summary>
sealed class Summon
{
    public uint Level { get; set; } = 1;

    /// <summary>Levels by kind.</summary>
    public SortedDictionary<uint, uint> Vows { get; set; } = [];

    /// <summary>The active vow; 0: none.</summary>
    public uint Vow { get; set; }

    /// <summary>Levels by kind.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];
}

sealed class Furnace
{
    public uint Level { get; set; } = 1;

    /// <summary>Until then its fire is counted.</summary>
    public uint LitAt { get; set; }
}

sealed partial class Role
{
    public Furnace Furnace { get; set; } = new();
    public SortedDictionary<uint, Summon> Summons { get; set; } = [];

    /// <summary>Order of the calls in a fight, by slot from 0.</summary>
    public SortedDictionary<int, uint> SummonLine { get; set; } = [];
}
