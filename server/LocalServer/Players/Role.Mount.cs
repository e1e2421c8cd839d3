namespace LocalServer.Players;

// The animal that the role rides.
sealed partial class Role
{
    public Mount Mount { get; set; } = new();
    /// <summary>Items fed, by soul.</summary>
    public SortedDictionary<int, int> Souls { get; set; } = [];
}

sealed class Mount
{
    public uint Stage { get; set; } = 1;
    public uint Level { get; set; }
    public uint Awakening { get; set; }
    public bool IsRidden { get; set; }
    /// <summary>Skills by number, in the order in which they were learnt.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];
    public uint LastSkill { get; set; }
}
