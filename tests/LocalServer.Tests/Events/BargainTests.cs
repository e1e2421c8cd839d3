using LocalServer.Players;

namespace LocalServer.Tests;

public class BargainTests
{
    const int Nap = 2701,
        Doze = 2703;

    [Fact]
    public async Task What_was_paid_for_free_things_comes_back_in_time()
    {
        using var world = new World();
        using var client = await world.Enter("sleeper");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Diamond) = ("spend", 239);
        Assert.Equal((0, NoneLeft, NotEnough, NotAllowed, NotAllowed), (Buy(Nap), Buy(Nap), Buy(Doze), Fetch(Nap), Fetch(Doze)));
        role.Diamond = 180;
        Assert.Equal((0, 0u), (Buy(Doze), role.Diamond));
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal((0, TakenAlready, NotAllowed, 60u), (Fetch(Nap), Fetch(Nap), Fetch(Doze), role.Diamond));
        // the stall is gone: the rest comes by letter
        Clock.Ahead += Clock.DaySeconds;
        role.ShownGroup = "young";
        world.EnterAgain(role);
        Assert.True(role.Letters.ContainsKey(5329));
        Assert.Equal((TakenAlready, NotRunning), (Fetch(Doze), Buy(Nap)));

        int Buy(int id) => client.Try(new CSFreeBuyActBuyReq { AwardItemID = id });
        int Fetch(int id) => client.Try(new CSFreeBuyActReturnAwardReq { AwardItemID = id });
    }

    [Fact]
    public async Task There_is_one_bargain_a_day()
    {
        const uint first = 6801,
            third = 6803;
        using var world = new World();
        using var client = await world.Enter("bargainer");
        var role = world.RoleOf(client);
        role.Items[200301] = 9;
        Assert.Equal(NotRunning, Buy(first));
        role.ShownGroup = "charge";
        Assert.Equal(
            (NotRunning, 0, NoneLeft, NotAllowed, 4),
            (Buy(third), Buy(first), Buy(first), client.Try(new CSResSpecialSaleBuyReq()), role.Items[200301])
        );

        int Buy(uint goods) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods });
    }
}
