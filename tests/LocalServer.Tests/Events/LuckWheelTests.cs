namespace LocalServer.Tests;

public class LuckWheelTests
{
    const uint Lucky = (uint)TurnTableType.TURN_TABLE_TYPE_LUCKY,
        Master = (uint)TurnTableType.TURN_TABLE_TYPE_DAREN,
        Chosen = (uint)TurnTableType.TURN_TABLE_TYPE_CHARGE,
        Token = 240041;

    [Fact]
    public async Task Turns_are_free_once_a_day_then_cost_tokens_then_diamonds()
    {
        using var world = new World();
        using var client = await world.Enter("steersman");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Turn(Lucky, 1));
        role.ShownGroup = "luck";
        (role.Diamond, role.Items[Token]) = (0, 3);
        Assert.Equal((0, 0, 2), (Turn(Lucky, 1), Turn(Lucky, 1), role.Items[Token])); // the free one took none
        role.Diamond = 0; // some of the cells hold diamonds
        Assert.Equal((NotEnough, NotAllowed, NotAllowed), (Turn(Lucky, 10), Turn(Lucky, 3), Turn(9, 1)));
        Assert.Equal(2, role.Items[Token]);
        role.Diamond = 216; // eight of ten at the price of nine tenths
        var ten = client.Ask<CSTurntableTurnRes>(new CSTurntableTurnReq { TurnTableType = Lucky, TurnCnt = 10 });
        Assert.True(ten is { Result.Ret: 0, HitCellList.HitCellCnt: 10, BootyAwardList.AwardItemCnt: > 0 });
        Assert.False(role.Has(Token, 1));

        // boxes by the number of turns, each once
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Box(Lucky, 10), Box(Lucky, 10), Box(Lucky, 20), Box(Master, 10)));
        role.Diamond = 0;
        Assert.Equal((0, NotEnough), (Turn(Master, 1), Turn(Master, 10)));

        int Turn(uint wheel, uint turns) => client.Try(new CSTurntableTurnReq { TurnTableType = wheel, TurnCnt = turns });
        int Box(uint wheel, uint turns) => client.Try(new CSGetTurnTableBoxAwardReq { TurnTableType = wheel, NeedTurnCnt = turns });
    }

    [Fact]
    public async Task Diamonds_that_are_bought_turn_the_chosen_wheel()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        world.EnterAgain(role);
        Assert.Equal(NotEnough, Turn());
        role.Add(200301, 2);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Assert.Equal((0, NotEnough), (Turn(), Turn()));

        int Turn() => client.Try(new CSTurntableTurnReq { TurnTableType = Chosen, TurnCnt = 1 });
    }

    [Fact]
    public async Task Turns_that_are_paid_for_wait_a_day_longer()
    {
        const int sunday = 6;
        CycleDay.Begin(sunday);
        using var world = new World();
        using var client = await world.Enter("late");
        var role = world.OldHand(client);
        role.Add(200301, 2);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal((Over, 0, NotEnough), (Turn(Lucky), Turn(Chosen), Turn(Chosen)));
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(NotRunning, Turn(Chosen));

        int Turn(uint wheel) => client.Try(new CSTurntableTurnReq { TurnTableType = wheel, TurnCnt = 1 });
    }
}
