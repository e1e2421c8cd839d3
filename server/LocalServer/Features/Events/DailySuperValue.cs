using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>A pack that is sold once a day, and something that costs nothing.</summary>
static class DailySuperValue
{
    const string Free = "free part";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_DAILY_SUPER_VALUE_GIFT);
        game.Open(ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT);
        game.Entered += player =>
        {
            var (offer, goods) = Offer(player);
            player.Push(
                new CSNotifyDailySuperValueGiftCfg
                {
                    GoodID = offer.GoodID,
                    DailyLimitBuyCnt = goods.DailyLimitNum,
                    FreeBootyAwardList = offer.FreeBootyAwardList,
                    ChargeBootyAwardList = goods.BootyList,
                }
            );
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.Role!.HasNews("daily pack", Bought(player), Clock.Day))
                Tell(player);
        };
        new Activity(game, ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT, Tell).Claim<
            CSGetDailySuperValueFreeGiftReq,
            CSGetDailySuperValueFreeGiftRes,
            CSBootyAwardList
        >(
            player => [Offer(player).Offer.FreeBootyAwardList],
            (_, _) => true,
            (_, _, free) => new(Free, true, free.AwardItem, IsDaily: true)
        );
    }

    static (CSNotifyDailySuperValueGiftCfg Offer, CSGoodsInfoEntry Goods) Offer(Player player)
    {
        var offer = player.Server.Authored.List<CSNotifyDailySuperValueGiftCfg>("DailySuperValue")[0];
        return (offer, Charges.Find(player.Server, offer.GoodID)!);
    }

    static long Bought(Player player) => Charges.Bought(player.Role!, Offer(player).Goods);

    static void Tell(Player player)
    {
        if (player.Role is not { } role || player.RunOf(ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT) is not { } run)
            return;
        player.Push(
            new CSNotifyDailySuperValueGiftData
            {
                TodayBuyNum = (int)Bought(player),
                IsAwardFreeBooty = (byte)role.CountsIn(run).Today(Free),
            }
        );
    }
}
