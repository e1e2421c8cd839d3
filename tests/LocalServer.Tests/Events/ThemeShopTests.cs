using LocalServer.Players;

namespace LocalServer.Tests;

public class ThemeShopTests
{
    [Fact]
    public async Task Petals_fall_from_vouchers_and_buy_as_much_as_there_is()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("sower");
        var role = world.RoleOf(client);
        role.Add(200301, 7);
        Assert.Equal((0, NotRunning), (TopUp(1001), Take(9803, 1)));
        role.ShownGroup = "shop";
        world.EnterAgain(role);
        Assert.Equal(NotEnough, Take(9803, 1)); // what was paid before the trees bloomed
        Assert.Equal(
            (0, NotAllowed, NotAllowed, NoneLeft, NotEnough),
            (TopUp(1002), Take(1, 1), Take(9803, 0), Take(9803, 6), Take(9801, 1))
        );
        Assert.Equal((0, 8, 0, NotEnough), (Take(9803, 4), role.Items[200303], Take(9805, 1), Take(9803, 1)));

        int TopUp(uint id) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = id });
        int Take(uint id, int count) => client.Try(new CSThemeExchangeReq { ExchangeID = id, ExchangeCount = count });
    }
}
