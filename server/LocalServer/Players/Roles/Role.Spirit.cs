using System.Text.Json.Serialization;

namespace LocalServer.Players;

sealed partial class Role
{
    /// <summary>Those that have come, by their number.</summary>
    public SortedDictionary<int, Spirit> Spirits { get; set; } = [];

    /// <summary>The spirit that follows into fights; 0: none.</summary>
    public int SpiritBeside { get; set; }

    /// <summary>Skills by level, whether they are in use or not.</summary>
    public Dictionary<uint, uint> SpiritSkills { get; set; } = [];

    /// <summary>Those in use, by place.</summary>
    public SortedDictionary<int, uint> SpiritSlots { get; set; } = [];

    /// <summary>How far the dark places are lit up.</summary>
    public Dictionary<int, uint> SpiritLights { get; set; } = [];

    /// <summary>Spirits of each formation.</summary>
    public SortedDictionary<int, List<int>> SpiritFormations { get; set; } = [];

    [JsonIgnore]
    public bool HasNewSpiritSkill { get; set; }
}

sealed class Spirit
{
    public uint Level { get; set; } = 1;
    public uint Star { get; set; } = 1;
}
