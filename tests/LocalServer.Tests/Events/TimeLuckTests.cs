using LocalServer.Features;
using LocalServer.Players;
using Xunit.Abstractions;
using static LocalServer.Features.TimeLuck;

namespace LocalServer.Tests;

public class TimeLuckTests(ITestOutputHelper output)
{
    const uint String = 240751;

    static CSTimeLuckActChooseAwardReq Fill(params (uint Bag, uint What)[] choices) =>
        new()
        {
            ChooseDataCnt = (uint)choices.Length,
            ChooseDataList =
            [
                .. choices.Select(choice => new CSTimeLuckActChooseGridDataList { GridID = choice.Bag, BootyID = choice.What }),
            ],
        };

    [Fact]
    public async Task What_was_put_into_a_bag_comes_out_of_it()
    {
        using var world = new World();
        using var client = await world.Enter("packer");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        // a filling of another kind, one twice, one that needs a closed function, a bag that does not hang there
        Assert.Equal(
            (NotAllowed, NotAllowed, NotAllowed, NotAllowed),
            (client.Try(Fill((1, 201))), client.Try(Fill((2, 201), (3, 201))), client.Try(Fill((1, 111))), client.Try(Fill((11, 101))))
        );
        Assert.Equal((0, 0), (client.Try(Fill((1, 102))), client.Try(Fill((2, 203), (4, 201)))));
        role.CountsIn(Calendar.RunOf(role, world.Server, ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT)!)
            .Add("bags since best", Draws.BestWithin);
        var golden = client.Ask<CSTimeLuckActLotteryRes>(new CSTimeLuckActLotteryReq { LotteryCnt = 1 });
        Assert.Equal((0, 1u, 5), (golden.Result.Ret, golden.HitGridData.HitGridList[0], role.Items[200301]));
    }

    [Fact]
    public async Task One_is_free_each_day_strings_come_next_and_diamonds_last()
    {
        using var world = new World();
        using var client = await world.Enter("opener");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Diamond) = ("young", 0);
        Assert.Equal(NotRunning, Open(1));
        role.ShownGroup = "luck";
        Assert.Equal(0, Open(1));
        (role.Diamond, role.Items[String]) = (0, 0); // whatever lay in the bag
        Assert.Equal((NotEnough, NotAllowed), (Open(1), Open(5)));
        role.Items[String] = 1;
        Assert.Equal(0, Open(1));
        (role.Diamond, role.Items[String]) = (242, 1);
        Assert.Equal(NotEnough, Open(10));
        role.Diamond = 243;
        Assert.Equal((0, 0, TakenAlready, NotAllowed), (Open(10), Box(5), Box(5), Box(15)));

        int Open(uint count) => client.Try(new CSTimeLuckActLotteryReq { LotteryCnt = count });
        int Box(uint count) => client.Try(new CSTimeLuckActRecvAwardReq { LotteryCnt = count });
    }

    [Fact]
    public async Task Everybody_hears_of_the_rare_ones()
    {
        using var world = new World();
        using var client = await world.Enter("winner");
        using var neighbour = await world.Enter("neighbour");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        role.Add(String, 10);
        Assert.Equal(0, client.Try(new CSTimeLuckActLotteryReq { LotteryCnt = 10 }));
        var told = neighbour.Until<CSNotifyGlobalTimeLuckActData>();
        Assert.Equal(role.Name, told.GlobalDataList[(int)told.GlobalDataCnt - 1].Name);
    }

    /// <summary>For a newcomer the bags hang there since his first day; others have won before.</summary>
    [Fact]
    public async Task Who_wins_on_his_first_day_does_not_make_all_forget_older_winners()
    {
        const int thirdSaturday = 19;
        CycleDay.Begin(thirdSaturday);
        using var world = new World();
        Winner old = new(Clock.Now - Clock.DaySeconds, "veteran", 4, 0, 6000);
        world.Server.Accounts.Share<List<Winner>>("lucky bags", [old]);
        using var client = await world.Enter("newcomer");
        var role = world.RoleOf(client);
        role.HasEverything = true;
        role.Add(String, 10);
        Assert.Equal(0, client.Try(new CSTimeLuckActLotteryReq { LotteryCnt = 10 }));
        Assert.Equal(old, world.Server.Accounts.Shared<List<Winner>>("lucky bags")![0]);
    }

    /// <summary>Whatever the player chooses, it is a little more than he pays.</summary>
    [Fact]
    public void The_bags_are_worth_their_price()
    {
        const int draws = 60_000;
        var authored = new Authored(english: true);
        var fillings = authored
            .List<System.Text.Json.JsonElement>("TimeLuckFillings")
            .Select(row =>
                (
                    Pool: row.GetProperty("Pool").GetUInt32(),
                    Worth: row.GetProperty("Awards")
                        .EnumerateArray()
                        .Sum(award =>
                            DrawTests.Worth(
                                new()
                                {
                                    AwardItemType = award[0].GetInt32(),
                                    AwardItemID = award[1].GetInt32(),
                                    AwardItemCnt = award[2].GetInt32(),
                                }
                            )
                        )
                )
            )
            .ToLookup(row => row.Pool, row => row.Worth);
        var (counts, random) = (new Tally(), new Random(7));
        int[] opened = new int[4];
        for (int i = 0; i < draws; i++)
            opened[Draws.Next(authored.List<Prize>("TimeLuck"), counts, "", random: random).Pool]++;
        double best =
            authored
                .List<Prize>("TimeLuck")
                .GroupBy(bag => bag.Pool)
                .Sum(kind => fillings[kind.Key].OrderDescending().Take(kind.Count()).Average() * opened[kind.Key])
            / draws
            / 30;
        double worst =
            authored
                .List<Prize>("TimeLuck")
                .GroupBy(bag => bag.Pool)
                .Sum(kind => fillings[kind.Key].Order().Take(kind.Count()).Average() * opened[kind.Key])
            / draws
            / 30;
        output.WriteLine($"{worst:P0} to {best:P0} of the price");
        Assert.True(worst >= 1 && best <= 1.3);
    }
}
