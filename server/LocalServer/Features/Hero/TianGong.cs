using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Works of heavenly craft: built from their plans, raised, advanced and
/// tempered; one comes along into fights, and several make each other stronger.
/// </summary>
static class TianGong
{
    const int Measures = 4;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_TIANGONG, FuncType.FUNC_TYPE_TIANGONG_TEMPER);
        game.Entered += Tell;
        game.Spent.Add(
            (role, tables) =>
                role.Crafts.Count == 0
                    ? []
                    : tables
                        .Rows<TianGongTypeConfig>()
                        .Where(row => role.Crafts.ContainsKey(row.TianGongID))
                        .Select(row => row.ActivateItemID)
        );
        var rules = new Growth(game, FuncType.FUNC_TYPE_TIANGONG, Tell);
        rules.On<CSActivateTianGongReq, CSActivateTianGongRes>((tables, role, q, _) => Build(tables, role, q.TianGongType));
        rules.On<CSWearTianGongReq, CSWearTianGongRes>(
            (_, role, q, _) => Follow(role, role.Crafts.ContainsKey(q.TianGongType) && role.CraftBeside != q.TianGongType, q.TianGongType)
        );
        rules.On<CSUnWearTianGongReq, CSUnWearTianGongRes>(
            (_, role, q, _) => Follow(role, role.CraftBeside == q.TianGongType && q.TianGongType != 0, 0)
        );
        rules.On<CSTianGongUpLvReq, CSTianGongUpLvRes>(
            (tables, role, q, _) =>
                On(role, q.TianGongType, craft =>
                    Growth.Take(
                        role,
                        TianGongSteps.Level(
                            LevelRow(tables, q.TianGongType, craft.Level),
                            LevelRow(tables, q.TianGongType, craft.Level + 1),
                            role.Level
                        ),
                        () => craft.Level++
                    )
                )
        );
        rules.On<CSTianGongUpStarLvReq, CSTianGongUpStarLvRes>(
            (tables, role, q, _) =>
                On(role, q.TianGongType, craft =>
                    Growth.Take(
                        role,
                        TianGongSteps.Star(
                            StarRow(tables, q.TianGongType, craft.Star),
                            StarRow(tables, q.TianGongType, craft.Star + 1),
                            craft.Level,
                            art => role.Arts.GetValueOrDefault(art.ID) >= art.Lv
                        ),
                        () => craft.Star++
                    )
                )
        );
        rules.On<CSLianXieActivateReq, CSLianXieActivateRes>(
            (tables, role, q, _) =>
            {
                if (tables.Find<TianGongLianXieConfig>(q.LianXieID) is not { } row || StateOf(role, row) != LianXieState.Ready)
                    return Refusal.WrongState;
                role.CraftLinks.Add(row.LianXieID);
                return Refusal.None;
            }
        );

        var fire = new Growth(game, FuncType.FUNC_TYPE_TIANGONG_TEMPER, Tell);
        fire.On<CSTianGongTemperReq, CSTianGongTemperRes>((tables, role, q, reply) => On(role, (uint)q.Type, craft =>
                {
                    var refusal = Temper(tables, role, (uint)q.Type, craft, q.Count);
                    var gains = Gains(tables, (uint)q.Type, craft);
                    (reply.Type, reply.AttrCnt, reply.AttrList) = (q.Type, gains.Length, gains);
                    return refusal;
                }));
        fire.On<CSTianGongBreakReq, CSTianGongBreakRes>((tables, role, q, reply) => On(role, (uint)q.Type, craft =>
                {
                    var row = TemperRow(tables, (uint)q.Type, craft.Stage);
                    var refusal = Growth.Take(
                        role,
                        TianGongSteps.Break(row, TemperRow(tables, (uint)q.Type, craft.Stage + 1), row != null && IsFull(row, craft)),
                        () => (craft.Stage, craft.Tempered) = (craft.Stage + 1, new float[Measures])
                    );
                    (reply.Type, reply.Stage) = (q.Type, craft.Stage);
                    return refusal;
                }));
    }

    static Refusal On(Role role, uint type, Func<Craft, Refusal> rule) =>
        role.Crafts.TryGetValue(type, out var craft) ? rule(craft) : Refusal.WrongState;

    static TianGongBaseLevelConfig? LevelRow(Tables tables, uint type, uint level) => tables.Find<TianGongBaseLevelConfig>(type, level);

    static TianGongJinJieConfig? StarRow(Tables tables, uint type, uint star) => tables.Find<TianGongJinJieConfig>(type, star);

    static TianGongTemperConfig? TemperRow(Tables tables, uint type, uint stage) => tables.Find<TianGongTemperConfig>(type, stage);

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        CSTianGongEntry[] all =
        [
            .. role.Crafts.Select(own =>
            {
                var gains = Gains(tables, own.Key, own.Value);
                return new CSTianGongEntry
                {
                    TianGongType = own.Key,
                    IsWear = (byte)(role.CraftBeside == own.Key ? 1 : 0),
                    Level = own.Value.Level,
                    StarLv = own.Value.Star,
                    Stage = own.Value.Stage,
                    TemperAttrList = gains,
                };
            }),
        ];
        CSLianXieEntry[] links =
        [
            .. tables
                .Rows<TianGongLianXieConfig>()
                .Select(row => new CSLianXieEntry { LianXieID = row.LianXieID, State = (byte)StateOf(role, row) }),
        ];
        player.Push(
            new CSNotifyTianGongData
            {
                IsTotal = 1,
                TianGongList = all,
                LianXieList = links,
                FightVal = (uint)Attributes.Worth(tables, Bonuses(role, tables)),
            }
        );
    }

    static LianXieState StateOf(Role role, TianGongLianXieConfig row)
    {
        if (role.CraftLinks.Contains(row.LianXieID))
            return LianXieState.Active;
        if (
            row.TianGongTypeList.Count(type => type != 0 && role.Crafts.GetValueOrDefault(type)?.Star >= row.TianGongStarLv)
            >= row.TianGongNeedCnt
        )
            return LianXieState.Ready;
        return LianXieState.Closed;
    }

    static Refusal Build(Tables tables, Role role, uint type)
    {
        if (tables.Find<TianGongTypeConfig>(type) is not { } row)
            return Refusal.Failed;
        if (role.Crafts.ContainsKey(type))
            return Refusal.TakenAlready;
        return Growth.Take(role, new(true, true, new(row.ActivateItemID, row.ActivateItemCnt)), () => role.Crafts[type] = new());
    }

    static Refusal Follow(Role role, bool may, uint who)
    {
        if (!may)
            return Refusal.WrongState;
        role.CraftBeside = who;
        return Refusal.None;
    }

    // ---- tempering: each time all measures fill by a random part
    static CSTianGongAttrEntry[] Gains(Tables tables, uint type, Craft craft) =>
        [
            .. (TemperRow(tables, type, craft.Stage)?.TemperAttrList ?? [])
                .Select(
                    (measure, i) =>
                        new CSTianGongAttrEntry
                        {
                            DataType = measure.DataType,
                            AddType = measure.AddType,
                            Value = craft.Tempered[i],
                        }
                )
                .Where(gain => gain.DataType != 0),
        ];

    static bool IsFull(TianGongTemperConfig row, Craft craft) =>
        Enumerable.Range(0, Measures).All(i => row.TemperAttrList[i].DataType == 0 || craft.Tempered[i] >= row.TemperAttrList[i].MaxValue);

    static Refusal Temper(Tables tables, Role role, uint type, Craft craft, int times)
    {
        if (times < 1)
            return Refusal.NotAllowed;
        return Growth.Times(times, () =>
        {
            var row = TemperRow(tables, type, craft.Stage);
            return Growth.Take(role, TianGongSteps.Temper(row, row != null && IsFull(row, craft)), () =>
            {
                for (int i = 0; i < Measures; i++)
                    if (row!.TemperAttrList[i] is { DataType: not 0 } measure)
                        craft.Tempered[i] = Math.Min(
                            measure.MaxValue,
                            craft.Tempered[i]
                                + measure.RandMinLimit
                                + (measure.RandMaxLimit - measure.RandMinLimit) * Random.Shared.NextSingle()
                        );
            });
        });
    }

    // ---- what they do
    /// <summary>Links make what the levels give larger.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
    {
        if (role.Crafts.Count == 0)
            yield break;
        float more =
            1 + tables.Rows<TianGongLianXieConfig>().Where(row => role.CraftLinks.Contains(row.LianXieID)).Sum(row => row.BaseAttrAdd);
        foreach (var (type, craft) in role.Crafts)
        {
            if (LevelRow(tables, type, craft.Level) is { } level)
            {
                foreach (var attr in level.AttrList.Where(attr => attr.DataType != 0))
                    yield return new()
                    {
                        DataType = attr.DataType,
                        AddType = attr.AddType,
                        Value = attr.Value * more,
                    };
                if (level.SpecialAttrID != 0)
                    yield return new()
                    {
                        DataType = level.SpecialAttrID,
                        AddType = level.SpecialAttrType,
                        Value = level.SpecialAttrValue,
                    };
            }
            foreach (var attr in StarRow(tables, type, craft.Star)?.AddAttrList ?? [])
                yield return attr;
            foreach (var (measure, i) in (TemperRow(tables, type, craft.Stage)?.TemperAttrList ?? []).Select((measure, i) => (measure, i)))
                if (measure.DataType != 0)
                    yield return new()
                    {
                        DataType = measure.DataType,
                        AddType = measure.AddType,
                        Value = measure.Value + craft.Tempered[i],
                    };
        }
    }

    /// <summary>The one that comes along does in fights what its stars have taught it.</summary>
    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        tables
            .Rows<TianGongJinJieConfig>()
            .Where(row =>
                row.TianGongID == role.CraftBeside
                && row.IsShowEffect == 1
                && role.Crafts.GetValueOrDefault(row.TianGongID)?.Star >= row.StarLv
            )
            .Select(row => row.FuShenSkillID)
            .Concat(
                tables.Rows<TianGongLianXieConfig>().Where(row => role.CraftLinks.Contains(row.LianXieID)).Select(row => row.FuShenSkillID)
            )
            .Where(skill => skill != 0)
            .Distinct();

    public static void Equip(Role role, Tables tables, CSLevelActorBaseData fighter) =>
        fighter.TianGongData = new() { CurTianGongData = new() { TianGongID = role.CraftBeside } };
}
