namespace LocalServer.Players;

// The wine house: guests and their bonds.
sealed partial class Role
{
    public Dictionary<uint, int> Cards { get; set; } = [];

    /// <summary>Active bonds.</summary>
    public HashSet<uint> Bonds { get; set; } = [];

    /// <summary>Time of the last free cup, by kind of wine.</summary>
    public Dictionary<int, uint> FreeWine { get; set; } = [];
}
