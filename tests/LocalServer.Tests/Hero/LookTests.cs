namespace LocalServer.Tests;

public class LookTests
{
    [Fact]
    public async Task Titles_come_by_deeds_and_make_their_owner_stronger()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        Assert.Equal(NotEnough, client.Try(new CSTitleActivateReq { TitleID = 4006 }));
        Assert.Equal(Locked, client.Try(new CSTitleWearReq { TitleID = 4006 }));
        role.Earn(CurrencyType.CURRENCY_GOLD, 100_000);
        ulong before = new Players.Attributes(role, world.Server.Tables).Fight;
        role.Pay(CurrencyType.CURRENCY_GOLD, 100_000);
        client.Send(new CSGMReq { input = "addg 1" });
        Assert.Equal(0, client.Ask<CSTitleWearRes>(new CSTitleWearReq { TitleID = 4006 }).Result.Ret);
        Assert.True(new Players.Attributes(role, world.Server.Tables).Fight > before);
        Assert.Equal(4006u, role.Title);
    }
}
