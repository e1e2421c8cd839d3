using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Meridians are opened one after the other, stroke by stroke; a full one can be tempered further.</summary>
static class JingMai
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_JING_MAI);
        game.Entered += Tell;
        var rules = new Growth(game, FuncType.FUNC_TYPE_JING_MAI, Tell);
        rules.On<CSJingMaiLvUpReq, CSJingMaiLvUpRes>((tables, role, q, _) => Temper(tables, role, q.Times));
        rules.On<CSJingMaiExtraLvUpReq, CSJingMaiExtraLvUpRes>(
            (tables, role, q, _) =>
                role.Meridians.GetValueOrDefault(q.JingMaiID) is not { } own
                    ? Refusal.WrongState
                    : Growth.Take(
                        role,
                        JingMaiSteps.Extra(Row(tables, q.JingMaiID, own.Level), ExtraRow(tables, q.JingMaiID, own.Extra + 1)),
                        () => own.Extra++
                    )
        );
    }

    static JingMaiLevelConfig? Row(Tables tables, uint id, uint level) => tables.Find<JingMaiLevelConfig>(id, level);

    static JingMaiExtraLevelConfig? ExtraRow(Tables tables, uint id, uint level) => tables.Find<JingMaiExtraLevelConfig>(id, level);

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        CSJingMaiEntry[] all =
        [
            .. role.Meridians.Select(own => new CSJingMaiEntry
            {
                JingMaiID = own.Key,
                JingMaiLv = own.Value.Level,
                JingMaiExtraLv = own.Value.Extra,
                JingMaiExp = own.Value.Exp,
            }),
        ];
        uint score = (uint)
            role.Meridians.Sum(own =>
                (Row(tables, own.Key, own.Value.Level)?.Score ?? 0) + (ExtraRow(tables, own.Key, own.Value.Extra)?.Score ?? 0)
            );
        player.Push(
            new CSNotifyJingMaiData
            {
                Score = score,
                Total = 1,
                JingMaiList = all,
            }
        );
    }

    /// <summary>As many strokes as are asked for and paid, up to the next level: its strokes may need a better hero.</summary>
    static Refusal Temper(Tables tables, Role role, uint times)
    {
        var (id, own) = role.Meridians.Last();
        var row = Row(tables, id, own.Level);
        var step = JingMaiSteps.Temper(row, last: Row(tables, id + 1, 1) == null, role.Level);
        if (row?.LvFull == 1)
            return Growth.Take(role, step, () => role.Meridians[id + 1] = new());
        uint level = own.Level;
        return Growth.Times((int)Math.Clamp(times, 1, int.MaxValue), () =>
            own.Level > level ? Refusal.WrongState : Growth.Take(role, step, () =>
                {
                    own.Exp += row!.AddExp;
                    if (own.Exp >= row.FullExp)
                        (own.Level, own.Exp) = (own.Level + 1, 0);
                })
        );
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Meridians.Count == 0
            ? []
            : role.Meridians.SelectMany(own =>
                Row(tables, own.Key, own.Value.Level)
                    ?.AttrList.Where(attr => attr.DataType != 0)
                    .Select(attr => new ResAttrImpactData
                    {
                        DataType = attr.DataType,
                        AddType = attr.AddType,
                        Value = attr.Value * (1 + (ExtraRow(tables, own.Key, own.Value.Extra)?.GrowthFactor ?? 0)),
                    })
                ?? []
            );
}
