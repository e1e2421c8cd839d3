namespace LocalServer.Players;

/// <summary>What climbs levels and stages: a mount, or wings.</summary>
class Climber
{
    public uint Stage { get; set; } = 1;
    public uint Level { get; set; }
    public uint Awakening { get; set; }

    /// <summary>Ridden, or worn.</summary>
    public bool IsUsed { get; set; }
}
