using LocalServer.Network;
using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Packs that are sold for what a player has earned, a few of each while they are there.</summary>
static class GiftPacks
{
    public static void Register(Router router)
    {
        router.Open(ACTIVITY_TYPE_LEVEL_LIMIT_GIFT);
        router.Entered += Tell;
        new Activity(router, ACTIVITY_TYPE_LEVEL_LIMIT_GIFT, Tell).On<CSLevelLimitGiftBuyReq, CSLevelLimitGiftBuyRes>((player, counts, q, reply) =>
        {
            if (All(player).FirstOrDefault(pack => pack.DangWei == q.DangWei) is not { } pack) return Refusal.NothingSold;
            if (counts.Ever(Key(pack)) >= pack.MaxBuyCnt) return Refusal.NoneLeft;
            if (pack.CurrencyCnt > 0 && !player.Role!.Pay((CurrencyType)pack.CurrencyType, pack.CurrencyCnt)) return Refusal.NotEnough;
            counts.Add(Key(pack));
            reply.BootyAwardList = Rewards.Grant(player, pack.BootyAwardList.AwardItem);
            return Refusal.None;
        });
    }

    static IReadOnlyList<CSLevelLimitGiftCfgEntry> All(Player player) => player.Server.Authored.List<CSLevelLimitGiftCfgEntry>("GiftPacks");
    static string Key(CSLevelLimitGiftCfgEntry pack) => $"pack {pack.DangWei}";

    static void Tell(Player player)
    {
        if (player.Role is not { } role || Calendar.RunOf(role, player.Server, ACTIVITY_TYPE_LEVEL_LIMIT_GIFT) is not { } run) return;
        var (all, counts) = (All(player), role.CountsIn(run));
        player.Push(new CSNotifyLevelLimitGiftCfg { GiftCnt = all.Count, GiftDataList = [.. all] });
        player.Push(new CSNotifyLevelLimitGiftData { GiftCnt = all.Count, LevelLimitGiftList = [.. all.Select(pack => new CSLevelLimitGiftEntry { DangWei = pack.DangWei, BuyCnt = (uint)counts.Ever(Key(pack)) })] });
    }
}
