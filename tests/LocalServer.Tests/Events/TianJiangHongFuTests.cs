namespace LocalServer.Tests;

public class TianJiangHongFuTests
{
    const uint Coin = 241071,
        Drop = 241072;

    [Fact]
    public async Task Showers_fill_the_bowl_that_golden_leaves_pour_out()
    {
        using var world = new World();
        using var client = await world.Enter("catcher");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Rain(1).Result.Ret);
        role.ShownGroup = "luck";
        role.Diamond = 29;
        Assert.Equal((NotEnough, NotAllowed, NotAllowed), (Rain(1).Result.Ret, Rain(-1).Result.Ret, Rain(2).Result.Ret));
        role.Items[Coin] = 2000;
        long poured = 0,
            bowl = Bowl();
        for (int i = 0; i < 200; i++)
        {
            var rain = Rain(10);
            Assert.Equal((0, 10), (rain.Result.Ret, rain.HitGridCnt));
            bool golden = rain.HitGridList.Take(10).Any(leaf => leaf is 2 or 3);
            Assert.Equal(golden, rain.MaxAwardDimaondCnt > 0);
            poured += rain.MaxAwardDimaondCnt;
        }
        // three diamonds of each draw went in; residents throw in some, too
        Assert.InRange(Bowl(), bowl + 6000 - poured - 1, bowl + 6000 - poured + 5);
        Assert.Equal((2000, 0), (role.Items[Drop], role.Items.GetValueOrDefault(Coin)));

        long Bowl()
        {
            world.EnterAgain(role);
            return client.Until<CSNotifyBlissActGlobalData>().Diamond;
        }

        CSBlissActLotteryRes Rain(int times) => client.Ask<CSBlissActLotteryRes>(new CSBlissActLotteryReq { LotteryCnt = times });
    }

    [Fact]
    public async Task Raindrops_buy_only_so_many()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        role.Items[Drop] = 300;
        Assert.Equal((NotAllowed, NotAllowed, NoneLeft), (Buy(3, 1, 1), Buy(1, 1, 0), Buy(1, 1, 2)));
        Assert.Equal((0, NoneLeft, NotEnough), (Buy(1, 1, 1), Buy(1, 1, 1), Buy(3, 21, 7)));
        Assert.Equal((0, 30, 15), (Buy(3, 21, 3), role.Items[Drop], role.Items[216101]));

        int Buy(int shop, int goods, int count) =>
            client.Try(
                new CSBlissActExchangeReq
                {
                    ShopType = shop,
                    GoodsID = goods,
                    ExchangeCnt = count,
                }
            );
    }
}
