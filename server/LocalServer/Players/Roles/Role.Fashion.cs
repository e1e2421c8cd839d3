namespace LocalServer.Players;

sealed class Fashion
{
    public byte Star { get; set; } = 1;
    public bool IsWorn { get; set; }
}

// What the role has in its wardrobe.
sealed partial class Role
{
    public SortedDictionary<uint, Fashion> Wardrobe { get; set; } = [];

    /// <summary>Levels of fates: of fashions that belong together.</summary>
    public SortedDictionary<uint, byte> Fates { get; set; } = [];
}
