using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>What all features share.</summary>
public class RuleTests
{
    const int NobodyThere = 10;

    [Fact]
    public async Task Where_nobody_attends_nothing_is_won()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        Assert.Equal(NobodyThere, client.Try(new CSFetchLevelAwardReq()));
        Assert.Equal(0, client.Try(new CSPetAltarDataReq()));
    }

    [Fact]
    public async Task A_level_opens_functions_wherever_it_comes_from()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        client.Send(new CSGMReq { input = "addexp 100000" });
        Assert.Contains((uint)FuncType.FUNC_TYPE_HORSE, client.Until<CSGuideFuncOpenedRes>().FuncOpenedList);
    }

    [Fact]
    public async Task A_mark_stays_until_the_player_has_looked()
    {
        using var world = new World();
        using (var client = await world.Enter("looker"))
        {
            world.RoleOf(client).Marks.Add(new(23, 7));
            Assert.Equal(0, client.Try(new CSClearRedNodeReq { RedNodeType = 23, RedNodeParam = 6 }));
        }
        world.Restart();
        using var later = await world.Enter("looker");
        later.Until<CSNotifyRedNodeData>(told => told.RedNodeList.Any(node => (node.RedNodeType, node.RedNodeParam) == (23, 7)));
        Assert.Equal(0, later.Try(new CSClearRedNodeReq { RedNodeType = 23, RedNodeParam = 7 }));
        Assert.DoesNotContain(new(23, 7), world.RoleOf(later).Marks);
    }

    [Fact]
    public void A_prize_comes_at_the_latest_when_it_was_promised()
    {
        const int sure = 10,
            prize = 1;
        var (counts, random, since) = (new Tally(), new Random(3), 0);
        for (int i = 0; i < 2000; i++)
        {
            since++;
            if (Lot.Draw([prize, 2, 3], one => one == prize ? 1u : 50, one => one == prize, sure, counts, "draw", random) != prize)
                continue;
            Assert.InRange(since, 1, sure);
            since = 0;
        }
        Assert.InRange(since, 0, sure - 1);
    }
}
