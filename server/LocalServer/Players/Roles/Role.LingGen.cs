using System.Text.Json.Serialization;

namespace LocalServer.Players;

// The spirit pool of the role and the five roots that it feeds. The energy lies in the purse.
sealed partial class Role
{
    public Roots Roots { get; set; } = new();
}

sealed class Roots
{
    /// <summary>0 until the function opens.</summary>
    public int Pool { get; set; }

    /// <summary>When energy last came out of it.</summary>
    public uint FlowedAt { get; set; }

    /// <summary>Levels by element.</summary>
    public SortedDictionary<int, int> Levels { get; set; } = [];

    /// <summary>The energy that the client knows of.</summary>
    [JsonIgnore]
    public uint Told { get; set; }
}
