using LocalServer.Network;
using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>Pets grow with fish, rise in quality by eating others, and two of them fight beside the hero.</summary>
static class Pets
{
    const int MostTold = 200;
    const byte BestQuality = 6, BestPrefix = 4;
    const double SecondsShare = 0.5, Bite = 0.1, BitePerQuality = 0.01;

    public static void Register(Router router)
    {
        router.Open(FUNC_TYPE_PET, FUNC_TYPE_PET_FIRST_POS, FUNC_TYPE_PET_SECOND_POS);
        router.On<CSPetDataReq, CSPetDataRes>((player, _) => player.Role is { } role ? All(player.Server.Tables, role) : new());
        router.Changed += player =>
        {
            if (player.Role?.HasNewPet == true) Tell(player);
        };
        var rules = new Growth(router, FUNC_TYPE_PET, Tell);
        router.Rule<CSPetFightReq, CSPetFightRes>((player, role, q, reply) => Fight(player, role, q, reply), Grown);
        rules.On<CSPetRestReq, CSPetRestRes>((_, role, q, reply) =>
        {
            if (q.Slot is not (1 or 2) || role.FightingPets[q.Slot] == 0) return Refusal.WrongState;
            role.FightingPets[q.Slot] = 0;
            (reply.FirstFightPetGID, reply.SecondFightPetGID) = (role.FightingPets[1], role.FightingPets[2]);
            return Refusal.None;
        });
        rules.On<CSPetLvUpReq, CSPetLvUpRes>((tables, role, q, reply) => LevelUp(tables, role, role.PetOf(q.PetGID), reply));
        rules.On<CSPetResetReq, CSPetResetRes>((tables, role, q, reply) => Reset(tables, role, role.PetOf(q.PetGID), reply));
        rules.On<CSPetQualityUpReq, CSPetQualityUpRes>((tables, role, q, reply) => Feed(tables, role, role.PetOf(q.MainPetGID), q, reply));
        rules.On<CSPetLockReq, CSPetLockRes>((_, role, q, _) =>
        {
            if (role.PetOf(q.PetGID) is not { } pet) return Refusal.WrongState;
            pet.IsLocked = q.IsLock == 1;
            return Refusal.None;
        });
    }

    static void Grown(Player player)
    {
        player.Role!.HasGearChanged = true;
        Tell(player);
    }

    static void Tell(Player player)
    {
        player.Push(All(player.Server.Tables, player.Role!));
        player.Role!.HasNewPet = false;
    }

    static CSPetDataRes All(Tables tables, Role role)
    {
        CSPetEntry[] all = [.. role.Pets.Take(MostTold).Select(pet => Entry(tables, pet))];
        return new() { FirstFightPetGID = role.FightingPets[1], SecondFightPetGID = role.FightingPets[2], PetCnt = (byte)all.Length, PetList = all };
    }

    static CSPetEntry Entry(Tables tables, Pet pet) => new()
    {
        PetGID = pet.Gid, PetID = pet.Id, Quality = pet.Quality, InitQuality = pet.InitQuality, Prefix = pet.Prefix, InitPrefix = 1, Level = pet.Level,
        Fight = (uint)Attributes.Worth(tables, Gives(tables, pet)), Score = pet.Score, TotalScore = pet.Eaten, IsLock = (byte)(pet.IsLocked ? 1 : 0),
    };

