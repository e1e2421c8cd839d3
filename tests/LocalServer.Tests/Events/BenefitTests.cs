namespace LocalServer.Tests;

public class BenefitTests
{
    [Fact]
    public async Task Who_plays_past_midnight_hears_of_the_new_day_and_loses_nothing_of_the_old_round()
    {
        const ulong ferryman = 9000001;
        using var world = new World();
        using var client = await world.Enter("awake");
        var role = world.RoleOf(client);
        (role.SignIn.Signed, role.SignIn.LastDay, role.SignIn.Totals) = (7, Clock.Day, [3, 5]);
        (role.LuxurySignIn.Signed, role.LuxurySignIn.LastDay, role.LuxurySignIn.IsBought) = (1, Clock.Day, true);
        client.Ask<CSFriendApplyProcRes>(new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_ALLPASS });
        client.Ask<CSFriendSendTiLiRes>(new CSFriendSendTiLiReq { IsOneClick = 1 });
        uint diamonds = role.Diamond;
        Clock.Ahead += Clock.DaySeconds;
        client.Send(new CSHeatBeatReq());
        var friends = client.Until<CSFriendDataRes>(list => list.IsAll == 1 && list.SendTotalCnt == 0);
        Assert.Equal((ferryman, 0), (friends.FriendData[0].RoleBaseData.RoleID, friends.FriendData[0].SendCnt));
        client.Until<CSHeatBeatRes>();
        Assert.Equal((0, diamonds + 50), (role.SignIn.Signed, role.Diamond));
        Assert.Equal(0, client.Try(new CSDailyLuxurySignActSignReq { SignDay = 2 }));
    }

    [Fact]
    public async Task Events_pay_for_days_for_diamonds_spent_and_for_none_before_them()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Did(LocalServer.Players.Deed.SpendDiamonds, 900); // before the event
        client.Send(new CSGMReq { input = "openact feast" });
        client.Until<CSGMRes>();
        Assert.Equal(
            (0, TakenAlready, true),
            (
                client.Try(new CSFestivalSignActSignReq { SignDay = 1 }),
                client.Try(new CSFestivalSignActSignReq { SignDay = 1 }),
                client.Try(new CSFestivalSignActSignReq { SignDay = 2 }) != 0
            )
        );

        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        Assert.Equal(NotAllowed, client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }));
        role.Did(LocalServer.Players.Deed.SpendDiamonds, 60);
        Assert.Equal(
            (0, TakenAlready, true),
            (
                client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }),
                client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 1 }),
                client.Try(new CSGetCumuConsumeAwardReq { CumuMoneyLevel = 2 }) != 0
            )
        );
        Assert.Equal(NotAllowed, client.Try(new CSGetCumuChargeAwardReq { CumuMoney = 60 }));
    }

    [Fact]
    public async Task A_day_counts_once_a_voucher_was_spent_and_pays_once()
    {
        const uint pack = 5801,
            voucher = 200301;
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Items[voucher] = 5;
        client.Send(new CSGMReq { input = "openact young" });
        client.Until<CSGMRes>();
        int First() => client.Try(new CSGetNewLianXuChargeAwardReq { Day = 1 });
        Assert.Equal(NotAllowed, First());
        Assert.Equal(
            (0, NoneLeft, 4),
            (
                client.Try(new CSUseCouponBuyGoodsReq { GoodsID = pack }),
                client.Try(new CSUseCouponBuyGoodsReq { GoodsID = pack }),
                role.Items[voucher]
            )
        );
        Assert.Equal((0, TakenAlready), (First(), First()));
        Assert.Equal(NotAllowed, client.Try(new CSGetNewLianXuChargeAwardReq { Day = 2 }));
        Assert.Equal(
            (0, TakenAlready),
            (client.Try(new CSGetDailySuperValueFreeGiftReq()), client.Try(new CSGetDailySuperValueFreeGiftReq()))
        );
    }

    [Fact]
    public async Task Diamonds_topped_up_on_one_day_count_for_that_day_alone()
    {
        const uint diamonds = 1001,
            voucher = 200301;
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        world.RoleOf(client).Items[voucher] = 5;
        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        int Take(int tier, int day, byte daily = 1) =>
            client.Try(
                new CSGetLianXuChargeAwardReq
                {
                    Diamond = tier,
                    Day = day,
                    IsDaily = daily,
                }
            );
        Assert.Equal(NotAllowed, Take(60, 1));
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = diamonds }));
        Assert.Equal((0, TakenAlready), (Take(60, 1), Take(60, 1)));
        Assert.Equal(NotAllowed, Take(120, 1));
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = diamonds }));
        Assert.Equal(0, Take(120, 1));
        Assert.Equal((true, true), (Take(60, 2) != 0, Take(60, 3, daily: 0) != 0));
    }

    [Fact]
    public async Task A_basket_is_sold_once_its_boxes_are_chosen()
    {
        const uint free = 9500,
            paid = 9501,
            voucher = 200301,
            open = 2;
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Items[voucher] = 5;
        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        int Choose(uint pack, uint box, int what) =>
            client.Try(
                new CSWeekendCommodityFillReq
                {
                    CommodityID = pack,
                    ItemBoxID = box,
                    ItemID = what,
                }
            );
        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = paid });
        int Take(uint pack) => client.Try(new CSWeekendCommodityBuyReq { CommodityID = pack });
        Assert.DoesNotContain(0, (int[])[Buy(), Take(free), Choose(paid, 1, 1), Choose(paid, open, 9), Choose(paid, 0, 1)]);
        Assert.Equal((0, 0), (Choose(paid, open, 4), Choose(free, open, 1)));
        long pouches = role.Items.GetValueOrDefault(210602u);
        Assert.Equal((0, pouches + 1), (Buy(), role.Items[210602]));
        Assert.Equal((0, NoneLeft, 3), (Buy(), Buy(), role.Items[voucher]));
        Assert.Equal((0, NoneLeft), (Take(free), Take(free)));
        Assert.Equal(NotAllowed, Take(paid));
    }

    [Fact]
    public async Task Umbrellas_and_stones_hold_what_was_chosen()
    {
        const uint free = 3000,
            umbrella = 3002,
            stone = 3902,
            voucher = 200301;
        using var world = new World();
        using var client = await world.Enter("chooser");
        var role = world.RoleOf(client);
        (role.ShownGroup, role.Items[voucher], role.Diamond) = ("shop", 10, 150);
        int Fill(uint pack, uint box, uint what) =>
            client.Try(
                new CSChangeCustomBagReq
                {
                    BagID = pack,
                    ItemBoxID = box,
                    BootyID = what,
                }
            );
        int Buy() => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = umbrella });
        int Take(uint pack) => client.Try(new CSGetCustomBagFreeAwardReq { BagID = pack });
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed, NotAllowed), (Buy(), Take(free), Fill(umbrella, 1, 1), Fill(umbrella, 2, 9)));
        Assert.Equal((0, 0, 0, 0, 0), (Fill(umbrella, 2, 1), Fill(umbrella, 3, 2), Fill(umbrella, 2, 6), Fill(free, 1, 1), Buy()));
        Assert.Equal((22, 10, 5), (role.Items[214001], role.Items[200303], role.Items[voucher]));
        Assert.Equal((NotAllowed, 0, NoneLeft), (Take(umbrella), Take(free), Take(free)));

        int Pick(uint box, uint what) =>
            client.Try(
                new CSChangeDiamondDiyReq
                {
                    BagID = stone,
                    ItemBoxID = box,
                    BootyID = what,
                }
            );
        int BuyStone() => client.Try(new CSGetDiamondDiyAwardReq { BagID = stone });
        role.Diamond = 150;
        Assert.Equal((NotAllowed, 0, 0, 0, NotEnough), (BuyStone(), Pick(1, 2), Pick(2, 1), BuyStone(), BuyStone()));
        Assert.Equal((1, 8, 150), (role.Items[210203], role.Items[210501], role.Done(LocalServer.Players.Deed.SpendDiamonds, 0)));
        role.ShownGroup = null;
        Assert.Equal(NotRunning, BuyStone());
    }

    [Fact]
    public async Task Ten_searches_find_ten_things_and_each_costs_more()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        CSIslandGiftDrawRes Search() => client.Ask<CSIslandGiftDrawRes>(new CSIslandGiftDrawReq());
        role.Diamond = 19;
        Assert.Equal((0, 14u, NotEnough), (Search().Result.Ret, role.Diamond, Search().Result.Ret));
        role.Diamond = 695;
        Assert.Equal(9, Enumerable.Range(0, 9).Select(_ => Search().HitCellID).Distinct().Count(cell => cell > 0));
        Assert.Equal((0u, NoneLeft), (role.Diamond, Search().Result.Ret));
    }

    [Fact]
    public async Task Packs_cost_what_they_say_and_run_out()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        client.Send(new CSGMReq { input = "openact charge" });
        client.Until<CSGMRes>();
        role.Gold = 5000;
        Assert.Equal(
            (0, NoneLeft),
            (client.Try(new CSLevelLimitGiftBuyReq { DangWei = 1 }), client.Try(new CSLevelLimitGiftBuyReq { DangWei = 1 }))
        );
        Assert.Equal(
            (0, 0, NotEnough, 1000u),
            (
                client.Try(new CSLevelLimitGiftBuyReq { DangWei = 2 }),
                client.Try(new CSLevelLimitGiftBuyReq { DangWei = 2 }),
                client.Try(new CSLevelLimitGiftBuyReq { DangWei = 2 }),
                role.Gold
            )
        );
    }

    [Fact]
    public async Task Each_chapter_won_in_a_feast_brings_a_word_and_a_phrase_is_exchanged()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Did(LocalServer.Players.Deed.Victory, 5); // before the feast
        client.Send(new CSGMReq { input = "openact feast" });
        client.Until<CSGMRes>();
        int Words() => role.Items.Where(item => item.Key is >= 240091 and <= 240094).Sum(item => item.Value);
        client.Try(new CSFestivalSignActSignReq { SignDay = 1 });
        Assert.Equal(0, Words());
        role.Did(LocalServer.Players.Deed.Victory, 3);
        client.Send(new CSGMReq { input = "addmoney 1 1" });
        client.Until<CSGMRes>();
        Assert.Equal(3, Words());
        foreach (uint word in (uint[])[240091, 240092, 240093, 240094])
            role.Items[word] = 1;
        Assert.Equal(
            (0, NotEnough, 0),
            (
                client.Try(new CSFestivalExchangeExchangeReq { DangWei = 1 }),
                client.Try(new CSFestivalExchangeExchangeReq { DangWei = 1 }),
                Words()
            )
        );
    }

    [Fact]
    public async Task Only_guests_of_honour_hear_whom_to_turn_to()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Counts.Add(LocalServer.Features.Charges.ChargedDiamonds, 5000);
        client.Send(new CSGMReq { input = "addmoney 1 1" });
        Assert.NotEqual(0, client.Until<CSNotifyVipServiceCfg>().NoticeCnt);
        using var again = await world.Enter("dev"); // whoever comes back is told again
        Assert.NotEqual(0, again.Until<CSNotifyVipServiceCfg>().NoticeCnt);
    }
}
