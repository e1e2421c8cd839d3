using LocalServer.Players;

namespace LocalServer.Tests;

public class HarvestTests
{
    const uint Ear = 240931,
        Voucher = 200301;
    const int Work = (int)ActivityTaskType.HarvestEcho;

    /// <summary>On the Monday after it ears can still be offered, and the market is closed.</summary>
    [Theory, InlineData(7, Over), InlineData(8, NotRunning)]
    public async Task Whoever_buys_when_it_is_over_is_told_so_while_he_can_see_it(int day, int why)
    {
        CycleDay.Begin(day);
        using var world = new World();
        using var client = await world.Enter("late");
        world.OldHand(client);
        Assert.Equal(why, client.Try(new CSHarvestBuyReq { ID = 1 }));
    }

    [Fact]
    public async Task Ears_are_offered_and_the_crane_comes_in_the_end()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("reaper");
        var role = world.RoleOf(client);
        Assert.Equal(NotRunning, Offer(1));
        role.Add(Ear, 3); // left over from the last harvest
        role.ShownGroup = "feast";
        world.EnterAgain(role);
        Assert.Equal((NotEnough, NotAllowed), (Offer(1), Offer(3)));
        role.Add(Ear, 60);
        for (int i = 0; i < 12; i++)
        {
            var won = client.Ask<CSHarvestLotteryLotteryRes>(new CSHarvestLotteryLotteryReq { Count = 5 });
            Assert.True(won is { Result.Ret: 0, HitList.HitCnt: 5, BootyList.AwardItemCnt: > 0 });
        }
        Assert.True(role.Items[216008] >= 1);

        int Offer(int count) => client.Try(new CSHarvestLotteryLotteryReq { Count = count });
    }

    [Fact]
    public async Task A_voucher_makes_a_day_and_turns_into_ears_and_five_days_hatch_a_pig()
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("payer");
        var role = world.RoleOf(client);
        role.CreateTime -= Clock.DaySeconds;
        role.Add(Voucher, 20);
        for (int day = 1; day <= 5; day++)
        {
            world.EnterAgain(role);
            Assert.Equal((NotAllowed, NotAllowed, NotEnough), (Day(day), Last(), client.Try(new CSHarvestWheatConvertReq())));
            Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
            int before = role.Items.GetValueOrDefault(Ear);
            Assert.Equal((0, before + 1), (client.Try(new CSHarvestWheatConvertReq()), role.Items[Ear]));
            Assert.Equal((0, TakenAlready, NotAllowed), (Day(day), Day(day), Day(day + 1)));
            Clock.Ahead += Clock.DaySeconds;
        }
        Assert.Equal((0, TakenAlready), (Last(), Last()));
        Assert.Equal(1, role.Items[240932]);

        int Day(int day) => client.Try(new CSHarvestChargeAwardReq { Day = day });
        int Last() => client.Try(new CSHarvestBigAwardReq());
    }

    [Fact]
    public async Task A_harvest_of_an_older_save_gives_its_last_gift_to_nobody_who_has_not_paid()
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("idler");
        var role = world.OldHand(client);
        role.Runs[(int)ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR].Forget("days for the last gift");
        Clock.Ahead += 8 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.DoesNotContain(role.Letters.Values.SelectMany(letter => letter.Gifts), gift => gift.AwardItemID == 240932);
    }

    [Fact]
    public async Task The_market_sells_what_has_come_for_less_on_its_day()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        role.ShownGroup = "feast";
        (role.Gold, role.Diamond) = (4000, 0);
        Assert.Equal((0, 2400u, 0, NotEnough), (Buy(11), role.Gold, Buy(11), Buy(11)));
        role.Gold = 9000;
        Assert.Equal((0, NoneLeft, NotAllowed, NotEnough), (Buy(11), Buy(11), Buy(21), Buy(13)));

        int Buy(int id) => client.Try(new CSHarvestBuyReq { ID = id });
    }

    [Fact]
    public async Task Work_counts_from_the_beginning_and_opens_field_by_field()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("worker");
        var role = world.RoleOf(client);
        Did();
        role.ShownGroup = "feast";
        world.EnterAgain(role);
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed), (Take(401), Next(2), Next(1)));
        Did();
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Take(401), Take(401), Take(404), Next(3)));
        Assert.Equal((0, NotAllowed, 0), (Next(2), Next(2), Take(404)));
        Assert.Equal(0, client.Try(new CSGetAllTaskAwardReq { TaskType = Work }));
        Assert.Equal((TakenAlready, NotAllowed), (Take(402), Take(407)));

        void Did()
        {
            role.Did(Deed.Battle, 80);
            role.Did(Deed.Victory, 8);
            role.Did(Deed.SpendStamina, 100);
        }
        int Take(uint id) => client.Try(new CSGetTaskAwardReq { TaskType = Work, TaskID = id });
        int Next(int stage) => client.Try(new CSTaskOpenNextStageReq { TaskType = Work, NextStage = stage });
    }
}
