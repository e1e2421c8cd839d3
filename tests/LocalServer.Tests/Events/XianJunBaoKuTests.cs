namespace LocalServer.Tests;

public class XianJunBaoKuTests
{
    const uint Token = 240401,
        Seal = 218007;

    [Fact]
    public async Task Drawers_bring_gold_and_the_seal_within_sixty()
    {
        using var world = new World();
        using var client = await world.Enter("counter");
        var role = world.RoleOf(client);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Draw(1));
        role.ShownGroup = "luck";
        (role.Diamond, role.Items[Token]) = (0, 59);
        Assert.Equal((0, NotAllowed, NotAllowed), (Draw(1), Draw(5), Draw(0)));
        for (int i = 0; i < 5; i++)
            Assert.Equal(0, Draw(10));
        for (int i = 0; i < 9; i++)
            Assert.Equal(0, Draw(1));
        Assert.True(role.Has(Seal, 1));
        role.Diamond = 0; // some of the drawers hold diamonds
        Assert.Equal((300u, NotEnough), (role.Held(CurrencyType.CURRENCY_XIANJUN_BAOJIN), Draw(1)));
        Assert.Equal((0, 0, TakenAlready, NotAllowed), (Box(10), Box(60), Box(60), Box(61)));

        // everybody hears of it, whoever comes later, too
        using var other = await world.Enter("listener");
        world.RoleOf(other).ShownGroup = "luck";
        world.EnterAgain(world.RoleOf(other));
        var won = other.Until<CSNotifyGlobalXianJunActData>();
        Assert.Equal("counter", won.GlobalDataList[(int)won.GlobalDataCnt - 1].Name);

        int Draw(uint draws) => client.Try(new CSXianJunActTurnReq { TurnCnt = draws });
        int Box(uint draws) => client.Try(new CSGetXianJunActBoxAwardReq { CumuCnt = draws });
    }
}
