using LocalServer.Players;

namespace LocalServer.Tests;

public class FullRiceTests
{
    [Fact]
    public async Task Each_day_with_a_top_up_is_a_meal_and_nine_baskets_bring_the_great_bowl()
    {
        const int fourthMonday = 21;
        CycleDay.Begin(fourthMonday);
        using var world = new World();
        using var client = await world.Enter("eater");
        var role = world.RoleOf(client);
        role.CreateTime -= Clock.DaySeconds;
        role.Add(200301, 30);
        Assert.Equal(NotAllowed, Open(7711));
        TopUp(1001);
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Open(7711), Open(7711), Open(7712), Open(7721)));
        TopUp(1001);
        TopUp(1001);
        Assert.Equal((0, NotAllowed, 0, 0, TakenAlready), (Open(7712), Pot(1), Open(7713), Pot(1), Pot(1)));

        // a day on which nobody pays is no meal; what was not opened waits
        for (int day = 0; day < 2; day++)
            NextDay();
        TopUp(1001);
        Assert.Equal((0, NotAllowed, NotAllowed), (Open(7721), Open(7722), Open(7731)));
        NextDay();
        for (int i = 0; i < 3; i++)
            TopUp(1001);
        Assert.Equal((0, 0, 0, 0, NotAllowed, NotAllowed), (Open(7731), Open(7732), Open(7733), Pot(4), Pot(5), Open(7700)));

        // the last meal is over, but all together may still be enough
        NextDay();
        TopUp(1002);
        Assert.Equal(NotAllowed, Open(7722));
        TopUp(1002);
        Assert.Equal((0, TakenAlready), (Open(7700), Open(7700)));

        void NextDay()
        {
            Clock.Ahead += Clock.DaySeconds;
            world.EnterAgain(role);
        }
        void TopUp(uint id) => Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = id }));
        int Open(uint cell) => client.Try(new CSRiceFullActCellReq { CellID = cell });
        int Pot(uint id) => client.Try(new CSRiceFullActCumuBoxReq { NOID = id });
    }
}
