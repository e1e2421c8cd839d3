using System.Text.Json.Serialization;

namespace LocalServer.Players;

// Chance encounters, and the souls gained from them.
sealed partial class Role
{
    public List<Talent> Talents { get; set; } = [];
    public uint LastTalent { get; set; }

    /// <summary>How far the two ways of meeting people have come.</summary>
    public byte FatePlace { get; set; } = 1;
    public byte LuckyPlace { get; set; } = 6;

    /// <summary>What the client has not heard of yet, and what is gone.</summary>
    [JsonIgnore]
    public HashSet<uint> ChangedTalents { get; } = [];

    /// <summary>Refined as soon as they came: the client hears of them once.</summary>
    [JsonIgnore]
    public List<Talent> PassingTalents { get; } = [];
}

sealed class Talent
{
    public uint Gid { get; set; }
    public uint Id { get; set; }
    public bool IsSoul { get; set; }
    public uint Level { get; set; } = 1;

    /// <summary>0 in the bag, 1 for the soul, 2 and up for the others.</summary>
    public byte Place { get; set; }

    /// <summary>What a soul adds to kinds of talents.</summary>
    public List<TalentBonus> Adds { get; set; } = [];
}

readonly record struct TalentBonus(uint Kind, float Rate, uint Quality);
