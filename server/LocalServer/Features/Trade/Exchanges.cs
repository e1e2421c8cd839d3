using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Shops that take the currencies of a feature.</summary>
static class Exchanges
{
    const int Cards = (int)ExchangeShopType.EXCHANGE_SHOP_CARD,
        CardsADay = 6;
    const string Others = "other cards";

    sealed class Offer
    {
        public byte Shop { get; set; }

        /// <summary>What events are famous for comes here a month later, for who has been around that long.</summary>
        public int FromDay { get; set; }
        public CSExchangeShopItemData Item { get; set; } = new();

        string Key => $"exchange {Item.ExchangeShopItemNO}";
        string Week => $"{Key} week";

        public long Bought(Role role) =>
            (ExchangeLimitType)Item.BuyLimitType switch
            {
                ExchangeLimitType.Day => role.Counts.Today(Key),
                ExchangeLimitType.Week when role.Counts.Ever(Week) != Clock.ThisWeek => 0,
                _ => role.Counts.Ever(Key),
            };

        public void Count(Role role, uint count)
        {
            if ((ExchangeLimitType)Item.BuyLimitType == ExchangeLimitType.Week && role.Counts.Ever(Week) != Clock.ThisWeek)
            {
                role.Counts.Forget(Key);
                role.Counts.Of[Week] = Clock.ThisWeek;
            }
            role.Counts.Add(Key, count);
        }
    }

    public static void Register(Game game)
    {
        game.Entered += TellOfNews;
        game.On<CSQueryExchangeShopReq, CSQueryExchangeShopRes>((player, q) => Stock(player, q.Type));
        game.Rule<CSExchangeShopBuyReq, CSExchangeShopBuyRes>(
            (player, role, q, reply) =>
            {
                if (q.BuyCnt is 0 or > 9999)
                    return Refusal.NotAllowed;
                if (
                    Offers(player).FirstOrDefault(offer => offer.Shop == q.Type && offer.Item.ExchangeShopItemNO == q.ExchangeShopItemNO)
                    is not { Item: var item } offer
                )
                    return Refusal.WrongState; // other goods lie there since midnight
                if (item.BuyLimitCnt != 0 && offer.Bought(role) + q.BuyCnt > item.BuyLimitCnt)
                    return Refusal.NoneLeft;
                if (!role.Pay((CurrencyType)item.CurrencyType, item.CurrencyCount * (long)q.BuyCnt))
                    return Refusal.NotEnough;
                offer.Count(role, q.BuyCnt);
                role.Did(Deed.Purchase, q.BuyCnt);
                reply.BootyAwardList = Rewards.Grant(
                    player,
                    [
                        new()
                        {
                            AwardItemType = (int)(
                                q.Type == Cards ? BootyItemType.BOOTY_ITEM_TYPE_CARD : BootyItemType.BOOTY_ITEM_TYPE_GOODS
                            ),
                            AwardItemID = (int)item.ItemID,
                            AwardItemCnt = (int)(item.ItemCnt * q.BuyCnt),
                        },
                    ]
                );
                player.Push(Stock(player, q.Type));
                return Refusal.None;
            }
        );
        // of all shops only the one with cards has others behind the counter
        game.Rule<CSExchangeShopRefreshReq, CSExchangeShopRefreshRes>(
            (player, role, q, _) =>
            {
                long done = role.Counts.Today(Others);
                if (
                    q.Type != Cards
                    || player
                        .Server.Tables.Rows<ExchangeShopRefreshConfig>()
                        .LastOrDefault(row => row.ShopType == Cards && row.RefreshNum <= done)
                        is not { } price
                )
                    return Refusal.NotAllowed;
                if (!role.Pay((CurrencyType)price.CurrencyType, price.CostCount))
                    return Refusal.NotEnough;
                role.Counts.Add(Others);
                player.Push(Stock(player, q.Type));
                return Refusal.None;
            }
        );
    }

    /// <summary>A shop has goods that it did not have when he last came. Cards are others every day, which is no news.</summary>
    static void TellOfNews(Player player)
    {
        var counts = player.Role!.Counts;
        foreach (var shop in Known(player).Where(offer => offer.Shop != Cards).GroupBy(offer => offer.Shop))
        {
            string key = $"exchange goods {shop.Key}";
            long known = counts.Ever(key),
                now = shop.Count();
            if (known > 0 && now > known)
                RedNode.Set(player, RedNodeType.RedNodeTypeExchangeShop, shop.Key);
            counts.Of[key] = now;
        }
    }

    static IEnumerable<Offer> Known(Player player)
    {
        int age = player.Role!.Age;
        return player.Server.Authored.List<Offer>("Exchanges").Where(offer => offer.FromDay <= age);
    }

    /// <summary>Cards: six a day, and others for money.</summary>
    static IEnumerable<Offer> Offers(Player player)
    {
        if (player.Role is not { } role)
            return [];
        var all = Known(player).ToLookup(offer => offer.Shop == Cards);
        return all[false]
            .Concat(Lot.Draw(all[true], CardsADay, _ => 1, new Random(Shops.HashOf(role, Clock.Day, (int)role.Counts.Today(Others)))));
    }

    static CSQueryExchangeShopRes Stock(Player player, byte shop)
    {
        List<CSExchangeShopItemData> items = player.Role is not { } role
            ? []
            :
            [
                .. Offers(player)
                    .Where(offer => offer.Shop == shop)
                    .Select(offer => new CSExchangeShopItemData
                    {
                        ExchangeShopItemNO = offer.Item.ExchangeShopItemNO,
                        ItemID = offer.Item.ItemID,
                        ItemCnt = offer.Item.ItemCnt,
                        CurrencyType = offer.Item.CurrencyType,
                        CurrencyCount = offer.Item.CurrencyCount,
                        BuyLimitCnt = offer.Item.BuyLimitCnt,
                        BuyLimitType = offer.Item.BuyLimitType,
                        BuyCnt = (uint)offer.Bought(role),
                    }),
            ];
        return new()
        {
            Type = shop,
            ExchangeShopData = new()
            {
                RefreshCount = (uint)(shop == Cards ? player.Role?.Counts.Today(Others) ?? 0 : 0),
                AllItemData = new() { ExchangeShopItemData = items },
            },
        };
    }
}
