using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Magic treasures: levels and skills, smelting and breaking through, awakening.</summary>
static class FaBao
{
    const int Measures = 4;
    const uint SureSuccess = 10000;

    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_FA_BAO,
            FuncType.FUNC_TYPE_FABAO_TEMPER,
            FuncType.FUNC_TYPE_FABAO_WAKE_UP,
            FuncType.FUNC_TYPE_FA_BAO_FETTERS
        );
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_FA_BAO, Tell);
        rules.On<CSActivateFaBaoReq, CSActivateFaBaoRes>((player, q, _) => Activate(player.Server, player.Role!, (uint)q.FaBaoType));
        rules.On<CSWearFaBaoReq, CSWearFaBaoRes>((tables, role, q, reply) => Wear(tables, role, (uint)(reply.FaBaoType = q.FaBaoType)));
        rules.On<CSUnWearFaBaoReq, CSUnWearFaBaoRes>((_, role, q, _) => On(role, q.FaBaoType, treasure =>
                {
                    if (!treasure.IsWorn)
                        return Refusal.WrongState;
                    treasure.IsWorn = false;
                    return Refusal.None;
                }));
        rules.On<CSFaBaoUpLvReq, CSFaBaoUpLvRes>(
            (tables, role, q, _) =>
                On(role, q.FaBaoType, treasure =>
                    Growth.Take(
                        role,
                        new(
                            LevelRow(tables, (uint)q.FaBaoType, treasure.Level + 1) != null,
                            role.Level >= LevelRow(tables, (uint)q.FaBaoType, treasure.Level)?.MinPlayerLv,
                            LevelRow(tables, (uint)q.FaBaoType, treasure.Level)?.Price ?? default
                        ),
                        () => treasure.Level++
                    )
                )
        );
        rules.On<CSActivateFaBaoSkillReq, CSActivateFaBaoSkillRes>(
            (tables, role, q, _) => On(role, q.FaBaoType, treasure => Learn(tables, role, (uint)q.FaBaoType, treasure, (uint)q.SkillPos))
        );
        rules.On<CSFaBaoSkillUpLvReq, CSFaBaoSkillUpLvRes>(
            (tables, role, q, _) =>
                On(role, q.FaBaoType, treasure => RaiseSkill(tables, role, (uint)q.FaBaoType, treasure, (uint)q.SkillPos))
        );

        var smelting = new Growth(game, FuncType.FUNC_TYPE_FABAO_TEMPER, Tell);
        smelting.On<CSFaBaoTemperReq, CSFaBaoTemperRes>((tables, role, q, reply) => On(role, q.Type, treasure =>
                {
                    var refusal = Smelt(tables, role, (uint)q.Type, treasure, q.Count);
                    var gains = Gains(tables, (uint)q.Type, treasure);
                    (reply.Type, reply.AttrCnt, reply.AttrList) = (q.Type, gains.Length, gains);
                    return refusal;
                }));
        smelting.On<CSFaBaoBreakReq, CSFaBaoBreakRes>((tables, role, q, reply) => On(role, q.Type, treasure =>
                {
                    var refusal = Break(tables, role, (uint)q.Type, treasure);
                    (reply.Type, reply.BreakLev) = (q.Type, (int)treasure.Break);
                    return refusal;
                }));

        var waking = new Growth(game, FuncType.FUNC_TYPE_FABAO_WAKE_UP, Tell);
        waking.On<CSFaBaoWakeUpActivateReq, CSFaBaoWakeUpActivateRes>(
            (tables, role, q, _) => On(role, (int)q.Type, treasure => Wake(tables, role, q.Type, treasure))
        );
        waking.On<CSFaBaoWakeUpReq, CSFaBaoWakeUpRes>(
            (tables, role, q, reply) => On(role, (int)q.Type, treasure => WakeFurther(tables, role, q, treasure, reply))
        );
        waking.On<CSFaBaoWakeUpPlaceReq, CSFaBaoWakeUpPlaceRes>(
            (tables, role, q, _) => On(role, (int)q.Type, treasure => Carry(tables, role, q.Type, treasure, q.SlotID))
        );
        waking.On<CSFaBaoWakeUpUnPlaceReq, CSFaBaoWakeUpUnPlaceRes>(
            (_, role, q, _) => role.WokenPlaces.Remove(q.SlotID) ? Refusal.None : Refusal.WrongState
        );
    }

    static Refusal On(Role role, int type, Func<Treasure, Refusal> rule) =>
        role.Treasures.TryGetValue((uint)type, out var treasure) ? rule(treasure) : Refusal.WrongState;

    internal static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        var all = All(role, tables);
        player.Push(
            new CSNotifyFaBaoData
            {
                IsTotal = 1,
                FaBaoList = all,
                FightVal = (uint)Attributes.Worth(tables, Bonuses(role, tables)),
            }
        );
        CSFaBaoWakeUpPlayEntry[] places =
        [
            .. role.WokenPlaces.Select(place => new CSFaBaoWakeUpPlayEntry { SlotID = place.Key, FaBaoType = place.Value }),
        ];
        player.Push(new CSNotifyFaBaoWakeSlotData { PlayWakeUpFaBaoList = places });
    }

    public static CSFaBaoEntry[] All(Role role, Tables tables) =>
        [
            .. role.Treasures.Select(own =>
            {
                var ghosts = FaBaoGhosts.In(role, tables, own.Key);
                var gains = Gains(tables, own.Key, own.Value);
                return new CSFaBaoEntry
                {
                    FaBaoType = own.Key,
                    IsWear = (byte)(own.Value.IsWorn ? 1 : 0),
                    Level = own.Value.Level,
                    BreakLevel = own.Value.Break,
                    WakeUpSkillLevel = own.Value.Awakening,
                    WakeUpValue = own.Value.WakeValue,
                    FaBaoSkillList =
                    [
                        .. own.Value.Skills.Select(skill => new CSFaBaoSkillEntry { SkillPos = skill.Key, Level = skill.Value }),
                    ],
                    FaBaoSpiritList = ghosts,
                    TemperAttrList = gains,
                };
            }),
        ];

    /// <summary>What all of them add to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Treasures.Count == 0
            ? []
            : role.Treasures.SelectMany(own =>
                (LevelRow(tables, own.Key, own.Value.Level)?.AttrList ?? [])
                    .Concat(own.Value.Awakening > 0 ? WakeRow(tables, own.Key, own.Value.Awakening)?.AttrList ?? [] : [])
                    .Concat(
                        (TemperRow(tables, own.Key, own.Value.Break)?.TemperAttrList ?? []).Select(
                            (measure, i) =>
                                new ResAttrImpactData
                                {
                                    DataType = measure.DataType,
                                    AddType = measure.AddType,
                                    Value = measure.Value + own.Value.Smelted[i],
                                }
                        )
                    )
            );

    /// <summary>Those that float beside the hero.</summary>
    public static uint[] Beside(Role role) => [.. role.Treasures.Where(own => own.Value.IsWorn).Select(own => own.Key)];

    /// <summary>What those beside the hero bring into a battle.</summary>
    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        role
            .Treasures.Where(own => own.Value.IsWorn)
            .SelectMany(own => own.Value.Skills.Select(skill => SkillRow(tables, own.Key, skill.Key, skill.Value)?.SkillLibraryID ?? 0))
            .Concat(role.WokenPlaces.Values.Select(type => WakeRow(tables, type, role.Treasures[type].Awakening)?.SkillID ?? 0))
            .Where(skill => skill != 0);

    static FaBaoLevelConfig? LevelRow(Tables tables, uint type, uint level) => tables.Find<FaBaoLevelConfig>(level, type);

    static FaBaoSkillLvUpConfig? SkillRow(Tables tables, uint type, uint place, uint level) =>
        tables.Find<FaBaoSkillLvUpConfig>(level, type, place);

    static FaBaoTemperConfig? TemperRow(Tables tables, uint type, uint level) => tables.Find<FaBaoTemperConfig>(level, type);

    static FaBaoWakeUpConfig? WakeRow(Tables tables, uint type, uint level) => tables.Find<FaBaoWakeUpConfig>(level, type);

    static uint[] Others(FaBaoBaseConfig row) =>
        row.ActiveType == (byte)FaBaoActiveType.FaBaoActive ? [.. row.CollectFaBao.Where(type => type != 0)] : [];

    static Refusal Activate(Server server, Role role, uint type)
    {
        if (server.Tables.Find<FaBaoBaseConfig>(type) is not { } row)
            return Refusal.Failed;
        if (role.Treasures.ContainsKey(type))
            return Refusal.TakenAlready;
        uint[] others = Others(row);
        if (others.Length > 0 && !FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_FA_BAO_FETTERS))
            return Refusal.Locked;
        return Growth.Take(
            role,
            new(true, others.All(role.Treasures.ContainsKey), others.Length > 0 ? default : new(row.ActivateItemID, row.ActivateItemCnt)),
            () => role.Treasures[type] = new()
        );
    }

    static Refusal Wear(Tables tables, Role role, uint type) => On(role, (int)type, treasure =>
        {
            if (treasure.IsWorn)
                return Refusal.WrongState;
            if (role.Treasures.Values.Count(own => own.IsWorn) >= tables.Rows<FaBaoParamConfig>().First().FightFaBaoCnt)
                return Refusal.NoRoom;
            treasure.IsWorn = true;
            return Refusal.None;
        });

    static Refusal Learn(Tables tables, Role role, uint type, Treasure treasure, uint place)
    {
        var row = tables.Find<FaBaoSkillActivateConfig>(place, type);
        return Growth.Take(
            role,
            new(row != null && !treasure.Skills.ContainsKey(place), treasure.Level >= row?.NeedFaBaoLv, row?.Price ?? default),
            () => treasure.Skills[place] = 1
        );
    }

    static Refusal RaiseSkill(Tables tables, Role role, uint type, Treasure treasure, uint place)
    {
        if (!treasure.Skills.TryGetValue(place, out uint level))
            return Refusal.WrongState;
        var next = SkillRow(tables, type, place, level + 1);
        return Growth.Take(
            role,
            new(next != null, treasure.Level >= next?.NeedFaBaoLv, SkillRow(tables, type, place, level)?.Price ?? default),
            () => treasure.Skills[place] = level + 1
        );
    }

    // ---- smelting: each time some of the measures fill by a random part
    static CSFaBaoAttrEntry[] Gains(Tables tables, uint type, Treasure treasure) =>
        [
            .. (TemperRow(tables, type, treasure.Break)?.TemperAttrList ?? [])
                .Select(
                    (measure, i) =>
                        new CSFaBaoAttrEntry
                        {
                            DataType = measure.DataType,
                            AddType = measure.AddType,
                            Value = treasure.Smelted[i],
                        }
                )
                .Where(gain => gain.DataType != 0),
        ];

    static bool IsFull(FaBaoTemperConfig row, Treasure treasure) =>
        Enumerable
            .Range(0, Measures)
            .All(i => row.TemperAttrList[i].DataType == 0 || treasure.Smelted[i] >= row.TemperAttrList[i].MaxValue);

    static Refusal Smelt(Tables tables, Role role, uint type, Treasure treasure, int times)
    {
        if (TemperRow(tables, type, treasure.Break) is not { } row || IsFull(row, treasure))
            return Refusal.WrongState;
        if (times < 1)
            return Refusal.NotAllowed;
        for (int step = 0; step < times && !IsFull(row, treasure); step++)
        {
            if (!role.Pay(row.TemperItemID, row.TemperItemCnt))
                return step > 0 ? Refusal.None : Refusal.NotEnough;
            for (int i = 0; i < Measures; i++)
                if (row.TemperAttrList[i] is { DataType: not 0 } measure)
                {
                    double part = measure.RandMinLimit + (measure.RandMaxLimit - measure.RandMinLimit) * Random.Shared.NextDouble();
                    treasure.Smelted[i] = Math.Min(measure.MaxValue, treasure.Smelted[i] + (float)part);
                }
        }
        return Refusal.None;
    }

    /// <summary>Either material pays alone. One that was called by others stays below the lowest of them.</summary>
    static Refusal Break(Tables tables, Role role, uint type, Treasure treasure)
    {
        if (
            TemperRow(tables, type, treasure.Break) is not { } row
            || TemperRow(tables, type, treasure.Break + 1) == null
            || !IsFull(row, treasure)
        )
            return Refusal.WrongState;
        uint[] others = Others(tables.Get<FaBaoBaseConfig>(type));
        if (others.Any(other => role.Treasures.GetValueOrDefault(other)?.Break <= treasure.Break))
            return Refusal.NotAllowed;
        if (!role.Pay(row.BreakItemID, row.BreakItemCnt) && (row.BreakItemID2 == 0 || !role.Pay(row.BreakItemID2, row.BreakItemCnt2)))
            return Refusal.NotEnough;
        treasure.Break++;
        treasure.Smelted = new float[Measures];
        return Refusal.None;
    }

    // ---- awakening
    static Refusal Wake(Tables tables, Role role, uint type, Treasure treasure)
    {
        var row = tables.Find<FaBaoWakeUpActivateBaseConfig>(type);
        return Growth.Take(
            role,
            new(
                row is { IsOpenSkill: not 0 } && treasure.Awakening == 0,
                treasure.Break >= row?.FaBaoTemperLevel,
                new(row?.ActivateItemID ?? 0, row?.ActivateConsumeCount ?? 0)
            ),
            () => treasure.Awakening = 1
        );
    }

    /// <summary>Tries until it succeeds, or so often as was asked.</summary>
    static Refusal WakeFurther(Tables tables, Role role, CSFaBaoWakeUpReq q, Treasure treasure, CSFaBaoWakeUpRes reply)
    {
        if (
            treasure.Awakening == 0
            || WakeRow(tables, q.Type, treasure.Awakening) is not { } row
            || WakeRow(tables, q.Type, treasure.Awakening + 1) == null
        )
            return Refusal.WrongState;
        if (
            row.ConsumeList.ElementAtOrDefault((int)q.ConsumeIndex) is not { ItemID: not 0 } use
            || treasure.Break < row.FaBaoTemperLevel
            || q.Count < 1
        )
            return Refusal.NotAllowed;
        for (uint i = 0; i < q.Count; i++)
        {
            if (!role.Pay(use.ItemID, use.Count, (CurrencyType)row.CurrencyType, row.CurrencyNum))
                return i > 0 ? Refusal.None : Refusal.NotEnough;
            if (Random.Shared.Next((int)SureSuccess) >= use.SuccessRate + treasure.WakeValue)
            {
                treasure.WakeValue += row.SuccessRateIncrease;
                continue;
            }
            (treasure.Awakening, treasure.WakeValue) = (treasure.Awakening + 1, 0);
            reply.IsSuccess = 1;
            break;
        }
        return Refusal.None;
    }

    static Refusal Carry(Tables tables, Role role, uint type, Treasure treasure, uint place)
    {
        int woken = role.Treasures.Count(own => own.Value.Awakening > 0 && WakeRow(tables, own.Key, own.Value.Awakening + 1) == null);
        if (treasure.Awakening == 0)
            return Refusal.WrongState;
        if (tables.Find<FaBaoWakeUpSkillSlotConfig>(place) is not { } slot || woken < slot.FullWakeUpCount)
            return Refusal.Locked;
        foreach (uint old in role.WokenPlaces.Where(other => other.Value == type).Select(other => other.Key).ToArray())
            role.WokenPlaces.Remove(old);
        role.WokenPlaces[place] = type;
        return Refusal.None;
    }
}
