namespace LocalServer.Players;

// Tokens of the five elements.
sealed partial class Role
{
    /// <summary>Levels by element.</summary>
    public SortedDictionary<int, int> Tokens { get; set; } = [];
}
