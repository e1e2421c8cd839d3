using LocalServer.Players;

namespace LocalServer.Tests;

public class FundTests
{
    const uint Days = 5901,
        Levels = 6001;

    [Fact]
    public async Task Funds_pay_their_owner_for_levels_and_for_days()
    {
        using var world = new World();
        using var client = await world.Enter("investor");
        var role = world.RoleOf(client);
        (role.Items[200301], role.Level, role.Diamond) = (16, 12, 0);
        Assert.Equal((NotAllowed, NotAllowed), (Level(8), Day(1)));
        Assert.Equal((0, NoneLeft, 0), (Buy(Levels), Buy(Levels), Buy(Days)));
        // levels of before the purchase count, too
        Assert.Equal(
            (0, 0, TakenAlready, NotAllowed, NotAllowed, 160u),
            (Level(8), Level(11), Level(11), Level(14), Level(9), role.Diamond)
        );
        Assert.Equal((0, TakenAlready, NotAllowed), (Day(1), Day(1), Day(2)));
        for (int i = 0; i < 2; i++)
            world.EnterAgain(role);
        Assert.Equal(NotAllowed, Day(2));
        Clock.Ahead += 3 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal((0, NotAllowed, 290u), (Day(2), Day(3), role.Diamond));

        int Buy(uint goods) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods });
        int Level(int at) => client.Try(new CSReceiveGrowFundAwardReq { RoleLevel = at });
        int Day(int at) => client.Try(new CSReceiveSuperValueFundAwardReq { LoginDay = at });
    }
}
