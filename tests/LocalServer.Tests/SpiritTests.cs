namespace LocalServer.Tests;

[Collection("world")]
public class SpiritTests
{
    const uint Light = 219001, Tinder = 219101, Wick = 219102;

    [Fact]
    public async Task A_spirit_comes_for_its_light_grows_and_only_one_goes_along()
    {
        using var world = new World();
        using var client = await world.Enter("wick");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (21, 10000000);
        foreach (uint item in (uint[])[Light, Tinder, Light + 1]) role.Items[item] = 1000;
        Assert.Equal((WrongState, 0, TakenAlready, 0), (client.Try(new CSWearSpiritReq { SpiritID = 1 }), Call(1), Call(1), Call(2)));
        Assert.Equal((0, 0, 2), (client.Try(new CSWearSpiritReq { SpiritID = 1 }), client.Try(new CSWearSpiritReq { SpiritID = 2 }), role.SpiritBeside));

        Assert.Equal(NotAllowed, Star(Light));
        while (role.Spirits[1].Level < 21) Assert.Equal(0, client.Try(new CSSpiritUpLvReq { SpiritID = 1 }));
        Assert.Equal((NotAllowed, NotEnough, 0, 2u), (client.Try(new CSSpiritUpLvReq { SpiritID = 1 }), Star(Wick), Star(Light), role.Spirits[1].Star));

        int Call(int spirit) => client.Try(new CSActivateSpiritReq { SpiritID = spirit });
        int Star(uint item) => client.Try(new CSSpiritUpStarReq { SpiritID = 1, UseItemID = item });
    }
}
