namespace LocalServer.Tests;

public class AdvancedTreasureTests
{
    const uint Ticket = 213001;

    [Fact]
    public async Task Nobody_climbs_while_the_tower_is_closed()
    {
        const int cycle = 28,
            firstMonday = 4,
            thirdWeek = 14;
        using var world = new World();
        Clock.Ahead = (thirdWeek + cycle - (Clock.Day - firstMonday) % cycle) % cycle * Clock.DaySeconds;
        using var client = await world.Enter("late");
        Assert.Equal(NotRunning, client.Try(new CSAdvancedTreasureLotteryReq { LotteryCnt = 1 }));
        Assert.Equal((0u, 0), (world.RoleOf(client).Tower.LastFree, world.RoleOf(client).Tower.Draws));
    }

    [Fact]
    public async Task The_way_up_is_paid_by_the_day_by_tickets_and_by_money()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        CSAdvancedTreasureLotteryRes Draw(uint count) =>
            client.Ask<CSAdvancedTreasureLotteryRes>(new CSAdvancedTreasureLotteryReq { LotteryCnt = count });

        (role.Diamond, role.Items[Ticket], role.ShownGroup) = (0, 1, "luck");
        Assert.Equal((0, 1, 1), (Draw(1).Result.Ret, role.Items[Ticket], role.Tower.Draws));
        role.Tower.Layer = 1;
        Assert.Equal((0, false), (Draw(1).Result.Ret, role.Items.ContainsKey(Ticket)));
        Assert.Equal(NotEnough, Draw(1).Result.Ret);
        (role.Tower.Layer, role.Diamond, role.Items[Ticket]) = (1, 90, 3);
        var five = Draw(5);
        Assert.Equal((0, 5u, 7), (five.Result.Ret, five.HitList.HitGridCnt, role.Tower.Draws));
        Assert.Equal(five.HitList.HitGridList.Take(5).Contains(8u) ? 2u : 1u, role.Tower.Layer);
    }

    [Fact]
    public async Task The_first_turn_of_each_day_is_free_however_late_the_last_one_was()
    {
        const int evening = 23 * 3600,
            morning = 8 * 3600;
        using var world = new World();
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + evening;
        using var client = await world.Enter("late riser");
        var role = world.RoleOf(client);
        (role.Diamond, role.ShownGroup) = (0, "luck");
        var draw = new CSAdvancedTreasureLotteryReq { LotteryCnt = 1 };
        Assert.Equal((0, NotEnough), (client.Try(draw), client.Try(draw)));
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day + 1) - Clock.Now) + morning;
        Assert.Equal((0, NotEnough), (client.Try(draw), client.Try(draw)));
    }

    /// <summary>That day has twenty-five hours.</summary>
    [Fact]
    public async Task Whoever_turns_right_after_midnight_has_no_second_free_turn_on_the_day_on_which_summer_ends()
    {
        const int late = 24 * 3600 + 1200;
        var home = Clock.Zone;
        using var world = new World();
        using var client = await world.Enter("owl");
        var role = world.RoleOf(client);
        (role.Diamond, role.ShownGroup) = (0, "luck");
        try
        {
            Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
            int day = Enumerable.Range(Clock.Day + 1, 366).First(day => Clock.BeginOf(day + 1) - Clock.BeginOf(day) > Clock.DaySeconds);
            Clock.Ahead += (int)(Clock.BeginOf(day) - Clock.Now) + 600;
            var draw = new CSAdvancedTreasureLotteryReq { LotteryCnt = 1 };
            Assert.Equal((0, NotEnough), (client.Try(draw), client.Try(draw)));
            Clock.Ahead += late;
            Assert.Equal((day, NotEnough), (Clock.Day, client.Try(draw)));
        }
        finally
        {
            Clock.Zone = home;
        }
    }

    [Fact]
    public async Task Every_wheel_lets_go_in_the_end()
    {
        using var world = new World();
        using var client = await world.Enter("patient");
        var role = world.RoleOf(client);
        role.ShownGroup = "luck";
        role.Items[Ticket] = 100;
        foreach (uint count in (uint[])[1, 5])
            for (uint layer = 1; layer < 5; layer++)
            {
                uint cells = layer switch
                {
                    1 or 2 => 8,
                    3 => 6,
                    _ => 5,
                };
                (role.Tower.Layer, role.Tower.LayerDraws) = (layer, 2 * cells - count);
                Assert.Equal(
                    (0, layer + 1, 0u),
                    (client.Try(new CSAdvancedTreasureLotteryReq { LotteryCnt = count }), role.Tower.Layer, role.Tower.LayerDraws)
                );
            }
    }

    [Fact]
    public async Task The_top_pays_the_chosen_prize_once()
    {
        using var world = new World();
        using var client = await world.Enter("top");
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq()); // what happens on entering is over
        var role = world.RoleOf(client);
        (role.Diamond, role.Tower.Layer, role.ShownGroup) = (1000, 5, "luck");
        Assert.Equal(NotAllowed, client.Try(new CSAdvancedTreasureLotteryReq { LotteryCnt = 1 }));
        Assert.Equal(
            Failed,
            client.Ask<CSAdvancedTreasureSetAwardRes>(new CSAdvancedTreasureSetAwardReq { PoolID = 1, AwardID = 99 }).Result.Ret
        );
        Assert.Equal(
            0,
            client.Ask<CSAdvancedTreasureSetAwardRes>(new CSAdvancedTreasureSetAwardReq { PoolID = 1, AwardID = 2 }).Result.Ret
        );
        Assert.Equal(0, client.Ask<CSAdvancedTreasureLotteryRes>(new CSAdvancedTreasureLotteryReq { LotteryCnt = 5 }).Result.Ret);
        Assert.Equal((20, 1u, 0u, 1), (role.Items[211002], role.Tower.Layer, role.Tower.Prize, role.Tower.Draws));

        CSAdvancedTreasureAccAwardRes Box(uint count) =>
            client.Ask<CSAdvancedTreasureAccAwardRes>(new CSAdvancedTreasureAccAwardReq { LotteryCnt = count });
        Assert.Equal(NotAllowed, Box(5).Result.Ret);
        role.Tower.Draws = 5;
        Assert.Equal((0, 8), (Box(5).Result.Ret, Box(5).Result.Ret));
    }
}
