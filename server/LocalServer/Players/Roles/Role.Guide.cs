namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>The tasks that lead a new player on come one after the other.</summary>
    public int GuideTasksDone { get; set; }
}
