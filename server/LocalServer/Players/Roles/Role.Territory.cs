namespace LocalServer.Players;

sealed partial class Role
{
    public Land Land { get; set; } = new();
}

/// <summary>What a role owns out there: goods that lie about, and what it is after at the neighbours'.</summary>
sealed class Land
{
    public uint Level { get; set; } = 1;
    public uint Exp { get; set; }
    public List<Haul> Goods { get; set; } = [];
    public List<Neighbour> Neighbours { get; set; } = [];
    public uint MetAt { get; set; }
    public uint ThiefAt { get; set; }

    /// <summary>Owner of the land on screen; 0: the player's own.</summary>
    public ulong Visits { get; set; }
    public List<LandNews> News { get; set; } = [];

    /// <summary>All that pets of the role can be at.</summary>
    public IEnumerable<Haul> Hauls => Goods.Concat(Neighbours.SelectMany(neighbour => neighbour.Goods));
}

sealed class Neighbour
{
    public ulong Id { get; set; }
    public List<Haul> Goods { get; set; } = [];
}

/// <summary>Goods in a tug of war: 0 is the owner's end, the other is the rival's.</summary>
sealed class Haul
{
    public byte Index { get; set; }
    public uint Id { get; set; }

    /// <summary>Where it was when its speed last changed.</summary>
    public int From { get; set; }
    public uint Since { get; set; }

    /// <summary>Upwards, away from its owner; 0: it lies still.</summary>
    public int Speed { get; set; }

    /// <summary>The role's own pets beside it.</summary>
    public List<uint> Pets { get; set; } = [];

    /// <summary>The resident (NPC) that pulls the other way; 0: none.</summary>
    public ulong Rival { get; set; }
    public uint RivalPet { get; set; }
    public byte RivalQuality { get; set; }
}

/// <summary>As it is kept on disk.</summary>
enum LandEvent
{
    Taken = 1,
    Thief,
}

sealed record LandNews(uint At, LandEvent Kind, uint Goods, ulong Who);
