using LocalServer.Players;
using static net.LEAGUE_LOG_TYPE;
using static net.LEAGUE_POS;
using static ResDef.LeagueFuncID;

namespace LocalServer.Features;

/// <summary>Leagues: founding, joining, offices, and the chests that busy members fill.</summary>
static class Leagues
{
    const int MostListed = 8,
        MostApplications = 32,
        LongestNotice = 120,
        ResidentScore = 30;
    const uint Letter = 5258;
    const string ShelvesSeen = "league shop";

    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_LEAGUE,
            FuncType.FUNC_TYPE_LEAGUE_WELFARE,
            FuncType.FUNC_TYPE_LEAGUE_SHOP,
            FuncType.FUNC_TYPE_LEAGUE_HALL
        );
        game.Entered += player => Locked(player, book =>
            {
                TellOwn(player, book);
                if (book.Of(player.Role!.Id) is not { } league)
                    return;
                if (league.Leader == player.Role.Id)
                    league.Against.Clear(); // he is back
                if (player.Role.Counts.Today(ShelvesSeen) == 0)
                {
                    player.Role.Counts.Add(ShelvesSeen);
                    RedNode.Set(player, RedNodeType.RedNodeTypeLeagueShop); // its shelves are full again
                }
                var whole = Whole(player.Server, league);
                player.Push(whole);
                player.Push(Gifts(league));
            });
        game.Noticed += (server, role) =>
        {
            var book = server.Leagues;
            lock (book.Lock)
                if (book.Of(role.Id) is { } league)
                    Player.PushAll(Present(server, league), new CSNotifyLeagueMemberData { LeagueMemberData = Members(server, league) });
        };
        game.Progressed += player => Locked(player, book => Fill(player, book));
        game.Changed += player =>
        {
            var score = player.Role!.Held(CurrencyType.CURRENCY_LEAGUE_SCORE);
            if (player.Role.HasNews("league packets", score))
                Locked(player, book => TellOwn(player, book));
        };

        game.On<CSSearchLeagueReq, CSSearchLeagueRes>((player, q) => Ask(player, book =>
                {
                    var found = Shown(
                        player.Server,
                        book.All.Where(league => league.Name.Contains(q.LeagueName.Trim(), StringComparison.OrdinalIgnoreCase))
                    );
                    return new CSSearchLeagueRes { LeagueList = found };
                }));
        game.On<CSRefreshLeagueListReq, CSRefreshLeagueListRes>((player, _) => Ask(player, book =>
                {
                    League[] all = [.. book.All];
                    Random.Shared.Shuffle(all);
                    var some = Shown(player.Server, all);
                    return new CSRefreshLeagueListRes { LeagueList = some };
                }));
        game.On<CSGetLeagueDataReq, CSGetLeagueDataRes>(
            (player, q) =>
                Ask(player, book =>
                    book.Find(q.LeagueID) is { } league
                        ? new CSGetLeagueDataRes
                        {
                            LeagueBaseData = Head(player.Server, league),
                            LeagueMemberData = Members(player.Server, league),
                        }
                        : new() { Result = Is(Refusal.NoSuchLeague) }
                )
        );
        game.On<CSGetLeagueRankReq, CSGetLeagueRankRes>(
            (player, q) => Ask(player, book => Ranked(player, book, (CSRankIDCommonList)q.RankTypeID, q.TopCnt))
        );

        Rule<CSCreateLeagueReq, CSCreateLeagueRes>(game, (player, role, q, book) => Found(player, role, q.LeagueName.Trim(), book));
        Rule<CSLeagueApplyReq, CSLeagueApplyRes>(game, (player, role, q, book) => Apply(player, role, q.LeagueID, book));
        Rule<CSLeagueCancleApplyReq, CSLeagueCancleApplyRes>(game, (player, role, q, book) =>
            book.Find(q.LeagueID) is { } league && Withdraw(player.Server, league, role.Id) ? Refusal.None : Refusal.WrongState
        );
        Rule<CSLeagueLeaveReq, CSLeagueLeaveRes>(game, (player, role, _, book) =>
            book.Of(role.Id) is { } league ? Leave(player.Server, book, league, role.Id, LEAGUE_LOG_TYPE_MEMBER_LEAVE) : Refusal.WrongState
        );

        // what an office allows
        Rule<CSLeagueApplyProcReq, CSLeagueApplyProcRes>(game, (player, role, q, book) =>
            With(book, role, LEAGUE_POS_VICE_LEADER, league =>
                Decide(player.Server, league, q.RoleID, q.Proc == (int)LeagueApplyProc.Accept, book)
            )
        );
        Rule<CSLeagueKickReq, CSLeagueKickRes>(game, (player, role, q, book) =>
            With(book, role, LEAGUE_POS_VICE_LEADER, league =>
                league.Members.GetValueOrDefault(q.KickRoleID) is { } member && member.Pos < league.Members[role.Id].Pos
                    ? Leave(player.Server, book, league, q.KickRoleID, LEAGUE_LOG_TYPE_KICK, role.Name)
                    : Refusal.NotAllowed
            )
        );
        Rule<CSLeagueAppointReq, CSLeagueAppointRes>(game, (player, role, q, book) =>
            With(book, role, LEAGUE_POS_LEADER, league => Appoint(player.Server, league, role, q.RoleID, (LEAGUE_POS)q.Pos))
        );
        Rule<CSLeagueLeaderTransferReq, CSLeagueLeaderTransferRes>(game, (player, role, q, book) =>
            With(book, role, LEAGUE_POS_LEADER, league =>
            {
                if (
                    q.TransferRoleID == role.Id
                    || player.Server.People.IsResident(q.TransferRoleID) // nobody could ever vote him out
                    || league.Members.GetValueOrDefault(q.TransferRoleID) is not { } next
                )
                    return Refusal.NotAllowed;
                (league.Members[role.Id].Pos, next.Pos) = (LEAGUE_POS_NORMAL, LEAGUE_POS_LEADER);
                league.Against.Clear(); // the votes were against another
                league.Note(LEAGUE_LOG_TYPE_TRANSFER, role.Id, NameOf(player.Server, q.TransferRoleID));
                TellNews(player.Server, q.TransferRoleID, LEAGUE_LOG_TYPE_TRANSFER);
                return Refusal.None;
            })
        );
        Rule<CSLeagueImpeachmentReq, CSLeagueImpeachmentRes>(game, (player, role, _, book) =>
            book.Of(role.Id) is { } league ? Impeach(player.Server, league, role.Id) : Refusal.WrongState
        );
        Rule<CSLeagueMovePosReq, CSLeagueMovePosRes>(game, (_, role, _, book) => With(book, role, LEAGUE_POS_VICE_LEADER, league =>
            {
                if (league.Leader == role.Id)
                    return Refusal.NotAllowed;
                league.Members[role.Id].Pos = LEAGUE_POS_NORMAL;
                league.Note(LEAGUE_LOG_TYPE_MOVE_POS, role.Id);
                return Refusal.None;
            }));
        Rule<CSLeagueRenameReq, CSLeagueRenameRes>(game, (player, role, q, book) =>
            With(book, role, LEAGUE_POS_LEADER, league =>
                Named(player.Server, book, q.LeagueName.Trim()) is var refusal and not Refusal.None
                    ? refusal
                    : Pay(player, role, LEAGUE_CREATE_RENAME_CONSUME, () => league.Name = q.LeagueName.Trim())
            )
        );
        Rule<CSLeagueChangeNoticeReq, CSLeagueChangeNoticeRes>(game, (_, role, q, book) => With(book, role, LEAGUE_POS_LEADER, league =>
            {
                string notice = string.Join('\n', q.Notice.Split('\n').Select(Chat.Clean)).Trim();
                league.Notice = notice[..Math.Min(notice.Length, LongestNotice)];
                return Refusal.None;
            }));
        Rule<CSLeagueChangeIconReq, CSLeagueChangeIconRes>(game, (player, role, q, book) => With(book, role, LEAGUE_POS_LEADER, league =>
            {
                if (
                    !player.Server.Tables.Rows<LeagueLevelConfig>().Any(row => row.Level <= league.Level && row.Icon.Contains(q.Icon))
                    || q.Icon == ""
                )
                    return Refusal.Locked;
                league.Icon = q.Icon;
                return Refusal.None;
            }));

        game.Rule<CSLeagueDailyChestReq, CSLeagueDailyChestRes>(
            (player, role, _, reply) => Ask(player, book => OpenChest(player, role, book, reply)),
            Tell
        );
        game.Rule<CSLeagueWeeklyChestReq, CSLeagueWeeklyChestRes>(
            (player, role, q, reply) => Ask(player, book => OpenWeekly(player, role, book, q.ChestID, reply)),
            Tell
        );
    }

    // ---- the book is shared by all players
    public static R Ask<R>(Player player, Func<LeagueBook, R> ask)
    {
        var book = player.Server.Leagues;
        lock (book.Lock)
        {
            LeagueTrials.StartWeek(player.Server, book);
            foreach (var league in book.All)
                StartDay(player.Server, league);
            return ask(book);
        }
    }

    public static void BeginDay(Player player) => Locked(player, _ => { });

    static void Locked(Player player, Action<LeagueBook> act) => Ask(player, book =>
        {
            act(book);
            return true;
        });

    static void Rule<Q, R>(Game game, Func<Player, Role, Q, LeagueBook, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, _) => !FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_LEAGUE) ? Refusal.Locked : Ask(player, book =>
                    {
                        var refusal = rule(player, role, q, book);
                        if (refusal == Refusal.None)
                            book.Save();
                        return refusal;
                    }),
            Tell
        );

    static Refusal With(LeagueBook book, Role role, LEAGUE_POS least, Func<League, Refusal> act) =>
        book.Of(role.Id) is { } league && league.Members[role.Id].Pos >= least ? act(league) : Refusal.NotAllowed;

    public static int Limit(Tables tables, LeagueFuncID id) => (int)(tables.Find<LeagueParamConfig>((uint)id)?.FuncParam ?? 0);

    static LeagueLevelConfig LevelRow(Server server, League league) => server.Tables.Get<LeagueLevelConfig>(league.Level);

    static string NameOf(Server server, ulong id) => server.People.Find(id)?.Name ?? "";

    /// <summary>Null without a league.</summary>
    public static (ulong League, HashSet<ulong> Members)? MembersWith(Server server, ulong role)
    {
        lock (server.Leagues.Lock)
            return server.Leagues.Of(role) is { } league ? (league.Id, [.. league.Members.Keys]) : null;
    }

    static void StartDay(Server server, League league)
    {
        if (Clock.WeekOf(league.Day) < Clock.ThisWeek)
            foreach (ulong id in league.Members.Keys)
                SendChests(server, league, id);
        if (league.Day != Clock.Day)
            LeagueTrials.LetResidentsStrike(server, league);
        league.StartDay();
        // residents are busy each day, in their own way
        foreach (var (id, member) in league.Members)
            if (member.Day != Clock.Day && server.People.IsResident(id))
                (member.Day, member.Score, member.ScoredAt) = (Clock.Day, ResidentScore + (uint)(id % 7) * 5, Clock.BeginOf(Clock.Day));
    }

    // ---- joining and leaving
    static Refusal Named(Server server, LeagueBook book, string name)
    {
        if (!Names.IsAllowed(name, Limit(server.Tables, LEAGUE_NAME_MAX_LEN)))
            return Refusal.NameNotAllowed;
        if (book.All.Any(league => league.Name.Equals(name, StringComparison.OrdinalIgnoreCase)))
            return Refusal.NameTaken;
        return Refusal.None;
    }

    static Refusal Pay(Player player, Role role, LeagueFuncID price, Action act)
    {
        if (!role.Pay(CurrencyType.CURRENCY_DIAMOND, Limit(player.Server.Tables, price)))
            return Refusal.NotEnough;
        act();
        return Refusal.None;
    }

    static Refusal Found(Player player, Role role, string name, LeagueBook book)
    {
        if (book.Of(role.Id) != null)
            return Refusal.WrongState;
        if (Named(player.Server, book, name) is var refusal and not Refusal.None)
            return refusal;
        return Pay(player, role, LEAGUE_CREATE_CONSUME_DIAMON, () =>
        {
            var league = book.Add(name, role.Id);
            Join(player.Server, book, league, role.Id);
            league.Members[role.Id].Pos = LEAGUE_POS_LEADER;
            // residents without a league apply by themselves
            foreach (
                var resident in player
                    .Server.People.All.Where(one => player.Server.People.IsResident(one.Id) && book.Of(one.Id) == null)
                    .Take(3)
            )
                league.Applicants[resident.Id] = Clock.Now;
        });
    }

    /// <summary>Nobody shall decide on somebody who is no longer at the door.</summary>
    static bool Withdraw(Server server, League league, ulong id)
    {
        if (!league.Applicants.Remove(id))
            return false;
        Player.PushAll(Present(server, league), new CSNotifyLeagueApplyData { LeagueApplyData = Applicants(server, league) });
        return true;
    }

    static void Join(Server server, LeagueBook book, League league, ulong id)
    {
        foreach (var other in book.All)
            Withdraw(server, other, id);
        league.Members[id] = new() { Since = Clock.Now };
        league.Note(LEAGUE_LOG_TYPE_MEMBER_JOIN, id);
    }

    static Refusal Apply(Player player, Role role, ulong id, LeagueBook book)
    {
        if (book.Of(role.Id) != null || book.Find(id) is not { } league)
            return Refusal.WrongState;
        if (league.Members.Count >= LevelRow(player.Server, league).MemberCnt || league.Applicants.Count >= MostApplications)
            return Refusal.NoRoom;
        if (book.All.Count(other => other.Applicants.ContainsKey(role.Id)) >= Limit(player.Server.Tables, LEAGUE_ROLE_APPLY_CNT))
            return Refusal.NoneLeft;
        // leagues led by residents accept at once
        if (player.Server.People.IsResident(league.Leader))
            Join(player.Server, book, league, role.Id);
        else
            league.Applicants[role.Id] = Clock.Now;
        TellMembers(player.Server, league);
        return Refusal.None;
    }

    static Refusal Decide(Server server, League league, ulong id, bool takes, LeagueBook book)
    {
        if (!league.Applicants.ContainsKey(id))
            return Refusal.WrongState;
        if (takes && league.Members.Count >= LevelRow(server, league).MemberCnt)
            return Refusal.NoRoom;
        league.Applicants.Remove(id);
        var asker = server.People.Find(id) is { Uin: not 0 } player ? player : null;
        if (takes)
        {
            Join(server, book, league, id);
            if (asker != null)
                RedNode.Set(server, asker, RedNodeType.RedNodeTypeLeagueJoin);
        }
        if (asker != null && server.Sessions.Present(asker.Uin) is { } there)
            TellOwn(there, book); // or he would go on waiting at the door
        TellMembers(server, league);
        if (takes)
            TellNews(server, id, LEAGUE_LOG_TYPE_MEMBER_JOIN);
        return Refusal.None;
    }

    /// <summary>Somebody about whom others have decided hears of it once, at the latest with his next login.</summary>
    static void TellNews(Server server, ulong id, LEAGUE_LOG_TYPE what)
    {
        if (server.People.Find(id) is { Uin: not 0 } role)
            RedNode.Set(server, role, RedNodeType.RedNodeTypeLeagueNews, (int)what);
    }

    /// <summary>
    /// Without its leader the highest and oldest member leads, a resident only where no player is left: nobody could ever vote him out.
    /// The last one closes the door.
    /// </summary>
    static Refusal Leave(Server server, LeagueBook book, League league, ulong id, LEAGUE_LOG_TYPE how, string by = "")
    {
        bool led = league.Leader == id;
        SendChests(server, league, id);
        league.Members.Remove(id);
        LeagueMazes.Forget(server, league, id);
        league.Note(how, id, by);
        if (server.People.Find(id) is { Uin: not 0 } gone && server.Sessions.Present(gone.Uin) is { } there)
        {
            there.Push(new CSNotifyLeagueDissolve());
            TellOwn(there, book);
        }
        if (how == LEAGUE_LOG_TYPE_KICK)
            TellNews(server, id, how);
        if (led)
            league.Against.Clear();
        if (league.Members.Count == 0)
            book.Clear();
        else if (led)
        {
            var (next, member) = league
                .Members.OrderBy(member => server.People.IsResident(member.Key))
                .ThenByDescending(member => member.Value.Pos)
                .ThenBy(member => member.Value.Since)
                .First();
            member.Pos = LEAGUE_POS_LEADER;
            league.Note(LEAGUE_LOG_TYPE_TRANSFER, id, NameOf(server, next));
            TellNews(server, next, LEAGUE_LOG_TYPE_TRANSFER);
        }
        TellMembers(server, league);
        return Refusal.None;
    }

    static Refusal Appoint(Server server, League league, Role leader, ulong id, LEAGUE_POS pos)
    {
        if (
            id == leader.Id
            || pos is not (LEAGUE_POS_NORMAL or LEAGUE_POS_VICE_LEADER)
            || league.Members.GetValueOrDefault(id) is not { } member
            || member.Pos == pos
        )
            return Refusal.NotAllowed;
        if (pos == LEAGUE_POS_VICE_LEADER && league.Members.Values.Count(one => one.Pos == pos) >= LevelRow(server, league).ViceLeaderCnt)
            return Refusal.NoRoom;
        member.Pos = pos;
        league.Note(pos == LEAGUE_POS_NORMAL ? LEAGUE_LOG_TYPE_APPOINT_NORMAL : LEAGUE_LOG_TYPE_APPOINT_VICE_LEADER, id);
        TellMembers(server, league);
        return Refusal.None;
    }

    /// <summary>Replaces an inactive leader once half of the players vote for it. Residents do not vote.</summary>
    static Refusal Impeach(Server server, League league, ulong id)
    {
        ulong leader = league.Leader;
        if (
            id == leader
            || IsOnline(server, leader)
            // one who was lost with a damaged save never comes back
            || Clock.Now - (server.People.Find(leader)?.LastLogoutTime ?? 0)
                < Limit(server.Tables, LEAGUE_IMPEACH_THE_LEADER_DAYS) * Clock.DaySeconds
        )
            return Refusal.NotAllowed;
        if (league.Against.Contains(id))
            return Refusal.TakenAlready;
        league.Against.RemoveAll(one => !league.Members.ContainsKey(one));
        league.Against.Add(id);
        if (league.Against.Count * 2 < league.Members.Keys.Count(one => one != leader && !server.People.IsResident(one)))
            return Refusal.None;
        ulong next = league.Against[0];
        (league.Members[leader].Pos, league.Members[next].Pos) = (LEAGUE_POS_NORMAL, LEAGUE_POS_LEADER);
        league.Note(LEAGUE_LOG_TYPE_TRANSFER, leader, NameOf(server, next));
        TellNews(server, next, LEAGUE_LOG_TYPE_TRANSFER);
        league.Against.Clear();
        return Refusal.None;
    }

    // ---- chests
    /// <summary>Adds the player's spending of today to tomorrow's chest.</summary>
    static void Fill(Player player, LeagueBook book)
    {
        var (role, server) = (player.Role!, player.Server);
        if (book.Of(role.Id) is not { } league)
            return;
        var member = league.Members[role.Id];
        uint score = (uint)(
            role.Done(Deed.SpendStamina, 0, Clock.Day) / Math.Max(1, Limit(server.Tables, LEAGUE_USE_POWER_GET_SCORE_CNT))
            + role.Done(Deed.SpendDiamonds, 0, Clock.Day) / Math.Max(1, Limit(server.Tables, LEAGUE_USE_PEARL_GET_SCORE_CNT))
        );
        if (member.ScoreOn(Clock.Day) == score)
            return;
        (member.Day, member.Score, member.ScoredAt) = (Clock.Day, score, Clock.Now);
        book.Save();
        player.Push(Gifts(league));
    }

    static Refusal OpenChest(Player player, Role role, LeagueBook book, CSLeagueDailyChestRes reply)
    {
        var server = player.Server;
        if (book.Of(role.Id) is not { } league)
            return Refusal.WrongState;
        if (role.Counts.Today("league chest") > 0)
            return Refusal.TakenAlready;
        // members come and go; the chests of a day do not grow more by that
        if (league.Opened >= LevelRow(server, league).MemberCnt + Limit(server.Tables, LEAGUE_WELFARE_DAILY_CHEST_LIMIT))
            return Refusal.NoneLeft;
        if (Clock.Now - league.Members[role.Id].Since <= Limit(server.Tables, LEAGUE_WELFARE_LIMIT_AWARD_TIME))
            return Refusal.Locked;
        var chest = server
            .Tables.Rows<LeagueWealConfig>()
            .Last(row => row.LeagueLevel == league.Level && (row.MinChestScore == 0 || row.MinChestScore <= league.ScoreBefore));
        role.Counts.Add("league chest");
        var awards = Rewards.Of((int)chest.AwardID);
        reply.BootyAwardList = Rewards.Grant(player, awards);
        (league.Opened, league.OpenedInWeek) = (league.Opened + 1, league.OpenedInWeek + 1);
        league.Members[role.Id].Contributed += (uint)Limit(server.Tables, LEAGUE_DAILY_CHEST_ADD_CONTRIBUTE);
        league.Exp += chest.LeagueExp;
        while (
            LevelRow(server, league) is { Exp: > 0 } row
            && league.Exp >= row.Exp
            && server.Tables.Find<LeagueLevelConfig>(league.Level + 1) != null
        )
            (league.Exp, league.Level) = (league.Exp - row.Exp, league.Level + 1);
        league.Note(LEAGUE_LOG_TYPE_BOX_RECV, role.Id, "", awards);
        book.Save();
        return Refusal.None;
    }

    static Refusal OpenWeekly(Player player, Role role, LeagueBook book, uint id, CSLeagueWeeklyChestRes reply)
    {
        if (
            book.Of(role.Id) is not { } league
            || Weekly(player.Server, league).ElementAtOrDefault((int)id - 1) is not { } chest
            || league.OpenedInWeek < chest.NeedCnt
        )
            return Refusal.WrongState;
        if (!IsNewWeek(role, id))
            return Refusal.TakenAlready;
        role.LeagueChests[id] = Clock.Day;
        reply.BootyAwardList = Rewards.Grant(player, Rewards.Of((int)chest.AwardID));
        return Refusal.None;
    }

    /// <summary>Chests of a week that is over for him come by letter, if he has played in it.</summary>
    static void SendChests(Server server, League league, ulong id)
    {
        int week = Clock.WeekOf(league.Day);
        if (server.Accounts.RoleById(id) is not { } role || role.LastLogoutTime < Clock.BeginOf(week))
            return;
        var left = Weekly(server, league)
            .Select((row, i) => (Chest: (uint)i + 1, row.NeedCnt, row.AwardID))
            .Where(one =>
                league.OpenedInWeek >= one.NeedCnt && !(role.LeagueChests.TryGetValue(one.Chest, out int day) && Clock.WeekOf(day) == week)
            )
            .ToArray();
        if (left.Length == 0)
            return;
        int last = league.Day;
        server.Change(role, own =>
        {
            foreach (var (chest, _, _) in left)
                own.LeagueChests[chest] = last;
        });
        Mail.Send(server, role, Letter, Rewards.Join(left.SelectMany(one => Rewards.Of((int)one.AwardID))));
    }

    static IEnumerable<LeagueWeakChestConfig> Weekly(Server server, League league) =>
        server.Tables.Rows<LeagueWeakChestConfig>().Where(row => row.LeagueLevel == league.Level);

    static bool IsNewWeek(Role role, uint chest) =>
        !role.LeagueChests.TryGetValue(chest, out int day) || Clock.WeekOf(day) != Clock.WeekOf(Clock.Day);

    // ---- as the client hears of it
    static void Tell(Player player) => Locked(player, book =>
        {
            Fill(player, book); // what he has spent today counts for a league that he has just joined, too
            TellOwn(player, book);
            if (book.Of(player.Role!.Id) is { } league)
                TellMembers(player.Server, league);
        });

    public static void TellMembers(Server server, League league)
    {
        var (whole, gifts) = (Whole(server, league), Gifts(league));
        foreach (var there in Present(server, league))
        {
            there.Push(whole);
            there.Push(gifts);
            LeagueTrials.Tell(there, league);
            LeagueMazes.TellRecord(there);
        }
    }

    static IEnumerable<Player> Present(Server server, League league) =>
        server.Sessions.AllPresent().Where(one => one.Role is { } role && league.Members.ContainsKey(role.Id));

    static void TellOwn(Player player, LeagueBook book)
    {
        if (player.Role is not { } role)
            return; // somebody whom it concerns, and who has just gone
        ulong[] applied = [.. book.All.Where(league => league.Applicants.ContainsKey(role.Id)).Select(league => league.Id).Take(10)];
        uint[] taken = [.. role.LeagueChests.Keys.Where(chest => !IsNewWeek(role, chest)).Take(8)];
        player.Push(
            new CSNotifyRoleLeagueData
            {
                LeagueID = book.Of(role.Id)?.Id ?? 0,
                ApplyLeagueList = applied,
                LeagueScore = role.Held(CurrencyType.CURRENCY_LEAGUE_SCORE),
                WelfareData = new() { IsDrawDailyChest = (byte)role.Counts.Today("league chest"), WeeklyChestDrawList = taken },
            }
        );
    }

    static CSNotifyLeagueWelfareData Gifts(League league) =>
        new()
        {
            LastDayTreasureChestScore = league.ScoreBefore,
            DrawChestCount = league.OpenedInWeek,
            DailyMemberDrawChestCount = league.Opened,
            TodayTreasureChestScore = league.ScoreToday,
        };

    public static CSRoleBaseMiniShowData Mini(Server server, ulong id)
    {
        if (server.People.Find(id) is not { } role)
            return new() { RoleID = id };
        var look = RoleBlocks.Picture(role, server.Tables);
        return new()
        {
            RoleID = id,
            RoleName = role.Name,
            Sex = role.BodyType,
            BodyType = role.BodyType,
            Head = look.Head,
            HeadFrame = look.HeadFrame,
            WorldID = 1,
            Fight = look.FightVal,
        };
    }

    static ulong Fight(Server server, League league) => (ulong)league.Members.Keys.Sum(id => (long)Mini(server, id).Fight);

    static LeagueShowData[] Shown(Server server, IEnumerable<League> leagues) =>
        [.. leagues.Take(MostListed).Select(league => Short(server, league))];

    static LeagueShowData Short(Server server, League league) =>
        new()
        {
            LeagueID = league.Id,
            LeagueName = league.Name,
            Icon = league.Icon,
            Level = league.Level,
            MemberCnt = league.Members.Count,
            Fight = Fight(server, league),
        };

    static LeagueBaseData Head(Server server, League league) =>
        new()
        {
            LeagueID = league.Id,
            LeagueName = league.Name,
            Icon = league.Icon,
            LeagueNotice = league.Notice,
            CreatorRoleData = Mini(server, league.Founder),
            Level = league.Level,
            Exp = league.Exp,
            Fight = Fight(server, league),
        };

    static bool IsOnline(Server server, ulong id) =>
        server.People.IsResident(id) || server.People.Find(id) is { } role && server.Sessions.Present(role.Uin) != null;

    static LeagueMemberData Members(Server server, League league)
    {
        LeagueMemberEntry[] all =
        [
            .. league.Members.Select(member => new LeagueMemberEntry
            {
                RoleBaseData = Mini(server, member.Key),
                Online = (byte)(IsOnline(server, member.Key) ? 1 : 0),
                JoinTime = member.Value.Since,
                Pos = (int)member.Value.Pos,
                Contribute = member.Value.Contributed,
                LastOnlineTime = IsOnline(server, member.Key) ? 0 : server.People.Find(member.Key)?.LastLogoutTime ?? 0,
                DailyChestScore = member.Value.ScoreOn(Clock.Day),
                LastAddChestScoreTime = member.Value.ScoredAt,
            }),
        ];
        return new() { MemberList = all, ImpeachmentList = [.. league.Against] };
    }

    static LeagueApplyData Applicants(Server server, League league)
    {
        LeagueApplyEntry[] applicants =
        [
            .. league.Applicants.Select(one => new LeagueApplyEntry
            {
                ApplyTime = (int)one.Value,
                RoleBaseData = Mini(server, one.Key),
                Online = (byte)(IsOnline(server, one.Key) ? 1 : 0),
                LastOnlineTime = server.People.Find(one.Key)?.LastLogoutTime ?? 0,
            }),
        ];
        return new() { ApplyList = applicants };
    }

    static CSNotifyLeagueData Whole(Server server, League league)
    {
        LeagueLogEntry[] log =
        [
            .. league.Log.Select(one => new LeagueLogEntry
            {
                Type = (int)one.Type,
                Time = (int)one.Time,
                RoleBaseData = Mini(server, one.Who),
                AwardCnt = one.Awards?.Count ?? 0,
                AwardList = one.Awards ?? [],
                KickRoleName = one.Other,
                BossDamage = one.Damage,
            }),
        ];
        return new()
        {
            LeagueBaseData = Head(server, league),
            LeagueMemberData = Members(server, league),
            LeagueApplyData = Applicants(server, league),
            LeagueLogData = new() { LogList = log },
        };
    }

    static CSGetLeagueRankRes Ranked(Player player, LeagueBook book, CSRankIDCommonList kind, int most)
    {
        if (kind is not (CSRankIDCommonList.RANKID_LEAGUE_FIGHT_RANK or CSRankIDCommonList.RANKID_LEAGUE_BOSS_RANK))
            return new() { RankTypeID = (int)kind };
        var shown = book.All.Select(league => new LeagueRankData
        {
            LeagueData = Short(player.Server, league),
            SpecParam = [kind == CSRankIDCommonList.RANKID_LEAGUE_BOSS_RANK ? league.Trial.Damage : Fight(player.Server, league)],
        });
        List<LeagueRankData> all =
        [
            .. Rankings.InOrder(shown, league => league.SpecParam[0], _ => 0, league => league.LeagueData.LeagueID),
        ];
        ulong own = player.Role is { } role ? book.Of(role.Id)?.Id ?? 0 : 0;
        int at = all.FindIndex(one => one.LeagueData.LeagueID == own);
        LeagueRankData[] best = [.. all.Take(Math.Clamp(most, 0, 128))];
        return new()
        {
            RankTypeID = (int)kind,
            RankList = best,
            SelfRank = at + 1,
            SelfRankData = at < 0 ? new() : all[at],
        };
    }
}
