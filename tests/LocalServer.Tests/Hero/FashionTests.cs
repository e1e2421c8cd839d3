using LocalServer.Players;

namespace LocalServer.Tests;

public class FashionTests
{
    const int Edge = 5001,
        Hem = 5002;
    const uint Thread = 214001;

    [Fact]
    public async Task Fashions_are_paid_worn_raised_and_bound()
    {
        using var world = new World();
        using var client = await world.Enter("dressy");
        var role = world.RoleOf(client);
        (role.Diamond, role.Items[Thread]) = (80, 8);
        ulong fight = new Attributes(role, world.Server.Tables).Fight;

        Assert.Equal(
            (WrongState, 0, TakenAlready),
            (
                client.Try(new CSWearFashionReq { FashionID = Edge }),
                client.Try(new CSActiveFashionReq { FashionID = Edge }),
                client.Try(new CSActiveFashionReq { FashionID = Edge })
            )
        );
        Assert.Equal((0u, 0), (role.Diamond, client.Try(new CSWearFashionReq { FashionID = Edge })));
        Assert.Equal(
            (NotAllowed, 0, 0),
            (
                client.Try(new CSUpFashionYuanfenLevelReq { YuanfenID = 1 }),
                client.Try(new CSActiveFashionReq { FashionID = Hem }),
                client.Try(new CSUpFashionYuanfenLevelReq { YuanfenID = 1 })
            )
        );
        Assert.Equal(
            (0, NotEnough),
            (client.Try(new CSUpFashionQualityReq { FashionID = Edge }), client.Try(new CSUpFashionQualityReq { FashionID = Edge }))
        );
        Assert.True(new Attributes(role, world.Server.Tables).Fight > fight);

        using var again = await world.Enter("dressy");
        Assert.Equal(
            [(Edge, 1, 2), (Hem, 0, 1)],
            again
                .Role.FashionData.FashionList.Take(again.Role.FashionData.FashionCount)
                .Select(one => (one.FashionID, (int)one.IsWear, (int)one.StarLevel))
        );
    }
}
