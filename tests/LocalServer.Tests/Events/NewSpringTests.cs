using LocalServer.Players;

namespace LocalServer.Tests;

public class NewSpringTests
{
    const uint Voucher = 200301;

    static async Task<(Client Client, Role Role)> Enter(World world, string name, int day)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        (role.Level, role.ShownGroup, role.ShownSince) = (8, "season2", Clock.Day - day + 1);
        world.EnterAgain(role);
        return (client, role);
    }

    static void Sleep(World world, Role role)
    {
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
    }

    [Fact]
    public async Task Wishes_come_true_overnight_and_twice_for_who_topped_up()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "wisher", day: 2);
        using var _ = client;
        Assert.Equal(
            (NotAllowed, NotAllowed, NotAllowed, NotAllowed),
            (Take(), Wish(2, 133901, 133902, 133903), Wish(2, 133901, 133901, 133902, 133903), Wish(1, 133901, 133902, 133903, 133904))
        );
        Assert.Equal((0, 0, NotAllowed), (Wish(2, 133901, 133902, 133903, 133904), Wish(2, 133902, 133904, 133905, 133906), Take()));
        Sleep(world, role);
        uint before = role.Gold;
        Assert.Equal((WrongState, 0, NotAllowed, before + 1500), (Wish(3, 133901, 133902, 133903, 133904), Take(), Take(), role.Gold));
        Assert.Equal(3, role.Items[215101]);

        // what is topped up today doubles today's wishes
        role.Add(Voucher, 1);
        Assert.Equal((0, 0), (Wish(3, 133905, 133902, 133903, 133904), client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 701 })));
        Sleep(world, role);
        Assert.Equal((0, 9), (Take(), role.Items[215101]));

        for (int day = 5; day <= 7; day++)
            Sleep(world, role);
        Assert.Equal(NotAllowed, Wish(7, 133901, 133902, 133903, 133904)); // nobody would see them come true

        int Wish(int day, params uint[] wishes) =>
            client.Try(
                new CSChangeWishAwardReq
                {
                    Day = day,
                    BootyCnt = wishes.Length,
                    BootyList = [.. wishes.Select(id => new BootyEntry { BootyID = id })],
                }
            );
        int Take() => client.Try(new CSReceiveWishAwardReq());
    }

    [Fact]
    public async Task The_card_pays_seven_days_even_after_the_feast()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "guest", day: 6);
        using var _ = client;
        Assert.Equal(NotAllowed, Day(1));
        role.Add(Voucher, 20);
        Assert.Equal((0, NoneLeft), (Buy(), Buy()));
        Assert.Equal((0, TakenAlready, NotAllowed), (Day(1), Day(1), Day(2)));
        role.ShownGroup = null;
        Sleep(world, role);
        Assert.Equal((0, NotAllowed, NoneLeft), (Day(2), Day(3), Buy()));
        for (int day = 3; day <= 7; day++)
            Sleep(world, role);
        Assert.Equal((0, 0), (Day(7), Day(3)));
        int letters = role.Letters.Count;
        Sleep(world, role);
        Assert.Equal((NotAllowed, NotRunning), (Day(4), Buy()));
        Sleep(world, role);
        Assert.Equal(letters + 1, role.Letters.Count); // with the days he has not taken

        int Day(int day) => client.Try(new CSXinChunWeekCardAwardReq { SignDay = day });
        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 801 });
    }

    [Fact]
    public async Task A_card_that_was_bought_while_the_clock_was_ahead_pays_from_today_on()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "early", day: 6);
        using var _ = client;
        role.Add(Voucher, 20);
        Clock.Ahead += 20 * Clock.DaySeconds;
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 801 }));
        Assert.Equal(0, Day(1));
        Clock.Ahead -= 20 * Clock.DaySeconds;
        Assert.Equal((TakenAlready, NotAllowed), (Day(1), Day(2)));
        Sleep(world, role);
        Assert.Equal((0, NotAllowed), (Day(2), Day(3)));

        int Day(int day) => client.Try(new CSXinChunWeekCardAwardReq { SignDay = day });
    }

    [Fact]
    public async Task Boxes_want_days_and_words_belong_to_their_feast()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "collector", day: 1);
        using var _ = client;
        role.Diamond = 500;
        Assert.Equal((Locked, NothingSold), (Box(2), Box(3)));
        foreach (uint word in (uint[])[240411, 240412, 240413])
            role.Add(word, 1);
        Assert.Equal(NotEnough, Exchange(1));
        role.Add(240414, 1);
        Assert.Equal((0, NotEnough, NothingSold), (Exchange(1), Exchange(1), Exchange(9)));
        role.Did(Deed.Victory, 6);
        world.Server.Game.Change(world.Server.Sessions.Of(role.Uin));
        Assert.Equal(6, role.Items.Where(item => item.Key is >= 240411 and <= 240414).Sum(item => (int)item.Value));

        int Box(int day) => client.Try(new CSBuyXinChunWishCumuGiftReq { Day = day });
        int Exchange(uint prize) => client.Try(new CSXinChunJiziExchangeReq { DangWei = prize });
    }
}
