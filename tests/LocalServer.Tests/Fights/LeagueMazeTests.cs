using LocalServer.Players;

namespace LocalServer.Tests;

public class LeagueMazeTests
{
    const ulong LongTable = 7001,
        Moss = 9000001,
        Willowlight = 9000002;

    static async Task<(Client, Role)> Join(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.Diamond) = (40, true, 1000);
        client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = LongTable });
        return (client, role);
    }

    static Maze MazeOf(World world, Role role) => world.Server.Leagues.Of(role.Id)!.Mazes.Find(maze => maze.Of(role.Id) != null)!;

    static int Go(Client client, Maze.Cell cell) => client.Try(new CSLeagueMazeGoReq { XPoint = cell.Column, YPoint = cell.Row });

    [Fact]
    public async Task Two_meet_before_the_maze_and_go_in_once_a_week()
    {
        using var world = new World();
        var (first, ada) = await Join(world, "ada");
        var (second, bob) = await Join(world, "bob");
        using var one = first;
        using var two = second;
        var rooms = first.Ask<CSRefreshMazeRoomListRes>(new CSRefreshMazeRoomListReq());
        Assert.Contains(rooms.RoomList, room => room.RoleList[0] == Moss); // residents wait there

        Assert.Equal((Locked, 0, WrongState), (Create(first, 9), Create(first, 2), Create(first, 1)));
        Assert.Equal(NotAllowed, second.Try(new CSLeagueMazeRoomInviteReq { InviteRoleID = ada.Id }));
        Assert.Equal(0, first.Try(new CSLeagueMazeRoomInviteReq { InviteRoleID = bob.Id }));
        Assert.Equal(
            (ada.Id, 2),
            second.Until<CSNotifyLeagueMazeRoomInvite>() is var invite ? (invite.InviteRoleID, invite.Diffculty) : default
        );
        Assert.Equal(0, second.Try(new CSLeagueMazeRoomAcceptReq { InviteRoleID = ada.Id, Diffculty = 2 }));
        Assert.Equal(
            (NotAllowed, NotAllowed),
            (first.Try(new CSSelectMazeDiffcultyReq { Diffculty = 1 }), second.Try(new CSStartLeagueMazeReq { Difficulty = 2 }))
        );
        Assert.Equal(0, first.Try(new CSStartLeagueMazeReq { Difficulty = 2 }));
        second.Until<CSNotifyLeagueMazeEnter>();
        Assert.Equal(MazeSeen, second.Try(new CSJoinMazeRoomReq { CaptionRoleID = Moss }));
        Assert.Equal((2, 1), (MazeOf(world, bob).Difficulty, MazeOf(world, bob).Floor));

        // Monday: the old maze is gone, and both may go again; now with a resident, who does not have to be asked twice
        world.Server.Leagues.Of(ada.Id)!.MazeWeek -= 7;
        ada.MazeWeek -= 7;
        var there = world.Server.PlayerOf(bob.Id)!;
        lock (there.Lock)
            Features.Login.BeginDay(there);
        second.Until<CSNotifyMazeRoomDissolve>();
        Assert.Equal((0, WrongState), (first.Try(new CSJoinMazeRoomReq { CaptionRoleID = Willowlight }), Create(first, 1)));
        Assert.Equal(0, first.Try(new CSUrgeMazeRoomReq()));
        Assert.Equal(1, MazeOf(world, ada).Floor);
        Assert.Equal(MazeSeen, second.Try(new CSJoinMazeRoomReq { CaptionRoleID = Moss }));

        static int Create(Client client, int difficulty) => client.Try(new CSCreateMazeRoomReq { Diffculty = difficulty });
    }

    [Fact]
    public async Task Whoever_leaves_the_league_gets_his_prizes_by_letter_and_his_partner_goes_on_alone()
    {
        using var world = new World();
        var (first, ada) = await Join(world, "ada");
        var (second, bob) = await Join(world, "bob");
        using var one = first;
        using var two = second;
        first.Try(new CSCreateMazeRoomReq { Diffculty = 1 });
        second.Try(new CSJoinMazeRoomReq { CaptionRoleID = ada.Id });
        first.Try(new CSStartLeagueMazeReq { Difficulty = 1 });
        var maze = MazeOf(world, ada);
        maze.Cells.Find(cell => cell.IsBoss)!.State = MazeSlotStatus.Walked;
        Assert.Equal(0, first.Try(new CSLeagueLeaveReq()));
        CSNotifyLeagueMazeMapData map;
        do map = second.Until<CSNotifyLeagueMazeMapData>();
        while (map.MapData.PlayerCnt != 1);
        Assert.Equal([5266ul], ada.Letters.Keys.Where(id => id > 5000));

        // Monday: what nobody has claimed is not gone with the maze
        world.Server.Leagues.Of(bob.Id)!.MazeWeek -= 7;
        second.Try(new CSRefreshMazeRoomListReq());
        Assert.Equal([5266ul], bob.Letters.Keys.Where(id => id > 5000));
    }

    /// <summary>He asks for a prize on the new floor: he is refused, and has what the old one owed him.</summary>
    [Fact]
    public async Task The_prize_of_a_floor_that_the_partner_has_left_comes_once()
    {
        using var world = new World();
        var (first, ada) = await Join(world, "ada");
        var (second, bob) = await Join(world, "bob");
        first.Try(new CSCreateMazeRoomReq { Diffculty = 1 });
        second.Try(new CSJoinMazeRoomReq { CaptionRoleID = ada.Id });
        first.Try(new CSStartLeagueMazeReq { Difficulty = 1 });
        var (maze, partner) = (MazeOf(world, ada), MazeOf(world, ada).Of(ada.Id)!);
        Assert.Equal(Occupied, Go(second, maze.At(partner.Row, partner.Column)!));
        Assert.Equal(
            (0, 0),
            (Go(first, maze.Reach(partner).First(cell => !cell.IsBoss)), Go(first, maze.At(partner.Row, partner.Column)!))
        );
        maze.Cells.Find(cell => cell.IsBoss)!.State = MazeSlotStatus.Walked;
        Assert.Equal((0, 0), (first.Try(new CSLeagueMazeRecvBossAwardReq()), first.Try(new CSLeagueMazeEnterFloorReq())));
        long had = Owned(bob);
        Assert.Equal(WrongState, second.Try(new CSLeagueMazeRecvBossAwardReq()));
        long has = Owned(bob);
        Assert.True(has > had);
        second.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.PlayerOf(bob.Id) == null, 10000));
        world.Restart();
        using var again = await world.Enter("bob");
        Assert.Equal(has, Owned(world.RoleOf(again)));

        static long Owned(Role role) => role.Items.Values.Sum(count => (long)count) + role.Purse.Sum(money => (long)money.Value);
    }

    [Fact]
    public async Task A_pair_can_walk_to_the_last_boss_whatever_the_maze_looks_like()
    {
        using var world = new World();
        var (client, role) = await Join(world, "walker");
        using var own = client;
        client.Try(new CSCreateMazeRoomReq { Diffculty = 1 });
        client.Try(new CSLeagueMazeRoomInviteReq { InviteRoleID = Moss });
        client.Try(new CSStartLeagueMazeReq { Difficulty = 1 });
        var maze = MazeOf(world, role);
        var walker = maze.Of(role.Id)!;
        Assert.Equal(2, maze.Walkers.Count);
        Assert.Equal(NotAllowed, Go(client, maze.Cells.First(cell => cell.State == MazeSlotStatus.Fog)));
        Assert.Equal(WrongState, client.Try(new CSLeagueMazeRecvBossAwardReq()));
        uint bought = role.Diamond;
        Assert.Equal((0, 38, bought - 30), (client.Try(new CSLeagueMazeBuyStepReq()), walker.Steps, role.Diamond));

        for (int floor = 1; floor <= 3; floor++)
        {
            Assert.Equal(floor, maze.Floor);
            while (maze.Cells.Find(cell => cell.IsBoss)!.State != MazeSlotStatus.Walked)
            {
                if (walker.Offered.Length > 0)
                    Assert.Equal(
                        (NotAllowed, 0),
                        (
                            client.Try(new CSLeagueMazeSelectEventReq { EventID = 999 }),
                            client.Try(new CSLeagueMazeSelectEventReq { EventID = walker.Offered[0] })
                        )
                    );
                walker.Steps = Math.Max(walker.Steps, 5);
                int steps = walker.Steps;
                var next = maze.Reach(walker).Where(cell => cell.State == MazeSlotStatus.Active).MinBy(cell => cell.Row)!;
                Assert.Equal(0, Go(client, next));
                if (next.Event == 0)
                    Assert.InRange(walker.Steps, steps - 3, steps + 1); // the partner may have found something, too
            }
            Assert.Equal(
                (WrongState, 0, WrongState),
                (
                    client.Try(new CSLeagueMazeEnterFloorReq()),
                    client.Try(new CSLeagueMazeRecvBossAwardReq()),
                    client.Try(new CSLeagueMazeRecvBossAwardReq())
                )
            );
            Assert.Equal(floor < 3 ? 0 : WrongState, client.Try(new CSLeagueMazeEnterFloorReq()));
        }
        Assert.True(role.Held(CurrencyType.CURRENCY_LEAGUE_SCORE) >= 85);

        // all of it is there after a new start
        client.Dispose();
        world.Restart();
        using var again = await world.Enter("walker");
        Assert.Equal((3, true), (MazeOf(world, world.RoleOf(again)).Floor, MazeOf(world, world.RoleOf(again)).Of(role.Id)!.HasPrize));
    }
}
