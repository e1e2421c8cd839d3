namespace LocalServer.Players;

/// <summary>How far the role is in the treasure tower. It begins anew each week.</summary>
sealed class TowerClimb
{
    public int Week { get; set; }
    public uint LastFree { get; set; }
    public int Draws { get; set; }
    public uint Layer { get; set; } = 1;
    public uint LayerDraws { get; set; }

    /// <summary>The grand prize that the player has chosen.</summary>
    public uint Prize { get; set; }
    public HashSet<int> Boxes { get; set; } = [];
}

sealed partial class Role
{
    public TowerClimb Tower { get; set; } = new();
}