    static PetQualityConfig? Row(Tables tables, Pet pet) => tables.Rows<PetQualityConfig>().FirstOrDefault(row => row.PetID == pet.Id && row.Quality == pet.Quality && row.Prefix == pet.Prefix);

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, Pet pet, double share = 1)
        => (Row(tables, pet)?.Attr ?? []).Where(attr => attr.DataType != 0).Select(attr => new ResAttrImpactData { DataType = attr.DataType, AddType = attr.AddType, Value = (float)((attr.Value + attr.LvAddValue * pet.Level) * share) });

    /// <summary>Who fights lends his strength to the hero, the second one half of it.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
        => (role.PetOf(role.FightingPets[1]) is { } first ? Gives(tables, first) : []).Concat(role.PetOf(role.FightingPets[2]) is { } second ? Gives(tables, second, SecondsShare) : []);

    /// <summary>Those that go along into a battle. They bite as hard as their master allows, and nothing hurts them.</summary>
    public static CSLevelPetData[] Fighters(Role role, Tables tables, CSActorBattleAttrData hero)
        => [.. role.FightingPets.Select(role.PetOf).OfType<Pet>().Select(pet => new CSLevelPetData
        {
            PetID = (int)pet.Id, Quality = pet.Quality, Prefix = pet.Prefix, Level = pet.Level, NormalSkillID = (int)(tables.Rows<PetTalentConfig>().FirstOrDefault(row => row.TalentID == pet.Id)?.AtkSkill ?? 0),
            AttrData = new() { MaxHP = hero.MaxHP, MaxMP = hero.MaxMP, MoveSpeed = hero.MoveSpeed, Damage = Math.Max(1, (long)(hero.Damage * (Bite + BitePerQuality * pet.Quality))) },
        })];

    static Refusal Fight(Player player, Role role, CSPetFightReq q, CSPetFightRes reply)
    {
        if (q.Slot is not (1 or 2) || role.PetOf(q.PetGID) is not { } pet) return Refusal.WrongState;
        if (!Functions.IsOpen(role, player.Server, q.Slot == 1 ? FUNC_TYPE_PET_FIRST_POS : FUNC_TYPE_PET_SECOND_POS)) return Refusal.Locked;
        if (role.FightingPets[3 - q.Slot] == pet.Gid) role.FightingPets[3 - q.Slot] = role.FightingPets[q.Slot];
        role.FightingPets[q.Slot] = pet.Gid;
        (reply.FirstFightPetGID, reply.SecondFightPetGID) = (role.FightingPets[1], role.FightingPets[2]);
        return Refusal.None;
    }

    static IEnumerable<PetLvUpConsume> Food(Tables tables, int level) => (tables.Rows<PetLvUpConsumeConfig>().FirstOrDefault(row => row.Level == level)?.Consume ?? []).Where(food => food.ItemID != 0);

    static Refusal LevelUp(Tables tables, Role role, Pet? pet, CSPetLvUpRes reply)
    {
        if (pet == null || Row(tables, pet) is not { } row || pet.Level >= row.MaxLevel || !Food(tables, pet.Level).Any()) return Refusal.WrongState;
        if (pet.Level >= role.Level) return Refusal.NotAllowed;
        if (!Food(tables, pet.Level).All(food => role.Has(food.ItemID, food.ItemNum))) return Refusal.NotEnough;
        foreach (var food in Food(tables, pet.Level)) role.Pay(food.ItemID, food.ItemNum);
        pet.Level++;
        reply.PetEntry = Entry(tables, pet);
        return Refusal.None;
    }

    /// <summary>It is small again, and all the fish are back.</summary>
    static Refusal Reset(Tables tables, Role role, Pet? pet, CSPetResetRes reply)
    {
        if (pet == null || pet.Level <= 1) return Refusal.WrongState;
        var back = Rewards.Join(Enumerable.Range(1, pet.Level - 1).SelectMany(level => Food(tables, level))
            .Select(food => new CSBootyAwardItem { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS, AwardItemID = (int)food.ItemID, AwardItemCnt = (int)food.ItemNum }));
        Rewards.Give(role, tables, back);
        pet.Level = 1;
        (reply.PetEntry, reply.BootyAwardList) = (Entry(tables, pet), Rewards.List(back));
        return Refusal.None;
    }

    static Refusal Feed(Tables tables, Role role, Pet? main, CSPetQualityUpReq q, CSPetQualityUpRes reply)
    {
        var rows = tables.Rows<PetComposeConfig>();
        var food = q.PetGIDList.Take(q.PetCnt).Distinct().Select(role.PetOf).ToList();
        if (main == null || main is { Quality: BestQuality, Prefix: BestPrefix }) return Refusal.WrongState;
        if (food.Count == 0 || q.UseItemCnt > 0 || food.Exists(pet => pet == null || pet == main || pet.IsLocked || role.FightingPets.Contains(pet.Gid))) return Refusal.NotAllowed;
        uint gain = (uint)food.Sum(pet => (long)(rows.FirstOrDefault(row => row.Quality == pet!.InitQuality && row.Prefix == 1)?.ProvideScore ?? 0) + (long)(pet!.Eaten * tables.Param(FuncIdDef.PetSwallowRate)));
        (main.Score, main.Eaten) = (main.Score + gain, main.Eaten + gain);
        while (main is not { Quality: BestQuality, Prefix: BestPrefix } && rows.FirstOrDefault(row => row.Quality == main.Quality && row.Prefix == main.Prefix) is { QualityUpNeedScore: > 0 } step && main.Score >= step.QualityUpNeedScore)
        {
            main.Score -= step.QualityUpNeedScore;
            (main.Quality, main.Prefix) = main.Prefix == BestPrefix ? ((byte)(main.Quality + 1), (byte)1) : (main.Quality, (byte)(main.Prefix + 1));
        }
        role.Pets.RemoveAll(food.Contains);
        (reply.QualityUpRet, reply.MainPet) = (1, Entry(tables, main));
        return Refusal.None;
    }
}
