namespace LocalServer.Tests;

public class YongPanTests
{
    const uint Token = 240691;

    [Fact]
    public async Task Drums_lead_up_and_rounds_open_boxes()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Turn(1));
        role.ShownGroup = "luck";
        role.Diamond = 0;
        Assert.Equal((0, NotEnough, NotAllowed), (Turn(1), Turn(1), Turn(7)));
        (role.Diamond, role.Items[Token]) = (119, 1);
        Assert.Equal(NotEnough, Turn(5));
        role.Diamond = 120;
        Assert.Equal((0, 0), (Turn(5), role.Items.GetValueOrDefault(Token)));
        role.Items[Token] = 100;
        Assert.Equal((NotAllowed, NotAllowed), (Box(1), Box(9)));
        for (int i = 0; i < 10; i++)
            Assert.Equal(0, Turn(10));
        var state = Told();
        // ten draws on a drum at the latest, six drums
        Assert.True(state is { Rounds: >= 1, FloorCnt: >= 1 and <= 6, RecordCnt: 10, FreeResetTime: > 0 });
        Assert.Equal((0, TakenAlready), (Box(1), Box(1)));
        Assert.Equal([1], Told().RoundAwardList.Take(1));

        int Turn(uint draws) => client.Try(new CSPeakActDrawReq { DrawCnt = draws });
        int Box(int rounds) => client.Try(new CSPeakActRoundsReq { Rounds = rounds });
        CSNotifyPeakActData Told()
        {
            world.EnterAgain(role);
            return client.Until<CSNotifyPeakActData>();
        }
    }
}
