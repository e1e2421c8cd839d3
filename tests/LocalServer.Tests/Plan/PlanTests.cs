using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class PlanTests
{
    const int Month = 30,
        MostAtOnce = 4;

    /// <summary>Whoever plays as most people do has something to look forward to, and is not buried under news.</summary>
    [Fact]
    public void Nearly_every_day_of_the_first_month_opens_something_and_none_too_much()
    {
        using var world = new World();
        var tables = world.Server.Tables;
        var news = tables.Rows<FuncOpenConfig>().Where(row => row.UseOpenHint == 1).Select(row => row.FuncID).ToHashSet();
        HashSet<uint> known = [];
        int idle = 0;
        for (int day = 1; day <= Month; day++)
        {
            var role = new Role();
            Plan.Bring(role, tables, day);
            uint[] opened = [.. FuncOpen.Open(role, world.Server).Where(known.Add)];
            if (day > 1)
                Assert.True(opened.Count(news.Contains) <= MostAtOnce, $"day {day} opens {string.Join(", ", opened)}");
            idle = opened.Length > 0 ? 0 : idle + 1;
            Assert.True(idle < 2, $"nothing opens on day {day} nor on the one before");
        }
    }

    /// <summary>What opens by level would otherwise come in the first half of the month, and leave nothing for the second.</summary>
    [Fact]
    public void Chapters_and_idle_hours_bring_a_hero_to_the_levels_of_the_plan()
    {
        const int runs = 22,
            hours = 24;
        using var world = new World();
        var tables = world.Server.Tables;
        var hero = new Role();
        Plan.Bring(hero, tables, 1);
        for (int day = 2; day <= Month; day++)
        {
            var planned = new Role();
            Plan.Bring(planned, tables, day);
            int passed = Enumerable.Range(1, 12).Last(chapter => Story.IsPassed(planned, tables, chapter, 1));
            int earned =
                runs * Pay(tables, passed, 1, BootyItemType.BOOTY_ITEM_TYPE_EXP)
                + hours * (int)tables.Rows<PlayerExpConfig>().First(row => row.Level == hero.Level).GuaJiXiuWei;
            Rewards.Give(hero, tables, [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EXP, AwardItemCnt = earned }]);
            Assert.InRange(hero.Level, planned.Level - 2, planned.Level + 2);
        }
    }

    /// <summary>Passes come with elite chapters, so both together are what the stamina buys.</summary>
    [Theory]
    [InlineData(BootyItemType.BOOTY_ITEM_TYPE_GOLD)]
    [InlineData(BootyItemType.BOOTY_ITEM_TYPE_EXP)]
    public void Hell_is_worth_its_passes_and_no_short_cut(BootyItemType kind)
    {
        using var world = new World();
        var tables = world.Server.Tables;
        var price = tables.Rows<HellDifficultTypeConfig>()[0];
        double fee = kind == BootyItemType.BOOTY_ITEM_TYPE_GOLD ? price.CostMoneyCnt : 0;
        int before = 0;
        for (int chapter = 4; chapter <= 12; chapter++)
        {
            int hell = Pay(tables, chapter, 3, kind);
            double normal = (double)Pay(tables, chapter, 1, kind) / Story.Row(tables, chapter, 1)!.StartCostStma,
                both = (Pay(tables, chapter, 2, kind) + hell - fee) / Story.Row(tables, chapter, 2)!.StartCostStma;
            Assert.InRange(both / normal, 1.3, 2.8 - 0.09 * chapter);
            Assert.True(hell > before, $"hell {chapter} pays no more than the one before");
            before = hell;
        }
    }

    static int Pay(Tables tables, int chapter, int difficulty, BootyItemType kind) =>
        Rewards
            .Of((int)Story.Row(tables, chapter, difficulty)!.BootyID)
            .Where(one => one.AwardItemType == (int)kind)
            .Sum(one => one.AwardItemCnt);

    [Fact]
    public void Whatever_is_announced_has_a_picture_and_something_to_say()
    {
        using var world = new World();
        var told = world.Server.Tables.Rows<FuncOpenConfig>().Where(row => row.UseOpenHint == 1).ToList();
        Assert.NotEmpty(told);
        Assert.DoesNotContain(told, row => row.FuncOpenIcon == "" || row.OpenTipsDesc == "");
    }
}
