using LocalServer.Players;
using static ResDef.ActorAttrDataType;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>Pets grow with fish, rise in quality by eating others, and two of them fight beside the hero.</summary>
static class Pets
{
    const int MostTold = 200,
        MostShown = 4,
        Sure = 10000;
    const byte BestQuality = 6,
        BestPrefix = 4,
        Flat = (byte)ActorAttrAddType.ABSOLUTE_VAL;
    const double SecondsShare = 0.5;

    /// <summary>What better ones find in themselves.</summary>
    static readonly PetGift[] s_gifts =
    [
        new(Damage, 12),
        new(MaxHp, 120),
        new(CritAtkRatio, 0.003f),
        new(DodgeRatio, 0.003f),
        new(CritAtkMulti, 0.01f),
    ];

    public static void Register(Game game)
    {
        game.Open(FUNC_TYPE_PET, FUNC_TYPE_PET_FIRST_POS, FUNC_TYPE_PET_SECOND_POS);
        game.On<CSPetDataReq>(
            (player, _, reply) =>
            {
                reply(player.Role is { } role ? All(player.Server.Tables, role) : new());
                TellRest(player);
            }
        );
        game.Changed += player =>
        {
            if (player.Role?.HasNewPet == true)
                Tell(player);
        };
        var rules = new Growth(game, FUNC_TYPE_PET, Tell);
        game.Rule<CSPetFightReq, CSPetFightRes>((player, role, q, reply) => Fight(player, role, q, reply), Grown);
        rules.On<CSPetRestReq, CSPetRestRes>(
            (_, role, q, reply) =>
            {
                if (q.Slot is not (1 or 2) || role.FightingPets[q.Slot] == 0)
                    return Refusal.WrongState;
                role.FightingPets[q.Slot] = 0;
                (reply.FirstFightPetGID, reply.SecondFightPetGID) = (role.FightingPets[1], role.FightingPets[2]);
                return Refusal.None;
            }
        );
        rules.On<CSPetLvUpReq, CSPetLvUpRes>((tables, role, q, reply) => LevelUp(tables, role, role.PetOf(q.PetGID), reply));
        rules.On<CSPetResetReq, CSPetResetRes>((tables, role, q, reply) => Reset(tables, role, role.PetOf(q.PetGID), reply));
        rules.On<CSPetQualityUpReq, CSPetQualityUpRes>((tables, role, q, reply) => Feed(tables, role, role.PetOf(q.MainPetGID), q, reply));
        rules.On<CSPetLockReq, CSPetLockRes>(
            (_, role, q, _) =>
            {
                if (role.PetOf(q.PetGID) is not { } pet)
                    return Refusal.WrongState;
                pet.IsLocked = q.IsLock == 1;
                return Refusal.None;
            }
        );
    }

    static void Grown(Player player)
    {
        player.Role!.HasGearChanged = true;
        Tell(player);
    }

    public static void Tell(Player player)
    {
        player.Push(All(player.Server.Tables, player.Role!));
        TellRest(player);
        player.Role!.HasNewPet = false;
    }

    /// <summary>One message holds so many; the others follow one by one.</summary>
    static void TellRest(Player player)
    {
        foreach (var pet in player.Role?.Pets.Skip(MostTold) ?? [])
            player.Push(new CSPetEntryDataNotify { PetEntry = Entry(player.Server.Tables, player.Role!, pet) });
    }

    static CSPetDataRes All(Tables tables, Role role) => Told(tables, role, role.Pets.Take(MostTold));

    /// <summary>What others see: those that fight, and the best of the rest.</summary>
    public static CSPetDataRes Best(Tables tables, Role role) =>
        Told(
            tables,
            role,
            role.Pets.OrderByDescending(pet => (role.FightingPets.Contains(pet.Gid), pet.Quality, pet.Prefix, pet.Level)).Take(MostShown)
        );

