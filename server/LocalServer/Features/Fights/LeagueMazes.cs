using LocalServer.Players;
using static ResDef.LeagueMazeEventType;
using static ResDef.LeagueMazeFuncID;

namespace LocalServer.Features;

/// <summary>
/// The league's maze: two go in together once a week, and walk as far as their
/// steps carry them. Residents wait for partners, and come when they are asked.
/// </summary>
static class LeagueMazes
{
    const int Places = 2,
        MostListed = 10,
        ResidentRooms = 3;
    const uint ShopOpen = 1800,
        Letter = 5266;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LEAGUE_MAZE);
        game.Open(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE);
        game.Entered += player =>
        {
            bool isPaid = false;
            In(player, side =>
            {
                TellRecord(player);
                if (side.Maze is not { } maze)
                {
                    player.Push(new CSNotifyMazeRoomDissolve()); // last week's is gone
                    return Refusal.None;
                }
                isPaid = StartDay(side, maze);
                TellRoom(maze, player);
                if (maze.Floor > 0)
                    player.Push(new CSNotifyLeagueMazeMapData { MapData = Map(side, maze) });
                return Refusal.None;
            });
            if (isPaid)
                player.PushChanges();
        };

        // ---- before the maze
        Rule<CSRefreshMazeRoomListReq, CSRefreshMazeRoomListRes>(game, (side, q, reply) =>
        {
            LeagueMazeRoomData[] rooms =
            [
                .. side
                    .League.Mazes.Where(room =>
                        room.Floor == 0
                        && room != side.Maze
                        && room.Walkers.Count < Places
                        && (q.Diffculty == 0 || room.Difficulty == q.Diffculty)
                    )
                    .Take(MostListed)
                    .Select(Room),
            ];
            (reply.RoomCnt, reply.RoomList) = (rooms.Length, rooms);
            return Refusal.None;
        });
        Rule<CSCreateMazeRoomReq, CSCreateMazeRoomRes>(game, (side, q, _) =>
        {
            if (!IsFree(side.Me))
                return Refusal.MazeSeen;
            if (side.Maze != null)
                return Refusal.WrongState;
            if (!Exists(side, q.Diffculty))
                return Refusal.Locked;
            var room = new Maze
            {
                Difficulty = q.Diffculty,
                Since = Clock.ThisWeek,
                Walkers = [new() { Role = side.Me.Id }],
            };
            side.League.Mazes.Add(room);
            TellRooms(side, room);
            return Refusal.None;
        });
        Rule<CSSelectMazeDiffcultyReq, CSSelectMazeDiffcultyRes>(game, (side, q, _) =>
        {
            if (side.Maze is not { Floor: 0, Walkers.Count: 1 } room || !Exists(side, q.Diffculty))
                return Refusal.NotAllowed;
            room.Difficulty = q.Diffculty;
            TellRooms(side, room);
            return Refusal.None;
        });
        Rule<CSJoinMazeRoomReq, CSJoinMazeRoomRes>(game, (side, q, _) => Join(side, side.RoomOf(q.CaptionRoleID), side.Me.Id));
        Rule<CSLeaveMazeRoomReq, CSLeaveMazeRoomRes>(game, (side, q, reply) =>
        {
            if (side.Maze is not { Floor: 0 } room)
                return Refusal.WrongState;
            Leave(side, room, side.Me.Id);
            reply.Diffculty = q.Diffculty;
            return Refusal.None;
        });
        Rule<CSDissolveMazeRoomReq, CSDissolveMazeRoomRes>(game, (side, _, _) =>
        {
            if (side.Maze is not { Floor: 0 } room || room.Leader != side.Me.Id)
                return Refusal.NotAllowed;
            foreach (var other in side.Others(room))
                other.Push(new CSNotifyMazeRoomDissolve());
            side.League.Mazes.Remove(room);
            return Refusal.None;
        });
        Rule<CSUrgeMazeRoomReq, CSUrgeMazeRoomRes>(game, (side, _, _) =>
        {
            if (side.Maze is not { Floor: 0 } room || room.Leader == side.Me.Id)
                return Refusal.WrongState;
            // residents do not have to be asked twice
            if (side.IsResident(room.Leader))
                return Begin(side, room);
            if (side.PlayerOf(room.Leader) is { } there)
                there.Push(new CSNotifyUrgeMazeRoom());
            else
            {
                room.Walkers.Reverse(); // nobody waits for a leader who has gone
                TellRooms(side, room);
            }
            return Refusal.None;
        });
        Rule<CSLeagueMazeRoomInviteReq, CSLeagueMazeRoomInviteRes>(game, (side, q, reply) =>
        {
            reply.InviteRoleID = q.InviteRoleID;
            return side.Maze is { Floor: 0 } room && room.Leader == side.Me.Id ? Invite(side, room, q.InviteRoleID) : Refusal.NotAllowed;
        });
        Rule<CSLeagueMazeRoomAcceptReq, CSLeagueMazeRoomAcceptRes>(game, (side, q, _) =>
            side.RoomOf(q.InviteRoleID) is { } room && room.Invited.Contains(side.Me.Id) ? Join(side, room, side.Me.Id) : Refusal.TooLate
        );
        Rule<CSRefuseMazeRoomReq, CSRefuseMazeRoomRes>(game, (side, q, reply) =>
        {
            reply.InviteRoleID = q.InviteRoleID;
            if (side.RoomOf(q.InviteRoleID)?.Invited.Remove(side.Me.Id) == true)
                side.PlayerOf(q.InviteRoleID)?.Push(new CSNotifyRefuseMazeRoom { InviteRoleID = side.Me.Id });
            return Refusal.None;
        });
        Rule<CSStartLeagueMazeReq, CSStartLeagueMazeRes>(game, (side, _, _) =>
            side.Maze is { Floor: 0 } room && room.Leader == side.Me.Id ? Begin(side, room) : Refusal.NotAllowed
        );

        // ---- in it
        Walk<CSLeagueMazeGoReq, CSLeagueMazeGoRes>(game, (side, maze, walker, q, reply) =>
        {
            (reply.XPoint, reply.YPoint) = (q.XPoint, q.YPoint);
            return Go(side, maze, walker, q.YPoint, q.XPoint, awards => reply.BootyAwardList = awards);
        });
        Walk<CSLeagueMazeSelectEventReq, CSLeagueMazeSelectEventRes>(game, (side, maze, walker, q, _) =>
        {
            if (q.EventID != 0 && !walker.Offered.Contains(q.EventID))
                return Refusal.NotAllowed;
            walker.Offered = [];
            if (q.EventID != 0)
                Happen(side, maze, walker, q.EventID);
            return Refusal.None;
        });
        Walk<CSLeagueMazeRecvBossAwardReq, CSLeagueMazeRecvBossAwardRes>(game, (side, maze, walker, _, reply) =>
        {
            if (!IsBeaten(maze) || walker.HasPrize)
                return Refusal.WrongState;
            walker.HasPrize = true;
            reply.Fin = (byte)(MazeFloors.Row(side.Tables, maze.Difficulty, maze.Floor + 1) == null ? 1 : 0);
            reply.BootyAwardList = Rewards.Grant(
                side.Player,
                Rewards.Of(MazeFloors.Row(side.Tables, maze.Difficulty, maze.Floor)!.BossBootyID)
            );
            return Refusal.None;
        });
        Walk<CSLeagueMazeEnterFloorReq, CSLeagueMazeEnterFloorRes>(game, (side, maze, walker, _, _) =>
        {
            if (!IsBeaten(maze) || !walker.HasPrize || MazeFloors.Row(side.Tables, maze.Difficulty, maze.Floor + 1) == null)
                return Refusal.WrongState;
            foreach (var other in maze.Walkers.Where(other => !other.HasPrize && !side.IsResident(other.Role)))
                other.Owed.Add(MazeFloors.Row(side.Tables, maze.Difficulty, maze.Floor)!.BossBootyID);
            MazeFloors.Open(maze, side.Tables, maze.Floor + 1);
            return Refusal.None;
        });
        Walk<CSLeagueMazeBuyStepReq, CSLeagueMazeBuyStepRes>(game, (side, _, walker, _, reply) =>
        {
            if (side.Me.MazeSteps >= side.Param(MAZE_BUY_STEP_MAX))
                return Refusal.NoneLeft;
            if (!Prices.Pay(side.Me, Prices.Step(side.Tables, side.Param(MAZE_BUY_STEMP_LADDER_GOODSID), side.Me.MazeSteps + 1)))
                return Refusal.NotEnough;
            side.Me.MazeSteps++;
            reply.Step = walker.Steps += side.Param(MAZE_BUY_STEP_CNT);
            return Refusal.None;
        });
        game.Rule<CSLeagueMazeClickReq, CSLeagueMazeClickRes>(
            (_, role, _, _) =>
            {
                role.HasMazeShopNews = false;
                return Refusal.None;
            },
            TellRecord
        );
    }

    // ---- the player of a request
    sealed class Side(Player player, League league)
    {
        public Player Player => player;
        public Role Me => player.Role!;
        public League League => league;
        public Tables Tables => player.Server.Tables;
        public Maze? Maze => league.Mazes.Find(maze => maze.Of(Me.Id) != null);

        public Maze? RoomOf(ulong leader) => league.Mazes.Find(maze => maze.Floor == 0 && maze.Leader == leader);

        public bool IsResident(ulong role) => player.Server.People.IsResident(role);

        public Player? PlayerOf(ulong role) => player.Server.PlayerOf(role);

        public IEnumerable<Player> Others(Maze maze) =>
            maze.Walkers.Where(one => one.Role != Me.Id).Select(one => PlayerOf(one.Role)).OfType<Player>();

        public int Param(LeagueMazeFuncID id) => (int)(Tables.Find<LeagueMazeParamConfig>((uint)id)?.FuncParam ?? 0);
    }

    static Refusal In(Player player, Func<Side, Refusal> what) =>
        !FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_LEAGUE_MAZE) ? Refusal.Locked : Leagues.Ask(player, book =>
            {
                if (book.Of(player.Role!.Id) is not { } league)
                    return Refusal.Locked;
                StartWeek(player.Server, league);
                var refusal = what(new(player, league));
                book.Save(); // also after a refusal: a prize may have been paid before
                return refusal;
            });

    static void Rule<Q, R>(Game game, Func<Side, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() => game.Rule<Q, R>((player, _, q, reply) => In(player, side => rule(side, q, reply)));

    /// <summary>Registers a rule for players inside the maze. Both partners get the changed floor before the answer.</summary>
    static void Walk<Q, R>(Game game, Func<Side, Maze, Maze.Walker, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() => Rule<Q, R>(game, (side, q, reply) =>
        {
            if (side.Maze is not { Floor: > 0 } maze || maze.Of(side.Me.Id) is not { } walker)
                return Refusal.WrongState;
            StartDay(side, maze);
            var refusal = rule(side, maze, walker, q, reply);
            if (refusal != Refusal.None)
                return refusal;
            TellRecord(side.Player);
            TellMap(side, maze);
            return Refusal.None;
        });

    static bool IsFree(Role role) => role.MazeWeek != Clock.ThisWeek;

    static bool Exists(Side side, int difficulty) => MazeFloors.Row(side.Tables, difficulty, 1) != null;

    /// <summary>Last week's mazes are gone. Some residents stand before the new one already.</summary>
    static void StartWeek(Server server, League league)
    {
        if (league.MazeWeek == Clock.ThisWeek)
            return;
        league.MazeWeek = Clock.ThisWeek;
        foreach (var maze in league.Mazes)
        foreach (var walker in maze.Walkers)
            PayOff(server, maze, walker);
        league.Mazes =
        [
            .. league
                .Members.Keys.Where(server.People.IsResident)
                .Take(ResidentRooms)
                .Select(
                    (id, i) =>
                        new Maze
                        {
                            Difficulty = i + 1,
                            Since = Clock.ThisWeek,
                            Walkers = [new() { Role = id }],
                        }
                ),
        ];
    }

    /// <summary>
    /// Daily refill of steps, and prizes that the partner has left. They are told once the leagues are free again: what follows from them
    /// takes other locks, whose holders may wait for the leagues.
    /// </summary>
    /// <returns>Whether there were any.</returns>
    static bool StartDay(Side side, Maze maze)
    {
        if (maze.Floor == 0)
            return false;
        foreach (var walker in maze.Walkers.Where(walker => walker.Day < Clock.Day))
            (walker.Steps, walker.Day) = (
                walker.Steps + (Clock.Day - walker.Day) * side.Param(LEAGUE_MAZE_FUNC_DAY_FREE_STEP_CNT_),
                Clock.Day
            );
        var own = maze.Of(side.Me.Id)!;
        if (own.Owed.Count == 0)
            return false;
        Rewards.Grant(side.Player, own.Owed.SelectMany(Rewards.Of));
        own.Owed.Clear();
        return true;
    }

    // ---- rooms
    static Refusal Join(Side side, Maze? room, ulong id)
    {
        if (id == side.Me.Id && !IsFree(side.Me))
            return Refusal.MazeSeen;
        if (room == null || room.Of(id) != null)
            return Refusal.TooLate;
        if (room.Walkers.Count >= Places)
            return Refusal.NoRoom;
        if (side.League.Mazes.Find(other => other.Of(id) != null) is { } before)
        {
            if (before.Floor > 0)
                return Refusal.WrongState;
            Leave(side, before, id);
        }
        room.Invited.Remove(id);
        room.Walkers.Add(new() { Role = id });
        TellRooms(side, room);
        return Refusal.None;
    }

    static void Leave(Side side, Maze room, ulong id)
    {
        room.Walkers.RemoveAll(one => one.Role == id);
        if (room.Walkers.Count == 0)
            side.League.Mazes.Remove(room);
        else
            TellRooms(side, room);
    }

    /// <summary>Ends the pair of a player who leaves the league. His partner goes on alone.</summary>
    public static void Forget(Server server, League league, ulong id)
    {
        if (league.Mazes.Find(maze => maze.Of(id) != null) is not { } maze)
            return;
        PayOff(server, maze, maze.Of(id)!);
        maze.Walkers.RemoveAll(one => one.Role == id);
        if (maze.Walkers.Count == 0)
            league.Mazes.Remove(maze);
        foreach (var left in maze.Walkers.Select(one => server.PlayerOf(one.Role)).OfType<Player>())
        {
            var side = new Side(left, league);
            TellRoom(maze, left);
            if (maze.Floor > 0)
                TellMap(side, maze);
        }
    }

    /// <summary>Whoever can no longer claim his prizes finds them in a letter.</summary>
    static void PayOff(Server server, Maze maze, Maze.Walker walker)
    {
        if (maze.Floor == 0 || server.Accounts.RoleById(walker.Role) is not { } role)
            return;
        if (IsBeaten(maze) && !walker.HasPrize)
            walker.Owed.Add(MazeFloors.Row(server.Tables, maze.Difficulty, maze.Floor)!.BossBootyID);
        Mail.Send(server, role, Letter, Rewards.Join(walker.Owed.SelectMany(Rewards.Of)));
    }

    static Refusal Invite(Side side, Maze room, ulong id)
    {
        if (room.Walkers.Count >= Places)
            return Refusal.NoRoom;
        ulong[] asked = id != 0 ? [id] : [.. side.League.Members.Keys.Where(other => other != side.Me.Id)];
        int heard = 0;
        foreach (ulong other in asked.Where(side.League.Members.ContainsKey))
            if (side.PlayerOf(other) is { Role: { } role } there && IsFree(role))
            {
                room.Invited.Add(other);
                there.Push(new CSNotifyLeagueMazeRoomInvite { InviteRoleID = side.Me.Id, Diffculty = room.Difficulty });
                heard++;
            }
        // residents come at once, unless a player may still want to
        if (heard > 0)
            return Refusal.None;
        if (asked.Where(side.IsResident).Any(resident => Join(side, room, resident) == Refusal.None))
            return Refusal.None;
        return Refusal.NobodyFree;
    }

    static Refusal Begin(Side side, Maze room)
    {
        if (!IsFree(side.Me))
            return Refusal.MazeSeen;
        foreach (var walker in room.Walkers)
        {
            (walker.Steps, walker.Day) = (side.Param(MAZE_INIT_STEP_CNT), Clock.Day);
            if (!side.IsResident(walker.Role) && side.Player.Server.Accounts.RoleById(walker.Role) is { } role)
            {
                // at once, however busy he is: he may walk with his next step
                (role.MazeWeek, role.MazeSteps, role.MazeShopEnd) = (Clock.ThisWeek, 0, 0);
                side.Player.Server.Keep(role);
            }
        }
        MazeFloors.Open(room, side.Tables, 1);
        TellMap(side, room);
        foreach (var player in (Player[])[side.Player, .. side.Others(room)])
        {
            TellRecord(player);
            player.Push(new CSNotifyLeagueMazeEnter());
        }
        return Refusal.None;
    }

    // ---- steps
    static bool IsBeaten(Maze maze) => maze.Cells.Find(cell => cell.IsBoss)!.State == MazeSlotStatus.Walked;

    static LeagueMazeEventConfig? EventRow(Tables tables, int id) => tables.Find<LeagueMazeEventConfig>(id);

    static Refusal Go(Side side, Maze maze, Maze.Walker walker, int row, int column, Action<CSBootyAwardList> give)
    {
        if (maze.At(row, column) is not { } cell || cell.State == MazeSlotStatus.Fog || !maze.Reach(walker).Contains(cell))
            return Refusal.NotAllowed;
        if (maze.Walkers.Exists(one => one != walker && one.Row == row && one.Column == column))
            return Refusal.Occupied;
        if (cell.State == MazeSlotStatus.Walked)
        {
            if (cell.IsBoss)
                return Refusal.NotAllowed;
            (walker.Row, walker.Column) = (cell.Row, cell.Column);
            return Refusal.None;
        }
        if (walker.Steps < 1)
            return Refusal.NotEnough;
        int gives = Step(side, maze, walker, cell);
        if (gives != 0)
            give(Rewards.Grant(side.Player, Rewards.Of(gives)));
        foreach (var other in maze.Walkers.Where(other => side.IsResident(other.Role) && other.Steps > 0))
            Accompany(side, maze, other);
        return Refusal.None;
    }

    /// <summary>One step onto a new cell, or a fight with its monster.</summary>
    /// <returns>The item found; 0: none.</returns>
    static int Step(Side side, Maze maze, Maze.Walker walker, Maze.Cell cell)
    {
        walker.Steps--;
        var what = EventRow(side.Tables, cell.Event);
        var type = (LeagueMazeEventType)(what?.EventType ?? 0);
        if (type is LEAGUE_MAZE_EVENT_MONSTER or LEAGUE_MAZE_EVENT_BOSS)
        {
            // a lost fight wears the monster down
            int power = Power(side, maze, walker);
            if (power < cell.Param)
            {
                cell.Param -= power;
                return 0;
            }
            cell.Param = 0;
        }
        cell.State = MazeSlotStatus.Walked;
        maze.Reveal(cell);
        if (!cell.IsBoss)
            (walker.Row, walker.Column) = (cell.Row, cell.Column);
        if (what == null)
            return 0;
        if (type != LEAGUE_MAZE_EVENT_RAND)
            maze.Note(walker.Role, cell.Event);
        switch (type)
        {
            case LEAGUE_MAZE_EVENT_MONSTER:
                return side.Tables.Find<LeagueMazeMonsterRewardConfig>(maze.Difficulty, maze.Floor)?.BootyID ?? 0;
            case LEAGUE_MAZE_EVENT_GET:
                return (int)what.Param[1];
            case LEAGUE_MAZE_EVENT_RAND:
                Happen(side, maze, walker, cell.Param);
                break;
            case LEAGUE_MAZE_EVENT_RAND_THREE:
                walker.Offered = MazeFloors.Choices(side.Tables);
                break;
            case LEAGUE_MAZE_DISCOUNT_SHOP:
                (side.Me.MazeShopEnd, side.Me.HasMazeShopNews) = (Clock.Now + ShopOpen, true);
                break;
            default:
                Happen(side, maze, walker, cell.Event, noted: true);
                break;
        }
        return 0;
    }

    /// <summary>What makes them stronger or weaker stays; steps come and go at once.</summary>
    static void Happen(Side side, Maze maze, Maze.Walker walker, int id, bool noted = false)
    {
        if (EventRow(side.Tables, id) is not { } what)
            return;
        if (!noted)
            maze.Note(walker.Role, id);
        if ((LeagueMazeEventType)what.EventType != LEAGUE_MAZE_STEP)
        {
            walker.Events[id] = walker.Events.GetValueOrDefault(id) + 1;
            return;
        }
        foreach (var one in what.Param[2] == 1 ? [walker] : maze.Walkers)
            one.Steps = Math.Max(0, one.Steps + (what.Param[0] == 1 ? 1 : -1) * (int)what.Param[1]);
    }

    /// <summary>Turn of a resident partner: he explores and wears monsters down, and leaves items to the player.</summary>
    static void Accompany(Side side, Maze maze, Maze.Walker resident)
    {
        static int Wish(LeagueMazeEventType type) =>
            type switch
            {
                LEAGUE_MAZE_EVENT_MONSTER => 0,
                0 => 1,
                LEAGUE_MAZE_EVENT_FIGHT_RATE or LEAGUE_MAZE_EVENT_FIGHT_FIX or LEAGUE_MAZE_STEP => 2,
                LEAGUE_MAZE_EVENT_BOSS => 3,
                _ => int.MaxValue,
            };
        var next = maze.Reach(resident)
            .Where(cell => cell.State == MazeSlotStatus.Active)
            .Select(cell => (Cell: cell, Wish: Wish((LeagueMazeEventType)(EventRow(side.Tables, cell.Event)?.EventType ?? 0))))
            .Where(one => one.Wish != int.MaxValue)
            .OrderBy(one => one.Wish)
            .ThenBy(one => Math.Abs(one.Cell.Row - resident.Row) + Math.Abs(one.Cell.Column - resident.Column))
            .FirstOrDefault();
        if (next.Cell != null)
            Step(side, maze, resident, next.Cell);
    }

    /// <summary>Power of a side. Residents are scaled to their partner.</summary>
    static int Power(Side side, Maze maze, Maze.Walker walker)
    {
        const double resident = 0.7;
        ulong OwnPower(ulong id) => side.Player.Server.People.Seen(id) is { } role ? new Attributes(role, side.Tables).Fight : 0;
        double power = side.IsResident(walker.Role) ? resident * OwnPower(side.Me.Id) : OwnPower(walker.Role);
        double rate = 0,
            more = 0;
        foreach (var one in maze.Walkers)
        foreach (var (id, count) in one.Events)
            if (EventRow(side.Tables, id) is { } what && (one == walker || what.Param[2] != 1))
            {
                double value = (what.Param[0] == 1 ? 1 : -1) * what.Param[1] * count;
                if ((LeagueMazeEventType)what.EventType == LEAGUE_MAZE_EVENT_FIGHT_RATE)
                    rate += value;
                else
                    more += value;
            }
        return (int)Math.Clamp(power * (1 + rate / 100) + more, 1, int.MaxValue);
    }

    // ---- as the client hears of it
    static LeagueMazeRoomData Room(Maze room) =>
        new() { Diffculty = room.Difficulty, RoleList = [.. room.Walkers.Select(one => one.Role)] };

    static void TellRoom(Maze room, Player to) => to.Push(new CSNotifyMazeRoomData { RoomData = Room(room) });

    static void TellRooms(Side side, Maze room)
    {
        foreach (var walker in room.Walkers)
            if (side.PlayerOf(walker.Role) is { } there)
                TellRoom(room, there);
    }

    public static void TellRecord(Player player)
    {
        if (player.Role is not { } role)
            return; // a partner who has just gone
        player.Push(
            new CSNotifyLeagueMazeRoleData
            {
                Join = (byte)(IsFree(role) ? 0 : 1),
                BuyStepCnt = IsFree(role) ? 0 : role.MazeSteps,
                ShopEndTime = role.MazeShopEnd > Clock.Now ? role.MazeShopEnd : 0,
                ShopDiscount = (int)(player.Server.Tables.Find<LeagueMazeParamConfig>((uint)SALE_STORE_NUM)?.FuncParam ?? 0),
                Click = (byte)(role.HasMazeShopNews ? 1 : 0),
            }
        );
    }

    static void TellMap(Side side, Maze maze)
    {
        var map = new CSNotifyLeagueMazeMapData { MapData = Map(side, maze) };
        foreach (var walker in maze.Walkers)
            side.PlayerOf(walker.Role)?.Push(map);
    }

    static LeagueMazeMapEntry Map(Side side, Maze maze)
    {
        LeagueMazePlayerEntry[] walkers =
        [
            .. maze.Walkers.Select(one =>
            {
                LeagueMazeEventEntry[] events =
                [
                    .. one.Events.Select(held => new LeagueMazeEventEntry { EventID = held.Key, Count = held.Value }).Take(20),
                ];
                return new LeagueMazePlayerEntry
                {
                    RoleID = one.Role,
                    XPoint = one.Column,
                    YPoint = one.Row,
                    Fight = (uint)Power(side, maze, one),
                    Step = (uint)one.Steps,
                    RecvBossAward = (byte)(one.HasPrize ? 1 : 0),
                    EventList = events,
                    RandEventList = [.. one.Offered],
                };
            }),
        ];
        // hidden cells must not reach the client
        LeagueMazePointEntry[] cells =
        [
            .. maze.Cells.Select(cell => new LeagueMazePointEntry
            {
                XPoint = cell.Column,
                YPoint = cell.Row,
                Status = (byte)cell.State,
                EventID = cell.State == MazeSlotStatus.Fog && !cell.IsBoss ? 0 : cell.Event,
                Param = cell.State == MazeSlotStatus.Fog ? 0 : cell.Param,
            }),
        ];
        LeagueMazeLogEntry[] log =
        [
            .. maze.Log.Select(line => new LeagueMazeLogEntry
            {
                Time = line.Time,
                RoleID = line.Role,
                EventID = line.Event,
            }),
        ];
        return new()
        {
            Diffculty = (uint)maze.Difficulty,
            Floor = (uint)maze.Floor,
            PlayerList = walkers,
            GridList = cells,
            LogList = log,
        };
    }
}
