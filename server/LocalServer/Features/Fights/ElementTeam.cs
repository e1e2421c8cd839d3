using LocalServer.Players;
using static ResDef.ElementTeamParam;

namespace LocalServer.Features;

/// <summary>
/// Four towers, one a day, climbed by two. Each floor is harder than
/// the one below, and whoever has been far begins not far below that.
/// </summary>
static class ElementTeam
{
    const string Battles = "tower battles",
        Bought = "tower battles bought",
        Pairs = "tower pairs",
        LastDay = "tower day",
        Known = "spirit tower";
    const uint Letter = 5243;

    /// <summary>Who came farthest in a tower, and with whom.</summary>
    public sealed record Pair(int Floor, ulong[] Roles);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ELEMENT_TEAM);
        game.Open(ActivityType.ACTIVITY_TYPE_ELEMENT_TEAM);
        game.TeamGoals[ChapterType.CHAPTER_TYPE_ELEMENT_TEAM] = (role, server, goal) =>
            IsOpen(role, server) && Today(server.Tables).ChapterID == goal.ChapterID && Left(role, server.Tables) > 0;
        game.Modes[ChapterType.CHAPTER_TYPE_ELEMENT_TEAM] = new(
            player =>
            {
                if (!IsOpen(player.Role!, player.Server))
                    return Refusal.NotRunning;
                if (Left(player.Role!, player.Server.Tables) > 0)
                    return Refusal.None;
                return Refusal.NoneLeft;
            },
            Begin
        )
        {
            Offers = (tables, run) => new(LevelEventType.LevelEventElementTeamQuickSkill, Param(tables, ReRandPriceID), run.First),
            End = (player, run, _) =>
            {
                Tell(player);
                int floor = run.StagesWon,
                    tower = Of(player.Server.Tables, run.Chapter)!.TowerID;
                return
                    floor > run.First
                    && player
                        .Server.Tables.Rows<ElementTeamFloorAwardConfig>()
                        .FirstOrDefault(row => row.TowerID == tower && row.MinFloor <= floor && floor <= row.MaxFloor)
                        is { } row
                    ? Rewards.Of(row.BootyID)
                    : [];
            },
        };
        for (int i = 0; i < 4; i++)
        {
            int tower = i + 1;
            game.Ranks[CSRankIDCommonList.RANKID_PLAYER_SKY_TOWER + i] = (role, tables, day) =>
                Row(tables, tower) is { } row && Best(role, row, day) is > 0 and var floor
                    ? new([floor], (uint)role.Counts.Ever(WonAt(row)))
                    : null;
            game.Unpaid[CSRankIDCommonList.RANKID_PLAYER_SKY_TOWER + i] = (role, tables) =>
                Unpaid(role) is not 0 and var day && On(tables, day).TowerID == tower ? day : 0;
        }
        game.Entered += player =>
        {
            Pay(player);
            Tell(player);
        };
        game.Answered += player =>
        {
            if (player.Role is not { } role)
                return;
            if (role.HasNews(Known, News(player)))
                Tell(player);
            Rise(player, role);
        };
        game.Rule<CSBuyElementTeamBattleCountReq, CSBuyElementTeamBattleCountRes>(
            (player, role, _, _) =>
                !IsOpen(role, player.Server)
                    ? Refusal.NotRunning
                    : Prices.Buy(
                        role,
                        player.Server.Tables,
                        Param(player.Server.Tables, BattlePriceID),
                        Bought,
                        Param(player.Server.Tables, MostBattlesBought)
                    ),
            Tell
        );
        game.Rule<CSElementTeamReRandSkillReq, CSElementTeamReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSElementTeamConfirmSkillReq, CSElementTeamConfirmSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Take(player, role, q.EventGID, skills => (reply.SkillCount, reply.SkillList) = (skills.Length, [.. skills]))
        );
        game.Rule<CSElementTeamRestartReq, CSElementTeamRestartRes>(
            (player, role, q, _) =>
            {
                if (
                    role.Run is not { IsAntechamber: true } run
                    || run.Events.Find(offer => offer.Gid == q.EventGID) is not { Taken: false }
                )
                    return Refusal.WrongState;
                if (run.Party?.IsLedBy(player) == false)
                    return Refusal.NotAllowed;
                GoDown(run);
                run.Party?.ForOthers(player, (partner, theirs) =>
                {
                    if (!theirs.IsAntechamber)
                        return;
                    GoDown(theirs);
                    partner.Push(new CSElementTeamRestartRes());
                });
                return Refusal.None;
            }
        );
        game.On<CSElementTeamGetFirstGroupReq, CSElementTeamGetFirstGroupRes>(
            (player, q) =>
            {
                if (Row(player.Server.Tables, (int)q.TowerID) is not { } tower)
                    return new() { Result = Is(Refusal.NobodyFound) };
                var first = First(player.Server, tower);
                CSRoleBaseShowData[] roles =
                [
                    .. first
                        .Roles.Select(player.Server.People.Find)
                        .OfType<Role>()
                        .Select(role => RoleBlocks.Picture(role, player.Server.Tables)),
                ];
                player.Push(
                    new CSNotifyElementTeamGroupData
                    {
                        TowerID = tower.TowerID,
                        Floor = (uint)first.Floor,
                        PlayerList = roles,
                    }
                );
                return new();
            }
        );
    }

    static int Param(Tables tables, ElementTeamParam id) => (int)(tables.Find<ElementTeamParamConfig>((uint)id)?.FuncValue ?? 0);

    static ElementTeamBaseConfig? Row(Tables tables, int tower) =>
        tables.Rows<ElementTeamBaseConfig>().FirstOrDefault(row => row.TowerID == tower);

    static ElementTeamBaseConfig? Of(Tables tables, int chapter) =>
        tables.Rows<ElementTeamBaseConfig>().FirstOrDefault(row => row.ChapterID == chapter);

    static ElementTeamBaseConfig On(Tables tables, int day)
    {
        var all = tables.Rows<ElementTeamBaseConfig>();
        return all[day % all.Count];
    }

    static ElementTeamBaseConfig Today(Tables tables) => On(tables, Clock.Day);

    static string WonAt(ElementTeamBaseConfig tower) => $"tower {tower.TowerID} won at";

    static string Floors(ElementTeamBaseConfig tower) => $"floors of tower {tower.TowerID}";

    static bool IsOpen(Role role, Server server) =>
        FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_ELEMENT_TEAM)
        && Calendar.RunOf(role, server, ActivityType.ACTIVITY_TYPE_ELEMENT_TEAM) != null;

    static long Left(Role role, Tables tables) => Param(tables, FreeBattles) + role.Counts.Today(Bought) - role.Counts.Today(Battles);

    // ---- how far
    /// <summary>The highest floor won. That of a resident (NPC) follows from his level, or from the best players.</summary>
    static int Best(Role role, ElementTeamBaseConfig? tower, int day)
    {
        const int residents = 7,
            top = 30;
        if (tower == null)
            return 0;
        if (role.Uin == 0)
            return (int)
                Math.Min(
                    top,
                    role.KeepPace(
                        residents + role.Level / 2 - (int)((role.Id + (ulong)tower.TowerID) % 3),
                        best => best.Floor,
                        day,
                        luck: tower.TowerID
                    )
                );
        return role.Chapters.GetValueOrDefault(Role.RecordKey(tower.ChapterID, 1))?.BestStage ?? 0;
    }

    static int Best(Role role, ElementTeamBaseConfig? tower) => Best(role, tower, Clock.Day);

    /// <summary>The highest floor of all towers.</summary>
    public static int Best(Role role, Tables tables) => tables.Rows<ElementTeamBaseConfig>().Max(tower => Best(role, tower));

    public static bool AreTooFarApart(Role one, Role other, Tables tables) =>
        Math.Abs(BestToday(one, tables) - BestToday(other, tables)) > Param(tables, FloorsApart);

    public static int BestToday(Role role, Tables tables) => Best(role, Today(tables));

    static void Begin(Player player, ChapterRun run)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        role.Counts.Add(Battles);
        role.Counts.Of[LastDay] = Clock.Day;
        IEnumerable<Role> all = [role, .. Teams.Led(player)?.Select(partner => partner.Role!) ?? [], .. Teams.Companions(player)];
        run.First = Math.Max(0, all.Min(one => BestToday(one, tables)) - 2 - Param(tables, FloorsBelowBest));
        Tell(player);
    }

    /// <summary>To the lowest floor, without what those above it would have taught.</summary>
    static void GoDown(ChapterRun run)
    {
        (run.First, run.Stage, run.Skills) = (0, 0, [.. run.StartSkills]);
        run.Events.ForEach(offer => offer.Taken = true);
    }

    /// <summary>A floor counts as soon as it is won, whatever becomes of the climb.</summary>
    static void Rise(Player player, Role role)
    {
        var (tables, server) = (player.Server.Tables, player.Server);
        if (role.Run is not { IsStageWon: true, IsAntechamber: false } run || Of(tables, run.Chapter) is not { } tower)
            return;
        int floor = run.StagesWon;
        if (floor > role.Counts.Today(Floors(tower)))
            role.Counts.Add(Floors(tower), floor - role.Counts.Today(Floors(tower)));
        var record = role.RecordOf(run.Chapter, run.Difficulty);
        if (floor <= record.BestStage)
            return;
        var before = Above(server, role, tower);
        record.BestStage = floor;
        role.Counts.Of[WonAt(tower)] = Clock.Now;
        lock (server.People.Lock)
            if (First(server, tower).Floor < floor)
                server.Accounts.Share(
                    $"{Pairs} {tower.TowerID}",
                    new Pair(floor, [role.Id, .. run.Party?.Others(role.Id).Take(1).Select(other => other.Role) ?? []])
                );
        player.Save();
        Tell(player);
        var above = Above(server, role, tower);
        if (above.Count == 0 && before.Count > 0)
            player.Push(new CSNotifyElementTeamRankChange { Rank = 1 });
        foreach (var passed in server.Sessions.AllPresent())
            if (
                passed != player
                && passed.Role is { Run: { } theirs } other
                && theirs.Chapter == run.Chapter
                && theirs.Party != run.Party
                && before.Contains(other.Id)
                && !above.Contains(other.Id)
            )
                passed.Push(new CSNotifyElementTeamRankChange { OverRole = RoleBlocks.Picture(role, tables), Rank = 2 });
    }

    static CSRankIDCommonList Ranking(ElementTeamBaseConfig tower) => (CSRankIDCommonList)tower.RankID;

    /// <summary>Who stands before him in the list; all of it, before he has won a floor.</summary>
    static HashSet<ulong> Above(Server server, Role role, ElementTeamBaseConfig tower) =>
        [.. Rankings.Ranked(server, Ranking(tower), Clock.Day).Select(one => one.Role.Id).TakeWhile(id => id != role.Id)];

    static Pair First(Server server, ElementTeamBaseConfig tower)
    {
        Role[] residents = [.. server.People.Residents.OrderByDescending(role => Best(role, tower)).Take(2)];
        var pair = new Pair(Best(residents[0], tower), [.. residents.Select(role => role.Id)]);
        return server.Accounts.Shared<Pair>($"{Pairs} {tower.TowerID}") is { } known && known.Floor > pair.Floor ? known : pair;
    }

    /// <summary>One that lies ahead is over, too: the clock has been put back.</summary>
    static int Unpaid(Role role) => role.Counts.Ever(LastDay) is var day && day != Clock.Day ? (int)day : 0;

    /// <summary>The day after, a letter brings what one's place in that tower is worth.</summary>
    static void Pay(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        int day = Unpaid(role);
        if (day == 0)
            return;
        role.Counts.Forget(LastDay);
        var tower = On(tables, day);
        int place = Rankings.LastPlace(player.Server, Ranking(tower), role, day);
        if (
            tables
                .Rows<ElementTeamRankAwardConfig>()
                .FirstOrDefault(row => row.TowerID == tower.TowerID && row.MinRank <= place && place <= row.MaxRank) is
            { } won
        )
            Mail.Send(player, Letter, won.BootyID);
    }

    static long News(Player player) => IsOpen(player.Role!, player.Server) ? 1 : 0;

    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        role.Told(Known, News(player));
        CSElementTowerEntry[] all =
        [
            .. tables
                .Rows<ElementTeamBaseConfig>()
                .Select(tower => new CSElementTowerEntry
                {
                    TowerID = (uint)tower.TowerID,
                    MaxFloor = (uint)Best(role, tower),
                    DailyMaxFloor = (uint)role.Counts.Today(Floors(tower)),
                }),
        ];
        player.Push(
            new CSNotifyElementTeamData
            {
                TodayTowerID = IsOpen(role, player.Server) ? Today(tables).TowerID : 0,
                BuyBattleNum = (int)role.Counts.Today(Bought),
                TodayBattleNum = (int)role.Counts.Today(Battles),
                TowerList = all,
            }
        );
    }
}
