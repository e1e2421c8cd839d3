namespace LocalServer.Players;

/// <summary>A transformation that the role owns.</summary>
sealed class Form
{
    public uint Level { get; set; } = 1;
    public uint Star { get; set; } = 1;

    /// <summary>Levels by position.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];

    /// <summary>Items by slot.</summary>
    public SortedDictionary<uint, uint> Stamps { get; set; } = [];
}

/// <summary>A stamp, and the one that would take its place.</summary>
sealed record Recast(uint Old, uint Offered);

// What the role can turn into.
sealed partial class Role
{
    /// <summary>By type.</summary>
    public SortedDictionary<uint, Form> Forms { get; set; } = [];

    /// <summary>Types taken into battles, by slot from 0.</summary>
    public SortedDictionary<uint, uint> FormLine { get; set; } = [];
    public Recast? Recast { get; set; }
}
