using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>
/// Elves come for a sweet. They are raised, evolved, trained and promoted;
/// some go along into battle, others sit together and help all of them.
/// </summary>
static class Elves
{
    public static void Register(Game game)
    {
        game.Open(FUNC_TYPE_ELF, FUNC_TYPE_ELF_HELP);
        game.Entered += Tell;
        var rules = new Growth(game, FUNC_TYPE_ELF, Tell);
        rules.On<CSElfActivateReq, CSElfActivateRes>((tables, role, q, _) => Call(tables, role, q.ElfID));
        rules.On<CSElfLevelUpReq, CSElfLevelUpRes>(
            (tables, role, q, _) =>
                role.Elves.GetValueOrDefault(q.ElfID) is not { } elf
                    ? Refusal.WrongState
                    : Growth.Take(
                        role,
                        ElvesSteps.Level(LevelRow(tables, q.ElfID, elf.Level), LevelRow(tables, q.ElfID, elf.Level + 1), role.Level),
                        () => elf.Level++
                    )
        );
        rules.On<CSElfEvolutionReq, CSElfEvolutionRes>(
            (tables, role, q, _) =>
                role.Elves.GetValueOrDefault(q.ElfID) is not { } elf
                    ? Refusal.WrongState
                    : Growth.Take(
                        role,
                        ElvesSteps.Evolve(
                            EvolutionRow(tables, q.ElfID, elf.Evolution),
                            Param(tables, ElfParam.HighestEvolution),
                            role.Level,
                            elf.Promotion
                        ),
                        () => elf.Evolution++
                    )
        );
        rules.On<CSElfPromotionReq, CSElfPromotionRes>((tables, role, q, _) => Train(tables, role, q.ElfID, q.Cnt));
        rules.On<CSElfPromotionBreakReq, CSElfPromotionBreakRes>((tables, role, q, _) => Promote(tables, role, q.ElfID));
        rules.On<CSElfPlaceReq, CSElfPlaceRes>((tables, role, q, _) => Place(tables, role, (int)q.SlotID, q.ElfID));
        rules.On<CSElfUnPlaceReq, CSElfUnPlaceRes>(
            (_, role, q, _) => role.ElfPlaces.Remove((int)q.SlotID) ? Refusal.None : Refusal.WrongState
        );
        new Growth(game, FUNC_TYPE_ELF_HELP, Tell).On<CSElfHelpUpReq, CSElfHelpUpRes>((tables, role, q, _) => Join(tables, role, q));
    }

    static ElfLevelConfig? LevelRow(Tables tables, uint id, uint level) => tables.Find<ElfLevelConfig>(level, id);

    static ElfEvolutionConfig? EvolutionRow(Tables tables, uint id, uint level) => tables.Find<ElfEvolutionConfig>(level, id);

    static ElfPromotionConfig? PromotionRow(Tables tables, uint id, uint level) => tables.Find<ElfPromotionConfig>(id, level);

    static int Param(Tables tables, ElfParam id) => tables.Find<ElfParamConfig>((uint)id)?.FuncValue ?? 0;

