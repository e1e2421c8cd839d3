using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The brave road of a role's first days: tasks earn score, score
/// opens boxes, and a reward order brings a gift for each day.
/// </summary>
static class BraveRoad
{
    const int PointPrice = 5;
    const uint Order = 8301;
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_BRAVE_ROAD;
    const CurrencyType PointMoney = CurrencyType.CURRENCY_DIAMOND;
    const string Bought = "brave points",
        Settled = "brave road settled",
        Known = "brave road";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_BRAVE_ROAD);
        game.Open(Type);
        game.Entered += player =>
        {
            var (boxes, gifts) = (Boxes(player), Gifts(player));
            player.PushShared(() => new CSBraveRoadActiveAwardCfg { CfgList = [.. boxes] });
            player.PushShared(() => Settings(player));
            player.PushShared(() => new CSBraveRoadRewardOrderCfgData { CfgList = [.. gifts] });
            player.Push(player.Server.Authored.List<CSBraveRoadModelConfig>("BraveRoadShow")[0]);
            SendRest(player);
            Tell(player);
        };
        // tasks pay score, and a purchase opens the order
        game.Changed += player =>
        {
            if (player.Role!.HasNews(Known, News(player)))
                Tell(player);
        };
        game.Sales[(int)Type] = new(Sale.While(Type), (player, _) =>
        {
            player.Role!.BraveOrderAt = Clock.Now;
            player.Role.Counts.Forget(Settled); // the payment may arrive when the road is behind him
            return [];
        });
        var rules = new Activity(game, Type, Tell);
        rules.On<CSBraveRoadActiveBuyReq, CSBraveRoadActiveBuyRes>(
            (player, _, q, _) =>
            {
                var role = player.Role!;
                int most = Boxes(player).Max(box => box.ActiveScore) - Score(player);
                if (q.Count < 1 || q.Count > most)
                    return Refusal.NotAllowed;
                if (!role.Pay(PointMoney, (long)q.Count * PointPrice))
                    return Refusal.NotEnough;
                role.Counts.Add(Bought, q.Count);
                return Refusal.None;
            }
        );
        rules.On<CSBraveRoadActiveAwardReq, CSBraveRoadActiveAwardRes>(
            (player, _, q, reply) =>
            {
                if (Boxes(player).FirstOrDefault(box => box.AwardLevel == q.AwardLevel) is not { } box || Score(player) < box.ActiveScore)
                    return Refusal.NotAllowed;
                if (!player.Role!.BraveBoxes.Add(box.AwardLevel))
                    return Refusal.TakenAlready;
                reply.BootyList = Rewards.Grant(player, box.BootyList.AwardItem);
                return Refusal.None;
            }
        );
        rules.On<CSRewardOrderGiftBuyReq, CSRewardOrderGiftBuyRes>(
            (player, _, q, reply) =>
            {
                var role = player.Role!;
                if (
                    Gifts(player).FirstOrDefault(gift => gift.GiftID == q.GiftID) is not { } gift
                    || role.BraveOrderAt == 0
                    || Day(player) < gift.Days
                )
                    return Refusal.NotAllowed;
                if (!role.BraveGifts.TryGetValue(gift.GiftID, out var own))
                    role.BraveGifts[gift.GiftID] = own = new();
                if (q.IsFree != 0 ? own.IsFreeTaken : own.Bought >= gift.Limit)
                    return Refusal.TakenAlready;
                if (q.IsFree == 0 && !role.Pay((CurrencyType)gift.MoneyType, gift.Price))
                    return Refusal.NotEnough;
                if (q.IsFree != 0)
                    own.IsFreeTaken = true;
                else
                    own.Bought++;
                reply.BootyList = Rewards.Grant(player, (q.IsFree != 0 ? gift.FreeBootyList : gift.BootyList).AwardItem);
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<CSActiveAwardConfigEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSActiveAwardConfigEntry>("BraveRoadBoxes");

    static IReadOnlyList<CSBraveRoadRewardOrderCfg> Gifts(Player player) =>
        player.Server.Authored.List<CSBraveRoadRewardOrderCfg>("BraveRoadGifts");

    static int Score(Player player) =>
        (int)player.Role!.Counts.Ever(Bought)
        + ActivityTasks.Taken(player, ActivityTaskType.BraveRoad).Sum(task => task.TaskAward.Param[0]);

    static CalendarConfig Days(Player player) => player.Server.Tables.Rows<CalendarConfig>().First(row => row.ActivityType == (int)Type);

    /// <summary>On the road; 1 is its first one.</summary>
    static int Day(Player player) => player.Role!.Age - Days(player).FirstAge + 1;

    /// <summary>What he has earned and not taken on the road comes by letter.</summary>
    static void SendRest(Player player)
    {
        var role = player.Role!;
        if (role.Age <= Days(player).LastAge || role.Counts.Ever(Settled) > 0)
            return;
        role.Counts.Add(Settled);
        List<CSBootyAwardItem> left = [.. ActivityTasks.TakeRest(player, ActivityTaskType.BraveRoad, ActivityTaskType.BraveTrial)];
        foreach (var box in Boxes(player))
            if (Score(player) >= box.ActiveScore && role.BraveBoxes.Add(box.AwardLevel))
                left.AddRange(box.BootyList.AwardItem);
        foreach (var gift in role.BraveOrderAt == 0 ? [] : Gifts(player))
        {
            if (!role.BraveGifts.TryGetValue(gift.GiftID, out var own))
                role.BraveGifts[gift.GiftID] = own = new();
            if (own.IsFreeTaken)
                continue;
            own.IsFreeTaken = true;
            left.AddRange(gift.FreeBootyList.AwardItem);
        }
        Leftovers.Send(player, left);
    }

    static CSGoodsInfoEntry OrderOf(Player player) => Charges.Find(player.Server, Order)!;

    static CSBraveRoadParamCfg Settings(Player player) =>
        new()
        {
            RewardOrderGoodID = (int)Order,
            RewardOrderPrice = OrderOf(player).Price,
            RewardOrderBootyList = OrderOf(player).BootyList,
            ActiveScoreMoneyType = (int)PointMoney,
            ActiveScorePrice = PointPrice,
            ActiveScoreAddValue = 1,
        };

    static long[] News(Player player) => [Score(player), player.Role!.BraveOrderAt];

    static void Tell(Player player)
    {
        var role = player.Role!;
        role.Told(Known, News(player));
        var (days, born) = (Days(player), Clock.DayOf(role.CreateTime));
        CSRewardOrderGiftEntry[] gifts =
        [
            .. role.BraveGifts.Select(gift => new CSRewardOrderGiftEntry
            {
                GiftID = gift.Key,
                IsGetFreeGift = (byte)(gift.Value.IsFreeTaken ? 1 : 0),
                BuyCnt = gift.Value.Bought,
            }),
        ];
        player.Push(
            new CSBraveRoadData
            {
                ActivityStartTime = Clock.BeginOf(born + days.FirstAge - 1),
                ActivityEndTime = Clock.BeginOf(born + days.LastAge),
                BraveRoadActiveData = new() { ActiveScore = Score(player), ActiveAwardList = [.. role.BraveBoxes] },
                RewardOrderData = new() { RewardOrderBuyTime = role.BraveOrderAt, RewardOrderGiftList = gifts },
            }
        );
    }
}
