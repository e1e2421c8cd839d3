namespace LocalServer.Players;

sealed partial class Role
{
    public Mount Mount { get; set; } = new();

    /// <summary>Items fed, by soul.</summary>
    public SortedDictionary<int, int> Souls { get; set; } = [];
}

sealed class Mount : Climber
{
    /// <summary>Skills by number, in the order in which they were learnt.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];
    public uint LastSkill { get; set; }
}
