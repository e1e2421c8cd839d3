namespace LocalServer.Players;

sealed class Letter
{
    public uint SentAt { get; set; }
    public uint ReadAt { get; set; }
    public bool IsTaken { get; set; }

    /// <summary>What it holds, where that differs from one to the next; 0: what its row says.</summary>
    public int Booty { get; set; }

    /// <summary>What was gathered for this one alone.</summary>
    public List<CSBootyAwardItem> Gifts { get; set; } = [];
}

// The letters that the role has got.
sealed partial class Role
{
    public Dictionary<ulong, Letter> Letters { get; set; } = [];
}
