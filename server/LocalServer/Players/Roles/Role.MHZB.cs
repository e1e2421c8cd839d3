using System.Text.Json.Serialization;

namespace LocalServer.Players;

// The role's island in the treasure arena. Whoever takes it changes this at once, however busy its holder is: what it earns, and
// the fights, are written under the lock of People.
sealed partial class Role
{
    public ArenaRecord Arena { get; set; } = new();
}

sealed class ArenaRecord
{
    const int MostFights = 20;

    /// <summary>The island chosen for the next fight; 0: none.</summary>
    public int Wanted { get; set; }

    /// <summary>Refreshes of the offered islands.</summary>
    public int Look { get; set; }

    /// <summary>Time of the last payout.</summary>
    public uint PaidAt { get; set; }

    /// <summary>When he came to his present place.</summary>
    public uint Since { get; set; }

    /// <summary>Of the places before, since the last payout: an hour on an island brings 3600 times what it pays.</summary>
    public long Earned { get; set; }

    /// <summary>The best place ever; 0: none.</summary>
    public int Best { get; set; }

    /// <summary>The rank that the client was told last.</summary>
    public int Told { get; set; }

    /// <summary>The last week that was paid.</summary>
    public int Week { get; set; }
    public int Beast { get; set; }

    /// <summary>Open helper slots, and the elf in each; 0: empty.</summary>
    public SortedDictionary<int, int> Helpers { get; set; } = [];
    public List<ArenaFight> Fights { get; set; } = [];

    /// <summary>The last one that he has begun himself.</summary>
    [JsonIgnore]
    public ArenaFight? Last => Fights.Find(fight => fight.Attacked);

    public void Note(ArenaFight fight) => Fights = [fight, .. Fights.Take(MostFights - 1)];
}

/// <param name="Attacked">True for the attacker.</param>
sealed record ArenaFight(ulong Other, uint Time, int Before, int After, bool Won, bool Attacked);

/// <summary>Owners of all islands. A guard defends those without an owner.</summary>
sealed class ArenaBook
{
    public int Week { get; set; }

    /// <summary>From the first on; 0: a guard.</summary>
    public ulong[] Islands { get; set; } = [];

    /// <summary>As it was when the last week ended.</summary>
    public ulong[] Last { get; set; } = [];

    /// <summary>0: none.</summary>
    public int PlaceOf(ulong role) => 1 + Array.IndexOf(Islands, role);

    public ulong At(int place) => place >= 1 && place <= Islands.Length ? Islands[place - 1] : 0;

    /// <summary>The two of them change places.</summary>
    public void Take(ulong role, int place)
    {
        int before = PlaceOf(role);
        if (before > 0)
            Islands[before - 1] = At(place);
        Islands[place - 1] = role;
    }
}