    static Func<ElfPromotionAttrEntry, float> Trained(ElfPromotionConfig? row, Elf elf) =>
        attr => elf.Trained[Array.IndexOf(row!.PromotionAttrList, attr)];

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        CSElfEntry[] all =
        [
            .. role.Elves.Select(own =>
            {
                var (id, elf) = own;
                CSElfAttrEntry[] trained =
                [
                    .. (PromotionRow(tables, id, elf.Promotion)?.PromotionAttrList ?? [])
                        .Select(
                            (attr, i) =>
                                new CSElfAttrEntry
                                {
                                    AttrID = (uint)attr.DataType,
                                    AddType = attr.AddType,
                                    AttrVal = elf.Trained[i],
                                }
                        )
                        .Where(attr => attr.AttrID != 0),
                ];
                return new CSElfEntry
                {
                    ID = id,
                    Level = elf.Level,
                    EvolutionLevel = elf.Evolution,
                    PromotionLevel = elf.Promotion,
                    PromotionAttrList = trained,
                };
            }),
        ];
        CSElfPlaceEntry[] places =
        [
            .. role.ElfPlaces.Select(place => new CSElfPlaceEntry { SlotID = (uint)place.Key, ElfID = place.Value }),
        ];
        CSElfHelpEntry[] groups =
        [
            .. role.ElfGroups.Select(group => new CSElfHelpEntry { HelpID = group.Key, ElfList = [.. group.Value] }),
        ];
        player.Push(
            new CSNotifyElfData
            {
                Fight = (int)Attributes.Worth(tables, Bonuses(role, tables)),
                ElfList = all,
                ElfPlaceList = places,
                ElfHelpList = groups,
            }
        );
    }

    /// <summary>Levels, which promotions multiply, training, and what full groups add.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Elves.Count == 0
            ? []
            : role
                .Elves.SelectMany(own =>
                {
                    var (id, elf) = own;
                    var promotion = PromotionRow(tables, id, elf.Promotion);
                    float rate = 1 + (promotion?.PromotionBaseAttrRate ?? 0) / 100f;
                    return (LevelRow(tables, id, elf.Level)?.RoleAttrList ?? [])
                        .Select(attr => new ResAttrImpactData
                        {
                            DataType = attr.DataType,
                            AddType = attr.AddType,
                            Value = attr.Value * rate,
                        })
                        .Concat(
                            (promotion?.PromotionAttrList ?? []).Select(
                                (attr, i) =>
                                    new ResAttrImpactData
                                    {
                                        DataType = attr.DataType,
                                        AddType = attr.AddType,
                                        Value = attr.Value + elf.Trained[i],
                                    }
                            )
                        );
                })
                .Concat(FullGroups(role, tables).SelectMany(group => group.AttrList));

    static IEnumerable<ElfHelpConfig> FullGroups(Role role, Tables tables) =>
        tables.Rows<ElfHelpConfig>().Where(group => role.ElfGroups.GetValueOrDefault((uint)group.HelpID)?.Count >= group.RequiredCnt);

    /// <summary>The first one strikes, the others lend a hand.</summary>
    public static IEnumerable<uint> BattleSkills(Role role, Tables tables)
    {
        uint bonus = FullGroups(role, tables).Any(group => group.SpecialElfFuncID == (int)ElfParam.SkillBonus)
            ? (uint)Param(tables, ElfParam.SkillBonus)
            : 0;
        return role
            .ElfPlaces.Select(place =>
                (
                    IsMain: tables.Find<ElfPlaceConfig>(place.Key)?.Type == (int)PlaceType.MainFight,
                    Row: EvolutionRow(tables, place.Value, role.Elves[place.Value].Evolution + bonus)
                )
            )
            .Select(skill => (skill.IsMain ? skill.Row?.ActiveSkills : skill.Row?.PassiveSkill) ?? 0)
            .Where(skill => skill != 0);
    }

    static Refusal Call(Tables tables, Role role, uint id)
    {
        if (tables.Find<ElfBaseConfig>(id) is not { } row)
            return Refusal.Failed;
        if (role.Elves.ContainsKey(id))
            return Refusal.TakenAlready;
        if (!role.Pay(row.ActivateItemID, row.ActivateItemIDNums))
            return Refusal.NotEnough;
        role.Elves[id] = new();
        return Refusal.None;
    }

    /// <summary>So often as was asked, until nothing is left to train.</summary>
    static Refusal Train(Tables tables, Role role, uint id, int times)
    {
        if (role.Elves.GetValueOrDefault(id) is not { } elf || times < 1)
            return Refusal.WrongState;
        var row = PromotionRow(tables, id, elf.Promotion);
        return Growth.Times(times, () => Growth.Take(role, ElvesSteps.Train(row, elf.Level, Trained(row, elf)), () =>
            {
                for (int i = 0; i < row!.PromotionAttrList.Length; i++)
                    if (row.PromotionAttrList[i] is { DataType: not 0 } attr)
                        elf.Trained[i] = Math.Min(
                            attr.MaxValue,
                            elf.Trained[i] + attr.RandMinLimit + (attr.RandMaxLimit - attr.RandMinLimit) * Random.Shared.NextSingle()
                        );
            }));
    }

    static Refusal Promote(Tables tables, Role role, uint id)
    {
        if (role.Elves.GetValueOrDefault(id) is not { } elf)
            return Refusal.WrongState;
        var row = PromotionRow(tables, id, elf.Promotion);
        Refusal With(bool own) =>
            Growth.Take(role, ElvesSteps.Promote(row, PromotionRow(tables, id, elf.Promotion + 1), elf.Level, Trained(row, elf), own), () =>
            {
                elf.Promotion++;
                Array.Clear(elf.Trained);
            });
        // its own sweets serve nobody else any more, the keys do
        var refusal = With(own: true);
        return refusal == Refusal.NotEnough ? With(own: false) : refusal;
    }

    static Refusal Place(Tables tables, Role role, int slot, uint id)
    {
        if (!role.Elves.ContainsKey(id))
            return Refusal.WrongState;
        if (tables.Find<ElfPlaceConfig>(slot) is not { } place || role.Level < place.UnlockLevel)
            return Refusal.Locked;
        foreach (int old in role.ElfPlaces.Where(other => other.Value == id).Select(other => other.Key).ToArray())
            role.ElfPlaces.Remove(old);
        role.ElfPlaces[slot] = id;
        return Refusal.None;
    }

    /// <summary>Who sits elsewhere comes over.</summary>
    static Refusal Join(Tables tables, Role role, CSElfHelpUpReq q)
    {
        if (tables.Find<ElfHelpConfig>(q.HelpID) is not { } group)
            return Refusal.Failed;
        var inside = role.ElfGroups.GetValueOrDefault(q.HelpID) ?? [];
        if (
            role.Elves.GetValueOrDefault(q.ElfID) is not { } elf
            || inside.Contains(q.ElfID)
            || q.ReplaceElfID != 0 && !inside.Contains(q.ReplaceElfID)
        )
            return Refusal.WrongState;
        if (elf.Promotion < group.RequiredPromotionLevel || tables.Find<ElfBaseConfig>(q.ElfID)?.Quality < group.RequiredQuality)
            return Refusal.NotAllowed;
        if (q.ReplaceElfID == 0 && inside.Count >= group.RequiredCnt)
            return Refusal.NoRoom;
        foreach (var other in role.ElfGroups.Values)
            other.Remove(q.ElfID);
        if (q.ReplaceElfID == 0)
            inside.Add(q.ElfID);
        else
            inside[inside.IndexOf(q.ReplaceElfID)] = q.ElfID;
        role.ElfGroups[q.HelpID] = inside;
        return Refusal.None;
    }
}
