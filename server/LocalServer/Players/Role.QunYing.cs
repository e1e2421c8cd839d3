namespace LocalServer.Players;

// People whom he has met over a drink.
sealed partial class Role
{
    public Dictionary<uint, int> Cards { get; set; } = [];

    /// <summary>Those of them who help him together.</summary>
    public HashSet<uint> Bonds { get; set; } = [];

    /// <summary>When he last drank for nothing, of each kind of wine.</summary>
    public Dictionary<int, uint> FreeWine { get; set; } = [];
}
