using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>One gift a day, for less than it is worth; another on the next.</summary>
static class Bargains
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_RES_SPECIAL_SALE;

    /// <param name="Goods">It costs money: its content stands there. 0: it costs diamonds.</param>
    sealed record Bargain(
        uint Id,
        SpecialSaleModelType ModelType,
        uint Fashion,
        uint Model,
        float Scale,
        float Discount,
        uint Goods,
        uint Diamonds,
        CSBootyAwardList? Awards
    )
    {
        public string Key => $"bargain {Id}";
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_RES_SPECIAL_SALE);
        game.Open(Type);
        game.Entered += Tell;
        game.Sales[(int)Type] = new(
            (server, role, goods) =>
            {
                if (Today(server, role) is not { } today)
                    return Calendar.WhyClosed(role, server, Type);
                if (today.Bargain.Goods != goods.GoodsID)
                    return Refusal.NotRunning;
                if (today.Counts.Ever(today.Bargain.Key) > 0)
                    return Refusal.NoneLeft;
                return Refusal.None;
            },
            (player, goods) =>
            {
                if (Today(player.Server, player.Role!) is { } today)
                    today.Counts.Add(All(player.Server).First(bargain => bargain.Goods == goods.GoodsID).Key);
                Tell(player);
                return [];
            }
        );
        new Activity(game, Type, Tell).On<CSResSpecialSaleBuyReq, CSResSpecialSaleBuyRes>(
            (player, counts, _, reply) =>
            {
                if (Today(player.Server, player.Role!) is not { Bargain: { Goods: 0 } bargain })
                    return Refusal.NotAllowed;
                if (counts.Ever(bargain.Key) > 0)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(CurrencyType.CURRENCY_DIAMOND, bargain.Diamonds))
                    return Refusal.NotEnough;
                counts.Add(bargain.Key);
                reply.BootyAwardList = Rewards.Grant(player, bargain.Awards!.AwardItem);
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Bargain> All(Server server) => server.Authored.List<Bargain>("Bargains");

    static (Bargain Bargain, Tally Counts)? Today(Server server, Role role)
    {
        if (Calendar.RunOf(role, server, Type) is not { } run)
            return null;
        return (All(server)[(Clock.Day - Clock.DayOf(run.OpenTime)) % All(server).Count], role.CountsIn(run));
    }

    static void Tell(Player player)
    {
        if (Today(player.Server, player.Role!) is not var (bargain, counts))
            return;
        player.Push(
            new CSNotifyResSpecialSaleData
            {
                ActivitySubID = bargain.Id,
                ModelType = (uint)bargain.ModelType,
                ModelScale = bargain.Scale,
                FashionID = bargain.Fashion,
                ModelID = bargain.Model,
                Discount = bargain.Discount,
                GoodID = bargain.Goods,
                CurrencyID = bargain.Goods == 0 ? (uint)CurrencyType.CURRENCY_DIAMOND : 0,
                CurrencyNum = bargain.Diamonds,
                BootyAwardList = bargain.Awards ?? new(),
                IsBuy = (byte)(counts.Ever(bargain.Key) > 0 ? 1 : 0),
                EndTime = Clock.BeginOf(Clock.Day + 1) - 1,
            }
        );
    }
}
