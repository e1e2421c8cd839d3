using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>Steps where pets sit and bring luck. Who sits there neither fights nor is eaten, and no two are of one kind.</summary>
static class PetAltars
{
    public static void Register(Game game)
    {
        game.Open(FUNC_TYPE_PET_ALTAR);
        game.On<CSPetAltarDataReq, CSPetAltarDataRes>((player, _) => player.Role is { } role ? All(role) : new());
        var rules = new Growth(game, FUNC_TYPE_PET_ALTAR, player =>
        {
            Pets.Tell(player);
            player.Push(All(player.Role!));
        });
        rules.On<CSPetAltarPlaceReq, CSPetAltarPlaceRes>(
            (tables, role, q, reply) =>
            {
                (reply.AltarID, reply.PetGID) = (q.AltarID, q.PetGID);
                return Place(tables, role, q.AltarID, role.PetOf(q.PetGID));
            }
        );
        rules.On<CSPetAltarRemoveReq, CSPetAltarRemoveRes>(
            (_, role, q, reply) =>
            {
                reply.AltarID = q.AltarID;
                if (On(role, q.AltarID) is not { } pet)
                    return Refusal.WrongState;
                pet.Altar = 0;
                return Refusal.None;
            }
        );
    }

    static CSPetAltarDataRes All(Role role)
    {
        CSPetAltarEntry[] all =
        [
            .. role.Pets.Where(pet => pet.Altar != 0).Select(pet => new CSPetAltarEntry { AltarID = pet.Altar, PetGID = pet.Gid }),
        ];
        return new() { AltarList = all };
    }

    static Pet? On(Role role, uint altar) => altar == 0 ? null : role.Pets.Find(pet => pet.Altar == altar);

    static Refusal Place(Tables tables, Role role, uint id, Pet? pet)
    {
        if (
            pet is not { Altar: 0 }
            || Pets.Kind(tables, pet) is not { } kind
            || tables.Find<PetAltarConfig>(id) is not { } altar
            || role.FightingPets.Contains(pet.Gid)
        )
            return Refusal.WrongState;
        if (role.Level < altar.UnlockLevel)
            return Refusal.Locked;
        var before = On(role, id);
        if (
            !PetRules.Fits(altar, kind, pet.Quality, pet.Level, pet.IsVaried)
            || role.Pets.Exists(other => other.Altar != 0 && other != before && Pets.Kind(tables, other)?.PetType == kind.PetType)
        )
            return Refusal.NotAllowed;
        if (before != null)
            before.Altar = 0;
        pet.Altar = id;
        return Refusal.None;
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Pets.Count == 0
            ? []
            : role
                .Pets.Where(pet => pet.Altar != 0)
                .SelectMany(pet => tables.Find<PetAltarConfig>(pet.Altar)?.Attr ?? [])
                .Where(attr => attr.DataType != 0);
}
