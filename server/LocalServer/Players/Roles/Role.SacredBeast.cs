namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>The sacred beasts that are awake, by their number.</summary>
    public SortedDictionary<int, Beast> Beasts { get; set; } = [];
}

sealed class Beast
{
    public int Level { get; set; } = 1;
    public int Realm { get; set; } = 1;
}
