namespace LocalServer.Players;

// The lone island.
sealed partial class Role
{
    /// <summary>Points of the last run, and of the best one.</summary>
    public int IslandLast { get; set; }
    public int IslandBest { get; set; }
}
