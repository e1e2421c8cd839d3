using System.Text.Json.Serialization;

namespace LocalServer.Players;

// What passes grant the role while they run.
sealed partial class Role
{
    /// <summary>In parts of ten thousand; known once he has entered.</summary>
    [JsonIgnore]
    public Dictionary<PrivilegeType, uint> Privileges { get; set; } = [];

    /// <summary>The end of the last pass that gilds his name.</summary>
    public uint GoldenUntil { get; set; }

    /// <summary>So many more.</summary>
    public int MoreOf(PrivilegeType type) => (int)(Privileges.GetValueOrDefault(type) / Features.Privileges.Whole);

    /// <summary>So much more of what he gains anyway, in whole things.</summary>
    public int Gain(PrivilegeType type, int count) =>
        (int)(count * (1 + Privileges.GetValueOrDefault(type) / (double)Features.Privileges.Whole));

    /// <summary>What is left of a price.</summary>
    public float ShareOf(PrivilegeType type) => Math.Max(0, 1 - Privileges.GetValueOrDefault(type) / (float)Features.Privileges.Whole);
}
