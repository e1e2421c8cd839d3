using System.Text.Json.Serialization;

namespace LocalServer.Players;

// The second set of gear, in a bag of its own.
sealed partial class Role
{
    public SacredBag Sacred { get; set; } = new();
}

sealed class SacredBag : PieceBag
{
    /// <summary>What the client believes to be worn.</summary>
    [JsonIgnore]
    public HashSet<uint> LastWorn { get; set; } = [];
}