    static CSPetDataRes Told(Tables tables, Role role, IEnumerable<Pet> pets)
    {
        CSPetEntry[] all = [.. pets.Select(pet => Entry(tables, role, pet))];
        return new()
        {
            FirstFightPetGID = role.FightingPets[1],
            SecondFightPetGID = role.FightingPets[2],
            PetList = all,
        };
    }

    static CSPetEntry Entry(Tables tables, Role role, Pet pet)
    {
        uint[] strange = [.. Strange(tables, pet)];
        CSPetSkillSlotEntry[] skills =
        [
            .. pet.Skills.Select(own => new CSPetSkillSlotEntry
            {
                SlotID = own.Key,
                SkillID = own.Value,
                SkillGID = own.Value,
            }),
        ];
        CSPetExtraAttrEntry[] gifts =
        [
            .. pet.Gifts.Select(gift => new CSPetExtraAttrEntry
            {
                AttrID = (uint)gift.Attr,
                AddType = Flat,
                AttrVal = gift.Value,
            }),
        ];
        return new()
        {
            PetGID = pet.Gid,
            PetID = pet.Id,
            Quality = pet.Quality,
            InitQuality = pet.InitQuality,
            Prefix = pet.Prefix,
            InitPrefix = 1,
            Level = pet.Level,
            Fight = (uint)Attributes.Worth(tables, Gives(tables, role, pet)),
            Score = pet.Score,
            TotalScore = pet.Eaten,
            IsLock = Flag(pet.IsLocked),
            IsVaried = Flag(pet.IsVaried),
            IsPlace = Flag(pet.Altar != 0),
            VariedSkillList = strange,
            SkillSlotList = skills,
            AttachAttrList = gifts,
        };
    }

    static byte Flag(bool set) => (byte)(set ? 1 : 0);

    public static PetBaseConfig? Kind(Tables tables, Pet pet) => tables.Find<PetBaseConfig>(pet.Id);

    static PetQualityConfig? Row(Tables tables, Pet pet) => tables.Find<PetQualityConfig>(pet.Id, pet.Quality, pet.Prefix);

