using LocalServer.Players;

namespace LocalServer.Tests;

public class ImmortalCelebrationTests
{
    const uint Arrow = 240491;

    [Fact]
    public async Task Visits_chores_and_packs_pay_once()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var client = await world.Enter("fairgoer");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Visit(1));
        role.ShownGroup = "feast";
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Visit(1), Visit(1), Visit(2), Visit(0)));
        Assert.Equal(2, role.Items[Arrow]);

        // only what is done at the fair counts there
        world.EnterAgain(role);
        Assert.Equal((NotAllowed, NotAllowed), (Chore(4901, 1), Chore(4904, 2)));
        role.Did(Deed.Battle, 3);
        Assert.Equal((NotAllowed, 0, TakenAlready), (Chore(4901, 2), Chore(4901, 1), Chore(4901, 1)));

        Assert.Equal((0, NoneLeft, NotAllowed), (Pack(4901), Pack(4901), Pack(4902)));
        role.Add(200301, 1);
        Assert.Equal((0, NoneLeft), (Buy(4902), Buy(4902)));
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Buy(4903));

        int Visit(uint day) => client.Try(new CSXianJieActSignAwardReq { SignDay = day });
        int Chore(uint id, uint stage) => client.Try(new CSXianJieActTaskAwardReq { TaskID = id, Stage = stage });
        int Pack(uint id) => client.Try(new CSXianJieActGiftAwardReq { GiftID = id });
        int Buy(uint id) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = id });
    }

    [Fact]
    public async Task A_missed_day_costs_a_little()
    {
        const int thirdWednesday = 16;
        CycleDay.Begin(thirdWednesday);
        using var world = new World();
        using var client = await world.Enter("late");
        var role = world.RoleOf(client);
        role.CreateTime -= 2 * Clock.DaySeconds; // for a newcomer the fair would only begin
        role.Diamond = 0;
        Assert.Equal((NotEnough, 0, NotAllowed), (Visit(1), Visit(3), Visit(4)));
        role.Diamond = 25;
        Assert.Equal((0, 5u, NotEnough), (Visit(1), role.Diamond, Visit(2)));

        int Visit(uint day) => client.Try(new CSXianJieActSignAwardReq { SignDay = day });
    }

    [Fact]
    public async Task Arrows_score_and_the_middle_is_sure_in_the_end()
    {
        using var world = new World();
        using var client = await world.Enter("archer");
        var role = world.RoleOf(client);
        role.ShownGroup = "feast";
        Assert.Equal(NotEnough, client.Try(new CSXianJieActArcheryReq()));
        role.Add(Arrow, 15);
        var scores = new List<uint>();
        for (int i = 0; i < 15; i++)
        {
            var shot = client.Ask<CSXianJieActArcheryRes>(new CSXianJieActArcheryReq());
            Assert.True(shot is { Result.Ret: 0, Score: >= 6 and <= 10, BootyAwardList.AwardItemCnt: > 0 });
            scores.Add(shot.Score);
        }
        Assert.Contains(10u, scores);
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Box(20), Box(20), Box(21), Box(300)));

        int Box(uint score) => client.Try(new CSXianJieActArcheryAwardReq { ScoreCnt = score });
    }
}
