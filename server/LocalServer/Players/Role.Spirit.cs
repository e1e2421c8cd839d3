namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>Those that have come, by their number.</summary>
    public SortedDictionary<int, Spirit> Spirits { get; set; } = [];
    /// <summary>Who follows him into fights; 0: nobody.</summary>
    public int SpiritBeside { get; set; }
}

sealed class Spirit
{
    public uint Level { get; set; } = 1;
    public uint Star { get; set; } = 1;
}
