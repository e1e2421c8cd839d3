using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

public class FaBaoTests
{
    const int Lamp = 1,
        Scabbard = 4,
        Mirror = 3,
        NoRoom = 22;
    const uint Wax = 218101,
        Ash = 218102,
        Sand = 218103,
        Dew = 218104,
        Incense = 218105,
        Book = 218201;

    static (Client client, Role role) Enter(World world, string name)
    {
        var client = world.Enter(name).Result;
        var role = world.RoleOf(client);
        (role.Level, role.Gold, role.HasEverything) = (45, 1000000, true);
        foreach (uint item in (uint[])[218001, 218003, 218004, Wax, Ash, Sand, Dew, Incense, Book])
            role.Items[item] = 1000;
        return (client, role);
    }

    [Fact]
    public void Two_float_beside_the_hero_and_help_him_in_fights()
    {
        using var world = new World();
        var (client, role) = Enter(world, "keeper");
        using var _ = client;
        Assert.Equal((WrongState, 0, 0, 0), (client.Try(new CSFaBaoUpLvReq { FaBaoType = Lamp }), Own(Lamp), Own(Scabbard), Own(Mirror)));
        Assert.Equal(NotAllowed, client.Try(new CSActivateFaBaoSkillReq { FaBaoType = Lamp, SkillPos = 1 }));
        for (int i = 0; i < 2; i++)
            Assert.Equal(0, client.Try(new CSFaBaoUpLvReq { FaBaoType = Lamp }));
        Assert.Equal(
            (0, 0, 0, NoRoom),
            (client.Try(new CSActivateFaBaoSkillReq { FaBaoType = Lamp, SkillPos = 1 }), Wear(Lamp), Wear(Scabbard), Wear(Mirror))
        );
        Assert.Equal([6801u], Features.FaBao.BattleSkills(role, world.Server.Tables));
        int Own(int type) => client.Try(new CSActivateFaBaoReq { FaBaoType = type });
        int Wear(int type) => client.Try(new CSWearFaBaoReq { FaBaoType = type });
    }

    [Fact]
    public void It_breaks_through_only_when_all_measures_are_full()
    {
        using var world = new World();
        var (client, role) = Enter(world, "smelter");
        using var _ = client;
        client.Try(new CSActivateFaBaoReq { FaBaoType = Lamp });
        ulong fight = new Attributes(role, world.Server.Tables).Fight;
        Assert.Equal(
            (WrongState, 0, WrongState),
            (
                client.Try(new CSFaBaoBreakReq { Type = Lamp }),
                client.Try(new CSFaBaoTemperReq { Type = Lamp, Count = 400 }),
                client.Try(new CSFaBaoTemperReq { Type = Lamp, Count = 1 })
            )
        );
        Assert.True(role.Items[Ash] > 900, "a full measure takes nothing more");
        Assert.Equal(
            (NotAllowed, 0, 0),
            (
                client.Try(new CSFaBaoWakeUpActivateReq { Type = Lamp }),
                client.Try(new CSFaBaoBreakReq { Type = Lamp }),
                client.Try(new CSFaBaoWakeUpActivateReq { Type = Lamp })
            )
        );
        Assert.True(new Attributes(role, world.Server.Tables).Fight > fight);
    }

    [Fact]
    public void Three_that_meet_call_another_which_never_outgrows_them()
    {
        const int hourpot = 2,
            lantern = 9;
        using var world = new World();
        var (client, role) = Enter(world, "host");
        using var _ = client;
        int Own(int type) => client.Try(new CSActivateFaBaoReq { FaBaoType = type });
        role.Items[218002] = 1;
        Assert.Equal((0, 0, NotAllowed, 0), (Own(Lamp), Own(hourpot), Own(lantern), Own(Mirror)));
        (role.HasEverything, role.OpenChapter, role.Level) = (false, 12, 31);
        Assert.Equal(Locked, Own(lantern));
        role.Level = 32;
        Assert.Equal((0, TakenAlready), (Own(lantern), Own(lantern)));

        role.HasEverything = true;
        foreach (int type in (int[])[lantern, Lamp])
            client.Try(new CSFaBaoTemperReq { Type = type, Count = 400 });
        int Break(int type) => client.Try(new CSFaBaoBreakReq { Type = type });
        Assert.Equal((NotAllowed, 0, NotAllowed), (Break(lantern), Break(Lamp), Break(lantern)));
        role.Treasures[hourpot].Break = role.Treasures[Mirror].Break = 2;
        Assert.Equal(0, Break(lantern));
    }

    [Fact]
    public void Old_owners_come_free_once_a_day_move_in_and_take_each_other_in()
    {
        using var world = new World();
        var (client, role) = Enter(world, "medium");
        using var _ = client;
        client.Try(new CSActivateFaBaoReq { FaBaoType = Lamp });
        Assert.Equal((0, 1000, 0, 999, 0), (Wish(1), role.Items[Incense], Wish(1), role.Items[Incense], Wish(2)));
        Assert.Equal(12, role.Ghosts.Count);
        foreach (var one in role.Ghosts)
            one.Id = 12;
        Assert.Equal((0, WrongState), (MoveIn(1), MoveIn(1)));
        // those who live in treasures take room, too
        client.Send(new CSFaBaoSpiritWearReq { FaBaoType = Lamp, FaBaoSpiritGID = 12 });
        var free = client.Until<CSNotifyFaBaoSpiritBagData>();
        Assert.Equal((10, 12), (free.FaBaoSpiritCnt, free.FaBaoSpiritShowCnt));
        // one is not enough to rise, but stays with him
        var eater = role.Ghosts.Find(ghost => ghost.Gid == 2)!;
        Assert.Equal((0, 12, 1, WrongState), (Feed(2, 3), eater.Id, eater.Score, Feed(2, 1)));
        Assert.Equal((0, 13, 0, 9), (Feed(2, 4, 5), eater.Id, eater.Score, role.Ghosts.Count));
        eater.Id = 16;
        Assert.Equal((WrongState, 9), (Feed(2, 6), role.Ghosts.Count));
        Rewards.Give(
            role,
            world.Server.Tables,
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_FABAO_SPIRIT,
                    AwardItemID = 12,
                    AwardItemCnt = 3,
                },
            ]
        );
        Assert.Equal(12, role.Ghosts.Count);
        int Wish(int type) => client.Try(new CSFaBaoSpiritWishReq { WishType = type });
        int MoveIn(uint gid) => client.Try(new CSFaBaoSpiritWearReq { FaBaoType = Lamp, FaBaoSpiritGID = gid });
        int Feed(uint gid, params uint[] eaten) =>
            client.Try(
                new CSFaBaoSpiritQualityUpReq
                {
                    MainGID = gid,
                    SpiritCnt = (byte)eaten.Length,
                    SpiritGIDList = eaten,
                }
            );
    }

    /// <summary>No wish is granted beyond that number, but prizes come all the same.</summary>
    [Fact]
    public void All_old_owners_are_told_however_many_there_are()
    {
        using var world = new World();
        var (client, role) = Enter(world, "crowd");
        using var _ = client;
        for (int i = 0; i < 258; i++)
            FaBaoGhosts.Add(role, world.Server.Tables, 12);
        world.EnterAgain(role);
        Assert.Equal(256, client.Until<CSNotifyFaBaoSpiritBagData>(all => all is { IsTotal: 1, FaBaoSpiritCnt: > 0 }).FaBaoSpiritCnt);
        Assert.Equal(2, client.Until<CSNotifyFaBaoSpiritBagData>(rest => rest.IsTotal == 0).FaBaoSpiritCnt);
    }
}
