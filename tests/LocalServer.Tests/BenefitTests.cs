namespace LocalServer.Tests;

[Collection("world")]
public class BenefitTests
{
    [Fact]
    public async Task Events_pay_for_days_for_diamonds_spent_and_for_none_before_them()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Did(LocalServer.Players.Deed.SpendDiamonds, 900);      // before the event
        client.Send(new CSGMReq { input = "openact feast" });
        client.Until<CSGMRes>();
        Assert.Equal((0, TakenAlready, true), (client.Try(new CSFestivalSignActSignReq { SignDay = 1 }), client.Try(new CSFestivalSignActSignReq { SignDay = 1 }), client.Try(new CSFestivalSignActSignReq { SignDay = 2 }) != 0));

        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        Assert.NotEqual(0, client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }));
        role.Did(LocalServer.Players.Deed.SpendDiamonds, 60);
        Assert.Equal((0, TakenAlready, true), (client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }), client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }), client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 2 }) != 0));
        Assert.NotEqual(0, client.Try(new CSGetCumuChargeAwardReq { CumuMoney = 60 }));
    }
}
