using LocalServer.Players;

namespace LocalServer.Tests;

public class PetTests
{
    const uint Fish = 215101,
        Bite = 101,
        BiteBook = 215201,
        CheerBook = 215206;

    [Fact]
    public async Task Pets_grow_with_their_master_fight_and_eat_others_who_leave_their_place_and_books()
    {
        using var world = new World();
        using var client = await world.Enter("keeper");
        var role = world.RoleOf(client);
        role.Level = 20;
        role.Items[Fish] = 14;
        for (uint id = 1; id <= 4; id++)
            role.AddPet(id, 2);

        Assert.Equal((0, 0, NotEnough), (Raise(1), Raise(1), Raise(1)));
        Assert.Equal((3, 4), (role.PetOf(1)!.Level, role.Items[Fish]));
        (role.Items[Fish], role.PetOf(1)!.Level) = (100, 20);
        Assert.Equal(NotAllowed, Raise(1));

        Assert.Equal((0, 0, WrongState), (Fight(1, 1), Fight(1, 2), Fight(9, 1)));
        Assert.Equal([0u, 0u, 1u], role.FightingPets);

        role.PetOf(3)!.IsLocked = true;
        role.PetOf(4)!.Skills[0] = Bite;
        Assert.Equal((NotAllowed, NotAllowed, 0), (Feed(2, 2), Feed(2, 3), Feed(2, 4, 4)));
        Assert.Equal([1u, 2u, 3u], role.Pets.Select(pet => pet.Gid));
        Assert.Equal((2, 0u, 1), (role.PetOf(2)!.Prefix, role.PetOf(2)!.Score, role.Items[BiteBook]));
        Assert.Equal((0, 0u), (Feed(2, 1), role.FightingPets[2]));

        int Raise(uint pet) => client.Try(new CSPetLvUpReq { PetGID = pet });
        int Fight(uint pet, byte slot) => client.Try(new CSPetFightReq { PetGID = pet, Slot = slot });
        int Feed(uint main, params uint[] food) =>
            client.Try(
                new CSPetQualityUpReq
                {
                    MainPetGID = main,
                    PetCnt = (byte)food.Length,
                    PetGIDList = food,
                }
            );
    }

    [Fact]
    public async Task A_strange_pet_leaves_the_prize_as_it_was_for_the_next_winner()
    {
        using var world = new World();
        using var client = await world.Enter("lucky");
        var player = world.Server.Sessions.Of(world.RoleOf(client).Uin);
        var prize = world.Server.Authored.List<CSCarnivalTaskCntAwardEntry>("SevenDayBoxes").First(box => box.TaskCnt == 18).BootyList;
        CSBootyAwardItem won;
        do won = Rewards.Grant(player, prize.AwardItem).AwardItem[0];
        while (won.AwardItemParam[1] == 0);
        Assert.Equal(0, prize.AwardItem[0].AwardItemParam[1]);
    }

    [Fact]
    public async Task All_are_told_however_many_there_are()
    {
        using var world = new World();
        using var client = await world.Enter("crowd");
        var role = world.RoleOf(client);
        for (uint i = 0; i < 203; i++)
            role.AddPet(1, 2);
        Assert.Equal(200, client.Ask<CSPetDataRes>(new CSPetDataReq()).PetCnt);
        Assert.Equal([201u, 202u, 203u], Enumerable.Range(0, 3).Select(_ => client.Until<CSPetEntryDataNotify>().PetEntry.PetGID));
    }

    [Fact]
    public async Task Books_teach_so_much_of_a_kind_and_three_make_a_better_one()
    {
        using var world = new World();
        using var client = await world.Enter("teacher");
        var role = world.RoleOf(client);
        (role.Level, role.Gold) = (30, 5000);
        var pet = role.AddPet(1, 2);
        (role.Items[BiteBook], role.Items[CheerBook]) = (5, 1);
        Assert.Equal((Locked, Locked), (Learn(0, Bite), Learn(9, Bite)));
        pet.Level = 25;
        Assert.Equal((0, WrongState, 0, NotAllowed), (Learn(0, Bite), Learn(0, Bite), Learn(1, Bite), Learn(2, Bite)));
        Assert.Equal(
            (0, WrongState, 4),
            (
                client.Try(new CSPetUnEquipSkillReq { PetGID = 1, SlotID = 1 }),
                client.Try(new CSPetUnEquipSkillReq { PetGID = 1, SlotID = 1 }),
                role.Items[BiteBook]
            )
        );

        Assert.Equal((NotEnough, 0, 2), (Merge(Bite, 201, 201), Merge(Bite, Bite, 201), role.Items[BiteBook]));
        Assert.Equal(
            1,
            role.Items.Where(item => item.Key is > BiteBook and <= 215230 && (item.Key - BiteBook) % 5 == 1).Sum(item => item.Value)
        );

        int Learn(uint slot, uint skill) =>
            client.Try(
                new CSPetEquipSkillReq
                {
                    PetGID = 1,
                    SlotID = slot,
                    SkillID = skill,
                }
            );
        int Merge(params uint[] skills) => client.Try(new CSPetSkillComposeReq { SkillNum = (ushort)skills.Length, SkillList = skills });
    }

