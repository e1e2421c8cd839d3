using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Who begins to play in the middle of an event is promised what its last days can bring, and gets it.</summary>
public class NewcomerTests
{
    const uint Voucher = 200301;
    const int Friday = 4,
        Week = 7,
        Left = 3;

    [Fact]
    public async Task No_gift_is_shown_for_a_day_that_will_not_come()
    {
        using var world = new World();
        CycleDay.Begin(Friday);
        using (var harvest = await world.Enter("reaper"))
            Assert.Equal(
                (Left, Left, Left),
                (
                    harvest.Until<CSHarvestAltarParamCfg>().HarvestAccChargeDays,
                    harvest.Until<CSHarvestAccChargeCfgData>().CfgList.Count,
                    harvest.Until<CSHarvestAltarMarketCfgData>().CfgList.Max(goods => goods.Period)
                )
            );
        CycleDay.Begin(Friday + Week);
        using (var drums = await world.Enter("drummer"))
            Assert.Equal(Left, drums.Until<CSNotifyTribalCarnivalCfg>().LoginCfg.LoginDayList.Count);
        using (var lanterns = await world.Enter("guest"))
            Assert.Equal(Left, lanterns.Until<CSNotifyFestivalSignActCfg>().ConfigList.Count);
        CycleDay.Begin(Friday + 2 * Week);
        using (var fair = await world.Enter("archer"))
            Assert.Equal(Left, fair.Until<CSNotifyXianJieActSignCfg>().ConfigList.Count);
        using (var streak = await world.Enter("payer"))
            Assert.Equal(Left, streak.Until<CSNotifySeniorLianXuChargeCfg>().BootyCfgCnt);
        CycleDay.Begin(Friday + 3 * Week);
        using var lamps = await world.Enter("sailor");
        Assert.Equal(Left, lamps.Until<CSNotifyFestLianXuChargeCfg>().LianXuChargeCfgList.Max(day => day.DayIdx));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Whoever_is_there_on_all_days_that_are_left_gets_what_all_days_bring(bool takes)
    {
        const int wednesday = 9,
            allNights = 4,
            coin = 200072;
        CycleDay.Begin(wednesday);
        using var world = new World();
        using var client = await world.Enter("stargazer");
        var role = world.RoleOf(client);
        var errand = new CSReceiveAstrologyTaskReq { TaskID = allNights };
        Assert.Equal(NotAllowed, client.Try(errand));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.EndsWith(
            "2/2",
            client.Until<CSNotifyAstrologyActCfg>().TaskCfgList.First(task => task.TaskID == allNights).TaskDesc.Replace("{0}", "2")
        );
        if (takes)
            Assert.Equal(0, client.Try(errand));
        Clock.Ahead += 2 * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(takes ? 0 : 3, Sent(role, coin));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task The_egg_in_the_field_asks_for_no_more_days_than_there_are(bool takes)
    {
        const int egg = 240932;
        CycleDay.Begin(Friday);
        using var world = new World();
        using var client = await world.Enter("late reaper");
        var role = world.RoleOf(client);
        role.Add(Voucher, Left);
        for (int day = 1; day <= Left; day++, Clock.Ahead += Clock.DaySeconds)
        {
            world.EnterAgain(role);
            Assert.Equal(NotAllowed, client.Try(new CSHarvestBigAwardReq()));
            Assert.Equal(0, client.Try(new CSUseCouponBuyGoodsReq { GoodsID = 1001 }));
        }
        if (takes)
            Assert.Equal(0, client.Try(new CSHarvestBigAwardReq()));
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal((takes ? 1 : 0, takes ? 0 : 1), (role.Items.GetValueOrDefault((uint)egg), Sent(role, egg)));
    }

    static int Sent(Role role, int item) =>
        role.Letters.Values.SelectMany(letter => letter.Gifts).Where(gift => gift.AwardItemID == item).Sum(gift => gift.AwardItemCnt);
}
