namespace LocalServer.Tests;

public class XianYuHuiKuiTests
{
    const uint Voucher = 200301;

    [Fact]
    public async Task Part_of_what_is_spent_comes_round_and_more_after_a_top_up()
    {
        using var world = new World();
        using var client = await world.Enter("miller");
        var role = world.RoleOf(client);
        role.Pay(ResDef.CurrencyType.CURRENCY_DIAMOND, 50); // before the event
        role.ShownGroup = "shop";
        (role.Items[Voucher], role.Diamond) = (5, 1000);
        world.EnterAgain(role);
        Assert.Equal(NotAllowed, Ticket());
        role.Pay(ResDef.CurrencyType.CURRENCY_DIAMOND, 200);
        world.Server.Sessions.Of(role.Uin).PushChanges();
        Assert.Equal(800u, role.Diamond); // its window is locked
        role.Level = 18;
        world.Server.Sessions.Of(role.Uin).PushChanges();
        Assert.Equal(810u, role.Diamond); // a twentieth
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1002 }));
        Assert.Equal(810u + 620 + 20, role.Diamond); // three twentieths, for what was spent before, too
        Assert.Equal((0, NotAllowed, 5u), (Ticket(), Ticket(), role.Held(ResDef.CurrencyType.CURRENCY_FEEDBACK_TICKET)));

        int Ticket() => client.Try(new CSAwardReturnDiamondActReq());
    }

    [Fact]
    public async Task The_cat_gives_back_more_and_nods_to_larger_sums_after_a_top_up()
    {
        using var world = new World();
        using var client = await world.Enter("catlover");
        var role = world.RoleOf(client);
        (role.Items[Voucher], role.Diamond) = (1, 49);
        Assert.Equal(NotRunning, Put().Result.Ret);
        role.ShownGroup = "spend";
        Assert.Equal(NotEnough, Put().Result.Ret);
        role.Diamond = 50;
        var first = Put();
        Assert.Equal((0, true, first.MoneyCnt), (first.Result.Ret, first.MoneyCnt is >= 60 and <= 150, role.Diamond));
        Assert.Equal(NotAllowed, Put().Result.Ret);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Assert.Equal((0, NotAllowed), (Put().Result.Ret, Put().Result.Ret));
        using var other = await world.Enter("onlooker");
        world.RoleOf(other).ShownGroup = "spend";
        world.EnterAgain(world.RoleOf(other));
        Assert.Equal(role.Name, other.Until<CSNotifyZhaoCaiActRecords>().RecordList[0].RoleName);

        CSZhaoCaiActInputRes Put() => client.Ask<CSZhaoCaiActInputRes>(new CSZhaoCaiActInputReq());
    }
}
