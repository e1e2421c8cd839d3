using System.Text.Json;

namespace LocalServer.Tests;

public class ShopTests
{
    static async Task<JsonElement> Get(World world, string path)
    {
        return JsonDocument.Parse(await world.Get(path)).RootElement;
    }

    /// <summary>What somebody lacks is offered there in every window: at one price, and nowhere at a higher one.</summary>
    [Fact]
    public void Nobody_asks_more_than_the_curio_shop()
    {
        using var world = new World();
        var authored = world.Server.Authored;
        var usual = authored
            .List<CSQuickBuyConfigEntry>("QuickBuys")
            .ToDictionary(offer => (int)offer.ItemID, offer => Copper(offer.CurrencyType, offer.CurrencyNum));
        IEnumerable<(int Item, double Price)> offers =
        [
            .. world
                .Server.Tables.Rows<ShopConfig>()
                .Where(row => row.CurrencyType <= (int)CurrencyType.CURRENCY_DIAMOND)
                .Select(row => (row.ItemID, Copper(row.CurrencyType, row.CurrencyNum) / row.ItemNum)),
            .. authored
                .List<CSNYAShopCfgEntry>("NewYearGoods")
                .SelectMany(row => Each(row.BootyAwardList, Copper(row.CurrencyType, row.CurrencyNum))),
            .. authored
                .List<CSHarvestAltarMarketCfgEntry>("HarvestMarket")
                .SelectMany(row => Each(row.BootyList, Copper((int)row.CurrencyType, row.Price))),
            // a scroll is worth a diamond
            .. authored
                .List<CSJHExchangeShopCommodityCfg>("FrostTreasureGoods")
                .SelectMany(row => Each(row.BootyList, Copper((int)CurrencyType.CURRENCY_DIAMOND, row.CurrencyCnt))),
        ];
        Assert.DoesNotContain(offers, offer => offer.Price > usual.GetValueOrDefault(offer.Item, double.MaxValue));
        Assert.All(authored.List<CSGoodsInfoEntry>("Goods").Where(goods => goods.Coupon > 0), goods =>
            Assert.Equal(goods.Price / 6, goods.Coupon)
        );

        static double Copper(int currency, double price) => currency == (int)CurrencyType.CURRENCY_DIAMOND ? 100 * price : price;
        static IEnumerable<(int, double)> Each(CSBootyAwardList list, double price) =>
            list
                .AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS)
                .Select(award => (award.AwardItemID, price / award.AwardItemCnt));
    }

    [Fact]
    public async Task A_payment_pays_its_own_order_once()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("buyer");
        var role = world.RoleOf(client);
        uint before = role.Diamond;
        Assert.Equal(0, client.Ask<CSChargeCheckRes>(new CSChargeCheckReq { GoodId = 1001 }).Result.Ret);
        var order = await Get(world, $"/order?uin={role.Uin}&goodid=1001");
        string id = order.GetProperty("OrderID").GetString()!;
        Assert.NotEqual(0, (await Get(world, $"/pay?app_order_id={id}&amount=1")).GetProperty("ret").GetInt32());
        Assert.Equal(before, role.Diamond);
        Assert.Equal(0, (await Get(world, $"/pay?app_order_id={id}&amount=6")).GetProperty("ret").GetInt32());
        Assert.Equal((id, 6), (client.Until<CSNotifyChargeSucc>() is var told ? (told.OrderID, told.Money) : default));
        Assert.NotEqual(0, (await Get(world, $"/pay?app_order_id={id}&amount=6")).GetProperty("ret").GetInt32());
        Assert.Equal(before + 120, role.Diamond); // double the first time

        id = (await Get(world, $"/order?uin={role.Uin}&goodid=1001")).GetProperty("OrderID").GetString()!;
        await Get(world, $"/pay?app_order_id={id}&amount=6");
        Assert.Equal((before + 180, 12), (role.Diamond, role.Charged));
        Assert.Equal(0, (await Get(world, $"/order?uin={role.Uin}&goodid=2001")).GetProperty("ret").GetInt32());
        Assert.NotEqual(0, (await Get(world, $"/order?uin={role.Uin}&goodid=2003")).GetProperty("ret").GetInt32()); // its chapter is closed
    }

    [Fact]
    public async Task A_payment_for_somebody_who_sleeps_leaves_him_what_he_has_earned_the_day_before()
    {
        const ulong leftovers = 5030;
        using var world = new World(developer: true);
        var client = await world.Enter("sleeper");
        var role = world.OldHand(client);
        role.Did(Players.Deed.Battle, 3);
        client.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.AllPresent().Length == 0, 10000));
        role.Letters.Clear();
        string id = (await Get(world, $"/order?uin={role.Uin}&goodid=1001")).GetProperty("OrderID").GetString()!;
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(0, (await Get(world, $"/pay?app_order_id={id}&amount=6")).GetProperty("ret").GetInt32());
        using var again = await world.Enter("sleeper");
        again.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Equal(1, role.Counts.Ever("task 6.602"));
        Assert.NotEmpty(role.Letters[leftovers].Gifts);
    }

    [Fact]
    public async Task A_pass_whose_payment_arrives_after_the_end_pays_by_letter()
    {
        const int lastDay = 20,
            galaToken = 12101;
        CycleDay.Begin(lastDay);
        using var world = new World(developer: true);
        using var client = await world.Enter("late");
        var role = world.OldHand(client);
        string id = (await Get(world, $"/order?uin={role.Uin}&goodid={galaToken}")).GetProperty("OrderID").GetString()!;
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        role.Letters.Clear();
        Assert.Equal(0, (await Get(world, $"/pay?app_order_id={id}&amount=68")).GetProperty("ret").GetInt32());
        world.EnterAgain(role);
        Assert.NotEmpty(Assert.Single(role.Letters).Value.Gifts);
        world.EnterAgain(role);
        Assert.Single(role.Letters);
    }

    [Fact]
    public async Task Players_pay_with_vouchers_only()
    {
        using var world = new World();
        using var client = await world.Enter("player");
        var role = world.RoleOf(client);
        Assert.Equal(NothingSold, client.Ask<CSChargeCheckRes>(new CSChargeCheckReq { GoodId = 1001 }).Result.Ret);
        Assert.Equal(NothingSold, (await Get(world, $"/order?uin={role.Uin}&goodid=1001")).GetProperty("ret").GetInt32());
        Assert.Equal(NotEnough, client.Ask<CSUseCouponBuyGoodsRes>(new CSUseCouponBuyGoodsReq { GoodsID = 2001 }).Result.Ret);
        role.Add(200301, 3);
        var bought = client.Ask<CSUseCouponBuyGoodsRes>(new CSUseCouponBuyGoodsReq { GoodsID = 2001 });
        Assert.Equal((0, 1, 2, 2), (bought.Result.Ret, bought.CostCoupon, bought.LeftCoupon, role.Items[200303]));
        Assert.Equal(NoneLeft, client.Ask<CSUseCouponBuyGoodsRes>(new CSUseCouponBuyGoodsReq { GoodsID = 2001 }).Result.Ret);
    }

    [Fact]
    public async Task Shops_keep_their_limits_and_take_their_price()
    {
        using var world = new World();
        using var client = await world.Enter("shopper");
        var role = world.RoleOf(client);
        (role.Gold, role.Diamond) = (1000, 100);
        Assert.Equal(0, client.Ask<CSBuyShopItemRes>(new CSBuyShopItemReq { ShopID = 101 }).Result.Ret);
        Assert.Equal((700u, 1), (role.Gold, role.Items[200303]));
        Assert.Equal(NotEnough, client.Ask<CSBuyShopItemBatchRes>(new CSBuyShopItemBatchReq { ShopID = 101, BuyCnt = 4 }).Result.Ret);
        Assert.Equal(NoneLeft, client.Ask<CSBuyShopItemBatchRes>(new CSBuyShopItemBatchReq { ShopID = 101, BuyCnt = 5 }).Result.Ret);
        Assert.Equal(NotAllowed, client.Try(new CSBuyShopItemBatchReq { ShopID = 101, BuyCnt = -1 }));

        var merchant = client.Ask<CSGetShopItemRes>(new CSGetShopItemReq { ShopType = 7 });
        var free = Assert.Single(merchant.ShopItemList, item => item.CurrencyNum == 0);
        Assert.Equal((6, 0), (merchant.ShopItemCount, free.IsBuy));
        Assert.Equal(0, client.Ask<CSBuyShopItemRes>(new CSBuyShopItemReq { ShopID = (int)free.ShopID }).Result.Ret);
        Assert.Equal(0, client.Ask<CSShopRefreshItemRes>(new CSShopRefreshItemReq { ShopType = 7 }).Result.Ret);
        Assert.Equal((850u, 90u), (role.Gold, role.Diamond));
        Assert.Equal(NoneLeft, client.Ask<CSBuyShopItemRes>(new CSBuyShopItemReq { ShopID = (int)free.ShopID }).Result.Ret);

        // nobody needs a second token of who has come
        const uint token = 220003;
        ushort level = role.Level;
        (role.Level, role.Diamond) = (30, 240);
        Assert.Equal(0, client.Try(new CSQuickBuyReq { ItemID = token, Cnt = 1 }));
        role.Counts.OfDay.Clear();
        role.Summons[3] = new();
        Assert.Equal((NoneLeft, 120u), (client.Try(new CSQuickBuyReq { ItemID = token, Cnt = 1 }), role.Diamond));
        (role.Level, role.Diamond) = (level, 90);

        Assert.Equal(500, client.Ask<CSQuickBuyGoldRes>(new CSQuickBuyGoldReq { Diamond = 5 }).Gold);
        uint stamina = role.Stamina;
        Assert.Equal(0, client.Ask<CSBuyStmaRes>(new CSBuyStmaReq()).Result.Ret);
        Assert.Equal((stamina + 30, 65u), (role.Stamina, role.Diamond));
    }

    [Fact]
    public async Task A_cut_price_is_what_the_merchant_takes()
    {
        using var world = new World();
        using var client = await world.Enter("bargainer");
        var role = world.RoleOf(client);
        CSOneShopItemData? cut = null;
        for (int i = 0; cut == null && i < 20; i++)
        {
            role.Diamond = 1000;
            cut = client
                .Ask<CSGetShopItemRes>(new CSGetShopItemReq { ShopType = 7 })
                .ShopItemList.FirstOrDefault(item => item is { Discount: not 0, CurrencyType: 3 });
            if (cut == null)
                client.Ask<CSShopRefreshItemRes>(new CSShopRefreshItemReq { ShopType = 7 });
        }
        uint before = role.Diamond;
        Assert.Equal(0, client.Ask<CSBuyShopItemRes>(new CSBuyShopItemReq { ShopID = (int)cut!.ShopID }).Result.Ret);
        Assert.Equal((cut.CurrencyNum * cut.Discount + 9) / 10, (int)(before - role.Diamond));
    }

    [Fact]
    public async Task What_the_merchant_shows_is_what_he_sells_at_every_level()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        client.Ask<CSGetShopItemRes>(new CSGetShopItemReq { ShopType = 7 });
        role.Level = 5; // more of his goods join
        client.Send(new CSBuyStmaReq());
        var shelf = client.Until<CSGetShopItemRes>();
        (role.Diamond, role.Gold) = (100000, 1000000);
        Assert.All(shelf.ShopItemList, item => Assert.Equal(0, client.Try(new CSBuyShopItemReq { ShopID = (int)item.ShopID })));
    }

    [Fact]
    public async Task The_tasks_of_a_day_open_boxes_and_the_last_holds_vouchers()
    {
        using var world = new World();
        using var client = await world.Enter("busy");
        var role = world.RoleOf(client);
        CSDailyTaskRecvProgressAwardRes Open(int score) =>
            client.Ask<CSDailyTaskRecvProgressAwardRes>(new CSDailyTaskRecvProgressAwardReq { ActiveScore = score });
        Assert.Equal(NotAllowed, Open(20).Result.Ret);
        for (int task = 601; task <= 606; task++)
            role.Counts.Add($"task 6.{task}");
        Assert.Equal((0, 200301, 2), (Open(100).Result.Ret, Open(80).Result.Ret == 0 ? 200301 : 0, role.Items[200301]));
        Assert.Equal((TakenAlready, NotAllowed), (Open(100).Result.Ret, Open(90).Result.Ret));
    }

    [Fact]
    public async Task An_exchange_takes_its_own_currency_and_keeps_its_limit()
    {
        using var world = new World();
        using var client = await world.Enter("trader");
        var role = world.RoleOf(client);
        var offer = client
            .Ask<CSQueryExchangeShopRes>(new CSQueryExchangeShopReq { Type = 3 })
            .ExchangeShopData.AllItemData.ExchangeShopItemData[0];
        CSExchangeShopBuyRes Buy(uint count, byte shop = 3) =>
            client.Ask<CSExchangeShopBuyRes>(
                new CSExchangeShopBuyReq
                {
                    ExchangeShopItemNO = offer.ExchangeShopItemNO,
                    Type = shop,
                    BuyCnt = count,
                }
            );
        Assert.Equal(NotEnough, Buy(1).Result.Ret);
        role.Earn(CurrencyType.CURRENCY_MERIT, 1000);
        Assert.Equal(WrongState, Buy(1, shop: 4).Result.Ret);
        Assert.Equal(4, Buy(4).BootyAwardList.AwardItem[0].AwardItemCnt);
        Assert.Equal((NoneLeft, 840u, 4), (Buy(2).Result.Ret, role.Held(CurrencyType.CURRENCY_MERIT), role.Items[200303]));

        // so many a week: last week's do not count
        role.Purse[CurrencyType.CURRENCY_SUIJIAOYIN] = 1000;
        int Week(uint count) =>
            client.Try(
                new CSExchangeShopBuyReq
                {
                    ExchangeShopItemNO = 401,
                    Type = 4,
                    BuyCnt = count,
                }
            );
        Assert.Equal((0, NoneLeft), (Week(10), Week(1)));
        role.Counts.Of["exchange 401 week"] -= 7;
        Assert.Equal((0, NoneLeft), (Week(9), Week(2)));

        // what events are famous for waits for those who have been around for a month
        role.Purse[CurrencyType.CURRENCY_XIAKE_VALUE] = 1000;
        int Former() =>
            client.Try(
                new CSExchangeShopBuyReq
                {
                    ExchangeShopItemNO = 626,
                    Type = 6,
                    BuyCnt = 1,
                }
            );
        Assert.Equal(WrongState, Former());
        role.CreateTime -= 28 * Clock.DaySeconds;
        Assert.Equal((0, NoneLeft), (Former(), Former()));
    }

    [Fact]
    public async Task A_box_is_free_now_and_then_else_a_charm_or_money_opens_it()
    {
        using var world = new World();
        using var client = await world.Enter("curious");
        var role = world.RoleOf(client);
        role.Diamond = 30;
        CSBuyBoxRes Open() =>
            client.Ask<CSBuyBoxRes>(
                new CSBuyBoxReq
                {
                    BoxID = 1,
                    Type = 1,
                    AlreadyBuyNum = 3,
                }
            );
        Assert.Equal(1, client.Role.BuyBoxData.BuyBoxDataList[0].IsFree);
        Assert.Equal(2, Open().BootyList.AwardItemCnt);
        role.Items[200303] = 1;
        Open();
        Assert.False(role.Items.TryGetValue(200303, out int charms) && charms > 2);
        role.Items.Remove(200303);
        role.Diamond = 30;
        Assert.Equal(0, Open().Result.Ret); // the discount is for paid draws, whatever the client says
        role.Items.Remove(200303);
        role.Diamond = 0;
        Assert.Equal(NotEnough, Open().Result.Ret);
    }

    [Fact]
    public async Task Each_day_is_signed_once_and_counts_for_tasks_and_achievements()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        var role = world.RoleOf(client);
        Assert.Equal(
            [2, 3, 3],
            client.Ask<CSGetDailySignActDataRes>(new CSGetDailySignActDataReq()).SignAwardBootyList.Take(3).Select(day => (int)day.State)
        );
        Assert.Equal(NotAllowed, client.Try(new CSDailySignActSignReq { SignDay = 2 }));
        Assert.Equal(NotAllowed, client.Try(new CSGetTaskAwardReq { TaskType = 6, TaskID = 601 }));

        uint gold = role.Gold;
        uint echo = client.Send(new CSDailySignActSignReq { SignDay = 1 });
        var task = Assert.Single(client.Until<CSNotifyTaskData>().TaskData, entry => entry.TaskType == 6);
        Assert.Equal((601u, 1u, 0), (task.TaskID, task.CurProgress, task.HaveDrawn));
        Assert.Equal(0, client.Until<CSDailySignActSignRes>().Result.Ret);
        Assert.Equal(gold + 300, role.Gold);
        Assert.Equal(NotAllowed, client.Try(new CSDailySignActSignReq { SignDay = 1 }));
        Assert.Equal(200, client.Ask<CSGetAllTaskAwardRes>(new CSGetAllTaskAwardReq { TaskType = 6 }).BootyList.AwardItem[0].AwardItemCnt);
        Assert.Equal(TakenAlready, client.Try(new CSGetTaskAwardReq { TaskType = 6, TaskID = 601 }));

        role.SignIn.LastDay--; // the next morning
        Assert.Equal(2, client.Ask<CSGetDailySignActDataRes>(new CSGetDailySignActDataReq()).SignAwardBootyList[1].State);
        client.Ask<CSDailySignActSignRes>(new CSDailySignActSignReq { SignDay = 2 });
        role.SignIn.LastDay--;
        client.Ask<CSDailySignActSignRes>(new CSDailySignActSignReq { SignDay = 3 });
        Assert.Equal(1, client.Ask<CSDrawnAchieveAwardRes>(new CSDrawnAchieveAwardReq { AchieveID = 2401 }).BootyList.AwardItemCnt);
        Assert.Equal(TakenAlready, client.Try(new CSDrawnAchieveAwardReq { AchieveID = 2401 }));
        Assert.Equal(NotAllowed, client.Try(new CSDrawnAchieveAwardReq { AchieveID = 2402 }));
    }

    /// <summary>More kinds of things than one list has room for.</summary>
    [Fact]
    public async Task Whoever_takes_all_of_a_full_day_is_told_all_of_it()
    {
        using var world = new World();
        using var client = await world.Enter("busy");
        var role = world.OldHand(client);
        foreach (var deed in Enum.GetValues<Players.Deed>())
            role.Did(deed, 100_000);
        role.Items.Clear();
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        client.Talk.Clear();
        var taken = client.Ask<CSGetAllTaskAwardRes>(new CSGetAllTaskAwardReq { TaskType = 6 }).BootyList;
        var told = client.Talk.OfType<CSBootyNotifyRes>().Select(more => more.BootyList).Append(taken).SelectMany(list => list.AwardItem);
        Assert.True(told.Count() > taken.AwardItemCnt);
        Assert.Empty(role.Items.Keys.Except(told.Select(award => (uint)award.AwardItemID)));
    }

    [Fact]
    public async Task A_ticket_replaces_an_advert_that_nobody_can_vouch_for()
    {
        using var world = new World();
        using var client = await world.Enter("viewer");
        var role = world.RoleOf(client);
        var claim = new CSWatchAdRewardReq { AdType = 3 };
        Assert.Equal(NotAllowed, client.Ask<CSWatchAdRewardRes>(claim).Result.Ret);
        claim.IsUseTicket = 1;
        Assert.Equal(NotAllowed, client.Ask<CSWatchAdRewardRes>(claim).Result.Ret);
        role.Add(200302, 9);
        for (int i = 0; i < 3; i++)
            Assert.Equal(1000, client.Ask<CSWatchAdRewardRes>(claim).BootyList.AwardItem[0].AwardItemCnt);
        Assert.Equal(NoneLeft, client.Ask<CSWatchAdRewardRes>(claim).Result.Ret);
        Assert.Equal(6, role.Items[200302]);
    }
}
