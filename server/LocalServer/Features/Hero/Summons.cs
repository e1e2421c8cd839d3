using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Summons come for their token. They are raised, make vows and learn; four of them can be called in a fight.</summary>
static class Summons
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SUMMON);
        game.Entered += Tell;
        game.Spent.Add(
            (role, tables) =>
                role.Summons.Count == 0
                    ? []
                    : tables.Rows<SummonBaseConfig>().Where(row => role.Summons.ContainsKey(row.SummonID)).Select(row => row.ActivateItemID)
        );
        var rules = new Growth(game, FuncType.FUNC_TYPE_SUMMON, Tell);
        rules.On<CSActivateSummonReq, CSActivateSummonRes>((tables, role, q, _) => Call(tables, role, (uint)q.SummonID));
        rules.On<CSSummonUpLvReq, CSSummonUpLvRes>(
            (tables, role, q, _) =>
                On(role, q.SummonID, summon =>
                    Growth.Take(
                        role,
                        SummonSteps.Level(
                            LevelRow(tables, (uint)q.SummonID, summon.Level),
                            LevelRow(tables, (uint)q.SummonID, summon.Level + 1),
                            role.Level
                        ),
                        () =>
                        {
                            summon.Level++;
                            Learn(tables, (uint)q.SummonID, summon);
                        }
                    )
                )
        );
        rules.On<CSSummonAwakeUpLvReq, CSSummonAwakeUpLvRes>((tables, role, q, _) => On(role, q.SummonID, summon =>
                {
                    uint level = summon.Vows.GetValueOrDefault(q.AwakeType);
                    return Growth.Take(
                        role,
                        SummonSteps.Vow(
                            VowRow(tables, (uint)q.SummonID, q.AwakeType, level),
                            VowRow(tables, (uint)q.SummonID, q.AwakeType, level + 1)
                        ),
                        () => summon.Vows[q.AwakeType] = level + 1
                    );
                }));
        rules.On<CSWearSummonAwakeReq, CSWearSummonAwakeRes>(
            (_, role, q, _) =>
                On(role, q.SummonID, summon => Keep(summon, summon.Vows.ContainsKey(q.AwakeType) && summon.Vow != q.AwakeType, q.AwakeType))
        );
        rules.On<CSUnWearSummonAwakeReq, CSUnWearSummonAwakeRes>(
            (_, role, q, _) => On(role, q.SummonID, summon => Keep(summon, summon.Vow == q.AwakeType && summon.Vow != 0, 0))
        );
        rules.On<CSSummonSkillUpLvReq, CSSummonSkillUpLvRes>(
            (tables, role, q, _) =>
                On(role, q.SummonID, summon =>
                    !summon.Skills.TryGetValue(q.SkillType, out uint level)
                        ? Refusal.WrongState
                        : Growth.Take(
                            role,
                            SummonSteps.Skill(
                                SkillRow(tables, (uint)q.SummonID, q.SkillType, level),
                                SkillRow(tables, (uint)q.SummonID, q.SkillType, level + 1),
                                summon.Level
                            ),
                            () => summon.Skills[q.SkillType] = level + 1
                        )
                )
        );
        rules.On<CSWearSummonReq, CSWearSummonRes>(
            (tables, role, q, _) => On(role, q.SummonID, _ => Place(tables, role, (uint)q.SummonID, q.Idx))
        );
        rules.On<CSUnWearSummonReq, CSUnWearSummonRes>(
            (_, role, q, _) => Leave(role, (uint)q.SummonID) ? Refusal.None : Refusal.WrongState
        );
    }

    static SummonLevelConfig? LevelRow(Tables tables, uint id, uint level) => tables.Find<SummonLevelConfig>(id, level);

    static SummonAwakeConfig? VowRow(Tables tables, uint id, uint type, uint level) => tables.Find<SummonAwakeConfig>(id, type, level);

    static SummonSkillConfig? SkillRow(Tables tables, uint id, uint type, uint level) => tables.Find<SummonSkillConfig>(id, type, level);

    static Refusal On(Role role, int id, Func<Summon, Refusal> rule) =>
        role.Summons.TryGetValue((uint)id, out var summon) ? rule(summon) : Refusal.WrongState;

    public static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        CSSummonEntry[] all =
        [
            .. role.Summons.Select(own => new CSSummonEntry
            {
                SummonID = own.Key,
                Level = own.Value.Level,
                IsFight = (byte)(role.SummonLine.ContainsValue(own.Key) ? 1 : 0),
                AwakeType = own.Value.Vow,
                FightVal = Fight(tables, own.Key, own.Value),
                DisPatchStatus = (byte)(role.Errands.Any(errand => errand.Summon == own.Key) ? 1 : 0),
                DisPatchCnt = SummonDispatch.Sent(role, own.Key),
                AwakeList = [.. own.Value.Vows.Select(vow => new CSSummonAwakeEntry { AwakeType = vow.Key, Level = vow.Value })],
                SkillList = [.. own.Value.Skills.Select(skill => new CSSummonSkillEntry { SkillType = skill.Key, Level = skill.Value })],
            }),
        ];
        player.Push(
            new CSNotifySummonData
            {
                IsAll = 1,
                FightVal = (int)Attributes.Worth(tables, Bonuses(role, tables)),
                SummonList = all,
            }
        );
        uint[] line =
        [
            .. Enumerable
                .Range(0, role.SummonLine.Count == 0 ? 0 : role.SummonLine.Keys.Max() + 1)
                .Select(place => role.SummonLine.GetValueOrDefault(place)),
        ];
        player.Push(new CSNotifySummonFightData { FightList = line });
    }

    static Refusal Call(Tables tables, Role role, uint id)
    {
        if (tables.Find<SummonBaseConfig>(id) is not { } row)
            return Refusal.Failed;
        if (role.Summons.ContainsKey(id))
            return Refusal.TakenAlready;
        if (!role.Pay(row.ActivateItemID, row.ActivateItemCnt))
            return Refusal.NotEnough;
        Learn(tables, id, role.Summons[id] = new());
        return Refusal.None;
    }

    /// <summary>Skills come by themselves with his level.</summary>
    static void Learn(Tables tables, uint id, Summon summon)
    {
        foreach (
            var skill in tables
                .Rows<SummonSkillConfig>()
                .Where(row => row.SummonID == id && row.SkillLv == 1 && row.UnlockiLv <= summon.Level)
        )
            summon.Skills.TryAdd(skill.SkillType, 1u);
    }

    static Refusal Keep(Summon summon, bool may, uint vow)
    {
        if (!may)
            return Refusal.WrongState;
        summon.Vow = vow;
        return Refusal.None;
    }

    static Refusal Place(Tables tables, Role role, uint id, int place)
    {
        if (tables.Find<SummonFightConfig>(place) is not { } slot || role.Level < slot.PlayerLevel)
            return Refusal.Locked;
        Leave(role, id);
        role.SummonLine[place] = id;
        return Refusal.None;
    }

    static bool Leave(Role role, uint id)
    {
        int[] places = [.. role.SummonLine.Where(place => place.Value == id).Select(place => place.Key)];
        foreach (int place in places)
            role.SummonLine.Remove(place);
        return places.Length > 0;
    }

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, uint id, Summon summon) =>
        (LevelRow(tables, id, summon.Level)?.RoleAttrList ?? []).Concat(
            summon.Vows.SelectMany(vow => VowRow(tables, id, vow.Key, vow.Value)?.RoleAttrList ?? [])
        );

    public static int Fight(Tables tables, uint id, Summon summon) => (int)Attributes.Worth(tables, Gives(tables, id, summon));

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Summons.Count == 0 ? [] : role.Summons.SelectMany(own => Gives(tables, own.Key, own.Value));

    /// <summary>Those who can be called, each with his own strength and a share of the hero's.</summary>
    public static void Equip(Role role, Tables tables, CSLevelActorBaseData fighter)
    {
        var hero = new Attributes(role, tables).Fought();
        CSLevelSummonElemData[] line =
        [
            .. role.SummonLine.Values.Select(id =>
            {
                var summon = role.Summons[id];
                uint vow = summon.Vows.GetValueOrDefault(summon.Vow);
                var kept = VowRow(tables, id, summon.Vow, vow);
                double own =
                    SummonFurnace.Damage(role, tables)
                    + (LevelRow(tables, id, summon.Level)?.SummonAttrList ?? [])
                        .Concat(kept?.SummonAttrList ?? [])
                        .Where(attr => attr.DataType == (int)ActorAttrDataType.Damage)
                        .Sum(attr => attr.Value);
                double share = SummonSteps.Share(tables.Get<SummonBaseConfig>(id).SummonQuality, kept);
                return new CSLevelSummonElemData
                {
                    SummonID = id,
                    SummonLevel = summon.Level,
                    AwakeType = summon.Vow,
                    AwakeLevel = vow,
                    SkillList =
                    [
                        .. summon.Skills.Select(skill => new CSLevelSummonSkillEntry { SkillType = skill.Key, Level = skill.Value }),
                    ],
                    AttrData = new()
                    {
                        MaxHP = hero.MaxHP,
                        MaxMP = hero.MaxMP,
                        MoveSpeed = hero.MoveSpeed,
                        Damage = (long)Math.Max(1, own + hero.Damage * share),
                    },
                };
            }),
        ];
        fighter.SummonData = new() { StoveLevel = role.Furnace.Level, FightList = line };
    }
}
