using LocalServer.Players;
using static ResDef.FuncType;

namespace LocalServer.Features;

/// <summary>
/// Goods lie on the land of every role. Pets pull them home; neighbours send theirs and pull the other way, and the stronger side wins.
/// The neighbours are residents, and whoever else is visited: what lies on their land is drawn for each role alone.
/// </summary>
static class Territory
{
    const int Places = 5,
        NeighboursAtOnce = 4,
        RaidsAtOnce = 4,
        MostNews = 10,
        FirstFreshStep = 1,
        TimeBetweenThieves = 5400;
    const string Moves = "land moves",
        Refreshes = "land goods";

    public static void Register(Game game)
    {
        game.Open(FUNC_TYPE_TERRITORY);
        game.OweDay((player, day) => IsOpen(player) ? Tasks(player).Select(task => Claim(player.Role!, task, day)) : []);
        game.Entered += player =>
        {
            if (IsOpen(player))
                Tell(player);
        };
        game.Changed += player =>
        {
            if (!IsOpen(player))
                return;
            bool news = player.Role!.Land.Goods.Count == 0 || player.Role.Land.Hauls.Any(haul => HasLost(player, haul));
            foreach (var task in Tasks(player))
                news |= player.Role.HasNews($"land task {task.TaskID}", Progress(player.Role, task));
            if (news)
                Tell(player);
        };
        game.On<CSTerritoryGetVisitReq>(
            (player, _, _) =>
            {
                if (player.Role == null || !IsOpen(player))
                    return;
                Tell(player);
                player.Save();
            }
        );
        var rules = new Growth(game, FUNC_TYPE_TERRITORY, Tell);
        rules.On<CSTerritoryMoveSupplyReq, CSTerritoryMoveSupplyRes>(
            (tables, role, q, _) =>
                Send(tables, role, role.Land.Goods.Find(one => one.Index == q.Index), [.. q.PetList.Take(q.PetCnt)], up: false)
        );
        rules.On<CSTerritoryRobSupplyReq, CSTerritoryRobSupplyRes>(
            (tables, role, q, _) =>
                Send(
                    tables,
                    role,
                    role.Land.Neighbours.Find(one => one.Id == q.RoleID)?.Goods.Find(one => one.Index == q.Index),
                    [.. q.PetList.Take(q.PetCnt)],
                    up: true
                )
        );
        rules.On<CSTerritoryRefreshSupplyReq, CSTerritoryRefreshSupplyRes>(
            (tables, role, _, _) =>
            {
                if (role.Land.Goods.Count > 0 && !role.Land.Goods.Exists(s_isLeftAlone))
                    return Refusal.WrongState;
                if (
                    !Prices.Pay(
                        role,
                        Prices.Step(tables, Value(tables, TerritoryParam.PriceID), role.Counts.Today(Refreshes) + FirstFreshStep)
                    )
                )
                    return Refusal.NotEnough;
                role.Counts.Add(Refreshes);
                role.Land.Goods.RemoveAll(s_isLeftAlone);
                Fill(tables, role.Land.Level, role.Land.Goods, Way(tables));
                return Refusal.None;
            }
        );
        rules.On<CSTerritoryRefreshVisitReq, CSTerritoryRefreshVisitRes>(
            (tables, role, _, _) => role.Land.MetAt + Value(tables, TerritoryParam.VisitPause) > Clock.Now ? Refusal.NotAllowed : Meet(role)
        );
        rules.On<CSTerritoryLeaveVisitReq, CSTerritoryLeaveVisitRes>(
            (_, role, _, _) =>
            {
                role.Land.Visits = 0;
                return Refusal.None;
            }
        );
        game.Rule<CSTerritoryVisitReq, CSTerritoryVisitRes>(
            (player, role, q, reply) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                if (q.RoleID == role.Id || player.Server.People.Find(q.RoleID) == null)
                    return Refusal.NobodyFound;
                var neighbour = role.Land.Neighbours.Find(one => one.Id == q.RoleID) ?? Welcome(player.Server.Tables, role.Land, q.RoleID);
                role.Land.Visits = neighbour.Id;
                role.Did(Deed.VisitNeighbour);
                (reply.RoleID, reply.RoleData, reply.SupplyData) = (
                    neighbour.Id,
                    Show(player, neighbour.Id),
                    Shown(player, neighbour.Goods, up: true)
                );
                return Refusal.None;
            }
        );
        rules.On<CSTerritorySupplyAwardReq, CSTerritorySupplyAwardRes>(Collect);
        game.Claim<CSTerritoryTaskAwardReq, CSTerritoryTaskAwardRes>(
            (player, q) =>
                IsOpen(player) ? Tasks(player).Where(task => task.TaskID == q.TaskID).Select(task => Claim(player.Role!, task)) : [],
            Tell
        );
    }

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, FUNC_TYPE_TERRITORY);

    static int Value(Tables tables, TerritoryParam param) => (int)(tables.Find<TerritoryParamConfig>((int)param)?.FuncVal ?? 0);

    static int Way(Tables tables) => Value(tables, TerritoryParam.Way);

    static TerritoryBaseConfig? Row(Tables tables, uint level) => tables.Find<TerritoryBaseConfig>(level);

    static TerritorySupplyBaseConfig? Goods(Tables tables, uint id) => tables.Find<TerritorySupplyBaseConfig>(id);

    // ---- what lies where
    static readonly Predicate<Haul> s_isLeftAlone = haul => haul is { Pets.Count: 0, Rival: 0 };

    /// <summary>On the way one of its pets has been fed to another.</summary>
    static bool HasLost(Player player, Haul haul) =>
        haul.Pets.Exists(gid => player.Role!.PetOf(gid) == null)
        && At(haul, Way(player.Server.Tables)) is var at
        && at > 0
        && at < Way(player.Server.Tables);

    /// <summary>Each free place gets something, better things on better land.</summary>
    static void Fill(Tables tables, uint level, List<Haul> goods, int way)
    {
        if (Row(tables, level) is not { } land)
            return;
        for (byte place = 1; place <= Places; place++)
        {
            if (goods.Exists(one => one.Index == place))
                continue;
            var drawn = Lot.Draw([.. tables.Rows<TerritorySupplyBaseConfig>()], row =>
                land.SupplyLvWeight[Math.Min(row.Level, (uint)land.SupplyLvWeight.Length) - 1]
            );
            goods.Add(
                new()
                {
                    Index = place,
                    Id = drawn.SupplyID,
                    From = way / 2,
                }
            );
        }
        goods.Sort((a, b) => a.Index - b.Index);
    }

    /// <summary>Other residents; those where his pets are still at work stay.</summary>
    static Refusal Meet(Role role)
    {
        role.Land.MetAt = Clock.Now;
        role.Land.Neighbours.RemoveAll(one => one.Goods.TrueForAll(haul => haul.Pets.Count == 0));
        return Refusal.None;
    }

    /// <summary>Adds a visited player to the neighbours, in place of one without a running contest.</summary>
    static Neighbour Welcome(Tables tables, Land land, ulong who)
    {
        if (
            land.Neighbours.Count >= NeighboursAtOnce
            && land.Neighbours.Find(one => one.Goods.TrueForAll(haul => haul.Pets.Count == 0)) is { } idle
        )
            land.Neighbours.Remove(idle);
        var neighbour = new Neighbour { Id = who };
        Fill(tables, land.Level, neighbour.Goods, Way(tables));
        foreach (var haul in neighbour.Goods)
            Guard(haul, who, land.Level);
        land.Neighbours.Add(neighbour);
        return neighbour;
    }

    static void Settle(Player player)
    {
        var (role, tables, land) = (player.Role!, player.Server.Tables, player.Role!.Land);
        int way = Way(tables);
        foreach (var haul in land.Hauls.Where(haul => HasLost(player, haul)))
            Turn(tables, role, haul, up: !land.Goods.Contains(haul), () => haul.Pets.RemoveAll(gid => role.PetOf(gid) == null));
        foreach (var haul in land.Goods.ToArray())
        {
            if (haul.Speed <= 0 || At(haul, way) < way)
                continue;
            land.Goods.Remove(haul);
            Note(land, LandEvent.Taken, haul);
        }
        // lost contests at neighbours end without goods
        foreach (var neighbour in land.Neighbours)
            neighbour.Goods.RemoveAll(haul => haul.Speed < 0 && At(haul, way) <= 0);
        if (land.Goods.Count < Places && !land.Goods.Exists(haul => haul.Speed < 0 && At(haul, way) <= 0))
            Fill(tables, land.Level, land.Goods, way);
        Role[] residents = [.. player.Server.People.All.Where(one => player.Server.People.IsResident(one.Id))];
        while (
            land.Neighbours.Count < NeighboursAtOnce
            && residents.Where(one => land.Neighbours.TrueForAll(known => known.Id != one.Id)).ToList() is { Count: > 0 } strangers
        )
            Welcome(tables, land, Lot.Draw(strangers, _ => 1).Id);
        if (land.ThiefAt == 0)
            land.ThiefAt = Clock.Now + TimeBetweenThieves;
        if (
            land.ThiefAt > Clock.Now
            || land.Goods.Find(haul => haul.Rival == 0 && (haul.Speed == 0 || At(haul, way) > 0)) is not { } wanted
        )
            return;
        land.ThiefAt = Clock.Now + TimeBetweenThieves;
        Turn(tables, role, wanted, up: false, () => Guard(wanted, Lot.Draw([.. residents], _ => 1).Id, land.Level));
        Note(land, LandEvent.Thief, wanted);
    }

    /// <summary>A resident's pet is as good as the land.</summary>
    static void Guard(Haul haul, ulong who, uint level) =>
        (haul.Rival, haul.RivalPet, haul.RivalQuality) = (who, (uint)(who % 10) + 1, (byte)Math.Clamp(1 + level / 3, 1, 4));

    static void Note(Land land, LandEvent kind, Haul haul)
    {
        land.News.Insert(0, new(Clock.Now, kind, haul.Id, haul.Rival));
        if (land.News.Count > MostNews)
            land.News.RemoveAt(MostNews);
    }

    // ---- the tug of war
    static int At(Haul haul, int way) =>
        (int)Math.Clamp(haul.From + haul.Speed * (long)(Clock.Now - Math.Min(haul.Since, Clock.Now)), 0, way);

    static int Pull(Tables tables, uint pet, byte quality, bool varied) =>
        tables.Rows<TerritoryPetConfig>().FirstOrDefault(row => row.PetID == pet && row.Quality == quality) is { } row
            ? (int)(varied ? row.VariedSpeed : row.Speed)
            : 0;

    /// <summary>Something changes beside it: from where it is now it goes on at another pace.</summary>
    static void Turn(Tables tables, Role role, Haul haul, bool up, Action change)
    {
        (haul.From, haul.Since) = (At(haul, Way(tables)), Clock.Now);
        change();
        int own = haul.Pets.Select(role.PetOf).OfType<Pet>().Sum(pet => Pull(tables, pet.Id, pet.Quality, pet.IsVaried)),
            rival = haul.Rival == 0 ? 0 : Pull(tables, haul.RivalPet, haul.RivalQuality, false);
        // a guard counts only against a rival
        double pull = up ? own - rival : rival - own;
        if (up && own == 0)
            pull = 0;
        haul.Speed = pull == 0 ? 0 : Math.Sign(pull) * Math.Max(1, (int)(Math.Abs(pull) * (Goods(tables, haul.Id)?.SpeedCoefficient ?? 1)));
    }

    static Refusal Send(Tables tables, Role role, Haul? haul, uint[] pets, bool up)
    {
        int way = Way(tables);
        if (haul == null || Goods(tables, haul.Id) is not { } goods || haul.Speed != 0 && (At(haul, way) <= 0 || At(haul, way) >= way))
            return Refusal.WrongState;
        if (
            pets.Distinct().Count() != pets.Length
            || pets.Any(gid => role.PetOf(gid) == null || role.Land.Hauls.Any(other => other != haul && other.Pets.Contains(gid)))
        )
            return Refusal.NotAllowed;
        if (
            pets.Length > goods.PetNumLimit
            || role.Land.Hauls.Where(other => other != haul).Sum(other => other.Pets.Count) + pets.Length
                > Row(tables, role.Land.Level)?.PetLimit
        )
            return Refusal.NoneLeft;
        if (up && haul.Pets.Count == 0 && role.Land.Neighbours.Sum(one => one.Goods.Count(other => other.Pets.Count > 0)) >= RaidsAtOnce)
            return Refusal.NoneLeft;
        if (pets.Length > 0)
        {
            if (
                role.Counts.Today(Moves)
                >= Value(tables, TerritoryParam.Moves) + role.MoreOf(PrivilegeType.PRIVILEGE_ADD_TERRITORY_MOVE_CNT)
            )
                return Refusal.NoneLeft;
            role.Counts.Add(Moves);
        }
        Turn(tables, role, haul, up, () => haul.Pets = [.. pets]);
        return Refusal.None;
    }

    static Refusal Collect(Tables tables, Role role, CSTerritorySupplyAwardReq q, CSTerritorySupplyAwardRes reply)
    {
        int way = Way(tables);
        var (land, home, taken) = (
            role.Land,
            role.Land.Goods.FindAll(haul => haul.Speed < 0 && At(haul, way) <= 0),
            role.Land.Neighbours.SelectMany(one => one.Goods).Where(haul => haul.Speed > 0 && At(haul, way) >= way).ToList()
        );
        List<Haul> all = [.. home, .. taken];
        if (all.Count == 0)
            return Refusal.NotAllowed;
        if (home.Count > 0)
            role.Did(Deed.BringHome, home.Count);
        if (taken.Count > 0)
            role.Did(Deed.TakeFromNeighbour, taken.Count);
        land.Goods.RemoveAll(home.Contains);
        foreach (var neighbour in land.Neighbours)
            neighbour.Goods.RemoveAll(taken.Contains);
        var gains = Rewards.Join(all.SelectMany(haul => Rewards.Of((int)(Goods(tables, haul.Id)?.BootyID ?? 0))));
        Rewards.Give(role, tables, gains);
        reply.BootyAwardList = Rewards.List(gains);
        land.Exp += (uint)all.Sum(haul => Goods(tables, haul.Id)?.Exp ?? 0);
        while (Row(tables, land.Level) is { NeedExp: > 0 } row && land.Exp >= row.NeedExp && Row(tables, land.Level + 1) != null)
            (land.Exp, land.Level) = (land.Exp - row.NeedExp, land.Level + 1);
        return Refusal.None;
    }

    // ---- what they want to see done
    static IEnumerable<TerritoryTaskConfig> Tasks(Player player) => player.Server.Tables.Rows<TerritoryTaskConfig>();

    static long Progress(Role role, TerritoryTaskConfig task, int? day = null) =>
        Math.Min(role.Done((Deed)task.Behavior.Type, task.Behavior.Param[0], day ?? Clock.Day), task.MaxProgress);

    static Claim Claim(Role role, TerritoryTaskConfig task, int? day = null) =>
        new($"land task {task.TaskID}", Progress(role, task, day) >= task.MaxProgress, Rewards.Of((int)task.BootyID), IsDaily: true);

    // ---- telling
    static CSRoleTerritoryShowData Show(Player player, ulong id) =>
        player.Server.People.Find(id) is { } who
            ? new()
            {
                RoleName = who.Name,
                Head = (ushort)who.Portrait,
                HeadFrame = (int)who.Frame,
                BodyType = who.BodyType,
            }
            : new();

    static CSTerritorySupplyData Shown(Player player, List<Haul> goods, bool up)
    {
        CSTerritorySupplyEntry[] all = [.. goods.Select(haul => Entry(player, haul, up))];
        return new() { SupplyList = all };
    }

    /// <param name="up">His pets pull upwards: it lies at a neighbour's.</param>
    static CSTerritorySupplyEntry Entry(Player player, Haul haul, bool up)
    {
        var (role, way) = (player.Role!, Way(player.Server.Tables));
        CSTerritorySupplyPetEntry[] own =
        [
            .. haul
                .Pets.Select(role.PetOf)
                .OfType<Pet>()
                .Select(pet => new CSTerritorySupplyPetEntry
                {
                    PetID = pet.Id,
                    Quality = pet.Quality,
                    Prefix = pet.Prefix,
                    IsVaried = (byte)(pet.IsVaried ? 1 : 0),
                }),
        ];
        CSTerritorySupplyPetEntry[] rival =
            haul.Rival == 0 || up && own.Length == 0
                ? []
                :
                [
                    new()
                    {
                        PetID = haul.RivalPet,
                        Quality = haul.RivalQuality,
                        Prefix = 1,
                    },
                ];
        var (below, above) = up ? (rival, own) : (own, rival);
        int left = haul.Speed < 0 ? haul.From : way - haul.From;
        bool arrived = haul.Speed != 0 && At(haul, way) == (haul.Speed < 0 ? 0 : way);
        return new()
        {
            Index = haul.Index,
            SupplyID = haul.Id,
            State = (byte)(
                haul.Speed == 0 ? TerritorySupplyState.Waits
                : arrived ? TerritorySupplyState.Arrived
                : TerritorySupplyState.Moves
            ),
            StartPos = haul.From,
            Speed = haul.Speed,
            StartTime = haul.Speed == 0 ? 0 : haul.Since,
            FinTime = haul.Speed == 0 ? 0 : haul.Since + (uint)((left + Math.Abs(haul.Speed) - 1) / Math.Abs(haul.Speed)),
            RobRoleID = (up, own.Length) switch
            {
                (false, _) => haul.Rival,
                (true, 0) => 0,
                _ => role.Id,
            },
            RobRoleData = up ? Show(player, role.Id) : Show(player, haul.Rival),
            MyPetList = below,
            RobPetList = above,
        };
    }

    static void Tell(Player player)
    {
        Settle(player);
        var (role, land) = (player.Role!, player.Role!.Land);
        IEnumerable<CSTerritoryPetEntry> Out(IEnumerable<Haul> goods, ulong whose) =>
            goods.SelectMany(haul =>
                haul.Pets.Select(role.PetOf)
                    .OfType<Pet>()
                    .Select(pet => new CSTerritoryPetEntry
                    {
                        PetGID = pet.Gid,
                        PetID = pet.Id,
                        Quality = pet.Quality,
                        Prefix = pet.Prefix,
                        IsVaried = (byte)(pet.IsVaried ? 1 : 0),
                        RoleID = whose,
                        Index = haul.Index,
                    })
            );
        CSTerritoryPetEntry[] pets = [.. Out(land.Goods, 0), .. land.Neighbours.SelectMany(one => Out(one.Goods, one.Id))];
        CSTerritoryLogEntry[] news =
        [
            .. land.News.Select(one => new CSTerritoryLogEntry
            {
                RecordTime = one.At,
                Type = (int)(one.Kind == LandEvent.Taken ? TerritoryLogType.Taken : TerritoryLogType.Thief),
                SupplyID = one.Goods,
                RobRoleID = one.Who,
                RobRoleData = Show(player, one.Who),
            }),
        ];
        CSTerritoryVisitEntry[] visits =
        [
            .. land.Neighbours.Select(one => new CSTerritoryVisitEntry
            {
                RoleID = one.Id,
                RoleData = Show(player, one.Id),
                SupplyList =
                [
                    .. one.Goods.Select(haul => new CSTerritoryVisitSupplyEntry
                    {
                        State = (byte)(haul.Speed == 0 ? TerritorySupplyState.Waits : TerritorySupplyState.Moves),
                        SupplyID = haul.Id,
                        MyPetCnt = 1,
                        RobPetCnt = haul.Pets.Count,
                    }),
                ],
            }),
        ];
        CSTerritoryDailyTaskEntry[] tasks =
        [
            .. Tasks(player)
                .Select(task => new CSTerritoryDailyTaskEntry
                {
                    TaskID = (int)task.TaskID,
                    Progress = (int)Progress(role, task),
                    CompleteTime = Claim(role, task).IsReached ? (int)Clock.Now : 0,
                    IsGetAward = (byte)(Claim(role, task).IsTaken(role.Counts) ? 1 : 0),
                }),
        ];
        int way = Way(player.Server.Tables);
        CSTerritoryRobEntry[] robs =
        [
            .. land
                .Neighbours.SelectMany(one =>
                    one.Goods.Where(haul => haul.Pets.Count > 0)
                        .Select(haul => new CSTerritoryRobEntry
                        {
                            RoleID = one.Id,
                            RoleData = Show(player, one.Id),
                            Supply = Entry(player, haul, up: true),
                            IsFin = (byte)(haul.Speed > 0 && At(haul, way) >= way ? 1 : 0),
                        })
                )
                .Take(RaidsAtOnce),
        ];
        player.Push(
            new CSNotifyTerritoryData
            {
                Level = land.Level,
                Exp = land.Exp,
                MoveCnt = (uint)role.Counts.Today(Moves),
                RefreshCnt = (uint)role.Counts.Today(Refreshes),
                LastRefreshVisitTime = land.MetAt,
                HaveSupplyData = 1,
                SupplyData = Shown(player, land.Goods, up: false),
                HavePetData = 1,
                PetData = new() { PetList = pets },
                HaveLogData = 1,
                LogData = new() { LogList = news },
                HaveVisitData = 1,
                VisitData = new() { VisitList = visits },
                HaveTaskData = 1,
                TaskData = new() { TaskList = tasks },
                HaveRobData = 1,
                RobData = new() { RobList = robs },
            }
        );
        if (land.Neighbours.Find(one => one.Id == land.Visits) is { } visited)
            player.Push(
                new CSNotifyTerritorySupplyData
                {
                    RoleID = visited.Id,
                    RoleData = Show(player, visited.Id),
                    SupplyData = Shown(player, visited.Goods, up: true),
                }
            );
    }
}
