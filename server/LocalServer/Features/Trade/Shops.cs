using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Item shops, gold, stamina, and items offered where they are missing.</summary>
static class Shops
{
    const int MerchantGoods = 6,
        RefreshPrice = 2;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SHOP);
        game.On<CSGetShopItemReq, CSGetShopItemRes>(
            (player, q) => player.Role is { } role ? Stock(role, player.Server.Tables, q.ShopType) : new() { ShopType = q.ShopType }
        );
        game.Rule<CSBuyShopItemReq, CSBuyShopItemRes>(
            (player, role, q, reply) => Buy(player, role, q.ShopID, 1, awards => reply.BootyList = awards)
        );
        game.Rule<CSBuyShopItemBatchReq, CSBuyShopItemBatchRes>(
            (player, role, q, reply) => Buy(player, role, q.ShopID, q.BuyCnt, awards => reply.BootyList = awards)
        );
        game.Rule<CSShopRefreshItemReq, CSShopRefreshItemRes>(
            (player, role, q, _) =>
            {
                if (q.ShopType != (byte)ShopTypeEnum.SHOP_TYPE_MYSTICAL)
                    return Refusal.NotAllowed;
                if (!Prices.Pay(role, Prices.Step(player.Server.Tables, RefreshPrice, role.Counts.Today(Refreshes) + 1)))
                    return Refusal.NotEnough;
                role.Counts.Add(Refreshes);
                player.Push(Stock(role, player.Server.Tables, q.ShopType));
                TellRefresh(player);
                return Refusal.None;
            }
        );
        game.Rule<CSBuyGoldReq, CSBuyGoldRes>(
            (player, role, q, reply) =>
            {
                if (Gold(role, player.Server.Tables).FirstOrDefault(row => row.GoldID == q.GoldID) is not { } row)
                    return Refusal.NotAllowed;
                if (!role.Pay((CurrencyType)row.CurrencyType, row.CurrencyNum))
                    return Refusal.NotEnough;
                reply.BootyList = Rewards.Grant(
                    player,
                    [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = row.ItemCount }]
                );
                return Refusal.None;
            }
        );
        game.Rule<CSQuickBuyGoldReq, CSQuickBuyGoldRes>(
            (player, role, q, reply) =>
            {
                if (q.Diamond <= 0 || Gold(role, player.Server.Tables).FirstOrDefault() is not { CurrencyNum: > 0 } row)
                    return Refusal.NotAllowed;
                if (!role.Pay(CurrencyType.CURRENCY_DIAMOND, q.Diamond))
                    return Refusal.NotEnough;
                reply.Gold = (int)Math.Min(int.MaxValue, (long)q.Diamond * Math.Max(1, row.ItemCount / row.CurrencyNum));
                role.Earn(CurrencyType.CURRENCY_GOLD, (uint)reply.Gold);
                return Refusal.None;
            }
        );
        game.Rule<CSBuyStmaReq, CSBuyStmaRes>(
            (player, role, _, _) =>
            {
                var tables = player.Server.Tables;
                if (
                    Prices.Buy(
                        role,
                        tables,
                        (int)tables.Param(FuncIdDef.BuyStmaPrice),
                        Stamina,
                        (long)tables.Param(FuncIdDef.DailyBuyStmaMaxCount)
                    )
                    is var refusal
                        and not Refusal.None
                )
                    return refusal;
                role.Earn(CurrencyType.CURRENCY_STMA, (uint)tables.Param(FuncIdDef.BuyStmaNum));
                return Refusal.None;
            }
        );
        game.Rule<CSQuickBuyReq, CSQuickBuyRes>(QuickBuy, TellQuickBuys);
        game.Entered += player =>
        {
            player.PushShared(() =>
            {
                var offers = QuickOffers(player);
                return new CSQuickBuyConfigNotify { ConfigList = offers };
            });
            TellQuickBuys(player);
            TellRefresh(player);
            HasGrown(player.Role!);
        };
        game.Changed += player =>
        {
            var role = player.Role!;
            if (role.HasNews("quick buys", Spent(player).Count))
                TellQuickBuys(player);
            if (HasGrown(role)) // the merchant has laid out other goods
                player.Push(Stock(role, player.Server.Tables, (byte)ShopTypeEnum.SHOP_TYPE_MYSTICAL));
        };
    }

    static bool HasGrown(Role role) => role.HasNews("merchant", role.Level);

    public const string Stamina = "stamina";
    const string Refreshes = "merchant";

    static string Key(ShopConfig row) => $"shop {row.ShopID}";

    static string Key(CSQuickBuyConfigEntry offer) => $"quick {offer.ItemID}";

    // ---- item shops

    static IEnumerable<ShopConfig> Offers(Role role, Tables tables, int shop)
    {
        List<ShopConfig> rows =
        [
            .. tables
                .Rows<ShopConfig>()
                .Where(row => row.ShopType == shop && row.MinLevel <= role.Level && (row.MaxLevel == 0 || role.Level <= row.MaxLevel)),
        ];
        if (shop == (int)ShopTypeEnum.SHOP_TYPE_LEAGUE_MAZE && role.MazeShopEnd <= Clock.Now)
            return [];
        if (shop != (int)ShopTypeEnum.SHOP_TYPE_MYSTICAL)
            return rows;
        // the merchant brings other goods each day and for each refresh, and always something for nothing
        var random = new Random(HashOf(role, Clock.Day, (int)role.Counts.Today(Refreshes)));
        return rows.Where(row => row.CurrencyNum == 0)
            .Concat(Lot.Draw(rows.Where(row => row.CurrencyNum != 0), MerchantGoods - 1, row => (uint)row.Weight, random));
    }

    /// <summary>The same all day, until he asks for others.</summary>
    public static int HashOf(Role role, int day, int refresh) => unchecked((int)role.Id * 7919 + day * 31 + refresh);

    static CSGetShopItemRes Stock(Role role, Tables tables, byte shop)
    {
        List<CSOneShopItemData> items =
        [
            .. Offers(role, tables, shop)
                .Select(row => new CSOneShopItemData
                {
                    ShopID = (uint)row.ShopID,
                    ItemID = (uint)row.ItemID,
                    ItemCount = (int)row.ItemNum,
                    BuyItemCount = (int)Bought(role, row),
                    CurrencyType = row.CurrencyType,
                    CurrencyNum = row.CurrencyNum,
                    Discount = Discount(tables, row),
                    IsRare = row.IsRare,
                    IsSpecial = row.IsSpecial,
                    IsBuy = (byte)(Left(role, row) <= 0 ? 1 : 0),
                    LimitCnt = (uint)row.limitCnt,
                }),
        ];
        return new() { ShopType = shop, ShopItemList = items };
    }

    /// <summary>A refresh of the merchant brings new pieces, not the sold ones.</summary>
    static string KeyNow(Role role, ShopConfig row) =>
        row.ShopType == (int)ShopTypeEnum.SHOP_TYPE_MYSTICAL && row.CurrencyNum != 0
            ? $"{Key(row)}.{role.Counts.Today(Refreshes)}"
            : Key(row);

    static long Bought(Role role, ShopConfig row) => role.Counts.Today(KeyNow(role, row));

    static long Left(Role role, ShopConfig row) => row.limitCnt == 0 ? long.MaxValue : row.limitCnt - Bought(role, row);

    static Refusal Buy(Player player, Role role, int id, int count, Action<CSBootyAwardList> give)
    {
        var tables = player.Server.Tables;
        if (count <= 0 || tables.Find<ShopConfig>(id) is not { } row)
            return Refusal.NotAllowed;
        if (!Offers(role, tables, row.ShopType).Contains(row))
            return Refusal.WrongState; // other goods lie there since midnight
        if (Left(role, row) < count)
            return Refusal.NoneLeft;
        if (!role.Pay((CurrencyType)row.CurrencyType, Price(tables, row) * count))
            return Refusal.NotEnough;
        role.Counts.Add(KeyNow(role, row), count);
        role.Did(Deed.Purchase, count);
        bool isMoney = row.BootyType != (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS;
        give(
            Rewards.Grant(
                player,
                [
                    new()
                    {
                        AwardItemType = row.BootyType,
                        AwardItemID = isMoney ? 0 : row.ItemID,
                        AwardItemCnt = (int)row.ItemNum * count,
                    },
                ]
            )
        );
        player.Push(Stock(role, tables, (byte)row.ShopType));
        return Refusal.None;
    }

    /// <summary>Cut prices are in tenths, rounded up as the purchase window shows them.</summary>
    static long Price(Tables tables, ShopConfig row) =>
        Discount(tables, row) is > 0 and var tenths ? ((long)row.CurrencyNum * tenths + 9) / 10 : row.CurrencyNum;

    /// <summary>The pedlar of the maze has one for all his goods.</summary>
    static int Discount(Tables tables, ShopConfig row) =>
        row.ShopType == (int)ShopTypeEnum.SHOP_TYPE_LEAGUE_MAZE
            ? (int)(tables.Find<LeagueMazeParamConfig>((uint)LeagueMazeFuncID.SALE_STORE_NUM)?.FuncParam ?? 0)
            : row.Discount;

    static void TellRefresh(Player player)
    {
        long done = player.Role!.Counts.Today(Refreshes);
        if (Prices.Step(player.Server.Tables, RefreshPrice, done + 1) is { } next)
            player.Push(
                new CSShopRefreshItemNumNotify
                {
                    ShopType = (byte)ShopTypeEnum.SHOP_TYPE_MYSTICAL,
                    Count = (uint)done,
                    NextMoneyType = (uint)next.CurrencyType,
                    NextMoney = (uint)next.CurrencyNum,
                }
            );
    }

    static IEnumerable<ShopGoldConfig> Gold(Role role, Tables tables) =>
        tables
            .Rows<ShopGoldConfig>()
            .Where(row =>
                row.ShopItemType == (int)ShopItemType.SHOP_ITEM_TYPE_GOLD
                && row.levelMin <= role.OpenChapter
                && role.OpenChapter <= row.levelMax
            );

    // ---- where something is missing

    /// <summary>Those for which there is a use already.</summary>
    static List<CSQuickBuyConfigEntry> QuickOffers(Player player)
    {
        var tables = player.Server.Tables;
        return
        [
            .. player
                .Server.Authored.List<CSQuickBuyConfigEntry>("QuickBuys")
                .Where(offer => tables.Find<GoodsConfig>(offer.ItemID) != null),
        ];
    }

    static HashSet<uint> Spent(Player player) =>
        [.. player.Server.Game.Spent.SelectMany(spent => spent(player.Role!, player.Server.Tables))];

    static void TellQuickBuys(Player player)
    {
        var spent = Spent(player);
        List<CSQuickBuyItemData> bought =
        [
            .. QuickOffers(player)
                .Select(offer => new CSQuickBuyItemData
                {
                    ItemID = offer.ItemID,
                    BuyedCnt = spent.Contains(offer.ItemID) ? offer.limitCnt : (uint)player.Role!.Counts.Today(Key(offer)),
                }),
        ];
        player.Push(new CSQuickBuyData { BuyedItemList = bought });
    }

    static Refusal QuickBuy(Player player, Role role, CSQuickBuyReq q, CSQuickBuyRes reply)
    {
        if (q.Cnt is 0 or > 9999 || QuickOffers(player).FirstOrDefault(row => row.ItemID == q.ItemID) is not { } offer)
            return Refusal.NotAllowed;
        if (
            role.Level < offer.RequiredLevel
            || Story.Newest(role, player.Server.Tables, Math.Max(1, offer.RequiredDifficult)) < offer.RequiredChapter
        )
            return Refusal.Locked;
        if (offer.limitCnt != 0 && role.Counts.Today(Key(offer)) + q.Cnt > offer.limitCnt || Spent(player).Contains(q.ItemID))
            return Refusal.NoneLeft;
        if (!role.Pay((CurrencyType)offer.CurrencyType, (long)offer.CurrencyNum * q.Cnt))
            return Refusal.NotEnough;
        role.Counts.Add(Key(offer), q.Cnt);
        reply.BootyList = Rewards.Grant(
            player,
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)q.ItemID,
                    AwardItemCnt = (int)q.Cnt,
                },
            ]
        );
        return Refusal.None;
    }
}
