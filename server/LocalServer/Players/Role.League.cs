namespace LocalServer.Players;

// What the role took from its league. The league itself belongs to all its members.
sealed partial class Role
{
    /// <summary>Weekly chests, and the day on which each was last opened.</summary>
    public Dictionary<uint, int> LeagueChests { get; set; } = [];
}
