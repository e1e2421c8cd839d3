using LocalServer.Players;

namespace LocalServer.Tests;

public class DayLeftoverTests
{
    const ulong Letter = 5030;
    const int Gold = 4,
        Task = 602,
        TaskGold = 400;

    [Theory, InlineData(false), InlineData(true)]
    public async Task What_a_day_has_earned_comes_by_letter_once(bool staysUp)
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        var client = await world.Enter("sleeper");
        var role = world.RoleOf(client);
        role.HasEverything = true;
        world.EnterAgain(role);
        role.Letters.Clear();
        role.Did(Deed.Battle, 3);
        Assert.Equal(0, client.Try(new CSNewbieOnlineActRecvReq { DangWei = 1 }));
        if (!staysUp)
        {
            client.Dispose();
            Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.AllPresent().Length == 0, 10000));
        }
        role.Counts.AddEver(nameof(Deed.Friend)); // somebody else's doing begins no day
        Clock.Ahead += Clock.DaySeconds;
        if (!staysUp)
            client = await world.Enter("sleeper");
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());

        // three battles are one task and open the first box; who stays up has earned all gifts but the one he has taken
        var gifts = role.Letters[Letter].Gifts;
        int gold = gifts.Where(gift => gift.AwardItemType == Gold).Sum(gift => gift.AwardItemCnt);
        Assert.Equal(TaskGold + 300 + (staysUp ? 3000 : 0), gold);
        Assert.Equal(0, role.Counts.Today($"task 6.{Task}"));

        int letters = role.Letters.Count;
        world.EnterAgain(role);
        Assert.Equal(letters, role.Letters.Count);
        client.Dispose();
    }

    [Fact]
    public async Task Prizes_of_a_days_fights_that_were_not_taken_come_once()
    {
        const int tuesday = 22;
        CycleDay.Begin(tuesday);
        using var world = new World();
        using var client = await world.Enter("fighter");
        var role = world.OldHand(client);
        role.Counts.Add("island", 100);
        role.Counts.Add("totems", 100);
        role.Runs[(int)ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS].Add("champion", 20);
        Assert.Equal(0, client.Try(new CSCustomBossAwardReq { HardPoint = 10 }));
        role.Letters.Clear();
        Clock.Ahead += Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        string[] sent =
        [
            .. role.Counts.Of.Keys.Where(key => key.StartsWith("island ") || key.StartsWith("totem ") || key.StartsWith("champion ")),
        ];
        Assert.Equal(["champion 20", "island 1", "totem score 1"], sent.Order());
        Assert.NotEmpty(role.Letters[Letter].Gifts);
    }

    [Theory, InlineData(1), InlineData(3)]
    public async Task Tasks_of_the_last_day_of_harvest_bring_copper_instead_of_ears(int daysAway)
    {
        const int sunday = 6;
        CycleDay.Begin(sunday);
        using var world = new World();
        using var client = await world.Enter("gleaner");
        var role = world.OldHand(client);
        role.Letters.Clear();
        role.Did(Deed.Battle, 3);
        Clock.Ahead += daysAway * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(1, role.Counts.Ever("task 3.301"));
        var gifts = role.Letters[Letter].Gifts;
        Assert.DoesNotContain(gifts, gift => gift.AwardItemID == 240931);
        Assert.True(gifts.Where(gift => gift.AwardItemType == Gold).Sum(gift => gift.AwardItemCnt) >= 2300);
    }

    [Theory, InlineData(1), InlineData(9)]
    public async Task Tickets_that_the_last_day_of_an_event_has_earned_wait_for_the_next_one(int daysAway)
    {
        const int sunday = 6,
            wheelToken = 240041;
        CycleDay.Begin(sunday);
        using var world = new World();
        using var client = await world.Enter("turner");
        var role = world.OldHand(client);
        role.Letters.Clear();
        role.Did(Deed.Victory, 2);
        Clock.Ahead += daysAway * Clock.DaySeconds;
        world.EnterAgain(role);
        Assert.Equal(1, role.Letters[Letter].Gifts.Where(gift => gift.AwardItemID == wheelToken).Sum(gift => gift.AwardItemCnt));
    }

    [Fact]
    public async Task What_was_taken_does_not_come_again()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("taker");
        var role = world.RoleOf(client);
        role.HasEverything = true;
        world.EnterAgain(role);
        role.Letters.Clear();
        role.Did(Deed.Battle, 3);
        Assert.Equal(0, client.Try(new CSGetTaskAwardReq { TaskType = 6, TaskID = Task }));
        Assert.Equal(0, client.Try(new CSDailyTaskRecvProgressAwardReq { ActiveScore = 20 }));
        role.Runs.Clear();
        role.CreateTime -= 10 * Clock.DaySeconds; // the gifts of the first days are over
        Clock.Ahead += Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.DoesNotContain(role.Letters[Letter].Gifts, gift => gift.AwardItemType == Gold); // the trades' tasks were left
    }
}
