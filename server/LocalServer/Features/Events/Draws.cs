using System.Globalization;
using LocalServer.Players;
using static net.PrizeGrade;

namespace LocalServer.Features;

/// <summary>What a wheel, a cabinet or the like can give.</summary>
/// <param name="Pool">Which wheel or layer it belongs to.</param>
sealed record Prize(uint Pool, uint Id, uint Weight, CSBootyAwardList Awards, PrizeGrade Grade = Plain);

/// <summary>Draws of prizes: one of ten is rare, and the best comes within so many.</summary>
static class Draws
{
    public const int RareWithin = 10,
        BestWithin = 60;

    /// <param name="what">Under which the counts remember how long luck has stayed away.</param>
    public static Prize Next(IReadOnlyList<Prize> from, Tally counts, string what, int bestWithin = BestWithin, Random? random = null)
    {
        string rare = $"{what} since rare",
            best = $"{what} since best";
        counts.Add(rare);
        counts.Add(best);
        // not every pool has prizes of both grades
        PrizeGrade top = from.Max(one => one.Grade),
            least = top >= Best && counts.Ever(best) >= bestWithin ? Best
            : top >= Rare && counts.Ever(rare) >= RareWithin ? Rare
            : Plain;
        var prize = Lot.Draw(from.Where(one => one.Grade >= least).ToList(), one => one.Weight, random);
        if (prize.Grade >= Rare)
            counts.Forget(rare);
        if (prize.Grade >= Best)
            counts.Forget(best);
        return prize;
    }

    /// <summary>Gives all of them, joined as far as they are alike.</summary>
    public static CSBootyAwardList Grant(Player player, IEnumerable<Prize> drawn) =>
        Rewards.Grant(player, Rewards.Join(drawn.SelectMany(prize => prize.Awards.AwardItem)));

    public static string Chance(Prize prize, IEnumerable<Prize> all) =>
        (100.0 * prize.Weight / Math.Max(1, all.Where(other => other.Pool == prize.Pool).Sum(other => other.Weight))).ToString(
            "0.##",
            CultureInfo.InvariantCulture
        ) + "%";
}

/// <summary>What draws cost: a ticket each, and money for those without one.</summary>
/// <param name="Many">For so many at once.</param>
/// <param name="Few">Some places also sell so many, each at the price of a single one.</param>
/// <param name="FreeOnce">One of each run is free, not one of each day.</param>
sealed record Fee(
    uint Ticket,
    uint One,
    uint Many,
    uint Times,
    CurrencyType Money = CurrencyType.CURRENCY_DIAMOND,
    bool FreeOnce = false,
    uint Few = 0
)
{
    string Free => $"free draw {Ticket}";

    bool IsFree(Tally counts) => (FreeOnce ? counts.Ever(Free) : counts.Today(Free)) == 0;

    /// <summary>How long the client waits for the next free one. It comes with the new day, whenever the last one was taken.</summary>
    public int FreeInterval => FreeOnce ? Clock.DaySeconds * 30 : Clock.DaySeconds;

    public uint LastFree(Tally counts) => IsFree(counts) ? 0 : UsedToday;

    /// <summary>A day later it is midnight, also where the clocks are changed and this one is longer or shorter.</summary>
    public static uint UsedToday => Clock.BeginOf(Clock.Day + 1) - Clock.DaySeconds;

    public bool Allows(uint draws) => draws == 1 || draws == Times || draws == Few && Few > 0;

    /// <summary>False, and nothing happens, when there is not enough.</summary>
    public bool Pay(Role role, uint draws)
    {
        uint tickets = (uint)Math.Min(draws, role.Items.GetValueOrDefault(Ticket));
        if (
            tickets < draws
            && !role.Pay(Money, draws == 1 || draws == Few ? One * (draws - tickets) : (long)Many * (draws - tickets) / draws)
        )
            return false;
        role.Add(Ticket, -(int)tickets);
        return true;
    }

    /// <summary>A single draw first takes the one that costs nothing.</summary>
    public bool Pay(Role role, Tally counts, uint draws)
    {
        if (draws != 1 || !IsFree(counts))
            return Pay(role, draws);
        counts.Add(Free);
        return true;
    }
}
