namespace LocalServer.Players;

// What the role took from its league. The league itself belongs to all its members.
sealed partial class Role
{
    /// <summary>Weekly chests, and the day on which each was last opened.</summary>
    public Dictionary<uint, int> LeagueChests { get; set; } = [];

    /// <summary>The Monday of the week in which he last went into the maze.</summary>
    public int MazeWeek { get; set; }

    /// <summary>Steps bought in that week.</summary>
    public int MazeSteps { get; set; }

    /// <summary>A shop that he has met there, and whether he has looked at it.</summary>
    public uint MazeShopEnd { get; set; }
    public bool HasMazeShopNews { get; set; }
}
