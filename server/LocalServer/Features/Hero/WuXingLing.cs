using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Five element tokens; as far as all of them have come, they ring together.</summary>
static class WuXingLing
{
    static readonly int[] s_elements = [.. Enumerable.Range((int)WuXingLingElemType.JIN, 5)];

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FIVE_ELEM_TOKEN);
        game.Entered += Tell;
        new Growth(game, FuncType.FUNC_TYPE_FIVE_ELEM_TOKEN, Tell).On<CSFiveElemTokenUpLevelReq, CSFiveElemTokenUpLevelRes>(
            (tables, role, q, _) =>
                Growth.Take(
                    role,
                    WuXingLingSteps.Level(
                        Row(tables, q.Type, Level(role, q.Type)),
                        Row(tables, q.Type, Level(role, q.Type) + 1),
                        role.Level
                    ),
                    () => role.Tokens[q.Type] = Level(role, q.Type) + 1
                )
        );
    }

    static int Level(Role role, int type) => role.Tokens.GetValueOrDefault(type);

    static FiveElemTokenLevelConfig? Row(Tables tables, int type, int level) => tables.Find<FiveElemTokenLevelConfig>(type, level);

    static FiveElemResonanceConfig? Resonance(Role role, Tables tables) =>
        tables
            .Rows<FiveElemResonanceConfig>()
            .Where(row => s_elements.Min(type => Level(role, type)) >= row.MinTokenLevel)
            .MaxBy(row => row.Level);

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        player.Push(
            new CSNotifyFiveElemTokenData
            {
                IsAll = 1,
                ResonanceLevel = Resonance(role, tables)?.Level ?? 0,
                FightVal = (uint)Attributes.Worth(tables, Bonuses(role, tables)),
                TokenList = [.. s_elements.Select(type => new CSFiveElemTokenEntry { Type = type, Level = Level(role, type) })],
            }
        );
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
    {
        if (role.Tokens.Count == 0)
            return [];
        float more = 1 + (Resonance(role, tables)?.AttrValue ?? 0) / 100f;
        return role
            .Tokens.SelectMany(token => Row(tables, token.Key, token.Value)?.AttrList ?? [])
            .Where(attr => attr.DataType != 0)
            .Select(attr => new ResAttrImpactData
            {
                DataType = attr.DataType,
                AddType = attr.AddType,
                Value = attr.Value * more,
            });
    }

    public static IEnumerable<uint> BattleSkills(Role role, Tables tables) =>
        Resonance(role, tables) is { SkillID: not 0 } row ? [row.SkillID] : [];
}
