namespace LocalServer.Players;

// Element tokens, seals and constellations.
sealed partial class Role
{
    /// <summary>Levels by element.</summary>
    public SortedDictionary<int, int> Tokens { get; set; } = [];
    public SortedDictionary<uint, SealOwned> Seals { get; set; } = [];
    public SortedSet<uint> SealResonances { get; set; } = [];

    /// <summary>Only those that have been touched.</summary>
    public SortedDictionary<uint, Constellation> Constellations { get; set; } = [];
}

sealed class SealOwned
{
    public uint Level { get; set; } = 1;
    public uint Stage { get; set; } = 1;
    public uint Awakening { get; set; }

    /// <summary>Of the present awakening.</summary>
    public SortedSet<uint> Talents { get; set; } = [];
}

sealed class Constellation
{
    public uint Stage { get; set; } = 1;
    public uint Level { get; set; }

    /// <summary>By hole.</summary>
    public SortedDictionary<int, uint> Stones { get; set; } = [];
}