    static IEnumerable<uint> Strange(Tables tables, Pet pet) =>
        pet.IsVaried ? Kind(tables, pet)?.VariedSkillList.Where(id => id != 0).Select(id => (uint)id) ?? [] : [];

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, Role role, Pet pet, double share = 1) =>
        PetRules
            .Lends(
                Row(tables, pet),
                pet.Level,
                PetTaming.Row(role, tables),
                Strange(tables, pet).Select(id => tables.Find<PetTalentConfig>(id)),
                PetSkills.Of(tables, pet)
            )
            .Concat(
                pet.Gifts.Select(gift => new ResAttrImpactData
                {
                    DataType = (short)gift.Attr,
                    AddType = Flat,
                    Value = gift.Value,
                })
            )
            .Select(attr => new ResAttrImpactData
            {
                DataType = attr.DataType,
                AddType = attr.AddType,
                Value = (float)(attr.Value * share),
            });

    /// <summary>Who fights lends his strength to the hero, the second one half of it.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        (role.PetOf(role.FightingPets[1]) is { } first ? Gives(tables, role, first) : []).Concat(
            role.PetOf(role.FightingPets[2]) is { } second ? Gives(tables, role, second, SecondsShare) : []
        );

    /// <summary>
    /// Those that go along into a battle. They bite as hard as their
    /// master, their tricks and their taming allow, and nothing hurts them.
    /// </summary>
    public static CSLevelPetData[] Fighters(Role role, Tables tables, CSActorBattleAttrData hero) =>
        [
            .. role
                .FightingPets.Select(role.PetOf)
                .OfType<Pet>()
                .Select(pet => new CSLevelPetData
                {
                    PetID = (int)pet.Id,
                    Quality = pet.Quality,
                    Prefix = pet.Prefix,
                    Level = pet.Level,
                    IsVaried = Flag(pet.IsVaried),
                    NormalSkillID = (int)(tables.Find<PetTalentConfig>(pet.Id)?.AtkSkill ?? 0),
                    AttrData = new()
                    {
                        MaxHP = hero.MaxHP,
                        MaxMP = hero.MaxMP,
                        MoveSpeed = hero.MoveSpeed,
                        Damage = PetRules.Bite(hero.Damage, pet.Quality, PetTaming.Row(role, tables), PetSkills.Of(tables, pet)),
                    },
                }),
        ];

    /// <summary>One egg in twenty holds a strange one; some eggs hold nothing else.</summary>
    public static void Hatch(Role role, Tables tables, PetBaseConfig kind, CSBootyAwardItem award)
    {
        for (int i = 0; i < award.AwardItemCnt; i++)
        {
            var pet = role.AddPet(
                kind.PetID,
                (byte)Math.Clamp(award.AwardItemParam[0] != 0 ? award.AwardItemParam[0] : (int)kind.Order, 1, BestQuality),
                award.AwardItemParam[1] == 1 || Random.Shared.Next(Sure) < kind.VariationChance
            );
            FindGifts(tables, pet);
            if (award.AwardItemCnt == 1 && pet.IsVaried)
                award.AwardItemParam = [pet.Quality, 1, 0];
        }
    }

    static void FindGifts(Tables tables, Pet pet)
    {
        while (pet.Gifts.Count < Row(tables, pet)?.AttachAttrCnt)
            pet.Gifts.Add(s_gifts[Random.Shared.Next(s_gifts.Length)]);
    }

    static Refusal Fight(Player player, Role role, CSPetFightReq q, CSPetFightRes reply)
    {
        if (q.Slot is not (1 or 2) || role.PetOf(q.PetGID) is not { Altar: 0 } pet)
            return Refusal.WrongState;
        if (!FuncOpen.IsOpen(role, player.Server, q.Slot == 1 ? FUNC_TYPE_PET_FIRST_POS : FUNC_TYPE_PET_SECOND_POS))
            return Refusal.Locked;
        if (role.FightingPets[3 - q.Slot] == pet.Gid)
            role.FightingPets[3 - q.Slot] = role.FightingPets[q.Slot];
        role.FightingPets[q.Slot] = pet.Gid;
        (reply.FirstFightPetGID, reply.SecondFightPetGID) = (role.FightingPets[1], role.FightingPets[2]);
        return Refusal.None;
    }

    static IEnumerable<PetLvUpConsume> Food(Tables tables, int level) =>
        (tables.Find<PetLvUpConsumeConfig>(level)?.Consume ?? []).Where(food => food.ItemID != 0);

    static Refusal LevelUp(Tables tables, Role role, Pet? pet, CSPetLvUpRes reply)
    {
        if (pet == null || Row(tables, pet) is not { } row || pet.Level >= row.MaxLevel || !Food(tables, pet.Level).Any())
            return Refusal.WrongState;
        if (pet.Level >= role.Level)
            return Refusal.NotAllowed;
        if (!Food(tables, pet.Level).All(food => role.Has(food.ItemID, food.ItemNum)))
            return Refusal.NotEnough;
        foreach (var food in Food(tables, pet.Level))
        {
            role.Pay(food.ItemID, food.ItemNum);
            role.Did(Deed.FeedPets, food.ItemNum);
        }
        pet.Level++;
        reply.PetEntry = Entry(tables, role, pet);
        return Refusal.None;
    }

    /// <summary>The fish with which they have grown.</summary>
    static List<CSBootyAwardItem> Eaten(Tables tables, IEnumerable<Pet> pets) =>
        Rewards.Join(
            pets.SelectMany(pet => Enumerable.Range(1, pet.Level - 1))
                .SelectMany(level => Food(tables, level))
                .Select(food => new CSBootyAwardItem
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)food.ItemID,
                    AwardItemCnt = (int)food.ItemNum,
                })
        );

    /// <summary>It is small again, and all the fish are back.</summary>
    static Refusal Reset(Tables tables, Role role, Pet? pet, CSPetResetRes reply)
    {
        if (pet is not { Level: > 1, Altar: 0 })
            return Refusal.WrongState;
        var back = Eaten(tables, [pet]);
        Rewards.Give(role, tables, back);
        pet.Level = 1;
        (reply.PetEntry, reply.BootyAwardList) = (Entry(tables, role, pet), Rewards.List(back));
        return Refusal.None;
    }

    /// <summary>Pets and cakes become growth. Who is eaten leaves his place, his books and his fish.</summary>
    static Refusal Feed(Tables tables, Role role, Pet? main, CSPetQualityUpReq q, CSPetQualityUpRes reply)
    {
        var rows = tables.Rows<PetComposeConfig>();
        var food = q.PetGIDList.Take(q.PetCnt).Distinct().Select(role.PetOf).ToList();
        var cakes = q
            .UseItemInfo.Take(q.UseItemCnt)
            .GroupBy(one => one.ItemID)
            .Select(one => (Item: one.Key, Count: one.Sum(stack => (long)stack.ItemCnt), Worth: Growth(tables, one.Key)))
            .ToList();
        if (main == null || main is { Quality: BestQuality, Prefix: BestPrefix })
            return Refusal.WrongState;
        if (
            food.Count + cakes.Count == 0
            || food.Exists(pet => pet == null || pet == main || pet.IsLocked || pet.Altar != 0)
            || cakes.Exists(cake => cake.Worth == 0 || cake.Count == 0)
        )
            return Refusal.NotAllowed;
        if (cakes.Exists(cake => !role.Has(cake.Item, cake.Count)))
            return Refusal.NotEnough;
        foreach (var cake in cakes)
            role.Pay(cake.Item, cake.Count);
        uint gain = (uint)
            Math.Min(
                int.MaxValue,
                cakes.Sum(cake => cake.Count * cake.Worth)
                    + food.Sum(pet =>
                        (long)(rows.FirstOrDefault(row => row.Quality == pet!.InitQuality && row.Prefix == 1)?.ProvideScore ?? 0)
                        + (long)(pet!.Eaten * tables.Param(FuncIdDef.PetSwallowRate))
                    )
            );
        (main.Score, main.Eaten) = (main.Score + gain, main.Eaten + gain);
        while (
            main is not { Quality: BestQuality, Prefix: BestPrefix }
            && rows.FirstOrDefault(row => row.Quality == main.Quality && row.Prefix == main.Prefix) is { QualityUpNeedScore: > 0 } step
            && main.Score >= step.QualityUpNeedScore
        )
        {
            main.Score -= step.QualityUpNeedScore;
            (main.Quality, main.Prefix) =
                main.Prefix == BestPrefix ? ((byte)(main.Quality + 1), (byte)1) : (main.Quality, (byte)(main.Prefix + 1));
        }
        FindGifts(tables, main);
        Rewards.Give(role, tables, Eaten(tables, food.OfType<Pet>()));
        foreach (var pet in food)
        {
            foreach (uint slot in pet!.Skills.Keys.ToArray())
                PetSkills.Forget(tables, role, pet, slot);
            role.Pets.Remove(pet);
        }
        role.FightingPets = [.. role.FightingPets.Select(gid => role.PetOf(gid)?.Gid ?? 0)];
        (reply.QualityUpRet, reply.MainPet) = ((byte)PET_QUALITY_UP_RET.PET_QUALITY_UP_RET_SUCC, Entry(tables, role, main));
        return Refusal.None;
    }

    /// <summary>What one of these is worth to it; 0: it is no food.</summary>
    static long Growth(Tables tables, uint item) =>
        tables.Find<GoodsConfig>(item) is { Func.FuncValue: (byte)GoodsFuncType.GOODS_FUNCTYPE_PET_QUALITY } row
            ? row.Func.ArrFuncParam[0]
            : 0;
}
