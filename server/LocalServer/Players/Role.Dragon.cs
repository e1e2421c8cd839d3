using System.Text.Json.Serialization;

namespace LocalServer.Players;

// The dragon that sleeps in him, what it wears and can do.
sealed partial class Role
{
    public DragonSoul Dragon { get; set; } = new();
}

sealed class DragonSoul
{
    public uint Level { get; set; } = 1;
    public List<Piece> Pieces { get; set; } = [];
    public uint LastGid { get; set; }
    public SortedDictionary<int, int> Skills { get; set; } = [];
    /// <summary>In the order in which they are called.</summary>
    public List<int> Carried { get; set; } = [];
    public SortedSet<uint> TasksDrawn { get; set; } = [];

    /// <summary>Pieces that the client has not heard of yet.</summary>
    [JsonIgnore] public HashSet<uint> Changed { get; } = [];
}
