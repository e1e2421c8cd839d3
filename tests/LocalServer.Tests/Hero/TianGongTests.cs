using LocalServer.Players;

namespace LocalServer.Tests;

public class TianGongTests
{
    const uint Bird = 1,
        Fellow = 2,
        Plan = 230001,
        Cog = 230101,
        Coal = 230102,
        Water = 230103,
        Draft = 230201,
        Hurry = 5023;

    [Fact]
    public async Task Works_are_built_raised_tempered_linked_and_lend_the_hero_what_their_stars_teach()
    {
        using var world = new World();
        using var client = await world.Enter("tinker");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (40, 10000000);
        role.HasEverything = true;
        Assert.Equal((NotEnough, WrongState), (Build(Bird), Raise(Bird)));
        foreach (uint item in (uint[])[Plan, Plan + 1, Cog, Coal, Water, Draft])
            role.Items[item] = 5000;
        Assert.Equal((0, TakenAlready, 0), (Build(Bird), Build(Bird), Build(Fellow)));
        while (role.Crafts[Bird].Level < 40)
            Assert.Equal(0, Raise(Bird));
        Assert.Equal(NotAllowed, Raise(Bird)); // never above the hero
        while (role.Crafts[Fellow].Level < 10)
            Assert.Equal(0, Raise(Fellow));

        // a star wants arts
        Assert.Equal(NotAllowed, Star(Bird));
        foreach (uint art in (uint[])[1, 3, 7, 8])
            role.Arts[art] = 1;
        Assert.Equal((0, 0, NotAllowed), (Star(Bird), Star(Fellow), Star(Bird)));

        Assert.Empty(Skills());
        Assert.Equal(
            (0, WrongState),
            (client.Try(new CSWearTianGongReq { TianGongType = Bird }), client.Try(new CSWearTianGongReq { TianGongType = Bird }))
        );
        Assert.Equal([Hurry], Skills());

        Assert.Equal((WrongState, 0, WrongState, 0), (Break(), Temper(5000), Temper(1), Break()));
        Assert.Equal((2u, 0f), (role.Crafts[Bird].Stage, role.Crafts[Bird].Tempered[0]));
        Assert.True(role.Items[Coal] > 4900); // a full measure takes no more

        Assert.Equal((WrongState, 0, WrongState), (Link(2), Link(1), Link(1)));

        int Build(uint type) => client.Try(new CSActivateTianGongReq { TianGongType = type });
        int Raise(uint type) => client.Try(new CSTianGongUpLvReq { TianGongType = type });
        int Star(uint type) => client.Try(new CSTianGongUpStarLvReq { TianGongType = type });
        int Temper(int times) => client.Try(new CSTianGongTemperReq { Type = (int)Bird, Count = times });
        int Break() => client.Try(new CSTianGongBreakReq { Type = (int)Bird });
        int Link(uint id) => client.Try(new CSLianXieActivateReq { LianXieID = id });
        IEnumerable<uint> Skills() => Features.TianGong.BattleSkills(role, world.Server.Tables);
    }
}
