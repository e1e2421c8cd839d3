namespace LocalServer.Players;

sealed partial class Role
{
    public int HuntLevel { get; set; } = 1;

    /// <summary>On the way to the next level.</summary>
    public uint HuntProgress { get; set; }

    /// <summary>Elixirs that were taken, by item.</summary>
    public SortedDictionary<uint, uint> Elixirs { get; set; } = [];

    /// <summary>What is on the stove, by item.</summary>
    public SortedDictionary<uint, Stew> Stove { get; set; } = [];
}

readonly record struct Stew(uint Count, uint Since);
