namespace LocalServer.Players;

// Dragon soul: level, gear and skills.
sealed partial class Role
{
    public DragonSoul Dragon { get; set; } = new();
}

sealed class DragonSoul : PieceBag
{
    public uint Level { get; set; } = 1;
    public SortedDictionary<int, int> Skills { get; set; } = [];

    /// <summary>In the order in which they are called.</summary>
    public List<int> Carried { get; set; } = [];
    public SortedSet<uint> TasksDrawn { get; set; } = [];
}
