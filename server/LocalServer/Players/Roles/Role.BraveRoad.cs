namespace LocalServer.Players;

sealed class BraveGift
{
    public bool IsFreeTaken { get; set; }
    public int Bought { get; set; }
}

// How far the role is on the brave road.
sealed partial class Role
{
    public HashSet<int> BraveBoxes { get; set; } = [];
    public SortedDictionary<uint, BraveGift> BraveGifts { get; set; } = [];

    /// <summary>When the reward order was bought; 0: never.</summary>
    public uint BraveOrderAt { get; set; }
}
