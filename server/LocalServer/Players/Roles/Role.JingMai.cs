namespace LocalServer.Players;

// Meridians. Finished ones come before the one in progress.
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
