using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The shop of a season: petals fall from every top-up, and buy what hangs there.</summary>
static class ThemeShop
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_THEME_EXCHANGE_MALL;
    const int Diamonds = 60,
        Petals = 10,
        DiamondsPerYuan = 10;
    const string Spent = "petals spent",
        BeforeCharge = "before charge";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_THEME_EXCHANGE_MALL);
        game.Open(Type);
        game.Entered += Begin;
        game.Changed += player =>
        {
            if (
                player.ShownRunOf(Type) is { } run
                && player.Role is { } role
                && role.HasNews("blossom shop", Held(role, role.CountsIn(run)))
            )
                Tell(player);
        };
        new Activity(game, Type, Tell).On<CSThemeExchangeReq, CSThemeExchangeRes>(
            (player, counts, q, reply) =>
            {
                if (q.ExchangeCount < 1 || Goods(player).FirstOrDefault(goods => goods.ExchangeID == q.ExchangeID) is not { } goods)
                    return Refusal.NotAllowed;
                if (q.ExchangeCount > goods.LimitBuyCnt - counts.Ever(Key(goods)))
                    return Refusal.NoneLeft;
                long price = (long)goods.Price * q.ExchangeCount;
                if (Held(player.Role!, counts) < price)
                    return Refusal.NotEnough;
                counts.Add(Spent, price);
                counts.Add(Key(goods), q.ExchangeCount);
                reply.BootyList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(goods.BootyList.AwardItem, q.ExchangeCount).SelectMany(awards => awards))
                );
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<CSThemeExchangeMallEntry> Goods(Player player) =>
        player.Server.Authored.List<CSThemeExchangeMallEntry>("ThemeShopGoods");

    static string Key(CSThemeExchangeMallEntry goods) => $"goods {goods.ExchangeID}";

    /// <summary>Vouchers count at their worth.</summary>
    static long Held(Role role, Tally counts) =>
        counts.Grown(BeforeCharge, role.Counts.Ever(Charges.ChargedMoney)) * DiamondsPerYuan / Diamonds * Petals - counts.Ever(Spent);

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) == null)
            return;
        player.PushShared(() => new CSThemeExchangeMallCfgData { CfgList = [.. Goods(player)] });
        player.Push(
            new CSNotifyThemeExchangeParamCfg
            {
                CfgList =
                [
                    new() { ParamID = (uint)ThemeExchangeParam.Diamonds, ParamValue = Diamonds },
                    new() { ParamID = (uint)ThemeExchangeParam.Petals, ParamValue = Petals },
                ],
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        CSThemeExchangeData[] bought =
        [
            .. Goods(player).Select(goods => new CSThemeExchangeData { GoodsID = goods.ExchangeID, Count = (uint)counts.Ever(Key(goods)) }),
        ];
        player.Push(new CSThemeExchangeMallData { Score = (uint)Held(player.Role, counts), ExchangeList = bought });
    }
}
