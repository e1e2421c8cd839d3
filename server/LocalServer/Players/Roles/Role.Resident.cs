using System.Text.Json.Serialization;

namespace LocalServer.Players;

// How a resident keeps pace with the players.
sealed partial class Role
{
    /// <summary>How strong the strongest are, beside the best player of a week before.</summary>
    public const double MostGrown = 1.3;

    /// <summary>Null for players, and for residents who stay as they are.</summary>
    [JsonIgnore]
    public Leaders? Leaders { get; set; }

    /// <summary>A resident's deed: his own, or as much as his share of what the best player had done a week before.</summary>
    /// <param name="luck">The share is another one with each of these.</param>
    public long KeepPace(long own, Func<Leaders.Mark, double> best, int day, int luck)
    {
        const long least = 70,
            most = 104;
        return Follow(own, best, day, least + (long)((Id * 7 + (ulong)luck * 13) % (most - least + 1)));
    }

    /// <summary>Strength does not come and go: each has a share of his own, and some are always ahead of a player who has stopped.</summary>
    public long Grown(long own, Func<Leaders.Mark, double> best)
    {
        const ulong least = 70,
            most = (ulong)(100 * MostGrown);
        return Follow(own, best, Clock.Day, (long)(least + Id * 11 % (most - least + 1)));
    }

    long Follow(long own, Func<Leaders.Mark, double> best, int day, long share) =>
        Leaders?.Known(day) is { } mark ? Math.Max(own, (long)(best(mark) * share / 100)) : own;
}
