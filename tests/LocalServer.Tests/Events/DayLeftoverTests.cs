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
            Assert.True(SpinWait.SpinUntil(() => world.Server.Router.AllPresent().Length == 0, 10000));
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
