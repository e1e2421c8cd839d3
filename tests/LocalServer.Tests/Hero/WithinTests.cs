using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Tokens, seals and star tides.</summary>
public class WithinTests
{
    [Fact]
    public async Task Tokens_ring_as_far_as_the_last_of_them_has_come()
    {
        using var world = new World();
        using var client = await world.Enter("potter");
        var role = Ready(world, client, 225101);
        for (int type = 1; type <= 5; type++)
        {
            Assert.Empty(Features.WuXingLing.BattleSkills(role, world.Server.Tables));
            for (int level = 0; level < 10; level++)
                Assert.Equal(0, Raise(type));
        }
        Assert.Single(Features.WuXingLing.BattleSkills(role, world.Server.Tables));
        Assert.Equal(WrongState, Raise(6));
        role.Level = 5;
        Assert.Equal(NotAllowed, Raise(1));

        int Raise(int type) => client.Try(new CSFiveElemTokenUpLevelReq { Type = type });
    }

    [Fact]
    public async Task Seals_rise_by_stages_and_wake_when_all_their_talents_have()
    {
        using var world = new World();
        using var client = await world.Enter("printer");
        var role = Ready(world, client, 229101, 229102);
        for (int seal = 1001; seal <= 1002; seal++)
        {
            while (Level(seal) == 0) { }
            Assert.Equal(10u, role.Seals[(uint)seal].Level); // the next one needs a stage
            Assert.Equal(0, client.Try(new CSSealUpStageReq { SealID = seal }));
            Assert.Equal(0, Level(seal));
        }
        Assert.Equal((0, TakenAlready, NotAllowed), (Ring(1), Ring(1), Ring(2)));

        Assert.Equal(NotAllowed, Wake(1)); // the heart comes last
        foreach (int talent in (int[])[2, 3, 4, 5])
            Assert.Equal(0, Wake(talent));
        Assert.Equal(NotAllowed, Awaken());
        Assert.Equal((0, 0), (Wake(1), Awaken()));
        Assert.Equal(1u, role.Seals[1001].Awakening);

        int Level(int seal) => client.Try(new CSSealUpLevelReq { SealID = seal });
        int Ring(int id) => client.Try(new CSSealActiveResonanceReq { ResonanceID = id });
        int Wake(int talent) => client.Try(new CSSealActiveTalentReq { SealID = 1001, TalentID = talent });
        int Awaken() => client.Try(new CSSealAwakeReq { SealID = 1001 });
    }

    [Fact]
    public async Task Constellations_are_lit_in_turn_and_hold_one_stone_of_a_kind()
    {
        const uint Sky = 231111,
            Earthen = 231121;
        using var world = new World();
        using var client = await world.Enter("stargazer");
        var role = Ready(world, client, 231101, Sky, Earthen);
        Assert.Equal(NotAllowed, Light(2));
        Assert.Equal((0, Locked), (SetIn(1, Sky), SetIn(2, Earthen)));
        while (Light(1) == 0 || client.Try(new CSGalaxyUpStageReq { GalaxyID = 1 }) == 0) { }
        Assert.Equal((5u, 0), (role.Constellations[1].Stage, Light(2)));
        Assert.Equal((NotAllowed, 0), (SetIn(2, Sky), SetIn(2, Earthen)));
        Assert.Equal((0, WrongState), (TakeOut(1), TakeOut(1)));
        Assert.Equal(5000, role.Items[Sky]);

        int Light(int id) => client.Try(new CSGalaxyUpLevelReq { GalaxyID = id });
        int SetIn(uint hole, uint stone) =>
            client.Try(
                new CSGalaxyMosaicStoneReq
                {
                    GalaxyID = 1,
                    GalaxyStoneGID = stone,
                    Hole = hole,
                }
            );
        int TakeOut(uint hole) => client.Try(new CSGalaxyMoveStoneReq { GalaxyID = 1, Hole = hole });
    }

    static Role Ready(World world, Client client, params uint[] items)
    {
        var role = world.RoleOf(client);
        (role.Level, role.Gold, role.HasEverything) = (90, 900000000, true);
        foreach (uint item in items)
            role.Items[item] = 5000;
        return role;
    }
}
