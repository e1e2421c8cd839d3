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
    public int MoreOf(PrivilegeType type) => (int)(Granted(type) / PassGrants.Whole);

    public int Gain(PrivilegeType type, int count) => PassGrants.Gain(count, Granted(type));

    public float ShareOf(PrivilegeType type) => PassGrants.Share(Granted(type));

    uint Granted(PrivilegeType type) => Privileges.GetValueOrDefault(type);
}
