using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Seven constellations, lit one after the other; star stones are set into them, each kind once.</summary>
static class Galaxy
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_GALAXY);
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_GALAXY, Tell);
        rules.On<CSGalaxyUpLevelReq, CSGalaxyUpLevelRes>((tables, role, q, _) => Step(tables, role, (uint)q.GalaxyID, stage: false));
        rules.On<CSGalaxyUpStageReq, CSGalaxyUpStageRes>((tables, role, q, _) => Step(tables, role, (uint)q.GalaxyID, stage: true));
        rules.On<CSGalaxyMosaicStoneReq, CSGalaxyMosaicStoneRes>(
            (tables, role, q, _) => SetIn(tables, role, q.GalaxyID, q.GalaxyStoneGID, (int)q.Hole)
        );
        rules.On<CSGalaxyMoveStoneReq, CSGalaxyMoveStoneRes>(
            (_, role, q, _) =>
            {
                if (role.Constellations.GetValueOrDefault(q.GalaxyID)?.Stones.Remove((int)q.Hole, out uint stone) != true)
                    return Refusal.WrongState;
                role.Add(stone, 1);
                return Refusal.None;
            }
        );
    }

    static GalaxyLevelConfig? Row(Tables tables, uint id, uint stage, uint level) => tables.Find<GalaxyLevelConfig>(id, stage, level);

    static GalaxyStoneAttrConfig? Stone(Tables tables, uint item) => tables.Find<GalaxyStoneAttrConfig>(item);

    static bool IsOpen(Tables tables, Role role, uint id) =>
        id == 1
        || role.Constellations.GetValueOrDefault(id - 1) is { } before
            && Row(tables, id - 1, before.Stage, before.Level + 1) == null
            && Row(tables, id - 1, before.Stage + 1, 0) == null;

    /// <summary>The last level of a stage leads on to the next stage.</summary>
    static Refusal Step(Tables tables, Role role, uint id, bool stage)
    {
        var own = role.Constellations.GetValueOrDefault(id) ?? new();
        var level = Row(tables, id, own.Stage, own.Level + 1);
        var next = level ?? Row(tables, id, own.Stage + 1, 0);
        if (stage != (level == null))
            return Refusal.WrongState;
        return Growth.Take(role, GalaxySteps.Next(Row(tables, id, own.Stage, own.Level), next, IsOpen(tables, role, id), role.Level), () =>
        {
            (own.Stage, own.Level) = (next!.Stage, next.Level);
            role.Constellations[id] = own;
        });
    }

    static Refusal SetIn(Tables tables, Role role, uint id, uint item, int hole)
    {
        var own = role.Constellations.GetValueOrDefault(id) ?? new();
        if (
            tables.Find<GalaxyStoneMosaicConfig>(id, hole) is not { } place
            || own.Stage < place.MinGalaxyStage
            || !IsOpen(tables, role, id)
        )
            return Refusal.Locked;
        if (
            Stone(tables, item) is not { } stone
            || own.Stones.ContainsKey(hole)
            || own.Stones.Values.Any(other => Stone(tables, other)?.GalaxyStoneType == stone.GalaxyStoneType)
        )
            return Refusal.NotAllowed;
        if (!role.Pay(item, 1))
            return Refusal.NotEnough;
        own.Stones[hole] = item;
        role.Constellations[id] = own;
        return Refusal.None;
    }

    static void Tell(Player player)
    {
        var tables = player.Server.Tables;
        List<CSGalaxyEntry> all =
        [
            .. player.Role!.Constellations.Select(own => new CSGalaxyEntry
            {
                GalaxyID = own.Key,
                Stage = own.Value.Stage,
                Level = own.Value.Level,
                FightVal = (uint)Attributes.Worth(tables, Gives(tables, own.Key, own.Value)),
                GalaxyStoneList =
                [
                    .. own.Value.Stones.Select(stone => new CSGalaxyStoneEntry { Hole = stone.Key, GalaxyStoneID = stone.Value }),
                ],
            }),
        ];
        player.Push(new CSNotifyGalaxyData { IsAll = 1, GalaxyList = all });
    }

    static IEnumerable<ResAttrImpactData> Gives(Tables tables, uint id, Constellation own) =>
        (Row(tables, id, own.Stage, own.Level)?.AttrList ?? [])
            .Concat(own.Stones.Values.SelectMany(stone => Stone(tables, stone)?.AttrList ?? []))
            .Where(attr => attr.DataType != 0);

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Constellations.Count == 0 ? [] : role.Constellations.SelectMany(own => Gives(tables, own.Key, own.Value));
}
