using System.Text.Json.Serialization;

namespace LocalServer.Players;

// What the role shows of itself beside its body.
sealed partial class Role
{
    public uint Portrait { get; set; } = 1001;
    public uint Frame { get; set; } = 2001;
    public uint Bubble { get; set; } = 3001;
    public uint Title { get; set; }

    /// <summary>Invitations into teams are shown if they came since then; 0: none.</summary>
    public uint TeamCardsFrom { get; set; } = 1;

    /// <summary>Unlocked portraits, frames and bubbles; their tables share no number.</summary>
    public HashSet<uint> Looks { get; set; } = [];
    public HashSet<uint> Titles { get; set; } = [];

    /// <summary>The one free change of sex is used.</summary>
    public bool HasNewBody { get; set; }

    /// <summary>What others see: the role as it was when it was last kept. None before it first enters the world.</summary>
    [JsonIgnore]
    public CSRoleBaseShowData? Picture { get; set; }
}
