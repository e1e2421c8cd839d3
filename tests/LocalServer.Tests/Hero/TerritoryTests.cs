using LocalServer.Players;

namespace LocalServer.Tests;

public class TerritoryTests
{
    [Fact]
    public async Task The_stronger_side_pulls_goods_to_its_end_and_is_paid_once()
    {
        using var world = new World();
        using var client = await world.Enter("tide");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, client.Try(new CSTerritoryRefreshSupplyReq()));
        (role.Level, role.Items[Fish]) = (26, 0);
        for (uint id = 1; id <= 4; id++)
            role.AddPet(id, 3);
        Assert.Equal(0, client.Try(new CSTerritoryRefreshSupplyReq()));
        var land = role.Land;
        Assert.Equal((5, 4), (land.Goods.Count, land.Neighbours.Count));
        foreach (var one in land.Goods.Concat(land.Neighbours[0].Goods))
            one.Id = FishOfLevel1;

        // at most two pets at these goods, nobody at two places, three in all
        Assert.Equal((NoneLeft, 0, NotAllowed, NoneLeft), (Send(1, 1, 2, 3), Send(1, 1, 2), Send(2, 2), Send(2, 3, 4)));
        Assert.Equal(NotAllowed, client.Try(new CSTerritorySupplyAwardReq()));
        land.Goods[0].Since -= 3600;
        Assert.Equal((0, NotAllowed), (client.Try(new CSTerritorySupplyAwardReq()), client.Try(new CSTerritorySupplyAwardReq())));
        Assert.Equal((FishPaid, 2u, 5), (role.Items[Fish], land.Exp, land.Goods.Count));

        // whoever is fed to another pulls no more, and makes room for others
        Assert.Equal((0, NoneLeft), (Send(2, 3, 4), Send(3, 1, 2)));
        Assert.Equal(
            0,
            client.Try(
                new CSPetQualityUpReq
                {
                    MainPetGID = 1,
                    PetCnt = 2,
                    PetGIDList = [3, 4],
                }
            )
        );
        Assert.Equal((0, 0), (land.Goods[1].Speed, Send(3, 1, 2)));
        Assert.Equal(0, Send(3));

        // a neighbour's guard pulls back, two stronger ones win all the same
        ulong neighbour = land.Neighbours[0].Id;
        Assert.Equal(
            0,
            client.Try(
                new CSTerritoryRobSupplyReq
                {
                    RoleID = neighbour,
                    Index = 1,
                    PetCnt = 2,
                    PetList = [1, 2],
                }
            )
        );
        var taken = land.Neighbours[0].Goods[0];
        Assert.True(taken.Speed > 0);
        taken.Since -= 7200;
        Assert.Equal((0, 2 * FishPaid), (client.Try(new CSTerritorySupplyAwardReq()), role.Items[Fish]));

