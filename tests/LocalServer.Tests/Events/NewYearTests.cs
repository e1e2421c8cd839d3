using LocalServer.Players;

namespace LocalServer.Tests;

public class NewYearTests
{
    const uint Ponds = 3,
        Towers = 6;

    static async Task<(Client Client, Role Role)> Enter(World world, string name, int day = 3)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        (role.Level, role.ShownGroup, role.ShownSince) = (8, "season2", Clock.Day - day + 1);
        world.EnterAgain(role);
        return (client, role);
    }

    [Fact]
    public async Task Each_night_pays_once_and_a_missed_one_costs()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "watcher");
        using var _ = client;
        role.Diamond = 25;
        Assert.Equal((0, TakenAlready, NotAllowed, NotAllowed), (Visit(3), Visit(3), Visit(2), Visit(4)));
        Assert.Equal((NotAllowed, NotAllowed, 0, TakenAlready, NotEnough), (Late(3), Late(0), Late(2), Late(2), Late(1)));
        Assert.Equal(5u, role.Diamond);
        role.ShownGroup = "young";
        Assert.Equal(NotRunning, Visit(3));

        int Visit(int day) => client.Try(new CSNewYearActSignReq { LoginDay = day });
        int Late(int day) => client.Try(new CSNewYearActSuppSignReq { LoginDay = day });
    }

    [Fact]
    public async Task What_is_spent_makes_the_stall_cheaper()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "buyer");
        using var _ = client;
        role.Diamond = 1000;
        Assert.Equal((NothingSold, NotAllowed, NoneLeft), (Buy(99, 1), Buy(6, 0), Buy(6, 4)));
        Assert.Equal((0, 760u), (Buy(6, 2), role.Diamond)); // 120 each; now a tenth less
        Assert.Equal((0, 652u, NoneLeft), (Buy(6, 1), role.Diamond, Buy(6, 1)));
        Assert.Equal(30, role.Items[211011]);
        client.Send(new CSNewYearActAwardDataReq());
        var shop = client.Until<CSNotifyNewYearActData>(news => news.ShopData.Diamond > 240).ShopData;
        Assert.Equal((348ul, 9, 152u, 0), (shop.Diamond, shop.Discount, shop.NextDiscout, shop.IsMax));

        int Buy(int goods, int count) => client.Try(new CSNewYearActBuyShopReq { ShopID = goods, Count = count });
    }

    [Fact]
    public async Task Games_open_day_by_day_and_one_after_the_other()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "player", day: 2);
        using var _ = client;
        Assert.Equal((NotAllowed, Locked, Locked), (Start(1, 1, Towers), Start(1, 2, Ponds), Start(3, 1, 7)));
        Assert.Equal(WrongState, Finish(1, 1, Ponds));
        Assert.Equal((0, 0, Locked), (Start(1, 1, Ponds), Finish(1, 1, Ponds, won: false), Start(1, 2, Ponds)));
        Assert.Equal(NotAllowed, Award(1, 1));

        // the client starts what the server has set
        client.Send(
            new CSNewYearActStartBattleReq
            {
                GameType = Towers,
                ChapterID = 2,
                Stage = 1,
            }
        );
        Assert.Contains(
            client
                .Until<CSNotifyNewYearActCfg>(cfg =>
                    cfg.ParamCfg.ParamList.Any(param => param is { FuncID: 108, FuncValue: > 0 and not (int)Ponds })
                )
                .ParamCfg.ParamList,
            param => param is { FuncID: 108, FuncValue: (int)Towers }
        );
        Assert.Equal((0, 0, Locked), (Finish(2, 1, Towers), Start(2, 2, Towers), Start(2, 3, Towers)));
        Assert.Equal((0, TakenAlready, NotAllowed), (Award(2, 1), Award(2, 1), Award(2, 3)));

        int Start(uint lane, uint stage, uint game) =>
            client.Try(
                new CSNewYearActStartBattleReq
                {
                    GameType = game,
                    ChapterID = lane,
                    Stage = stage,
                }
            );
        int Finish(uint lane, uint stage, uint game, bool won = true) =>
            client.Try(
                new CSNewYearActFinBattleReq
                {
                    GameType = game,
                    ChapterID = lane,
                    Stage = stage,
                    Status = (byte)(won ? 1 : 0),
                }
            );
        int Award(int lane, int stage) => client.Try(new CSNewYearActBattleAwardReq { ChapterID = lane, Stage = stage });
    }

    [Fact]
    public async Task What_one_hangs_up_another_takes()
    {
        using var world = new World();
        var (giver, rich) = await Enter(world, "giver");
        var (taker, poor) = await Enter(world, "taker");
        using var a = giver;
        using var b = taker;
        rich.Diamond = 1000;
        Assert.Equal(NotEnough, Give(1));
        rich.Pay(CurrencyType.CURRENCY_DIAMOND, 320);
        Assert.Equal((NotAllowed, NotEnough, 0, NotEnough), (Give(0), Give(3), Give(2), Give(1)));
        var packet = taker
            .Until<CSNewYearActRedBagNotify>(news => news.List.Any(one => one.MiniShowData?.RoleID == rich.Id))
            .List.First(one => one.MiniShowData.RoleID == rich.Id);
        uint before = poor.Diamond;
        Assert.Equal((0, TakenAlready, AllTaken), (Take(taker, packet.RedBagID), Take(taker, packet.RedBagID), Take(taker, 9999)));
        Assert.InRange(poor.Diamond - before, 2u, 8u);
        taker.Send(new CSNewYearActAwardRedBagReq { RedBagID = 9999 });
        Assert.Equal(1, taker.Until<CSNewYearActRedBagNotify>(news => news.List[0].RedBagID == 9999).List[0].State);
        Assert.Equal(0, Take(giver, packet.RedBagID));

        // the clock was ahead for a moment: nobody waits until it gets there again
        Clock.Ahead += Clock.DaySeconds;
        world.EnterAgain(rich);
        Clock.Ahead -= Clock.DaySeconds;
        world.EnterAgain(rich);
        var book = world.Server.Accounts.Shared<LocalServer.Features.RedPackets.PacketBook>("red packets")!;
        Assert.InRange(book.Packets.Max(one => one.Time), 0u, Clock.Now);

        // he was away when its last share went
        book.Packets.RemoveAll(one => one.Id == packet.RedBagID);
        world.EnterAgain(poor);
        taker.Until<CSNewYearActRedBagNotify>(news => news.List.Any(one => one.RedBagID == packet.RedBagID && one.State == 1));
        Assert.InRange(book.Until, 1u, Clock.Now);

        int Give(int count) => giver.Try(new CSNewYearActSendRedBagReq { Cnt = (ushort)count });
        static int Take(Client who, uint packet) => who.Try(new CSNewYearActAwardRedBagReq { RedBagID = packet });
    }
}
