namespace LocalServer.Tests;

public class TopUpGiftTests
{
    const uint Voucher = 200301,
        SomeDiamonds = 1001,
        MoreDiamonds = 1002,
        Royal = 12901;

    [Fact]
    public async Task The_first_voucher_brings_a_gift_and_some_more_bring_another()
    {
        using var world = new World();
        using var client = await world.Enter("payer");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Items[Voucher]) = ("young", 6);
        Assert.Equal((NotAllowed, NotAllowed), (First(), Second()));
        Buy(SomeDiamonds);
        int pieces = role.Pieces.Count;
        Assert.Equal((0, TakenAlready, NotAllowed, pieces + 1), (First(), First(), Second(), role.Pieces.Count));
        Buy(MoreDiamonds);
        Assert.Equal((0, TakenAlready), (Second(), Second()));
        // the second gift still asks for the first one when that has ended
        role.ShownGroup = "feast";
        using var again = await world.Enter("payer");
        Assert.NotEqual(0u, again.Until<CSNotifyFirstChargeActData>().AwardTime);

        int First() => client.Try(new CSFirstChargeGiftAwardReq());
        int Second() => client.Try(new CSSecondChargeGiftAwardReq());
        void Buy(uint goods) => Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = goods }));
    }

    [Fact]
    public async Task Each_load_of_diamonds_brings_its_extra_so_many_times()
    {
        using var world = new World();
        using var client = await world.Enter("boatman");
        var role = world.RoleOf(client);
        role.Items[Voucher] = 20;
        Buy(); // before the event
        role.ShownGroup = "charge";
        world.EnterAgain(role);
        Assert.Equal(NotAllowed, Claim());
        for (int i = 0; i < 3; i++)
        {
            Buy();
            Assert.Equal((0, i < 2 ? NotAllowed : NoneLeft), (Claim(), Claim()));
        }
        Buy();
        Assert.Equal((NoneLeft, true), (Claim(), client.Try(new CSSingleChargeAwardReq { GoodID = (int)Royal }) != 0));

        void Buy() => Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = SomeDiamonds }));
        int Claim() => client.Try(new CSSingleChargeAwardReq { GoodID = (int)SomeDiamonds });
    }

    [Fact]
    public async Task The_royal_gift_is_sold_once_and_in_its_days_only()
    {
        using var world = new World();
        using var client = await world.Enter("royal");
        var role = world.RoleOf(client);
        role.Items[Voucher] = 30;
        Assert.Equal(NotRunning, Buy());
        role.ShownGroup = "young";
        Assert.Equal((0, NoneLeft, 19), (Buy(), Buy(), role.Items[Voucher]));

        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = Royal });
    }
}
