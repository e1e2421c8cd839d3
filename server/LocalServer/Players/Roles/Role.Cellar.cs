namespace LocalServer.Players;

// The cellar of the five elements.
sealed partial class Role
{
    public CellarVisit Cellar { get; set; } = new();
}

/// <summary>How far a role has come down today.</summary>
sealed class CellarVisit
{
    public int Day { get; set; }
    public int Floor { get; set; } = 1;
    public int Chisels { get; set; }

    /// <summary>The slabs of this floor lie face down.</summary>
    public bool IsExploring { get; set; }

    /// <summary>Which card of the floor lies at each place.</summary>
    public int[] Places { get; set; } = [];
    public HashSet<int> Turned { get; set; } = [];
    public bool HasBeaten { get; set; }
    public bool HasPrize { get; set; }

    /// <summary>They last until the day ends.</summary>
    public List<int> Boons { get; set; } = [];
    public List<int> SpiritBoons { get; set; } = [];
}
