using LocalServer.Players;

namespace LocalServer.Tests;

[Collection("world")]
public class PetTests
{
    const uint Fish = 215101;

    [Fact]
    public async Task Pets_grow_with_their_master_fight_and_eat_only_who_is_free()
    {
        using var world = new World();
        using var client = await world.Enter("keeper");
        var role = world.RoleOf(client);
        role.Level = 20;
        role.Items[Fish] = 14;
        for (uint id = 1; id <= 4; id++) role.AddPet(id, 2);

        Assert.Equal((0, 0, NotEnough), (Raise(1), Raise(1), Raise(1)));
        Assert.Equal((3, 4), (role.PetOf(1)!.Level, role.Items[Fish]));
        (role.Items[Fish], role.PetOf(1)!.Level) = (100, 20);
        Assert.Equal(NotAllowed, Raise(1));

        Assert.Equal((0, 0, WrongState), (Fight(1, 1), Fight(1, 2), Fight(9, 1)));
        Assert.Equal([0u, 0u, 1u], role.FightingPets);

        role.PetOf(3)!.IsLocked = true;
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed, 0), (Feed(2, 1), Feed(2, 2), Feed(2, 3), Feed(2, 4, 4)));
        Assert.Equal([1u, 2u, 3u], role.Pets.Select(pet => pet.Gid));
        Assert.Equal((2, 0u), (role.PetOf(2)!.Prefix, role.PetOf(2)!.Score));

        int Raise(uint pet) => client.Try(new CSPetLvUpReq { PetGID = pet });
        int Fight(uint pet, byte slot) => client.Try(new CSPetFightReq { PetGID = pet, Slot = slot });
        int Feed(uint main, params uint[] food) => client.Try(new CSPetQualityUpReq { MainPetGID = main, PetCnt = (byte)food.Length, PetGIDList = food });
    }
}
