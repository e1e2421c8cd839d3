using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Spirits: called with their light, raised in level and stars; one of them repeats in fights what the hero does.</summary>
static class Spirits
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SPIRIT);
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_SPIRIT, Tell);
        rules.On<CSActivateSpiritReq, CSActivateSpiritRes>((tables, role, q, _) => Call(tables, role, q.SpiritID));
        rules.On<CSSpiritUpLvReq, CSSpiritUpLvRes>(
            (tables, role, q, _) =>
                role.Spirits.GetValueOrDefault(q.SpiritID) is not { } spirit
                    ? Refusal.WrongState
                    : Growth.Take(
                        role,
                        SpiritSteps.Level(
                            LevelRow(tables, q.SpiritID, spirit.Level),
                            LevelRow(tables, q.SpiritID, spirit.Level + 1),
                            role.Level
                        ),
                        () => spirit.Level++
                    )
        );
        rules.On<CSSpiritUpStarReq, CSSpiritUpStarRes>((tables, role, q, _) => StarUp(tables, role, q));
        rules.On<CSWearSpiritReq, CSWearSpiritRes>(
            (_, role, q, _) => Follow(role, q.SpiritID, role.Spirits.ContainsKey(q.SpiritID) && role.SpiritBeside != q.SpiritID, q.SpiritID)
        );
        rules.On<CSUnWearSpiritReq, CSUnWearSpiritRes>((_, role, q, _) => Follow(role, q.SpiritID, role.SpiritBeside == q.SpiritID, 0));
    }

    static SpiritLevelConfig? LevelRow(Tables tables, int id, uint level) => tables.Find<SpiritLevelConfig>(id, level);

    static SpiritUpStarLvConfig? StarRow(Tables tables, int id, uint star) => tables.Find<SpiritUpStarLvConfig>(id, star);

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSSpiritEntry[] all =
        [
            .. role.Spirits.Select(own => new CSSpiritEntry
            {
                SpiritID = (uint)own.Key,
                Level = own.Value.Level,
                StarLevel = own.Value.Star,
                IsWear = (byte)(role.SpiritBeside == own.Key ? 1 : 0),
            }),
        ];
        player.Push(new CSNotifySpiritData { IsAll = 1, SpiritList = all });
    }

    static Refusal Call(Tables tables, Role role, int id)
    {
        if (tables.Find<SpiritBaseConfig>(id) is not { } row)
            return Refusal.Failed;
        if (role.Spirits.ContainsKey(id))
            return Refusal.TakenAlready;
        if (!role.Pay(row.ActivateItemID, row.ActivateItemCnt))
            return Refusal.NotEnough;
        role.Spirits[id] = new();
        return Refusal.None;
    }

    static Refusal StarUp(Tables tables, Role role, CSSpiritUpStarReq q)
    {
        if (role.Spirits.GetValueOrDefault(q.SpiritID) is not { } spirit || StarRow(tables, q.SpiritID, spirit.Star) is not { } row)
            return Refusal.WrongState;
        return Growth.Take(
            role,
            SpiritSteps.Star(
                row,
                StarRow(tables, q.SpiritID, spirit.Star + 1),
                spirit.Level,
                own: q.UseItemID == row.UpStarCostList[0].ItemID
            ),
            () => spirit.Star++
        );
    }

    static Refusal Follow(Role role, int id, bool may, int who)
    {
        if (!may || !role.Spirits.ContainsKey(id))
            return Refusal.WrongState;
        role.SpiritBeside = who;
        return Refusal.None;
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Spirits.Count == 0
            ? []
            : role.Spirits.SelectMany(own =>
                (LevelRow(tables, own.Key, own.Value.Level)?.RoleAttrList ?? []).Concat(
                    StarRow(tables, own.Key, own.Value.Star)?.RoleAttrList ?? []
                )
            );

    /// <summary>Who repeats in a fight what the hero does, much more weakly.</summary>
    public static CSLevelActorSpiritData Fighter(Role role, Tables tables, CSActorBattleAttrData hero)
    {
        if (role.Spirits.GetValueOrDefault(role.SpiritBeside) is not { } spirit)
            return new();
        var fighter = new CSLevelActorSpiritData
        {
            IsWear = 1,
            Spirit = new()
            {
                SpiritID = (uint)role.SpiritBeside,
                Level = spirit.Level,
                StarLevel = spirit.Star,
                AttrData = new()
                {
                    MaxHP = hero.MaxHP,
                    MaxMP = hero.MaxMP,
                    MoveSpeed = hero.MoveSpeed,
                    Damage = SpiritSteps.Strikes(hero.Damage, spirit.Star, LevelRow(tables, role.SpiritBeside, spirit.Level)),
                },
            },
        };
        SpiritSkills.Arm(role, tables, fighter);
        return fighter;
    }
}
