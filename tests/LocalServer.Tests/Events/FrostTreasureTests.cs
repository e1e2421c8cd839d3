using LocalServer.Players;

namespace LocalServer.Tests;

public class FrostTreasureTests
{
    const uint Die = 241191;
    const CurrencyType Scrolls = CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL;

    [Fact]
    public async Task Dice_lead_round_the_lake_and_whole_laps_pay_once()
    {
        using var world = new World();
        using var client = await world.Enter("skater");
        var role = world.RoleOf(client);
        role.ShownGroup = "game";
        Assert.Equal((NotEnough, NotAllowed, NotAllowed, NotAllowed), (Roll(1).Result.Ret, Roll(0).Result.Ret, Roll(6).Result.Ret, Lap(1)));
        role.Items[Die] = 200;
        int steps = 0,
            fields = 0;
        while (steps < 60)
        {
            var board = new CSJiangHuChessboardData();
            client.Send(new CSDiceRollReq { Cnt = 5 });
            while (client.Next()!.Body.Message is var heard)
            {
                if (heard is CSJiangHuChessboardData now)
                    board = now;
                if (heard is not CSDiceRollRes reply)
                    continue;
                Assert.Equal((0, 5), (reply.Result.Ret, reply.RollCnt));
                Assert.All(reply.DiceValList.Take(5), die => Assert.InRange(die.RollVal, 1, 6));
                Assert.True(reply.BootyList.AwardItemCnt > 0);
                steps += reply.DiceValList.Take(5).Sum(die => die.RollVal);
                break;
            }
            fields = board.ChessboardGridCnt;
            // who passes the start finds everything in its place again, but for where he stopped since
            Assert.Equal((steps % fields, steps / fields, steps), ((int)board.CurStep, (int)board.TotalRound, (int)board.TotalStep));
            Assert.True(
                board.ChessboardData[(int)board.CurStep].IsGet == 1
                    && board.ChessboardData.Take(fields).Skip((int)board.CurStep + 1).All(field => field.IsGet == 0)
            );
        }
        Assert.Equal((0, TakenAlready, 0, NotAllowed, NotAllowed), (Lap(1), Lap(1), Lap(3), Lap(2), Lap(10)));

        CSDiceRollRes Roll(int count) => client.Ask<CSDiceRollRes>(new CSDiceRollReq { Cnt = count });
        int Lap(int lap) => client.Try(new CSGetRoundAwardReq { Round = lap });
    }

    [Fact]
    public async Task Each_floor_is_opened_by_what_was_bought_below()
    {
        using var world = new World();
        using var client = await world.Enter("boat");
        var role = world.RoleOf(client);
        role.ShownGroup = "game";
        role.Earn(Scrolls, 100);
        Assert.Equal(
            (NotAllowed, NotAllowed, NotAllowed, NotAllowed, NoneLeft),
            (Buy(11904, 1), Buy(11901, 0), Buy(11901, -1), Buy(1, 1), Buy(11903, 4))
        );
        Assert.Equal((0, 36u), (Buy(11901, 4), role.Held(Scrolls)));
        Assert.Equal((NotAllowed, 0, 0, NotEnough), (Extra(1), Buy(11904, 1), Buy(11902, 1), Buy(11904, 1)));
        Assert.Equal((0, TakenAlready, NotAllowed), (Extra(1), Extra(1), Extra(2)));
        Assert.Equal(1, role.Items[Die]);

        int Buy(int id, int count) => client.Try(new CSJHExchangeCommodityReq { ExchangeID = id, ExchangeCnt = count });
        int Extra(int floor) => client.Try(new CSGetJHShopExtraAwardReq { Floos = floor });
    }

    [Fact]
    public async Task Purchases_and_tasks_count_from_the_first_day_of_the_ice()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        var role = world.RoleOf(client);
        role.HasEverything = true;
        role.Items[200301] = 5;
        Assert.Equal(0, Pay(2002));
        role.Did(Deed.Battle, 9);
        role.ShownGroup = "game";
        world.EnterAgain(role);
        Assert.Equal((NotEnough, NotAllowed), (Gift(11902), Chore(1401)));
        Assert.Equal((0, 0, NotEnough), (Pay(2001), Gift(11901), Gift(11901)));
        role.Did(Deed.Battle, 9);
        Assert.Equal(NotAllowed, Chore(1401));
        role.Did(Deed.Battle, 1);
        Assert.Equal((0, TakenAlready), (Chore(1401), Chore(1401)));

        int Pay(uint id) => client.Try(new CSUseCouponBuyGoodsReq { GoodsID = id });
        int Gift(int id) => client.Try(new CSJHSingleChargeAwardReq { GoodID = id });
        int Chore(uint id) => client.Try(new CSGetTaskAwardReq { TaskType = 14, TaskID = id });
    }
}
