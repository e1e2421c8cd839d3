namespace LocalServer.Tests;

public class SnatchTreasureTests
{
    const CurrencyType Lots = CurrencyType.CURRENCY_DUOBAO_TICKET,
        Points = CurrencyType.CURRENCY_DUOBAO_POINT;
    const uint Charms = 5,
        Violet = 11,
        WinnersLetter = 5327;

    /// <summary>Urns are empty when their day begins.</summary>
    public SnatchTreasureTests() => Clock.Ahead = (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + 1;

    [Fact]
    public async Task Lots_come_with_top_ups_and_go_into_one_urn_for_all()
    {
        using var world = new World();
        using var first = await Enter("lotsman");
        using var second = await Enter("neighbour");
        var role = world.RoleOf(first);
        Assert.Equal((NotEnough, NothingSold), (Put(first, Charms, 1), Fetch()));
        role.Add(200301, 2);
        Assert.Equal(
            (0, 0),
            (first.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }), first.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }))
        );
        Assert.Equal((0, NothingSold, 2u), (Fetch(), Fetch(), role.Held(Lots)));
        role.Earn(Lots, 8);
        world.RoleOf(second).Earn(Lots, 8);

        // nobody may have all of them, and no number is there twice
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed), (Put(first, Charms, 5), Put(first, Charms, 0), Put(first, 99, 1)));
        var mine = first.Ask<CSDuoBaoActInputRes>(new CSDuoBaoActInputReq { CellID = Charms, TicketNum = 3 });
        var others = second.Ask<CSDuoBaoActInputRes>(new CSDuoBaoActInputReq { CellID = Charms, TicketNum = 2 });
        int[] numbers = [.. mine.RandNumList.Take(3), .. others.RandNumList.Take(2)];
        Assert.Equal((3u, 2u, 5), (mine.RandNumCnt, others.RandNumCnt, numbers.Distinct().Count(number => number is >= 1 and <= 8)));
        Assert.Equal((7u, 30u), (role.Held(Lots), role.Held(Points)));
        Assert.Equal(NotAllowed, Put(first, Charms, 2));

        async Task<Client> Enter(string name)
        {
            var client = await world.Enter(name);
            world.RoleOf(client).ShownGroup = "spend";
            world.EnterAgain(world.RoleOf(client));
            return client;
        }

        int Fetch() => first.Try(new CSDuoBaoActFetchTicketReq());
        static int Put(Client client, uint urn, uint lots) => client.Try(new CSDuoBaoActInputReq { CellID = urn, TicketNum = lots });
    }

    [Fact]
    public async Task A_full_urn_is_drawn_and_its_winner_gets_a_letter()
    {
        using var world = new World();
        using var client = await world.Enter("winner");
        var role = world.RoleOf(client);
        role.ShownGroup = "spend";
        role.Earn(Lots, 400);
        // half of a round each time: sooner or later it is his number
        for (int round = 0; round < 60 && !role.Letters.ContainsKey(WinnersLetter); round++)
        {
            world.EnterAgain(role);
            client.Try(new CSDuoBaoActInputReq { CellID = Charms, TicketNum = 4 });
            Clock.Ahead += 2 * 3600 + 150;
        }
        world.EnterAgain(role);
        Assert.Equal(132705, role.Letters[WinnersLetter].Booty);
        var won = client
            .Ask<CSNotifyDuoBaoActPlayerRecord>(new CSDuoBaoActPlayerRecordReq())
            .RecordList.First(record => record.IsPlayerAward != 0);
        Assert.Contains((int)won.AwardNum, won.RandNumList);
    }

    [Fact]
    public async Task The_violet_urn_counts_what_is_spent_and_is_still_there_after_a_new_start()
    {
        const int cycle = 28,
            firstMonday = 4,
            thirdThursday = 17;
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day) - Clock.Now) + 1;
        Clock.Ahead += (thirdThursday + cycle - (Clock.Day - firstMonday) % cycle) % cycle * Clock.DaySeconds;
        using var world = new World();
        using var client = await world.Enter("spender");
        var role = world.RoleOf(client);
        role.Diamond = 500;
        Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, 149));
        Assert.Equal((0, 2u), (client.Try(new CSDuoBaoActFetchTicketReq()), role.Held(Lots)));
        Assert.Equal(
            (NotAllowed, 0),
            (
                client.Try(new CSDuoBaoActInputReq { CellID = Charms, TicketNum = 1 }),
                client.Try(new CSDuoBaoActInputReq { CellID = 15, TicketNum = 1 })
            )
        );

        world.Restart();
        using var again = await world.Enter("spender");
        var own = again.Ask<CSNotifyDuoBaoActPlayerRecord>(new CSDuoBaoActPlayerRecordReq());
        Assert.Equal((1u, 15u, 1u), (own.RecordCnt, own.RecordList[0].CellID, own.RecordList[0].RandNumCnt));
    }

    [Fact]
    public async Task Who_comes_when_the_urns_are_gone_finds_his_letters()
    {
        const int thirdFriday = 18;
        (Clock.Ahead, int days) = (0, 2);
        CycleDay.Begin(thirdFriday);
        using var world = new World();
        using var client = await world.Enter("late");
        var role = world.OldHand(client, days: 30);
        // half of each urn, so that one of five is his: seldom enough it is none
        role.Earn(Lots, 400);
        foreach (var (urn, most) in ((uint, uint)[])[(11, 10), (12, 6), (13, 5), (14, 5), (15, 4)])
            for (uint lots = most; lots > 0 && client.Try(new CSDuoBaoActInputReq { CellID = urn, TicketNum = lots }) != 0; )
                lots--;
        Clock.Ahead += days * Clock.DaySeconds;
        world.EnterAgain(role);
        var book = world.Server.Accounts.Shared<Players.UrnBook>("urns")!;
        Assert.Equal((0, 0), (book.Now.Count, book.Owed.Count));
        Assert.Equal(
            book.Past.Count(round => round.Winner == role.Id),
            role.Letters.Keys.Count(letter => letter % 1_000_000 == WinnersLetter)
        );
    }

    [Fact]
    public async Task After_its_rounds_another_prize_takes_the_place_and_it_is_told_before()
    {
        const int thirdMonday = 14;
        (Clock.Ahead, int rounds) = (0, 6);
        CycleDay.Begin(thirdMonday);
        using var world = new World();
        using var client = await world.Enter("watcher");
        var role = world.OldHand(client, days: 30);
        client.Send(new CSDuoBaoActDataReq());
        var told = client.Until<CSNotifyDuoBaoActData>();
        Assert.Equal((5u, 1u, 6), (told.NextCellIdCnt, told.CurrCellDataList[0].CellID, told.NextCellIdList[0]));
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq()); // what was told may have been the login's word
        var book = world.Server.Accounts.Shared<Players.UrnBook>("urns")!;
        book.Now[1].Number = (uint)rounds;
        book.Now[1].Began -= Clock.DaySeconds / 4; // it is full by now
        world.Server.Accounts.Share("urns", book);
        client.Send(new CSDuoBaoActDataReq());
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Equal(6u, world.Server.Accounts.Shared<Players.UrnBook>("urns")!.Now[1].Urn);
    }

    /// <summary>For a newcomer events begin with his first day; urns are older than he.</summary>
    /// <param name="day">On which somebody puts in his lot: the second of the jade urns, or the first of the violet ones.</param>
    /// <param name="later">Days until the newcomer comes. Urns that have ended are still shown to those who knew them.</param>
    /// <param name="west">Hours by which the world has travelled meanwhile.</param>
    [Theory]
    [InlineData(15, Charms, 0, 0)]
    [InlineData(15, Charms, 0, 0, 3)]
    [InlineData(17, Violet, 2, 1)]
    public async Task A_newcomer_does_not_empty_the_urns_of_the_others(int day, uint urn, int later, byte isDrawn, int west = 0)
    {
        Clock.Ahead = 0;
        CycleDay.Begin(day);
        using var world = new World();
        using var client = await world.Enter("veteran");
        var role = world.OldHand(client, days: 30);
        var book = world.Server.Accounts.Shared<Players.UrnBook>("urns")!;
        book.Now[urn] = new() { Urn = urn, Began = Clock.Now };
        world.Server.Accounts.Share("urns", book);
        role.Earn(Lots, 1);
        Assert.Equal(0, client.Try(new CSDuoBaoActInputReq { CellID = urn, TicketNum = 1 }));
        Clock.Ahead += later * Clock.DaySeconds;
        var home = Clock.Zone;
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("west", home.BaseUtcOffset - TimeSpan.FromHours(west), "west", "west");
        world.EnterAgain(role);
        using var newcomer = await world.Enter("newcomer");
        newcomer.Send(new CSDuoBaoActDataReq());
        newcomer.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        var own = client.Ask<CSNotifyDuoBaoActPlayerRecord>(new CSDuoBaoActPlayerRecordReq());
        Clock.Zone = home;
        Assert.Equal((1u, isDrawn), (own.RecordCnt, own.RecordList[0].IsAward));
    }
}
