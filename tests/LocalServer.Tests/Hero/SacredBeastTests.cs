namespace LocalServer.Tests;

public class SacredBeastTests
{
    const uint Scale = 233001,
        Fruit = 233101,
        Incense = 233102;

    [Fact]
    public async Task A_beast_wakes_once_grows_with_its_keeper_and_deepens_its_realm_with_its_level()
    {
        using var world = new World();
        using var client = await world.Enter("priest");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (40, 10000000);
        foreach (uint item in (uint[])[Fruit, Incense])
            role.Items[item] = 50000;
        Assert.Equal((WrongState, NotEnough), (Raise(), Wake()));
        role.Items[Scale] = 2;
        Assert.Equal((0, TakenAlready, 1), (Wake(), Wake(), role.Items[Scale]));

        Assert.Equal(NotAllowed, Deepen());
        while (role.Beasts[1].Level < 40)
            Assert.Equal(0, Raise());
        Assert.Equal((NotAllowed, 0, 2), (Raise(), Deepen(), role.Beasts[1].Realm));

        int Wake() => client.Try(new CSSacredBeastActiveReq { ID = 1 });
        int Raise() => client.Try(new CSSacredBeastUpReq { ID = 1 });
        int Deepen() => client.Try(new CSSacredBeastUpFieldReq { ID = 1 });
    }
}
