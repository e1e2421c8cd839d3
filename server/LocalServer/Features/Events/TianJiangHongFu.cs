using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Rain falls on twelve leaves round a bowl. A part of each draw goes into the
/// bowl, which belongs to everybody; two of the leaves pour some of it out.
/// </summary>
static class TianJiangHongFu
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_BLISS_ACT;
    const string Bowl = "bowl";
    const uint Drop = 241072;

    /// <summary>What the bowl begins with and can hold, and how many seconds a resident needs to throw in a diamond.</summary>
    const int First = 1000,
        Most = 6000,
        ResidentsNeed = 180;
    const float Part = 0.1f;

    static readonly Fee s_fee = new(241071, One: 30, Many: 270, Times: 10);

    /// <summary>How much of the bowl these leaves pour out.</summary>
    static readonly Dictionary<uint, float> s_pours = new() { [2] = 0.5f, [3] = 0.1f };

    public sealed class BowlBook
    {
        public double Diamonds { get; set; } = First;
        public uint At { get; set; } = Clock.Now;
    }

    sealed class Offer
    {
        public CSBlissExchangeCfgEntry Goods { get; set; } = new();
        public string Key => $"exchange {Goods.GoodsID}";
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_BLISS_ACT);
        game.Open(Type);
        game.Entered += Begin;
        var rules = new Activity(game, Type, Tell);
        rules.On<CSBlissActLotteryReq, CSBlissActLotteryRes>(
            (player, counts, q, reply) =>
            {
                if (q.LotteryCnt <= 0 || !s_fee.Allows((uint)q.LotteryCnt))
                    return Refusal.NotAllowed;
                if (!s_fee.Pay(player.Role!, (uint)q.LotteryCnt))
                    return Refusal.NotEnough;
                List<Prize> hits = [.. Enumerable.Range(0, q.LotteryCnt).Select(_ => Draws.Next(Prizes(player), counts, "rain"))];
                reply.MaxAwardDimaondCnt = Ask(player.Server, book =>
                {
                    int poured = 0;
                    foreach (var hit in hits)
                    {
                        book.Diamonds = Math.Min(Most, book.Diamonds + s_fee.One * Part);
                        int part = (int)(book.Diamonds * s_pours.GetValueOrDefault(hit.Id));
                        book.Diamonds -= part;
                        poured += part;
                    }
                    return poured;
                });
                (reply.HitGridCnt, reply.HitGridList) = (hits.Count, [.. hits.Select(hit => (int)hit.Id)]);
                List<CSBootyAwardItem> awards =
                [
                    .. hits.SelectMany(hit => hit.Awards.AwardItem),
                    new()
                    {
                        AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                        AwardItemID = (int)Drop,
                        AwardItemCnt = q.LotteryCnt,
                    },
                ];
                if (reply.MaxAwardDimaondCnt > 0)
                    awards.Add(
                        new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, AwardItemCnt = reply.MaxAwardDimaondCnt }
                    );
                reply.BootyAwardList = Rewards.Grant(player, Rewards.Join(awards));
                return Refusal.None;
            }
        );
        rules.On<CSBlissActExchangeReq, CSBlissActExchangeRes>(
            (player, counts, q, reply) =>
            {
                if (
                    q.ExchangeCnt is <= 0 or > 999
                    || Offers(player).FirstOrDefault(offer => offer.Goods.GoodsID == q.GoodsID && offer.Goods.ShopType == q.ShopType)
                        is not { } offer
                )
                    return Refusal.NotAllowed;
                if (counts.Ever(offer.Key) + q.ExchangeCnt > offer.Goods.LimitBuyCnt)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay((uint)offer.Goods.ConsumeItemID, (long)offer.Goods.ConsumeItemCnt * q.ExchangeCnt))
                    return Refusal.NotEnough;
                counts.Add(offer.Key, q.ExchangeCnt);
                reply.BootyAwardList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(offer.Goods.BootyAwardList.AwardItem, q.ExchangeCnt).SelectMany(items => items))
                );
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("TianJiangHongFuLeaves");

    static IReadOnlyList<Offer> Offers(Player player) => player.Server.Authored.List<Offer>("TianJiangHongFuOffers");

    static T Ask<T>(Server server, Func<BowlBook, T> what)
    {
        lock (server.People.Lock)
        {
            var known = server.Accounts.Shared<BowlBook>(Bowl);
            bool isSound = known?.At <= Clock.Now; // the clock may have been ahead
            var book = known ?? new();
            book.Diamonds = Math.Min(Most, book.Diamonds + (Clock.Now - (double)Math.Min(book.At, Clock.Now)) / ResidentsNeed);
            book.At = Clock.Now;
            double before = book.Diamonds;
            var answer = what(book);
            if (!isSound || book.Diamonds != before) // else the clock alone has filled it
                server.Accounts.Share(Bowl, book);
            return answer;
        }
    }

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (prizes, offers) = (Prizes(player), Offers(player));
        CSBlissParamCfgEntry[] settings =
        [
            .. new (BlissActParamType Id, float Value)[]
            {
                (BlissActParamType.BLISS_ACT_PARAM_AWARD_POOL_INIT_DIAMOND, First),
                (BlissActParamType.BLISS_ACT_PARAM_ONCE_LOTTER_DIAMOND, s_fee.One),
                (BlissActParamType.BLISS_ACT_PARAM_MULTI_LOTTER_DIAMOND, s_fee.Many),
                (BlissActParamType.BLISS_ACT_PARAM_MULTI_LOTTER_CNT, s_fee.Times),
                (BlissActParamType.BLISS_ACT_PARAM_AWARD_POOL_ADD_DIAMOND_RATE, Part),
            }.Select(one => new CSBlissParamCfgEntry { FuncID = (int)one.Id, FuncValue = one.Value }),
        ];
        player.Push(
            new CSNotifyBlissActCfg
            {
                LotteryCfgList =
                [
                    .. prizes.Select(prize => new CSBlissLotteryCfgEntry
                    {
                        GridID = (int)prize.Id,
                        BootyAwardList = prize.Awards,
                        Weight = (int)prize.Weight,
                        IsMaxAward = s_pours.ContainsKey(prize.Id) ? 1 : 0,
                        ReturnRate = s_pours.GetValueOrDefault(prize.Id),
                        LotteryMinCnt = 1,
                        LotteryMaxCnt = prize.Grade == PrizeGrade.Best ? Draws.BestWithin : 0,
                        ShowRate = Draws.Chance(prize, prizes),
                        ScaleRate = 1,
                        BootyIcon =
                            s_pours.ContainsKey(prize.Id) ? "item_diamonds_3"
                            : prize.Grade == PrizeGrade.Best ? "prize-skiff"
                            : "",
                    }),
                ],
                ExchangeCfgList = [.. offers.Select(offer => offer.Goods)],
                ParamCfgList = settings,
            }
        );
        // once a day the entrance says that coins wait to be thrown in
        if (
            Calendar.IsOn(run)
            && player.Role!.Items.GetValueOrDefault(s_fee.Ticket) > 0
            && player.Role.CountsIn(run) is var counts
            && counts.Today(Bowl) == 0
        )
        {
            counts.Add(Bowl);
            RedNode.Set(player, RedNodeType.RedNodeTypeBlissAct);
        }
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        CSBlissExchangeDataEntry[] bought =
        [
            .. Offers(player)
                .Where(offer => counts.Ever(offer.Key) > 0)
                .Select(offer => new CSBlissExchangeDataEntry { GoodsID = offer.Goods.GoodsID, BuyCnt = (int)counts.Ever(offer.Key) }),
        ];
        player.Push(new CSNotifyBlissActData { ExchangeDataList = bought });
        player.Push(new CSNotifyBlissActGlobalData { Diamond = Ask(player.Server, book => (uint)book.Diamonds) });
    }
}
