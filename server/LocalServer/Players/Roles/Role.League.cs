namespace LocalServer.Players;

// What the role took from its league. The league itself belongs to all its members.
sealed partial class Role
{
    /// <summary>Weekly chests, and the day on which each was last opened.</summary>
    public Dictionary<uint, int> LeagueChests { get; set; } = [];

    /// <summary>Monday of the week of the last maze.</summary>
    public int MazeWeek { get; set; }

    /// <summary>Steps bought in that week.</summary>
    public int MazeSteps { get; set; }

    /// <summary>A shop found there: until when it is open, and whether it was visited.</summary>
    public uint MazeShopEnd { get; set; }
    public bool HasMazeShopNews { get; set; }
}
