using LocalServer.Players;

namespace LocalServer.Tests;

public class ElvesTests
{
    const uint Sweet = 234000,
        Seed = 234101,
        Button = 234102,
        Key = 234103,
        Book = 234201,
        Stitch = 1,
        Tick = 3,
        Pawn = 4;
    const int NoRoom = 22;

    static (Client client, Role role) Enter(World world, string name)
    {
        var client = world.Enter(name).Result;
        var role = world.RoleOf(client);
        (role.Level, role.Gold, role.HasEverything) = (44, 10000000, true);
        foreach (uint item in (uint[])[Sweet + Stitch, Sweet + Tick, Sweet + Pawn, Seed, Button, Book])
            role.Items[item] = 2000;
        foreach (uint elf in (uint[])[Stitch, Tick, Pawn])
            Assert.Equal(0, client.Try(new CSElfActivateReq { ElfID = elf }));
        return (client, role);
    }

    [Fact]
    public void Whoever_is_fully_trained_is_promoted_for_keys_or_for_its_own_sweets()
    {
        using var world = new World();
        var (client, role) = Enter(world, "trainer");
        using var _ = client;
        Assert.Equal(
            (TakenAlready, WrongState, NotAllowed),
            (client.Try(new CSElfActivateReq { ElfID = Stitch }), Promote(), Evolve() + Evolve())
        );
        Assert.Equal(
            (0, WrongState),
            (client.Try(new CSElfPromotionReq { ElfID = Stitch, Cnt = 500 }), client.Try(new CSElfPromotionReq { ElfID = Stitch, Cnt = 1 }))
        );
        Assert.True(role.Items[Button] > 1800, "nothing is taken once all is trained");
        role.Items[Key] = 2;
        int sweets = role.Items[Sweet + Stitch];
        Assert.Equal((0, sweets - 1, 2), (Promote(), role.Items[Sweet + Stitch], role.Items[Key]));
        Assert.Equal(2u, role.Elves[Stitch].Promotion);
        Assert.Equal(NotAllowed, client.Try(new CSElfPromotionReq { ElfID = Stitch, Cnt = 1 }));
        Assert.Equal(0, Evolve());
        int Promote() => client.Try(new CSElfPromotionBreakReq { ElfID = Stitch });
        int Evolve() => client.Try(new CSElfEvolutionReq { ElfID = Stitch });
    }

    [Fact]
    public void One_strikes_others_lend_a_hand_and_a_full_group_makes_all_better()
    {
        using var world = new World();
        var (client, role) = Enter(world, "company");
        using var _ = client;
        Assert.Equal((0, 0, Locked, WrongState), (Place(1, Stitch), Place(2, Tick), Place(3, Pawn), Place(1, 6)));
        Assert.Equal([8401u, 8457u], Skills());
        role.Elves[Stitch].Promotion = role.Elves[Tick].Promotion = 2;
        Assert.Equal((NotAllowed, 0, WrongState, 0, 0), (Join(3, Pawn), Join(3, Stitch), Join(3, Stitch), Join(1, Tick), Join(3, Tick)));
        Assert.Equal((0, NoRoom), (role.ElfGroups[1].Count, Refuse()));
        Assert.Equal([8402u, 8458u], Skills());
        Assert.Equal(0, Place(1, Tick));
        Assert.Equal([8416u], Skills());

        int Place(uint slot, uint elf) => client.Try(new CSElfPlaceReq { SlotID = slot, ElfID = elf });
        int Join(uint group, uint elf) => client.Try(new CSElfHelpUpReq { HelpID = group, ElfID = elf });
        int Refuse()
        {
            role.Elves[Pawn].Promotion = 2;
            return Join(3, Pawn);
        }
        uint[] Skills() => [.. Features.Elves.BattleSkills(role, world.Server.Tables)];
    }
}
