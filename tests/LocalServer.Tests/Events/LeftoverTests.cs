namespace LocalServer.Tests;

public class LeftoverTests
{
    const ulong Letter = 5030;
    const uint WarToken = 12001,
        Voucher = 200301;

    [Fact]
    public async Task What_was_paid_for_and_left_lying_comes_by_letter_once()
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("late");
        var role = world.OldHand(client, days: 30);
        role.Add(Voucher, 30);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = WarToken }));
        Assert.Equal(0, client.Try(new CSWarTokenAwardReq { Level = 1, AwardType = 1 }));
        role.Letters.Clear(); // from the road of his first days

        // the next month has begun: the first request of its first day finds the letter
        Clock.Ahead += 28 * Clock.DaySeconds;
        Assert.Equal(0, client.Try(new CSWarTokenAwardReq { Level = 1, AwardType = 1 }));
        var gifts = role.Letters[Letter].Gifts;
        Assert.True(gifts.Count > 1);
        uint gold = role.Gold;
        Assert.Equal(0, client.Ask<CSMailGetAttachRes>(new CSMailGetAttachReq { MailID = Letter }).Result.Ret);
        Assert.True(role.Gold > gold);

        // nobody gets it twice
        int letters = role.Letters.Count;
        world.EnterAgain(role);
        Assert.Equal(letters, role.Letters.Count);
    }

    [Fact]
    public async Task Whoever_has_taken_all_fireworks_gets_no_letter_with_none()
    {
        const int firstFriday = 4;
        CycleDay.Begin(firstFriday);
        using var world = new World();
        using var client = await world.Enter("looker");
        var role = world.OldHand(client);
        Assert.Equal(0, client.Try(new CSYanHuaActGetItemReq { Total = 1 }));
        Clock.Ahead += 7 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.DoesNotContain(role.Letters.Values.SelectMany(letter => letter.Gifts ?? []), gift => gift.AwardItemCnt <= 0);
    }

    [Fact]
    public async Task What_was_earned_by_spending_comes_as_well()
    {
        const int secondSunday = 13;
        CycleDay.Begin(secondSunday);
        using var world = new World();
        using var client = await world.Enter("spender");
        var role = world.RoleOf(client);
        role.Earn(CurrencyType.CURRENCY_DIAMOND, 5000);
        Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, 5000));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.NotEmpty(role.Letters[Letter].Gifts);
    }

    [Fact]
    public async Task What_the_last_top_up_has_earned_is_kept_too()
    {
        const int lastSunday = 27;
        CycleDay.Begin(lastSunday);
        using var world = new World();
        using var client = await world.Enter("sunday");
        var role = world.OldHand(client);
        role.Add(Voucher, 1);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.NotEmpty(role.Letters[Letter].Gifts);
    }

    [Fact]
    public async Task Extras_of_top_ups_come_as_often_as_they_were_earned()
    {
        const int secondSaturday = 12,
            scroll = 210601;
        CycleDay.Begin(secondSaturday);
        using var world = new World();
        using var client = await world.Enter("saturday");
        var role = world.OldHand(client);
        role.Letters.Clear();
        role.Add(Voucher, 2);
        for (int i = 0; i < 2; i++)
            Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Assert.Equal(0, client.Try(new CSSingleChargeAwardReq { GoodID = 1001 }));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(2, role.Letters[Letter].Gifts.Where(gift => gift.AwardItemID == scroll).Sum(gift => gift.AwardItemCnt));
    }

    [Fact]
    public async Task What_was_done_and_reached_in_a_feast_is_kept_for_a_day_and_then_sent()
    {
        const int sunday = 6;
        const uint work = 401;
        CycleDay.Begin(sunday);
        using var world = new World();
        using var client = await world.Enter("reaper");
        var role = world.OldHand(client);
        role.Letters.Clear();
        for (int i = 0; i < 80; i++)
            role.Did(Players.Deed.Battle);
        role.Add(Voucher, 1);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));

        // the day after, the work that was done still pays
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(0, client.Try(new CSGetTaskAwardReq { TaskType = 4, TaskID = work }));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        var tally = role.Runs[(int)ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR];
        Assert.True(tally.Ever("offerings") > 1);
        Assert.Equal(1, tally.Ever($"task 4.{work}"));
        // ears would come too late: they have been offered for him
        Assert.DoesNotContain(Gifts(role), gift => gift.AwardItemID == 240931);
        Assert.NotEmpty(Gifts(role));
        int letters = role.Letters.Count;
        world.EnterAgain(role);
        Assert.Equal(letters, role.Letters.Count);
    }

    [Fact]
    public async Task Lots_of_the_first_urn_that_nobody_has_fetched_are_good_for_the_next_one()
    {
        const int thirdWednesday = 16;
        CycleDay.Begin(thirdWednesday);
        using var world = new World();
        using var client = await world.Enter("urn");
        var role = world.OldHand(client);
        role.Add(Voucher, 1);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Single(Gifts(role), gift => gift.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DUOBAO_TICKET);
        Assert.Equal(NothingSold, client.Try(new CSDuoBaoActFetchTicketReq()));
    }

    [Fact]
    public async Task Turns_and_bowls_that_a_top_up_has_paid_for_are_not_lost()
    {
        const int lastSaturday = 26;
        CycleDay.Begin(lastSaturday);
        using var world = new World();
        using var client = await world.Enter("hungry");
        var role = world.OldHand(client);
        role.Add(Voucher, 5);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1002 }));
        var (wheel, rice) = (
            role.Runs[(int)ActivityType.ACTIVITY_TYPE_TURNTABLE],
            role.Runs[(int)ActivityType.ACTIVITY_TYPE_RICE_FULL_ACT]
        );
        Clock.Ahead += 3 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.True(wheel.Ever("turns 3") > 0);
        Assert.Equal(3, rice.Of.Keys.Count(key => key.StartsWith("bowl", StringComparison.Ordinal)));
        Assert.Equal(1, rice.Of.Keys.Count(key => key.StartsWith("pot", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task A_pass_is_there_again_once_a_wrong_clock_is_right()
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("clock");
        var role = world.OldHand(client);
        role.Add(Voucher, 30);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = WarToken }));
        Clock.Ahead += 28 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(NotAllowed, Take(more: true));
        Clock.Ahead -= 28 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal((TakenAlready, NoneLeft), (Take(more: true), client.Try(new CSUseCouponBuyGoodsReq { GoodsID = WarToken })));

        int Take(bool more) => client.Try(new CSWarTokenAwardReq { Level = 1, AwardType = (byte)(more ? 2 : 1) });
    }

    [Fact]
    public async Task Whoever_never_opens_a_letter_has_all_his_gifts_in_those_of_a_month()
    {
        const int days = 100,
            month = 30,
            pouch = 210602;
        using var world = new World();
        using var client = await world.Enter("deaf");
        var role = world.RoleOf(client);
        for (int day = 0; day < days; day++, Clock.Ahead += Clock.DaySeconds)
            lock (role.Guard!)
                Features.Leftovers.Send(
                    world.Server.PlayerOf(role.Id)!,
                    [
                        new()
                        {
                            AwardItemType = 1,
                            AwardItemID = pouch,
                            AwardItemCnt = 1,
                        },
                    ]
                );
        Assert.Equal(days, Gifts(role).Count()); // his mailbox may be open

        using var next = await world.Enter("deaf");
        next.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        role = world.RoleOf(next);
        var kept = Gifts(role).Where(gift => gift.AwardItemID == pouch).ToList();
        Assert.Equal((days, month - 1), (kept.Sum(gift => gift.AwardItemCnt), kept.Count));
    }

    static IEnumerable<CSBootyAwardItem> Gifts(Players.Role role) =>
        role.Letters.Where(letter => letter.Key % 1_000_000 == Letter).SelectMany(letter => letter.Value.Gifts);

    [Fact]
    public async Task The_gift_for_a_first_top_up_is_not_lost_either()
    {
        const int weeks = 2;
        using var world = new World();
        using var client = await world.Enter("forgetful");
        var role = world.RoleOf(client);
        role.Add(Voucher, 1);
        Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        Clock.Ahead += weeks * 7 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Contains(role.Letters[Letter].Gifts, gift => gift.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND);
    }
}
