using LocalServer.Features;

namespace LocalServer.Tests;

public class CalendarTests
{
    const int Monday = 4 + 28 * 700;

    /// <summary>Whatever day a role begins on: the client takes no more than 60, and something always goes on.</summary>
    [Fact]
    public void Every_day_of_a_month_has_its_activities_and_no_more_than_can_be_told()
    {
        using var world = new World();
        var rows = world.Server.Tables.Rows<CalendarConfig>();
        for (int first = Monday; first < Monday + 28; first++)
        for (int day = first; day < first + 28; day++)
        {
            var runs = rows.Select(row => Calendar.Run(row, day, first)).OfType<CSActivityOpenEntry>().ToList();
            Assert.InRange(runs.Count, 20, 60);
            Assert.All(runs, run => Assert.True(run.OpenTime == 0 || run.OpenTime < run.EndTime && run.OpenTime <= Clock.BeginOf(day)));
            Assert.Contains(runs, run => run.ActivityType is 93 or 73 or 49 or 34 && run.EndTime > Clock.BeginOf(day));
        }
    }

    [Theory]
    [InlineData(106, 0, 0, 4)] // Monday to Thursday of the first week
    [InlineData(106, 4, 0, 4)] // over, but what was won can still be spent
    [InlineData(4, 12, 12, 14)] // the weekend of the second week
    [InlineData(120, 27, 0, 28)] // the whole cycle, and not on into the next one
    [InlineData(12, 6, 6, 7)] // on Sunday, and anew on Monday
    [InlineData(12, 7, 7, 8)]
    [InlineData(33, 10, 7, 14)] // the second week of the role
    public void A_run_has_its_days(int activity, int day, int begins, int ends)
    {
        using var world = new World();
        var run = Calendar.Run(world.Server.Tables.Rows<CalendarConfig>().First(row => row.ActivityID == activity), Monday + day, Monday)!;
        Assert.Equal((Clock.BeginOf(Monday + begins), Clock.BeginOf(Monday + ends) - 1), (run.OpenTime, run.EndTime));
    }

    /// <summary>In whatever zone the tests run: TZ=America/Los_Angeles changes its clocks twice within the year.</summary>
    [Fact]
    public void Each_day_of_a_year_begins_once()
    {
        for (int day = Monday; day < Monday + 366; day++)
        {
            uint begin = Clock.BeginOf(day);
            Assert.Equal((day, day - 1), (Clock.DayOf(begin), Clock.DayOf(begin - 1)));
        }
    }

    /// <summary>Told on the eve of a day of 25 hours, on which a boss wakes and a closed event can still be seen.</summary>
    [Fact]
    public async Task What_ends_with_a_day_ends_at_midnight_also_when_the_clocks_are_changed()
    {
        var home = Clock.Zone;
        try
        {
            Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
            Clock.Ahead += (int)(new DateTimeOffset(2027, 10, 30, 12, 0, 0, default).ToUnixTimeSeconds() - Clock.Now);
            using var world = new World();
            using var client = await world.Enter("owl");
            world.OldHand(client);
            var told = Asked.Names(client).Values.SelectMany(times => times).ToList();
            told.AddRange(
                client.Talk.OfType<CSNotifyActivityOpenConfig>().Last().ActivityList.Select(run => (long)run.EndTime + run.DelayTime)
            );
            long midnight = Clock.BeginOf(Clock.Day + 2);
            told.RemoveAll(time => Math.Abs(time - midnight) > 3601);
            Assert.NotEmpty(told);
            Assert.All(told, time => Assert.InRange(time, midnight - 1, midnight));
        }
        finally
        {
            Clock.Zone = home;
        }
    }

    /// <summary>Pages tell by themselves that somebody looks at them, also on the day after the event.</summary>
    [Fact]
    public async Task Nobody_is_refused_a_look_at_what_can_still_be_seen()
    {
        CycleDay.Begin(14);
        using var world = new World();
        using var client = await world.Enter("late");
        world.OldHand(client);
        int drums = client.Try(new CSTribalCarnivalClickGiftReq());
        CycleDay.Begin(21);
        Assert.Equal((0, 0), (drums, client.Try(new CSTimeLuckActClickReq())));
    }

    /// <summary>On a Friday and on a Monday events begin and end.</summary>
    [Theory, InlineData(4), InlineData(7)]
    public async Task While_the_clock_is_put_back_over_midnight_a_client_shows_what_runs_in_the_world(int day)
    {
        CycleDay.Begin(day);
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day) - Clock.Now) + 600;
        using var world = new World();
        using (var client = await world.Enter("traveller"))
            world.OldHand(client);
        Clock.Ahead -= 3600;
        using var again = await world.Enter("traveller");
        var told = again.Until<CSNotifyActivityOpenConfig>().ActivityList;
        var role = world.RoleOf(again);
        Assert.Contains(told, run => Clock.DayOf(run.OpenTime) == Clock.Day - 1);
        Assert.All(told, run =>
            Assert.Equal(
                Calendar.Running(role, world.Server).Contains((ActivityType)run.ActivityType),
                run.OpenTime == 0 || run.OpenTime <= Clock.Now && Clock.Now <= run.EndTime
            )
        );
    }

    [Fact]
    public async Task A_role_hears_of_what_runs_and_an_activity_counts_anew_each_time()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        client.Send(new CSGMReq { input = "openact luck" });
        var told = client.Until<CSNotifyActivityOpenConfig>();
        var tower = told.ActivityList.First(run => run.ActivityType == 106);
        Assert.True(tower.OpenTime < tower.EndTime);
        var role = world.RoleOf(client);
        role.CountsIn(tower).Add("draw", 3);
        Assert.Equal(
            (3L, 0L),
            (
                role.CountsIn(tower).Ever("draw"),
                role.CountsIn(new() { ActivityID = tower.ActivityID, OpenTime = tower.OpenTime + Clock.DaySeconds }).Ever("draw")
            )
        );
    }
}