    [Fact]
    public async Task What_pets_want_each_day_brings_them_closer_to_their_master()
    {
        using var world = new World();
        using var client = await world.Enter("tamer");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, client.Try(new CSPetDomesticateLvUpReq()));
        (role.Level, role.HasEverything, role.Items[Fish]) = (22, true, 1000);
        role.AddPet(1, 2).Level = 20;
        Assert.Equal(
            (NotAllowed, 0, 0),
            (Claim(101), client.Try(new CSPetLvUpReq { PetGID = 1 }), client.Try(new CSPetLvUpReq { PetGID = 1 }))
        );
        Assert.Equal((0, TakenAlready, NotAllowed), (Claim(101), Claim(101), client.Try(new CSPetDomesticateLvUpReq())));
        role.Level = 23;
        Assert.Equal((NotEnough, 1u), (client.Try(new CSPetDomesticateLvUpReq()), role.TamingLevel));
        role.Earn(CurrencyType.CURRENCY_PET_DOMESTICATE, 100);
        Assert.Equal((0, 2u, TakenAlready), (client.Try(new CSPetDomesticateLvUpReq()), role.TamingLevel, Claim(102)));
        // nobody can come closer than that: now they share their fish
        (role.TamingLevel, role.Items[Fish]) = (10, 0);
        role.Counts.OfDay.Clear();
        role.Did(Deed.FeedPets, 50);
        Assert.Equal((0, 8), (Claim(110), role.Items[Fish]));

        int Claim(uint task) => client.Try(new CSReceivePetDomesticateTaskReq { TaskID = task });
    }

    [Fact]
    public async Task Only_who_fits_sits_on_the_altar_and_does_nothing_else()
    {
        using var world = new World();
        using var client = await world.Enter("steps");
        var role = world.RoleOf(client);
        role.Level = 27;
        for (uint id = 1; id <= 3; id++)
            role.AddPet(id, 2).Level = 10;
        role.AddPet(1, 2).Level = 10;
        double before = new Attributes(role, world.Server.Tables)[ActorAttrDataType.Damage];
        Assert.Equal((NotAllowed, Locked, 0, NotAllowed), (Place(2, 2), Place(3, 2), Place(1, 1), Place(2, 4)));
        Assert.Equal(before + 10, new Attributes(role, world.Server.Tables)[ActorAttrDataType.Damage]);
        Assert.Equal(
            (WrongState, NotAllowed),
            (
                client.Try(new CSPetFightReq { PetGID = 1, Slot = 1 }),
                client.Try(
                    new CSPetQualityUpReq
                    {
                        MainPetGID = 2,
                        PetCnt = 1,
                        PetGIDList = [1],
                    }
                )
            )
        );
        Assert.Equal((0, 0u, 3u), (Place(1, 3), role.PetOf(1)!.Altar, role.Pets.Find(pet => pet.Altar == 1)!.Gid));
        Assert.Equal(
            (0, WrongState),
            (client.Try(new CSPetAltarRemoveReq { AltarID = 1 }), client.Try(new CSPetAltarRemoveReq { AltarID = 1 }))
        );

        int Place(uint altar, uint pet) => client.Try(new CSPetAltarPlaceReq { AltarID = altar, PetGID = pet });
    }

    /// <summary>As much as if it had been made small again before.</summary>
    [Fact]
    public async Task Who_is_eaten_leaves_the_fish_it_has_grown_with()
    {
        using var world = new World();
        using var client = await world.Enter("keeper");
        var role = world.RoleOf(client);
        (role.Level, role.Items[Fish]) = (20, 500);
        role.AddPet(1, 2);
        role.AddPet(1, 2);
        for (int i = 0; i < 5; i++)
            Assert.Equal(0, client.Try(new CSPetLvUpReq { PetGID = 2 }));
        Assert.True(role.Items[Fish] < 500);
        Assert.Equal(
            0,
            client.Try(
                new CSPetQualityUpReq
                {
                    MainPetGID = 1,
                    PetCnt = 1,
                    PetGIDList = [2],
                }
            )
        );
        Assert.Equal(500, role.Items[Fish]);
    }
}