        int Send(byte index, params uint[] pets) =>
            client.Try(
                new CSTerritoryMoveSupplyReq
                {
                    Index = index,
                    PetCnt = pets.Length,
                    PetList = pets,
                }
            );
    }

    [Fact]
    public async Task What_nobody_defends_is_carried_off_by_a_neighbour()
    {
        using var world = new World();
        using var client = await world.Enter("careless");
        var role = world.RoleOf(client);
        role.Level = 26;
        role.AddPet(9, 6);
        world.EnterAgain(role);
        Assert.Equal(5, world.Server.People.Seen(role.Id)!.Land.Goods.Count); // kept, though nobody has asked for anything yet
        Assert.Equal(0, client.Try(new CSTerritoryRefreshSupplyReq()));
        role.Land.ThiefAt = 1;
        Assert.Equal(0, client.Try(new CSTerritoryLeaveVisitReq()));
        var wanted = role.Land.Goods.Single(one => one.Rival != 0);
        Assert.Equal((true, LandEvent.Thief), (wanted.Speed > 0, role.Land.News[0].Kind));
        Assert.Equal(
            (0, true),
            (
                client.Try(
                    new CSTerritoryMoveSupplyReq
                    {
                        Index = wanted.Index,
                        PetCnt = 1,
                        PetList = [1],
                    }
                ),
                wanted.Speed < 0
            )
        );
        Assert.Equal((0, true), (client.Try(new CSTerritoryMoveSupplyReq { Index = wanted.Index }), wanted.Speed > 0));
        wanted.Since -= 36000;
        Assert.Equal(0, client.Try(new CSTerritoryLeaveVisitReq()));
        Assert.Equal((LandEvent.Taken, 5), (role.Land.News[0].Kind, role.Land.Goods.Count));
        Assert.DoesNotContain(wanted, role.Land.Goods);
    }

    [Fact]
    public async Task Nobody_pays_for_new_goods_where_all_are_tended()
    {
        using var world = new World();
        using var client = await world.Enter("tender");
        var role = world.RoleOf(client);
        (role.Level, role.Diamond) = (26, 500);
        for (uint id = 1; id <= 8; id++)
            role.AddPet(id, 3);
        for (int free = 0; free < 3; free++)
            Assert.Equal(0, client.Try(new CSTerritoryRefreshSupplyReq()));
        foreach (var goods in role.Land.Goods)
            goods.Pets = [goods.Index];
        Assert.Equal((WrongState, 500u), (client.Try(new CSTerritoryRefreshSupplyReq()), role.Diamond));
        role.Land.Goods[2].Pets = [];
        Assert.Equal((0, 490u), (client.Try(new CSTerritoryRefreshSupplyReq()), role.Diamond));
    }

    /// <summary>The client hears of four.</summary>
    [Fact]
    public async Task Pets_are_at_four_raids_at_most()
    {
        using var world = new World();
        using var client = await world.Enter("raider");
        var role = world.RoleOf(client);
        role.Level = 26;
        for (uint id = 1; id <= 8; id++)
            role.AddPet(id, 3);
        Assert.Equal(0, client.Try(new CSTerritoryRefreshSupplyReq()));
        role.Land.Level = 10;
        ulong neighbour = role.Land.Neighbours[0].Id;
        Assert.Equal((0, 0, 0, 0, NoneLeft, 0), (Raid(1, 1), Raid(2, 2), Raid(3, 3), Raid(4, 4), Raid(5, 5), Raid(4, 4, 5)));

        int Raid(byte index, params uint[] pets) =>
            client.Try(
                new CSTerritoryRobSupplyReq
                {
                    RoleID = neighbour,
                    Index = index,
                    PetCnt = pets.Length,
                    PetList = pets,
                }
            );
    }

    [Fact]
    public async Task Whoever_is_visited_becomes_a_neighbour()
    {
        using var world = new World();
        using var owner = await world.Enter("owner");
        using var client = await world.Enter("guest");
        var (role, other) = (world.RoleOf(client), world.RoleOf(owner));
        role.Level = 26;
        role.AddPet(9, 6);
        Assert.Equal((NobodyFound, NobodyFound, 0), (Visit(role.Id), Visit(77), Visit(other.Id)));
        Assert.Equal(
            0,
            client.Try(
                new CSTerritoryRobSupplyReq
                {
                    RoleID = other.Id,
                    Index = 1,
                    PetCnt = 1,
                    PetList = [1],
                }
            )
        );
        Assert.Equal(0, client.Try(new CSTerritoryRefreshVisitReq()));
        Assert.Contains(role.Land.Neighbours, one => one.Id == other.Id); // his pet is at work there
        Assert.Equal(4, role.Land.Neighbours.Count);

        int Visit(ulong who) => client.Try(new CSTerritoryVisitReq { RoleID = who });
    }

    const uint Fish = 215101,
        FishOfLevel1 = 11;
    const int FishPaid = 6;
}
