namespace LocalServer.Players;

sealed partial class Role
{
    public SortedDictionary<uint, SealOwned> Seals { get; set; } = [];
    public SortedSet<uint> SealResonances { get; set; } = [];
}

sealed class SealOwned
{
    public uint Level { get; set; } = 1;
    public uint Stage { get; set; } = 1;
    public uint Awakening { get; set; }

    /// <summary>Of the present awakening.</summary>
    public SortedSet<uint> Talents { get; set; } = [];
}
