using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The brave road: tasks earn score, score opens boxes, and a reward order brings a gift for each day.</summary>
static class BraveRoad
{
    const int ActiveTask = 1, PointPrice = 5, Lasts = 14;
    const uint Order = 8301;
    const CurrencyType PointMoney = CurrencyType.CURRENCY_DIAMOND;
    const string Bought = "brave points";

    public static void Register(Router router)
    {
        router.Open(ActivityType.ACTIVITY_TYPE_BRAVE_ROAD);
        router.Entered += player =>
        {
            var (boxes, gifts) = (Boxes(player), Gifts(player));
            player.Push(new CSBraveRoadActiveAwardCfg { Count = boxes.Count, CfgList = [.. boxes] });
            player.Push(Settings(player));
            player.Push(new CSBraveRoadRewardOrderCfgData { Count = gifts.Count, CfgList = [.. gifts] });
            player.Push(player.Server.Authored.List<CSBraveRoadModelConfig>("BraveShow")[0]);
            Tell(player);
        };
        // tasks pay score, and a purchase opens the order
        router.Changed += player =>
        {
            if (HasNews(player)) Tell(player);
        };
        router.Rule<CSBraveRoadActiveBuyReq, CSBraveRoadActiveBuyRes>((player, role, q, _) =>
        {
            int most = Boxes(player).Max(box => box.ActiveScore) - Score(player);
            if (q.Count < 1 || q.Count > most) return Refusal.NotAllowed;
            if (!role.Pay(PointMoney, (long)q.Count * PointPrice)) return Refusal.NotEnough;
            role.Counts.Add(Bought, q.Count);
            return Refusal.None;
        }, Tell);
        router.Rule<CSBraveRoadActiveAwardReq, CSBraveRoadActiveAwardRes>((player, role, q, reply) =>
        {
            if (Boxes(player).FirstOrDefault(box => box.AwardLevel == q.AwardLevel) is not { } box || Score(player) < box.ActiveScore) return Refusal.NotAllowed;
            if (!role.BraveBoxes.Add(box.AwardLevel)) return Refusal.TakenAlready;
            reply.BootyList = Rewards.Grant(player, box.BootyList.AwardItem);
            return Refusal.None;
        }, Tell);
        router.Rule<CSRewardOrderGiftBuyReq, CSRewardOrderGiftBuyRes>((player, role, q, reply) =>
        {
            if (Gifts(player).FirstOrDefault(gift => gift.GiftID == q.GiftID) is not { } gift || role.BraveOrderAt == 0 || Day(role) < gift.Days) return Refusal.NotAllowed;
            if (!role.BraveGifts.TryGetValue(gift.GiftID, out var own)) role.BraveGifts[gift.GiftID] = own = new();
            if (q.IsFree != 0 ? own.IsFreeTaken : own.Bought >= gift.Limit) return Refusal.TakenAlready;
            if (q.IsFree == 0 && !role.Pay((CurrencyType)gift.MoneyType, gift.Price)) return Refusal.NotEnough;
            if (q.IsFree != 0) own.IsFreeTaken = true;
            else own.Bought++;
            reply.BootyList = Rewards.Grant(player, (q.IsFree != 0 ? gift.FreeBootyList : gift.BootyList).AwardItem);
            return Refusal.None;
        }, Tell);
    }

    static IReadOnlyList<CSActiveAwardConfigEntry> Boxes(Player player) => player.Server.Authored.List<CSActiveAwardConfigEntry>("BraveBoxes");
    static IReadOnlyList<CSBraveRoadRewardOrderCfg> Gifts(Player player) => player.Server.Authored.List<CSBraveRoadRewardOrderCfg>("BraveGifts");

    static int Score(Player player) => (int)player.Role!.Counts.Ever(Bought) + ActivityTasks.Taken(player, ActiveTask).Sum(task => task.TaskAward.Param[0]);

    // the road begins for each role when it is made
    static int Begin(Role role) => Clock.DayOf(role.CreateTime);
    static int Day(Role role) => Clock.Day - Begin(role) + 1;

    static CSGoodsInfoEntry OrderOf(Player player) => Charges.Find(player.Server, Order)!;

    static CSBraveRoadParamCfg Settings(Player player) => new()
    {
        RewardOrderGoodID = (int)Order, RewardOrderPrice = OrderOf(player).Price, RewardOrderBootyList = OrderOf(player).BootyList,
        ActiveScoreMoneyType = (int)PointMoney, ActiveScorePrice = PointPrice, ActiveScoreAddValue = 1,
    };

    static bool HasNews(Player player) => player.Role!.HasNews("brave road", (Score(player), player.Role.BraveOrderAt != 0));

    static void Tell(Player player)
    {
        var role = player.Role!;
        HasNews(player);
        CSRewardOrderGiftEntry[] gifts = [.. role.BraveGifts.Select(gift => new CSRewardOrderGiftEntry { GiftID = gift.Key, IsGetFreeGift = (byte)(gift.Value.IsFreeTaken ? 1 : 0), BuyCnt = gift.Value.Bought })];
        player.Push(new CSBraveRoadData
        {
            ActivityStartTime = role.CreateTime, ActivityEndTime = Clock.BeginOf(Begin(role) + Lasts),
            BraveRoadActiveData = new() { ActiveScore = Score(player), ActiveAwardCnt = role.BraveBoxes.Count, ActiveAwardList = [.. role.BraveBoxes] },
            RewardOrderData = new() { RewardOrderBuyTime = role.BraveOrderAt, RewardOrderGiftCount = gifts.Length, RewardOrderGiftList = gifts },
        });
    }
}
