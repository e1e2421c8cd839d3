using LocalServer.Players;

namespace LocalServer.Tests;

public class DongFuXunBaoTests
{
    const uint Pick = 240541;
    const int Cells = 25;

    [Fact]
    public async Task Each_cell_opens_once_and_the_treasure_leads_to_the_next_cave()
    {
        using var world = new World();
        using var client = await world.Enter("digger");
        var role = world.RoleOf(client);
        role.ShownGroup = "game";
        role.Items[Pick] = 500;
        Assert.Equal((NotAllowed, NotAllowed, NotAllowed, NotAllowed), (Dig(0).Result.Ret, Aim(0), Aim(4), Next()));
        Assert.Equal((0, 0), (Aim(1), Aim(2)));

        int digs = 0;
        for (int cave = 0; cave < 3; cave++)
        {
            if (cave > 0)
                Assert.Equal(0, Aim(4)); // it waits in the second cave
            Assert.Equal((0, NotAllowed, NotAllowed), (Dig(3).Result.Ret, Dig(3).Result.Ret, Dig(Cells).Result.Ret));
            digs++;
            // whatever the order, the last cell is the latest
            for (uint cell = 0; Next() != 0; cell++)
            {
                Assert.InRange(cell, 0u, (uint)Cells - 1);
                if (cell == 3)
                    continue;
                var dug = Dig(cell);
                Assert.True(dug is { Result.Ret: 0, BootyAwardList.AwardItemCnt: 1 });
                digs++;
            }
        }
        Assert.Equal(2, role.Items[230002]);
        Assert.True(digs <= 3 * Cells);

        Assert.Equal((digs >= 5 ? 0 : NotAllowed, digs >= 5 ? TakenAlready : NotAllowed, NotAllowed), (Box(0, all: true), Box(5), Box(80)));
        role.Items.Remove(Pick);
        Assert.Equal((0, NotEnough), (Aim(1), Dig(0).Result.Ret));

        int Aim(uint prize) => client.Try(new CSCaveTreasureSelectFinalReq { PoolID = prize });
        int Next() => client.Try(new CSCaveTreasureEnterNextRoundReq());
        CSCaveTreasureOpenPrizeRes Dig(uint cell) =>
            client.Ask<CSCaveTreasureOpenPrizeRes>(new CSCaveTreasureOpenPrizeReq { CellID = cell });
        int Box(uint count, bool all = false) =>
            client.Try(new CSCaveTreasureOpenCntAwardReq { OpenCnt = count, IsAllAward = (byte)(all ? 1 : 0) });
    }

    [Fact]
    public async Task Picks_come_from_chores_diamonds_and_the_stall()
    {
        using var world = new World();
        using var client = await world.Enter("borrower");
        var role = world.RoleOf(client);
        role.ShownGroup = "game";
        world.EnterAgain(role);
        Assert.Equal((NotAllowed, NotAllowed), (Chore(5401), Chore(1)));
        role.Did(Deed.Battle, 3);
        Assert.Equal((0, TakenAlready), (Chore(5401), Chore(5401)));
        role.Diamond = 299;
        for (int i = 0; i < 9; i++)
            Assert.Equal(0, Chore(5411));
        Assert.Equal(NotEnough, Chore(5411));
        role.Diamond = 500;
        Assert.Equal((0, NoneLeft, 470u), (Chore(5411), Chore(5411), role.Diamond));
        Assert.Equal((0, NoneLeft, NotAllowed), (Gift(5401), Gift(5401), Gift(5402)));
        Assert.Equal(12, role.Items[Pick]);

        int Chore(uint id) => client.Try(new CSCaveTreasureTaskFinishReq { TaskID = id });
        int Gift(uint id) => client.Try(new CSXianJieActGiftAwardReq { GiftID = id });
    }
}
