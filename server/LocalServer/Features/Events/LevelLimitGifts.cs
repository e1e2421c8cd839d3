using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Packs that are sold for what a player has earned, a few of each while they are there.</summary>
static class LevelLimitGifts
{
    public sealed record Pack(
        ActivityType Activity,
        uint DangWei,
        string Title,
        uint CurrencyType,
        uint CurrencyCnt,
        uint MaxBuyCnt,
        uint Discount,
        CSBootyAwardList BootyAwardList
    )
    {
        public string Key => $"pack {DangWei}";
    }

    public static void Register(Game game)
    {
        Add<CSLevelLimitGiftBuyReq, CSLevelLimitGiftBuyRes>(
            game,
            ACTIVITY_TYPE_LEVEL_LIMIT_GIFT,
            q => q.DangWei,
            (player, all, bought) =>
            {
                player.Push(
                    new CSNotifyLevelLimitGiftCfg
                    {
                        GiftDataList =
                        [
                            .. all.Select(pack => new CSLevelLimitGiftCfgEntry
                            {
                                DangWei = pack.DangWei,
                                Title = pack.Title,
                                CurrencyType = pack.CurrencyType,
                                CurrencyCnt = pack.CurrencyCnt,
                                MaxBuyCnt = pack.MaxBuyCnt,
                                Discount = pack.Discount,
                                BootyAwardList = pack.BootyAwardList,
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyLevelLimitGiftData
                    {
                        LevelLimitGiftList =
                        [
                            .. all.Select(pack => new CSLevelLimitGiftEntry { DangWei = pack.DangWei, BuyCnt = bought(pack) }),
                        ],
                    }
                );
            }
        );
        Add<CSFestLevelLimitGiftBuyReq, CSFestLevelLimitGiftBuyRes>(
            game,
            ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT,
            q => q.DangWei,
            (player, all, bought) =>
            {
                player.Push(
                    new CSNotifyFestLevelLimitGiftCfg
                    {
                        GiftDataList =
                        [
                            .. all.Select(pack => new CSFestLevelLimitGiftCfgEntry
                            {
                                DangWei = pack.DangWei,
                                Title = pack.Title,
                                CurrencyType = pack.CurrencyType,
                                CurrencyCnt = pack.CurrencyCnt,
                                MaxBuyCnt = pack.MaxBuyCnt,
                                BootyAwardList = pack.BootyAwardList,
                            }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyFestLevelLimitGiftData
                    {
                        LevelLimitGiftList =
                        [
                            .. all.Select(pack => new CSFestLevelLimitGiftEntry { DangWei = pack.DangWei, BuyCnt = bought(pack) }),
                        ],
                    }
                );
            }
        );
    }

    /// <param name="push">Tells the packs, and how many of each were bought.</param>
    static void Add<Q, R>(Game game, ActivityType type, Func<Q, uint> asked, Action<Player, IReadOnlyList<Pack>, Func<Pack, uint>> push)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        void Tell(Player player)
        {
            if (player.Role is not { } role || player.RunOf(type) is not { } run)
                return;
            var counts = role.CountsIn(run);
            push(player, All(player, type), pack => (uint)counts.Ever(pack.Key));
        }
        game.Open(type);
        game.Entered += Tell;
        new Activity(game, type, Tell).On<Q, R>(
            (player, counts, q, reply) =>
            {
                if (All(player, type).FirstOrDefault(pack => pack.DangWei == asked(q)) is not { } pack)
                    return Refusal.NothingSold;
                if (counts.Ever(pack.Key) >= pack.MaxBuyCnt)
                    return Refusal.NoneLeft;
                if (pack.CurrencyCnt > 0 && !player.Role!.Pay((CurrencyType)pack.CurrencyType, pack.CurrencyCnt))
                    return Refusal.NotEnough;
                counts.Add(pack.Key);
                reply.Fill(Rewards.Grant(player, pack.BootyAwardList.AwardItem));
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Pack> All(Player player, ActivityType type) =>
        [.. player.Server.Authored.List<Pack>("LevelLimitGifts").Where(pack => pack.Activity == type)];
}
