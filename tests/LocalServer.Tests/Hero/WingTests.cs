namespace LocalServer.Tests;

public class WingTests
{
    const uint Ash = 217101,
        Rib = 217102,
        Wind = 217103,
        Quill = 217111,
        DreamingQuill = 217113;
    const int NoneLeft = 3;

    [Fact]
    public async Task Wings_climb_take_souls_and_awaken_as_their_tables_say()
    {
        using var world = new World();
        using var client = await world.Enter("flier");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (14, 1000000);
        foreach (uint item in (uint[])[Ash, Rib, Wind, Quill, DreamingQuill])
            role.Items[item] = 5000;
        Assert.Equal(Locked, client.Try(new CSWingLevelUpReq()));
        role.Level = 50;

        for (int level = 1; level <= 10; level++)
            Assert.Equal(0, client.Try(new CSWingLevelUpReq()));
        Assert.Equal(
            (NotAllowed, 0, 0),
            (client.Try(new CSWingLevelUpReq()), client.Try(new CSWingStageUpReq()), client.Try(new CSWingLevelUpReq()))
        );
        Assert.Equal((11u, 2u), (role.Wings.Level, role.Wings.Stage));

        Assert.Equal((0, 10), (client.Try(new CSSoulUseAllReq { SoulType = 2 }), role.Souls[11]));
        Assert.Equal((5, NoneLeft), (role.Souls[13], client.Try(new CSSoulUseItemReq { SoulID = 13, ItemCnt = 1 })));
        Assert.Equal(NotAllowed, client.Try(new CSWingAwakeLevelUpReq()));
        (role.Wings.Level, role.Wings.Stage) = (50, 5);
        Assert.Equal(
            (WrongState, WrongState, 0),
            (client.Try(new CSWingLevelUpReq()), client.Try(new CSWingStageUpReq()), client.Try(new CSWingAwakeLevelUpReq()))
        );
        Assert.Equal((0, 10), (client.Try(new CSSoulUseAllReq { SoulType = 2 }), role.Souls[13]));

        uint Seen() => client.Ask<CSRoleDetailRes>(new CSRoleDetailReq { RoleID = role.Id }).RoleData.WingData.WingID;
        Assert.Equal(0, client.Try(new CSWingEquipReq()));
        Assert.NotEqual(0u, Seen());
        Assert.Equal((0, 0u), (client.Try(new CSWingEquipUnloadReq()), Seen()));
    }

    [Fact]
    public async Task Souls_make_them_stronger()
    {
        using var world = new World();
        using var client = await world.Enter("feeder");
        var role = world.RoleOf(client);
        (role.Level, role.Wings.Level, role.Items[Quill]) = (50, 10, 10);
        int Fight(IMessage request)
        {
            client.Send(request);
            return client.Until<CSWingData>().FightVal;
        }
        Assert.True(Fight(new CSWingEquipReq()) < Fight(new CSSoulUseAllReq { SoulType = 2 }));
    }
}
