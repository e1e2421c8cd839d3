using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Souls: items fed to a mount or to spirit roots, as many as their level allows.</summary>
static class Souls
{
    public static void Register(Router router)
    {
        router.Entered += Tell;
        var rules = new Growth(router, 0, Tell);
        rules.On<CSSoulUseItemReq, CSSoulUseItemRes>((tables, role, q, _) => Feed(tables, role, q.SoulID, q.ItemCnt));
        rules.On<CSSoulUseAllReq, CSSoulUseAllRes>((tables, role, q, _) => FeedAll(tables, role, q.SoulType));
    }

    static void Tell(Player player)
    {
        CSSoulEntry[] all = [.. player.Role!.Souls.Select(soul => new CSSoulEntry { SoulID = soul.Key, SoulType = (byte)(Row(player.Server.Tables, soul.Key)?.SoulType ?? 0), UsedItemCnt = soul.Value })];
        player.Push(new CSNotifySoulData { IsTotal = 1, SoulCnt = all.Length, SoulList = all });
    }

    static SoulBaseConfig? Row(Tables tables, int id) => tables.Rows<SoulBaseConfig>().FirstOrDefault(row => row.SoulID == id);

    /// <summary>What they add to the hero: so much for each item.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
        => role.Souls.SelectMany(soul => (Row(tables, soul.Key)?.SoulAttrList ?? []).Select(attr => new ResAttrImpactData { DataType = attr.DataType, AddType = attr.AddType, Value = attr.Value * soul.Value }));

    static int Room(Tables tables, Role role, SoulBaseConfig soul)
    {
        long? level = (ResSoulType)soul.SoulType switch { ResSoulType.SOUL_RES_HORSE => role.Mount.Level, ResSoulType.SOUL_RES_LINGGEN => role.Roots.Pool, _ => null };
        if (level == null) return 0;
        var awake = soul.IsAwakeSoul > 0 ? tables.Rows<HorseAwakeConfig>().FirstOrDefault(row => row.AwakeLevel == role.Mount.Awakening) : null;
        int most = (int?)awake?.AwakeUseLimitNum ?? tables.Rows<SoulItemCntConfig>().FirstOrDefault(row => row.SoulID == soul.SoulID && row.LevelMin <= level && level <= row.LevelMax)?.ItemLimitCnt ?? 0;
        return Math.Max(0, most - role.Souls.GetValueOrDefault(soul.SoulID));
    }

    static Refusal Feed(Tables tables, Role role, int id, int count)
    {
        if (Row(tables, id) is not { } soul || count < 1) return Refusal.Failed;
        if (count > Room(tables, role, soul)) return Refusal.NoneLeft;
        if (!role.Pay((uint)soul.ItemID, count)) return Refusal.NotEnough;
        role.Souls[id] = role.Souls.GetValueOrDefault(id) + count;
        return Refusal.None;
    }

    static Refusal FeedAll(Tables tables, Role role, int type)
    {
        int fed = 0;
        foreach (var soul in tables.Rows<SoulBaseConfig>().Where(row => row.SoulType == type))
        {
            int count = Math.Min(Room(tables, role, soul), role.Items.GetValueOrDefault((uint)soul.ItemID));
            if (count > 0 && Feed(tables, role, soul.SoulID, count) == Refusal.None) fed += count;
        }
        return fed > 0 ? Refusal.None : Refusal.NotEnough;
    }
}
