using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Souls: items fed to a mount, to spirit roots and others, as many as their level allows.</summary>
static class Souls
{
    public static void Register(Game game)
    {
        game.Entered += Tell;
        var rules = new Growth(game, 0, Tell);
        rules.On<CSSoulUseItemReq, CSSoulUseItemRes>(
            (tables, role, q, _) =>
                Row(tables, q.SoulID) is { } soul ? Feed(role, soul, q.ItemCnt, Room(game, tables, role, soul)) : Refusal.Failed
        );
        rules.On<CSSoulUseAllReq, CSSoulUseAllRes>((tables, role, q, _) => FeedAll(game, tables, role, q.SoulType));
    }

    static void Tell(Player player)
    {
        CSSoulEntry[] all =
        [
            .. player.Role!.Souls.Select(soul => new CSSoulEntry
            {
                SoulID = soul.Key,
                SoulType = (byte)(Row(player.Server.Tables, soul.Key)?.SoulType ?? 0),
                UsedItemCnt = soul.Value,
            }),
        ];
        player.Push(new CSNotifySoulData { IsTotal = 1, SoulList = all });
    }

    static SoulBaseConfig? Row(Tables tables, int id) => tables.Rows<SoulBaseConfig>().FirstOrDefault(row => row.SoulID == id);

    /// <summary>What they add to the hero: so much for each item.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Souls.Count == 0 ? [] : role.Souls.SelectMany(soul => Gives(Row(tables, soul.Key), soul.Value));

    /// <summary>What those of one taker add.</summary>
    public static IEnumerable<ResAttrImpactData> Of(ResSoulType taker, Role role, Tables tables) =>
        role.Souls.Count == 0
            ? []
            : tables.Group<SoulBaseConfig>((int)taker).SelectMany(soul => Gives(soul, role.Souls.GetValueOrDefault(soul.SoulID)));

    static IEnumerable<ResAttrImpactData> Gives(SoulBaseConfig? soul, int count) =>
        (soul?.SoulAttrList ?? []).Select(attr => new ResAttrImpactData
        {
            DataType = attr.DataType,
            AddType = attr.AddType,
            Value = attr.Value * count,
        });

    static int Room(Game game, Tables tables, Role role, SoulBaseConfig soul)
    {
        if (!game.Souls.TryGetValue((ResSoulType)soul.SoulType, out var whose))
            return 0;
        uint level = whose.Level(role);
        int most = (soul.IsAwakeSoul > 0 ? (int?)whose.Awakened?.Invoke(tables, role) : null)
            ?? tables
                .Rows<SoulItemCntConfig>()
                .FirstOrDefault(row => row.SoulID == soul.SoulID && row.LevelMin <= level && level <= row.LevelMax)
                ?.ItemLimitCnt
            ?? 0;
        return Math.Max(0, most - role.Souls.GetValueOrDefault(soul.SoulID));
    }

    static Refusal Feed(Role role, SoulBaseConfig soul, int count, int room)
    {
        if (count < 1)
            return Refusal.Failed;
        if (count > room)
            return Refusal.NoneLeft;
        if (!role.Pay((uint)soul.ItemID, count))
            return Refusal.NotEnough;
        role.Souls[soul.SoulID] = role.Souls.GetValueOrDefault(soul.SoulID) + count;
        return Refusal.None;
    }

    static Refusal FeedAll(Game game, Tables tables, Role role, int type)
    {
        bool fed = false;
        foreach (var soul in tables.Group<SoulBaseConfig>(type))
        {
            int room = Room(game, tables, role, soul),
                count = Math.Min(room, role.Items.GetValueOrDefault((uint)soul.ItemID));
            fed |= count > 0 && Feed(role, soul, count, room) == Refusal.None;
        }
        return fed ? Refusal.None : Refusal.NotEnough;
    }
}
