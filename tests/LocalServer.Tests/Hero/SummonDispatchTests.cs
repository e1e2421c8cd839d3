namespace LocalServer.Tests;

public class SummonDispatchTests
{
    const int General = 1,
        Toad = 2,
        Marsh = 1,
        Quarry = 3;
    const CurrencyType Pay = CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE;

    [Fact]
    public async Task A_place_pays_by_the_minute_until_somebody_stronger_takes_it()
    {
        using var world = new World();
        using var first = await world.Enter("first");
        using var second = await world.Enter("second");
        var (mine, theirs) = (world.RoleOf(first), world.RoleOf(second));
        Assert.Equal(Locked, Send(first, Marsh, General));
        (mine.Level, theirs.Level, mine.Gold) = (33, 33, 0);
        (mine.Summons[General], mine.Summons[Toad], theirs.Summons[General]) = (
            new() { Level = 20 },
            new() { Level = 5 },
            new() { Level = 21 }
        );

        Assert.Equal(
            (WrongState, NotAllowed, 0, WrongState),
            (Send(first, 99, General), Send(first, Quarry, Toad), Send(first, Quarry, General), Send(first, Marsh, General))
        );
        Assert.Equal(NotAllowed, first.Try(new CSRecvSummonDsphOccupyAwardReq()));
        Back(mine, 600);
        Assert.Equal((0, 20u), (first.Try(new CSRecvSummonDsphOccupyAwardReq()), mine.Held(Pay)));

        // a weaker one is refused; whoever is driven out brings home what he has earned
        Back(mine, 100000);
        theirs.Summons[Toad] = new() { Level = 19 };
        Assert.Equal((NotAllowed, 0), (Send(second, Quarry, Toad, mine.Id), Send(second, Quarry, General, mine.Id)));
        Assert.Equal((0, 960u, theirs.Id), (mine.Errands.Count, mine.ErrandPay, mine.ErrandLosses[0].Who));
        var told = first.Until<CSNotifySummonDsphData>().PointShowData.PointList.Single(place => place.PointID == Quarry);
        Assert.Equal(world.Server.People.All.Sum(role => role.Errands.Count(errand => errand.Place == Quarry)), told.OccupyCnt);
        Assert.Equal((0, 980u), (first.Try(new CSRecvSummonDsphOccupyAwardReq()), mine.Held(Pay)));

        // two errands a day cost nothing, the third costs gold
        Assert.Equal((0, 0, NotEnough), (Send(first, Marsh, General), first.Try(new CSSummonDsphRecallReq()), Send(first, Marsh, General)));
        mine.Gold = 2000;
        Assert.Equal((0, 0u), (Send(first, Marsh, General), mine.Gold));
        world.Restart();
        Assert.Equal((uint)Marsh, Assert.Single(world.Server.Accounts.RoleById(mine.Id)!.Errands).Place);
    }

    [Fact]
    public async Task Who_is_driven_out_while_he_collects_his_pay_is_gone_and_not_paid_twice()
    {
        using var world = new World();
        using var first = await world.Enter("first");
        using var second = await world.Enter("second");
        var (mine, theirs) = (world.RoleOf(first), world.RoleOf(second));
        (mine.Level, theirs.Level) = (33, 33);
        (mine.Summons[General], theirs.Summons[General]) = (new() { Level = 20 }, new() { Level = 21 });
        Assert.Equal(0, Send(first, Quarry, General));
        Back(mine, 6000);
        var player = world.Server.PlayerOf(mine.Id)!;
        lock (player.Lock)
            Assert.Equal(0, Send(second, Quarry, General, mine.Id));
        Assert.Equal((0, NotAllowed), (first.Try(new CSRecvSummonDsphOccupyAwardReq()), first.Try(new CSRecvSummonDsphOccupyAwardReq())));
        Assert.Equal((0, 200u), (mine.Errands.Count, mine.Held(Pay)));
    }

    [Fact]
    public async Task Two_who_drive_out_somebody_busy_do_not_share_his_place()
    {
        using var world = new World();
        Client[] clients = [await world.Enter("busy"), await world.Enter("second"), await world.Enter("third")];
        Players.Role[] roles = [.. clients.Select(world.RoleOf)];
        foreach (var role in roles)
            (role.Level, role.Summons[General]) = (33, new() { Level = 20 });
        Assert.Equal(0, Send(clients[0], Quarry, General));
        var busy = world.Server.PlayerOf(roles[0].Id)!;
        lock (busy.Lock)
            Assert.Equal((0, WrongState), (Send(clients[1], Quarry, General, roles[0].Id), Send(clients[2], Quarry, General, roles[0].Id)));
        busy.EmptyInbox();
        Assert.Equal([0, 1, 0], roles.Select(role => role.Errands.Count));
        Assert.Equal(0, Send(clients[2], Quarry, General, roles[1].Id));
    }

    [Fact]
    public async Task Only_friends_help_and_each_of_them_once()
    {
        using var world = new World();
        using var client = await world.Enter("helper");
        var role = world.RoleOf(client);
        role.Level = 33;
        var friend = world.Server.People.All.First(one => one.Errands.Count > 0);
        var errand = friend.Errands[0];
        var help = new CSSummonDsphHelpReq
        {
            RoleID = friend.Id,
            PointID = (int)errand.Place,
            SummonID = (int)errand.Summon,
        };
        Assert.Equal(NobodyFound, client.Try(help));
        world.Server.People.Of(role.Id).Friends.Add(friend.Id);
        Assert.Equal((0, TakenAlready, 60u), (client.Try(help), client.Try(help), role.Held(Pay)));
        Assert.Equal([role.Id], friend.Errands[0].Helpers);
    }

    /// <summary>With one more the list of his errands could not be sent to him at all.</summary>
    [Fact]
    public async Task Friends_who_help_somebody_busy_are_no_more_than_a_place_has_room_for_and_are_paid_once()
    {
        const int most = 3;
        using var world = new World();
        Client[] clients = [await world.Enter("busy"), await world.Enter("second"), await world.Enter("third")];
        Players.Role[] roles = [.. clients.Select(world.RoleOf)];
        foreach (var role in roles)
            (role.Level, role.Summons[General]) = (33, new() { Level = 20 });
        Assert.Equal(0, Send(clients[0], Quarry, General));
        roles[0].Errands = [roles[0].Errands[0] with { Helpers = [.. world.Server.People.Residents.Take(most - 1).Select(one => one.Id)] }];
        var help = new CSSummonDsphHelpReq
        {
            RoleID = roles[0].Id,
            PointID = Quarry,
            SummonID = General,
        };
        foreach (var friend in roles[1..])
            world.Server.People.Of(friend.Id).Friends.Add(roles[0].Id);
        var busy = world.Server.PlayerOf(roles[0].Id)!;
        lock (busy.Lock)
            Assert.Equal((0, TakenAlready, NoRoom), (clients[1].Try(help), clients[1].Try(help), clients[2].Try(help)));
        Assert.Equal((most, 60u, 0u), (roles[0].Errands[0].Helpers.Count, roles[1].Held(Pay), roles[2].Held(Pay)));
    }

    static int Send(Client client, int place, int summon, ulong from = 0) =>
        client.Try(
            new CSSummonDsphOccupyReq
            {
                PointID = place,
                AtkSummonID = summon,
                DefRoleID = from,
                DefSummonID = from == 0 ? 0 : General,
            }
        );

    static void Back(Players.Role role, uint seconds) =>
        role.Errands = [.. role.Errands.Select(errand => errand with { Since = errand.Since - seconds })];
}
