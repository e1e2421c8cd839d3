using LocalServer.Players;

namespace LocalServer.Tests;

public class TribalCarnivalTests
{
    const CurrencyType Ticket = CurrencyType.CURRENCY_TRIBAL_CARNIVAL_LOOTERY_TICKET,
        Rattle = CurrencyType.CURRENCY_TRIBAL_CARNIVAL_EXCHANGE_SCORE;

    [Fact]
    public async Task Days_and_errands_pay_once_and_diamonds_spent_bring_tickets()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("drummer");
        var role = world.RoleOf(client);
        Assert.Equal(NotRunning, Day(1));
        role.ShownGroup = "feast";
        role.Earn(Ticket, 9); // left over from the last drums
        Enter();
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Day(1), Day(1), Day(2), MakeUp(2)));
        Assert.Equal(2u, role.Held(Ticket));

        Assert.Equal(NotAllowed, Errand(7301));
        role.Did(Deed.Battle, 3);
        Assert.Equal((0, TakenAlready), (Errand(7301), Errand(7301)));
        Assert.Equal(3u, role.Held(Ticket));

        // wherever they go, and each only once
        role.Diamond = 250;
        Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, 250));
        Assert.Equal(0, client.Try(new CSTribalCarnivalClickGiftReq()));
        Assert.Equal((5u, 25u), (role.Held(Ticket), role.Held(Rattle)));
        Enter();
        Assert.Equal(0, client.Try(new CSTribalCarnivalClickGiftReq()));
        Assert.Equal((5u, 25u), (role.Held(Ticket), role.Held(Rattle)));

        void Enter() => world.EnterAgain(role);
        int Day(int day) => client.Try(new CSTribalCarnivalRecvSignReq { LoginDay = day });
        int MakeUp(int day) => client.Try(new CSTribalCarnivalSuppSignReq { LoginDay = day });
        int Errand(int id) => client.Try(new CSTribalCarnivalRecvTaskReq { TaskID = id });
    }

    [Fact]
    public async Task Who_finds_an_elixir_on_that_morning_gets_his_tickets_too()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("brewer");
        var role = world.RoleOf(client);
        role.Diamond = 1100;
        Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, 1000));
        role.Stove[222103] = new(1, 0);
        role.ShownGroup = "feast";
        world.EnterAgain(role);
        Assert.Empty(role.Stove);
        Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, 100));
        Assert.Equal(0, client.Try(new CSTribalCarnivalClickGiftReq()));
        Assert.Equal((1u, 10u), (role.Held(Ticket), role.Held(Rattle)));
    }

    [Fact]
    public async Task A_missed_day_is_made_up_for_diamonds_and_then_claimed()
    {
        const int secondWednesday = 9;
        CycleDay.Begin(secondWednesday);
        using var world = new World();
        using var client = await world.Enter("latecomer");
        var role = world.RoleOf(client);
        role.CreateTime -= 2 * Clock.DaySeconds; // for a newcomer the drums would only begin
        world.EnterAgain(role);
        role.Diamond = 0;
        Assert.Equal((NotAllowed, NotEnough, 0), (Claim(1), MakeUp(1), Claim(3)));
        role.Diamond = 25;
        Assert.Equal((0, TakenAlready, 0, NotEnough), (MakeUp(1), MakeUp(1), Claim(1), MakeUp(2)));

        int Claim(int day) => client.Try(new CSTribalCarnivalRecvSignReq { LoginDay = day });
        int MakeUp(int day) => client.Try(new CSTribalCarnivalSuppSignReq { LoginDay = day });
    }

    [Fact]
    public async Task Beats_cost_tickets_fill_boxes_and_bring_the_toad_in_the_end()
    {
        using var world = new World();
        using var client = await world.Enter("beater");
        var role = world.RoleOf(client);
        role.ShownGroup = "feast";
        Assert.Equal((NotEnough, NotAllowed), (Beat(1), Beat(60)));
        role.Earn(Ticket, 60);
        Assert.Equal(NotAllowed, Box(5));
        for (int i = 0; i < 12; i++)
        {
            var won = client.Ask<CSTribalCarnivalLotteryRes>(new CSTribalCarnivalLotteryReq { LotteryCnt = 5 });
            Assert.True(won is { Result.Ret: 0, HitGridData.HitGridCnt: 5, BootyAwardList.AwardItemCnt: > 0 });
        }
        Assert.True(role.Items[220002] >= 1);
        Assert.Equal((0, TakenAlready, NotAllowed), (Box(50), Box(50), Box(80)));

        int Beat(uint count) => client.Try(new CSTribalCarnivalLotteryReq { LotteryCnt = count });
        int Box(int beats) => client.Try(new CSTribalCarnivalMilestoneReq { Milestone = beats });
    }

    [Fact]
    public async Task Packs_want_a_choice_and_goods_have_their_limits()
    {
        using var world = new World();
        using var client = await world.Enter("shopper");
        var role = world.RoleOf(client);
        role.ShownGroup = "feast";
        role.Gold = 5000;
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed), (Buy(7301), Pick(73010, 1), Pick(73011, 4)));
        Assert.Equal((0, 0), (Pick(73011, 2), Buy(7301)));
        Assert.Equal((3000u, 3), (role.Gold, role.Items[216101]));
        Assert.Equal((0, NotEnough), (Buy(7301), Buy(7301)));
        role.Gold = 5000;
        Assert.Equal((0, NoneLeft), (Buy(7301), Buy(7301)));

        role.Earn(Rattle, 70);
        Assert.Equal((NotAllowed, NotAllowed, NoneLeft, NotEnough), (Trade(7303, 0), Trade(7303, -1), Trade(7303, 6), Trade(7303, 5)));
        Assert.Equal((0, 16u, 9), (Trade(7303, 3), role.Held(Rattle), role.Items[211011]));

        int Pick(int box, int option) =>
            client.Try(
                new CSTribalCarnivalSetBootyBoxReq
                {
                    GiftID = 7301,
                    BootyBoxID = box,
                    BootyID = option,
                }
            );
        int Buy(int id) => client.Try(new CSTribalCarnivalBuyGiftReq { GiftID = id });
        int Trade(int id, int count) => client.Try(new CSTribalCarnivalExchangeReq { iBootyID = id, iCnt = count });
    }
}
