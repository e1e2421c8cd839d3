namespace LocalServer.Tests;

public class WeekCardTests
{
    [Fact]
    public async Task A_lot_a_day_and_some_by_choice()
    {
        using var world = new World();
        using var client = await world.Enter("omenreader");
        var role = world.RoleOf(client);
        role.ShownGroup = "season";
        role.Add(200301, 10);
        Assert.Equal((NotAllowed, 0, NoneLeft), (Take(1), Buy(), Buy()));
        Assert.Equal((0, TakenAlready, NotAllowed), (Take(1), Take(1), Take(2)));
        Assert.Equal(
            (NotAllowed, NotAllowed, NotAllowed, 0, 0),
            (Choose(1, 11), Choose(2, 20), Choose(2, 24), Choose(2, 21), Choose(2, 23))
        );

        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 7101 });
        int Take(int day) => client.Try(new CSLuckyWeekCardAwardReq { Day = day });
        int Choose(uint day, uint option) => client.Try(new CSChangeLuckyWeekCardReq { Day = day, BootyID = option });
    }

    /// <summary>Of a week that is not to be seen any more on its Monday.</summary>
    [Theory, InlineData(7, Over), InlineData(8, NotRunning)]
    public async Task Whoever_still_has_the_window_open_hears_that_it_is_over(int day, int why)
    {
        CycleDay.Begin(day);
        using var world = new World();
        using var client = await world.Enter("late");
        world.OldHand(client);
        Assert.Equal(
            (why, why),
            (client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 7101 }), client.Try(new CSLuckyWeekCardAwardReq { Day = 1 }))
        );
    }

    [Fact]
    public async Task Missed_days_wait_and_a_day_without_a_choice_does_not_pay()
    {
        const int cycle = 28,
            firstMonday = 4,
            secondWeek = 7;
        Clock.Ahead = (cycle - (Clock.Day - firstMonday) % cycle + secondWeek + 4) * Clock.DaySeconds; // Friday of the gems' week
        using var world = new World();
        using var client = await world.Enter("lender");
        var role = world.RoleOf(client);
        role.CreateTime -= 10 * Clock.DaySeconds; // for a newcomer the week would only begin
        role.Diamond = 199;
        Assert.Equal(NotEnough, client.Try(new CSBuyDiamondWeekReq()));
        role.Diamond = 400;
        Assert.Equal((0, NoneLeft, 200u), (client.Try(new CSBuyDiamondWeekReq()), client.Try(new CSBuyDiamondWeekReq()), role.Diamond));
        Assert.Equal((0, 0, NotAllowed, NotAllowed), (Take(1), Take(4), Take(3), Take(6)));
        Assert.Equal((0, 0, TakenAlready), (Choose(3, 32), Take(3), Choose(3, 31)));
        Clock.Ahead += 3 * Clock.DaySeconds;
        Assert.Equal(Over, Take(2));

        int Take(int day) => client.Try(new CSDiamondWeekCardAwardReq { Day = day });
        int Choose(uint day, uint option) => client.Try(new CSChangeDiamondWeekCardReq { Day = day, BootyID = option });
    }
}
