using System.Text.Json.Serialization;

namespace LocalServer.Players;

/// <summary>A magic treasure that the role owns.</summary>
sealed class Treasure
{
    public uint Level { get; set; } = 1;
    public bool IsWorn { get; set; }

    /// <summary>Levels by place.</summary>
    public SortedDictionary<uint, uint> Skills { get; set; } = [];

    /// <summary>How far its measures reach.</summary>
    public uint Break { get; set; } = 1;

    /// <summary>What smelting has added to them.</summary>
    public float[] Smelted { get; set; } = [0, 0, 0, 0];

    /// <summary>0: it sleeps.</summary>
    public uint Awakening { get; set; }

    /// <summary>Failures make the next try likelier.</summary>
    public uint WakeValue { get; set; }
}

/// <summary>A ghost: the spirit of a treasure's former owner.</summary>
sealed class Ghost
{
    public uint Gid { get; set; }
    public int Id { get; set; }
    public ushort Level { get; set; } = 1;
    public float Aptitude { get; set; }
    public List<int> Echoes { get; set; } = [];

    /// <summary>Worth of those who went up in it, on the way to its next quality.</summary>
    public int Score { get; set; }

    /// <summary>The treasure that it lives in; 0: none.</summary>
    public uint In { get; set; }
}

// Treasures and their ghosts.
sealed partial class Role
{
    /// <summary>By type.</summary>
    public SortedDictionary<uint, Treasure> Treasures { get; set; } = [];
    public List<Ghost> Ghosts { get; set; } = [];
    public uint LastGhost { get; set; }
    public uint LastFreeWish { get; set; }

    /// <summary>The crystals that the client knows of.</summary>
    [JsonIgnore]
    public uint ToldCrystals { get; set; }

    /// <summary>Treasures whose woken skills are carried, by place.</summary>
    public SortedDictionary<uint, uint> WokenPlaces { get; set; } = [];
}
