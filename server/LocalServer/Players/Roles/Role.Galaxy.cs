namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>Only those that have been touched.</summary>
    public SortedDictionary<uint, Constellation> Constellations { get; set; } = [];
}

sealed class Constellation
{
    public uint Stage { get; set; } = 1;
    public uint Level { get; set; }

    /// <summary>By hole.</summary>
    public SortedDictionary<int, uint> Stones { get; set; } = [];
}
