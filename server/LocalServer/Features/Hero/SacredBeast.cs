using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Four sacred beasts: woken with an offering, raised in level and in realm.</summary>
static class SacredBeast
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SACRED_BEAST);
        game.Entered += Tell;
        game.Spent.Add(
            (role, tables) =>
                role.Beasts.Count == 0
                    ? []
                    : tables
                        .Rows<SacredBeastBaseConfig>()
                        .Where(row => role.Beasts.ContainsKey(row.ID))
                        .Select(row => (uint)row.ActiveItemID)
        );
        for (int id = 1; id <= 4; id++)
        {
            int beast = id;
            game.Souls[ResSoulType.SOUL_RES_BEAST_DRAGON + beast - 1] = (
                role => (uint)(role.Beasts.GetValueOrDefault(beast)?.Level ?? 0),
                null
            );
        }
        var rules = new Growth(game, FuncType.FUNC_TYPE_SACRED_BEAST, Tell);
        rules.On<CSSacredBeastActiveReq, CSSacredBeastActiveRes>((tables, role, q, _) => Wake(tables, role, q.ID));
        rules.On<CSSacredBeastUpReq, CSSacredBeastUpRes>(
            (tables, role, q, _) =>
                role.Beasts.GetValueOrDefault(q.ID) is not { } beast
                    ? Refusal.WrongState
                    : Growth.Take(role, SacredBeastSteps.Level(LevelRow(tables, q.ID, beast.Level + 1), role.Level), () => beast.Level++)
        );
        rules.On<CSSacredBeastUpFieldReq, CSSacredBeastUpFieldRes>(
            (tables, role, q, _) =>
                role.Beasts.GetValueOrDefault(q.ID) is not { } beast
                    ? Refusal.WrongState
                    : Growth.Take(
                        role,
                        SacredBeastSteps.Realm(RealmRow(tables, q.ID, beast.Realm), RealmRow(tables, q.ID, beast.Realm + 1), beast.Level),
                        () => beast.Realm++
                    )
        );
    }

    static SacredBeastLevelConfig? LevelRow(Tables tables, int id, int level) => tables.Find<SacredBeastLevelConfig>(id, level);

    static SacredBeastFieldConfig? RealmRow(Tables tables, int id, int level) => tables.Find<SacredBeastFieldConfig>(id, level);

    static void Tell(Player player)
    {
        var tables = player.Server.Tables;
        CSSacredBeastEntry[] all =
        [
            .. player.Role!.Beasts.Select(own => new CSSacredBeastEntry
            {
                ID = own.Key,
                Level = own.Value.Level,
                FieldLevel = own.Value.Realm,
                FightVal = (uint)Attributes.Worth(tables, Gives(tables, own.Key, own.Value)),
            }),
        ];
        player.Push(new CSNotifySacredBeastData { IsAll = 1, SacredBeastList = all });
    }

    static Refusal Wake(Tables tables, Role role, int id)
    {
        if (tables.Find<SacredBeastBaseConfig>(id) is not { } row)
            return Refusal.Failed;
        if (role.Beasts.ContainsKey(id))
            return Refusal.TakenAlready;
        if (!role.Pay((uint)row.ActiveItemID, row.ActiveItemCnt))
            return Refusal.NotEnough;
        role.Beasts[id] = new();
        return Refusal.None;
    }

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, int id, Beast beast) =>
        (LevelRow(tables, id, beast.Level)?.AttrList ?? [])
            .Concat(RealmRow(tables, id, beast.Realm) is { } realm ? [realm.AttrList] : [])
            .Where(attr => attr.DataType != 0);

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Beasts.Count == 0 ? [] : role.Beasts.SelectMany(own => Gives(tables, own.Key, own.Value));

    /// <summary>What their realms do in a fight.</summary>
    public static int[] Realms(Role role, Tables tables) =>
        [.. role.Beasts.Select(own => RealmRow(tables, own.Key, own.Value.Realm)?.SkillID ?? 0).Where(id => id != 0)];
}
