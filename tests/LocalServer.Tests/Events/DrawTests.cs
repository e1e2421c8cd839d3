using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>What machines that draw prizes have in common.</summary>
public class DrawTests
{
    const int Seed = 7,
        Draws = 60_000;

    /// <summary>In diamonds: a sixtieth of what a trade of the hero needs in a day, or what a shop asks.</summary>
    static readonly Dictionary<int, double> s_worth = new()
    {
        [200072] = 30,
        [200301] = 60,
        [200303] = 20,
        [211011] = 12,
        [214001] = 10,
        [215101] = 6,
        [215102] = 20,
        [215301] = 30,
        [216007] = 600,
        [216101] = 6,
        [216111] = 15,
        [217101] = 4.3,
        [218005] = 600,
        [218007] = 600,
        [218101] = 5,
        [218103] = 15,
        [218104] = 25,
        [218105] = 5,
        [219101] = 3.8,
        [221101] = 5,
        [233101] = 1.8,
        [240041] = 30,
        [240042] = 90,
        [240171] = 30,
        [240751] = 30,
    };

    /// <summary>null: nobody has put a price on it.</summary>
    internal static double? WorthOf(int item) => s_worth.TryGetValue(item, out double worth) ? worth : null;

    internal static double Worth(CSBootyAwardItem award) =>
        award.AwardItemCnt
        * (BootyItemType)award.AwardItemType switch
        {
            BootyItemType.BOOTY_ITEM_TYPE_DIAMOND => 1,
            BootyItemType.BOOTY_ITEM_TYPE_GOLD => 0.01,
            BootyItemType.BOOTY_ITEM_TYPE_STMA => 1 / 1.5,
            BootyItemType.BOOTY_ITEM_TYPE_PET => 300,
            _ => s_worth[award.AwardItemID],
        };

    [Theory]
    [InlineData("LuckWheelCells", 1, 30)]
    [InlineData("LuckWheelCells", 2, 90)]
    [InlineData("FireworkShells", 0, 30)]
    [InlineData("XianJunBaoKuDrawers", 1, 30)]
    [InlineData("AstrologyStars", 0, 30)]
    [InlineData("TianJiangHongFuLeaves", 1, 30)]
    public void A_draw_is_worth_its_price(string table, uint pool, double price)
    {
        List<Prize> prizes = [.. new Authored(english: true).List<Prize>(table).Where(prize => prize.Pool == pool)];
        var (counts, random) = (new Tally(), new Random(Seed));
        double mean =
            Enumerable.Range(0, Draws).Sum(_ => Features.Draws.Next(prizes, counts, "", random: random).Awards.AwardItem.Sum(Worth))
            / Draws;
        Assert.InRange(mean / price, 1.0, 1.3);
    }

    /// <summary>Whoever climbs pays for the poor prizes below, too.</summary>
    [Fact]
    public void The_way_to_the_summit_is_worth_its_price()
    {
        var prizes = new Authored(english: true).List<Prize>("YongPanPrizes");
        var (counts, random) = (new Tally(), new Random(Seed));
        double mean = Enumerable.Range(0, Draws).Sum(_ => YongPan.Next(prizes, counts, random).Awards.AwardItem.Sum(Worth)) / Draws;
        Assert.InRange(mean / 30, 1.0, 1.3);
        Assert.InRange(Draws / counts.Ever("rounds"), 15, 30);
    }

    /// <summary>A client counts a day of 24 hours from the last one.</summary>
    [Theory]
    [InlineData("2027-03-28")]
    [InlineData("2027-10-31")]
    public void The_next_free_draw_comes_at_midnight_also_when_the_clocks_are_changed(string date)
    {
        var home = Clock.Zone;
        try
        {
            Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
            Clock.Ahead += (int)(new DateTimeOffset(DateTime.Parse(date), TimeSpan.FromHours(-12)).ToUnixTimeSeconds() - Clock.Now);
            Assert.Equal(Clock.BeginOf(Clock.Day + 1), Fee.UsedToday + Clock.DaySeconds);
            Assert.NotEqual(Clock.BeginOf(Clock.Day), Fee.UsedToday);
        }
        finally
        {
            Clock.Zone = home;
        }
    }

    [Fact]
    public void Bad_luck_ends()
    {
        Prize[] prizes = [new(1, 1, 1_000_000, new()), new(1, 2, 1, new(), PrizeGrade.Rare), new(1, 3, 0, new(), PrizeGrade.Best)];
        var (counts, random) = (new Tally(), new Random(Seed));
        uint[] drawn = [.. Enumerable.Range(0, 60).Select(_ => Features.Draws.Next(prizes, counts, "", random: random).Id)];
        Assert.Equal([10, 20, 30, 40, 50, 60], Enumerable.Range(1, 60).Where(i => drawn[i - 1] > 1));
        Assert.Equal(3u, drawn[^1]);
    }
}
