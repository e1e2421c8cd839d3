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

    [Fact]
    public void Whatever_is_announced_has_a_picture_and_something_to_say()
    {
        using var world = new World();
        var told = world.Server.Tables.Rows<FuncOpenConfig>().Where(row => row.UseOpenHint == 1).ToList();
        Assert.NotEmpty(told);
        Assert.DoesNotContain(told, row => row.FuncOpenIcon == "" || row.OpenTipsDesc == "");
    }
}
