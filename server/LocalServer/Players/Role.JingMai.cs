namespace LocalServer.Players;

// What flows in him. Those that are full come before the one that is being opened.
sealed partial class Role
{
    public SortedDictionary<uint, Meridian> Meridians { get; set; } = new() { [1] = new() };
}

sealed class Meridian
{
    public uint Level { get; set; } = 1;
    public uint Exp { get; set; }

    /// <summary>Only a full one goes on by these.</summary>
    public uint Extra { get; set; }
}
