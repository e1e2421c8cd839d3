namespace LocalServer.Players;

// The martial arts that the role has learnt.
sealed partial class Role
{
    /// <summary>Levels by art.</summary>
    public SortedDictionary<uint, uint> Arts { get; set; } = [];

    /// <summary>The two moves that it takes into fights, by place.</summary>
    public SortedDictionary<byte, uint> Moves { get; set; } = [];
}
