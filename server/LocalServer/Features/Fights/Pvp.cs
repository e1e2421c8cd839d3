using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The ladder: seasons, scores, the parts that one climbs through,
/// and what they bring. Who fights whom is up to <see cref="Duels"/>.
/// </summary>
static class Pvp
{
    const int World = 1;
    const uint FirstLetter = 5700;
    const string Fought = "ladder fights",
        Beaten = "ladder beaten",
        Helped = "ladder helped",
        Damage = "ladder damage",
        Liked = "ladder liked",
        Likes = "ladder likes",
        Known = "ladder";

    public sealed record Honour(ulong Role, uint Count);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WLMZ);
        game.Ranks[CSRankIDCommonList.RANKID_PVP_SCORE] = Standing;
        game.Unpaid[CSRankIDCommonList.RANKID_PVP_SCORE] = (role, tables) =>
            role.Ladder.Fights > 0 && role.Ladder.Season != Season(tables, Clock.Day) ? EndOf(tables, role.Ladder.Season) - 1 : 0;
        void Greet(Player player)
        {
            player.Role!.Told(Known);
            Begin(player);
            player.Server.Duels.Return(player);
            var all = player.Server.Authored;
            var (days, parts, seasons) = (
                all.List<CSPvpAwardDailyBattleCfgEntry>("PvpGoals"),
                all.List<CSPvpAwardDivisionCfgEntry>("PvpDivisions"),
                all.List<CSPvpAwardSeasonBattleCfgEntry>("PvpFights")
            );
            CSPvpAwardDivisionCfgEntry[] ends =
            [
                .. Rows(player.Server.Tables)
                    .Select(row => new CSPvpAwardDivisionCfgEntry
                    {
                        DivisionID = (uint)row.DivisionID,
                        BootyAwardList = Rewards.List(Mail.Gifts(Letter(player.Server.Tables, row.DivisionID))),
                    }),
            ];
            player.Push(
                new CSPvpNotifyAwardCfg
                {
                    DailyCfgList = [.. days],
                    DivisionCfgList = [.. parts],
                    SeasonBattleCfgList = [.. seasons],
                    SeasonDivisionCfgList = ends,
                }
            );
            Tell(player);
        }
        game.Entered += player =>
        {
            if (IsOpen(player))
                Greet(player);
        };
        game.DayBegan += player =>
        {
            if (IsOpen(player))
                player.Push(MayLike(player));
        };
        game.Closed += player => player.Server.Duels.Forget(player);
        game.SetOut += player => player.Server.Duels.Forget(player);
        // the function may open during the session
        game.Answered += player =>
        {
            if (player.Role is { } role && IsOpen(player) && role.HasNews(Known))
                Greet(player);
        };
        game.Rule<CSPvpStartMatchReq, CSPvpStartMatchRes>(
            (player, role, _, reply) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                if (role.Ladder.BarredUntil > Clock.Now)
                {
                    reply.PunishEndTime = role.Ladder.BarredUntil;
                    return Refusal.Barred;
                }
                Begin(player);
                player.Server.Duels.Return(player);
                if (role.Run is not { IsOver: false })
                    return player.Server.Duels.Seek(player);
                Chapters.TellOpenChapter(player);
                return Refusal.Unfinished;
            }
        );
        game.Rule<CSPvpConfirmMatchReq, CSPvpConfirmMatchRes>((player, _, _, _) => player.Server.Duels.Confirm(player));
        game.Rule<CSPvpCancelMatchReq, CSPvpCancelMatchRes>((player, _, _, _) => player.Server.Duels.Cancel(player));
        game.Rule<CSPvpReliveReq, CSPvpReliveRes>((player, role, _, _) => player.Server.Duels.Relive(player, role));
        game.On<CSPvpBattleFinReq, CSPvpBattleFinRes>((player, q) => player.Server.Duels.Finish(player, q.BattleResult));
        game.Rule<CSPvpBattleLeaveReq, CSPvpBattleLeaveRes>((player, _, _, _) => player.Server.Duels.Leave(player));
        game.On<CSContinuePvpBattleReq>(
            (player, _, reply) =>
            {
                bool known = player.Server.Duels.IsIn(player);
                reply(new CSContinuePvpBattleRes { Result = new() { Ret = (int)(known ? Refusal.None : Refusal.NobodyThere) } });
                if (known)
                    player.Server.Duels.Enter(player);
            }
        );
        game.OweDay((player, day) => Claims(player, PvpAward.Daily, day: day));
        game.Claim<CSPvpGetAwardReq, CSPvpGetAwardRes>(
            (player, q) => Claims(player, (PvpAward)q.AwardType, q.AwardParam, q.AwardParamValue),
            Tell
        );
        game.Claim<CSPvpAllAwardReq, CSPvpAllAwardRes>(
            (player, q) => q.AwardTypeList.Take(q.AwardTypeCnt).Distinct().SelectMany(type => Claims(player, (PvpAward)type)),
            Tell
        );
        game.Rule<CSPvpStatueLikeReq, CSPvpStatueLikeRes>(Like);
        game.On<CSPvpStatueLikeDataReq, CSPvpStatueLikeDataRes>((player, _) => new() { LikeNum = HonourOf(player.Server).Count });
        game.On<CSPvpPlayerLikeDataReq, CSPvpPlayerLikeDataRes>((player, _) => MayLike(player));
    }

    public static int Param(Tables tables, PvpFuncID id) => (int)(tables.Find<PvpParamConfig>((int)id)?.FuncVal ?? 0);

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_WLMZ);

    static IReadOnlyList<PvpDivisionConfig> Rows(Tables tables) => tables.Rows<PvpDivisionConfig>();

    static LetterConfig Letter(Tables tables, int division) => tables.Get<LetterConfig>(FirstLetter + division);

    // ---- seasons
    static int Days(Tables tables) => Param(tables, PvpFuncID.PvpSeasonTime);

    static int Season(Tables tables, int day) => 1 + Clock.WeekOf(day) / Days(tables);

    /// <summary>The Monday on which the next one begins.</summary>
    static int EndOf(Tables tables, int season) => Clock.WeekOf(season * Days(tables) + 6);

    /// <summary>Starts a season: pays the last one by letter and lowers all scores a little.</summary>
    static void Begin(Player player)
    {
        var (record, tables) = (player.Role!.Ladder, player.Server.Tables);
        int season = Season(tables, Clock.Day);
        if (record.Season == season)
            return;
        int start = Param(tables, PvpFuncID.FirstSeasonInitScore);
        Leftovers.Send(player, Claim.TakeRest(player.Role!.Counts, Claims(player, PvpAward.Season)));
        (record.SeasonBefore, record.ScoreBefore, record.ScoredAtBefore) = (
            record.Season,
            record.Fights > 0 ? record.Score : 0,
            record.ScoredAt
        );
        if (record.Fights > 0)
        {
            int reached = Division(player.Server, player.Role, EndOf(tables, record.Season) - 1);
            Mail.Send(player, FirstLetter + (uint)reached);
            start = Rows(tables).First(row => row.DivisionID == reached).SeasonBeginScore;
        }
        (record.Season, record.Score, record.ScoredAt, record.Fights) = (season, start, Clock.Now, 0);
    }

    // ---- scores
    /// <summary>It ranks him, and says in which division he stands.</summary>
    public static int Score(Role role) => Score(role, Clock.Day);

    /// <summary>Those who are always there climb and fall a little every day.</summary>
    static int Score(Role role, int day) =>
        role.Uin != 0
            ? role.Ladder.Score
            : (int)role.KeepPace(1000 + 12 * role.Level + (int)((role.Id * 7 + (ulong)day * 13) % 41), best => best.Ladder, day, luck: day);

    /// <summary>
    /// Null for whoever has not fought in the season of that day: scores of an older one are worth nothing in the present, and those who
    /// have begun anew keep their places in the last.
    /// </summary>
    static Standing? Standing(Role role, Tables tables, int day)
    {
        var record = role.Ladder;
        int season = Season(tables, day);
        var (score, since) =
            role.Uin == 0 ? (Score(role, day), Clock.BeginOf(day))
            : record.Season == season && record.Fights > 0 ? (record.Score, record.ScoredAt)
            : record.Season != season && record.SeasonBefore == season ? (record.ScoreBefore, record.ScoredAtBefore)
            : default;
        return score > 0 ? new([score, World], since) : null;
    }

    /// <summary>Every login asks, and a few numbers are read without a copy.</summary>
    static int Place(Server server, Role role, int day) =>
        day == Clock.Day
            ? Rankings.Place(server, CSRankIDCommonList.RANKID_PVP_SCORE, role, day, server.People.All)
            : Rankings.LastPlace(server, CSRankIDCommonList.RANKID_PVP_SCORE, role, day);

    public static bool IsFirst(Server server, Role role) => Place(server, role, Clock.Day) == 1;

    public static int Division(Server server, Role role) => Division(server, role, Clock.Day);

    static int Division(Server server, Role role, int day)
    {
        int score = Score(role, day),
            rank = score >= Param(server.Tables, PvpFuncID.CalcDivisionByRankMinScore) ? Place(server, role, day) : 0;
        return Rows(server.Tables)
            .Where(row => row.MinScore <= score && (row.MaxRank == 0 || row.MinRank <= rank && rank <= row.MaxRank))
            .MaxBy(row => row.DivisionID)!
            .DivisionID;
    }

    /// <summary>What a place is worth: more among stronger ones. Nobody falls out of the lower parts.</summary>
    /// <param name="average">Of all who fight.</param>
    public static int Change(Tables tables, MatchPlayerData fighter, int place, int average)
    {
        const int onePoint = 25,
            most = 10;
        int change =
            place switch
            {
                1 => 30,
                2 => 12,
                3 => -6,
                _ => -18,
            } + Math.Clamp((average - fighter.Score) / onePoint, -most, most);
        var part = Rows(tables).First(row => row.DivisionID == fighter.DivisionID);
        return Math.Max(change, (part.IsProtectDivision != 0 ? part.MinScore : 0) - fighter.Score);
    }

    // ---- what a fight leaves
    public static void Keep(Player player, PvpBattlePlayerData done, int place, int change)
    {
        var (role, record, tables) = (player.Role!, player.Role!.Ladder, player.Server.Tables);
        record.Score += change;
        if (change != 0)
            record.ScoredAt = Clock.Now;
        record.Fights++;
        record.Beaten += (uint)done.KillCnt;
        bool won = place <= Param(tables, PvpFuncID.PvpCumuWinMaxRank);
        if (place == 1)
            record.Firsts++;
        if (change > 0)
            record.Wins++;
        if (won)
            role.Did(Deed.LadderVictory);
        record.Streak = won ? record.Streak + 1 : 0;
        record.LongestStreak = Math.Max(record.LongestStreak, record.Streak);
        record.Keep(
            new()
            {
                KillCnt = done.KillCnt,
                DiedCnt = done.DiedCnt,
                Score = record.Score,
                ScoreDelta = change,
                Rank = place,
                RecordTime = Clock.Now,
            }
        );
        role.Counts.Add(Fought);
        role.Counts.Add(Beaten, done.KillCnt);
        role.Counts.Add(Helped, done.AssistCnt);
        role.Counts.Add(Damage, done.Damage);
        Tell(player);
        player.PushChanges();
    }

    // ---- awards
    static IEnumerable<Claim> Claims(Player player, PvpAward type, uint? param = null, uint? value = null, int? day = null)
    {
        var (role, all) = (player.Role!, player.Server.Authored);
        return type switch
        {
            PvpAward.Daily => all.List<CSPvpAwardDailyBattleCfgEntry>("PvpGoals")
                .Where(goal => param == null || goal.PvpDailyFuncID == param && goal.FuncVal == value)
                .Select(goal => new Claim(
                    Key(goal),
                    Done(role, goal.PvpDailyFuncID, day) >= goal.FuncVal,
                    goal.BootyAwardList.AwardItem,
                    IsDaily: true
                )),
            PvpAward.Division => all.List<CSPvpAwardDivisionCfgEntry>("PvpDivisions")
                .Where(part => param == null || part.DivisionID == param)
                .Select(part => new Claim(Key(part), role.Ladder.Best >= part.DivisionID, part.BootyAwardList.AwardItem)),
            PvpAward.Season => all.List<CSPvpAwardSeasonBattleCfgEntry>("PvpFights")
                .Where(step => param == null || step.SeasonBattleNum == param)
                .Select(step => new Claim(Key(role, step), role.Ladder.Fights >= step.SeasonBattleNum, step.BootyAwardList.AwardItem)),
            _ => [],
        };
    }

    static string Key(CSPvpAwardDailyBattleCfgEntry goal) => $"ladder goal {goal.PvpDailyFuncID} {goal.FuncVal}";

    static string Key(CSPvpAwardDivisionCfgEntry part) => $"ladder part {part.DivisionID}";

    static string Key(Role role, CSPvpAwardSeasonBattleCfgEntry step) => $"ladder season {role.Ladder.Season} {step.SeasonBattleNum}";

    /// <param name="day">null: today.</param>
    static long Done(Role role, int goal, int? day = null)
    {
        long On(string what) => role.Counts.On(day ?? Clock.Day, what);
        return (PvpDailyGoal)goal switch
        {
            PvpDailyGoal.Battles => On(Fought),
            PvpDailyGoal.Damage => On(Damage),
            PvpDailyGoal.Kills => On(Beaten),
            PvpDailyGoal.Assists => On(Helped),
            PvpDailyGoal.KillsAndAssists => On(Beaten) + On(Helped),
            _ => 0,
        };
    }

    // ---- the leader
    static (Role? Role, long[] Score) Top(Server server) =>
        Rankings.Ranked(server, CSRankIDCommonList.RANKID_PVP_SCORE, Clock.Day, among: server.People.All).FirstOrDefault();

    /// <summary>Likes of the present leader; a new one starts at zero.</summary>
    static Honour HonourOf(Server server)
    {
        ulong top = Top(server).Role?.Id ?? 0;
        return server.Accounts.Shared<Honour>(Likes) is { } known && known.Role == top ? known : new(top, 0);
    }

    static CSPvpPlayerLikeDataRes MayLike(Player player) =>
        new()
        {
            CanLike = (byte)(
                player.Role is { } role && role.Counts.Today(Liked) < Param(player.Server.Tables, PvpFuncID.PvpLikeDailyLimit) ? 1 : 0
            ),
        };

    static Refusal Like(Player player, Role role, CSPvpStatueLikeReq q, CSPvpStatueLikeRes reply)
    {
        var (server, tables) = (player.Server, player.Server.Tables);
        if (role.Counts.Today(Liked) >= Param(tables, PvpFuncID.PvpLikeDailyLimit))
            return Refusal.NoneLeft;
        lock (server.People.Lock)
        {
            var honour = HonourOf(server);
            if (honour.Role == 0)
                return Refusal.NobodyThere;
            server.Accounts.Share(Likes, honour with { Count = honour.Count + 1 });
        }
        role.Counts.Add(Liked);
        reply.BootyAwardList = Rewards.Grant(player, Rewards.Of(Param(tables, PvpFuncID.PvpLikeDailyBootyID)));
        return Refusal.None;
    }

    // ---- as the client hears of it
    public static void Tell(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        var (record, all) = (role.Ladder, server.Authored);
        int division = Division(server, role);
        record.Best = Math.Max(record.Best, division);
        CSPvpAwardDailyBattleDataEntry[] days =
        [
            .. all.List<CSPvpAwardDailyBattleCfgEntry>("PvpGoals")
                .Where(goal => role.Counts.Today(Key(goal)) > 0)
                .Select(goal => new CSPvpAwardDailyBattleDataEntry { FuncID = (uint)goal.PvpDailyFuncID, FuncValue = goal.FuncVal }),
        ];
        CSPvpAwardDivisionDataEntry[] parts =
        [
            .. all.List<CSPvpAwardDivisionCfgEntry>("PvpDivisions")
                .Where(part => role.Counts.Ever(Key(part)) > 0)
                .Select(part => new CSPvpAwardDivisionDataEntry { DivisionID = part.DivisionID }),
        ];
        CSPvpAwardSeasonBattleDataEntry[] steps =
        [
            .. all.List<CSPvpAwardSeasonBattleCfgEntry>("PvpFights")
                .Where(step => role.Counts.Ever(Key(role, step)) > 0)
                .Select(step => new CSPvpAwardSeasonBattleDataEntry { SeasonBattleNum = step.SeasonBattleNum }),
        ];
        player.Push(
            new CSPvpNotifyAwardData
            {
                Score = record.Score,
                DivisionID = division,
                BestDivisionID = record.Best,
                SeasonBattleNum = record.Fights,
                DailyBattleNum = (int)Done(role, 1),
                DailyDamage = (uint)Math.Min(Done(role, 2), uint.MaxValue),
                DailyKillNum = (int)Done(role, 3),
                DailyAssistNum = (int)Done(role, 4),
                DailyDataList = days,
                DivisionDataList = parts,
                SeasonBattleDataList = steps,
            }
        );
        var (top, points) = Top(server);
        player.Push(
            new CSPvpNotifyAreaInfo
            {
                AreaID = 1,
                WorldList = [new() { WorldID = World }],
                EndTime = Clock.BeginOf(EndOf(server.Tables, Season(server.Tables, Clock.Day))),
                HasWuliZhiZun = (byte)(top == null ? 0 : 1),
                WuliZhiZunPlayer =
                    top == null ? new() : new() { BaseData = RoleBlocks.Picture(top, server.Tables), SpecParam = [.. points] },
            }
        );
        player.Push(
            new CSPvpNotifyStatisticData
            {
                Rank1stCnt = record.Firsts,
                WinCnt = record.Wins,
                KillCnt = record.Beaten,
                MaxCumuWin = record.LongestStreak,
                HisBattleDataList = [.. record.Last],
            }
        );
    }
}
