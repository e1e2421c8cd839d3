using LocalServer.Players;
using static net.CSRankIDCommonList;

namespace LocalServer.Features;

/// <param name="Score">The first number decides, then the next.</param>
/// <param name="Since">When it was reached; 0: not known.</param>
sealed record Standing(long[] Score, uint Since = 0);

/// <summary>Who is best, residents included; and the awards for those who spend most in a week.</summary>
static class Rankings
{
    const int MostTold = 128;
    const string SpentBefore = "spent before",
        SpentHere = "spent",
        Paid = "paid",
        Ended = "ended at";

    static readonly (ActivityType Activity, CSRankIDCommonList Ranking)[] s_spenders =
    [
        (ActivityType.ACTIVITY_TYPE_CONSUM_RANK, RANKID_PLAYER_CONSUME_ACT),
        (ActivityType.ACTIVITY_TYPE_CROSS_SVR_CONSUM_RANK, RANKID_PLAYER_CROSS_SVR_CONSUME_ACT),
    ];

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_RANK, FuncType.FUNC_TYPE_CONSUME_RANK, FuncType.FUNC_TYPE_CROSS_SVR_CONSUME_RANK);
        game.Ranks[RANKID_PLAYER_LEVEL] = (role, tables, _) =>
            new([RoleBlocks.LevelOf(role), (long)RoleBlocks.Picture(role, tables).FightVal]);
        game.Ranks[RANKID_PLAYER_FIGHT] = (role, tables, _) => new([(long)RoleBlocks.Picture(role, tables).FightVal]);
        game.Ranks[RANKID_PLAYER_HUNT] = (role, _, _) => role.HuntLevel > 1 ? new([role.HuntLevel, role.HuntProgress]) : null;
        game.Ranks[RANKID_PLAYER_GUANKA_EASY] = (role, tables, _) => Farthest(role, tables, 1);
        game.Ranks[RANKID_PLAYER_GUANKA_HARD] = (role, tables, _) => Farthest(role, tables, 2);
        game.Ranks[RANKID_PLAYER_HORSE] = (role, tables, _) => Positive(Attributes.Worth(tables, Horse.Bonuses(role, tables)));
        game.Ranks[RANKID_PLAYER_SPIRIT] = (role, tables, _) => Positive(Attributes.Worth(tables, Spirits.Bonuses(role, tables)));
        game.Ranks[RANKID_PLAYER_SUMMON] = (role, tables, _) => Positive(Attributes.Worth(tables, Summons.Bonuses(role, tables)));
        game.Ranks[RANKID_CARD_SCORE] = (role, tables, _) => Positive(QunYing.Score(role, tables));
        game.On<CSGetPlayerRankReq, CSGetPlayerRankRes>(
            (player, q) => player.Role is { } role ? List(player, role, (CSRankIDCommonList)q.RankTypeID, q.TopCnt) : new()
        );

        foreach (var (activity, ranking) in s_spenders)
        {
            game.Open(activity);
            game.Entered += player => Enter(player, activity, ranking);
            game.Changed += player => Count(player, activity);
        }
    }

    static Standing? Positive(ulong value) => value == 0 ? null : new([(long)value]);

    static Standing? Farthest(Role role, Tables tables, int difficulty) =>
        Story
            .Records(role, tables)
            .Where(one => one.Row.Difficult == difficulty && one.Record.BestStage > 0)
            .Select(one => new Standing([one.Row.ChapterID, one.Record.BestStage]))
            .LastOrDefault();

    // ---- lists

    static CSGetPlayerRankRes List(Player player, Role me, CSRankIDCommonList kind, int most)
    {
        if (kind == RANKID_MHZB_RANK)
            return MHZB.Ranking(player, Math.Clamp(most, 0, MostTold));
        uint since = Array.Find(s_spenders, one => one.Ranking == kind) is { Activity: not 0 and var activity }
            ? Calendar.RunOf(me, player.Server, activity, lingers: true)?.OpenTime ?? 0
            : 0;
        var all = Ranked(player.Server, kind, Clock.Day, since);
        int own = all.FindIndex(one => one.Role.Id == me.Id);
        var score = own < 0 ? [] : all[own].Score;
        int place = since == 0 ? own + 1 : Place(player.Server, all.Take(own + 1).Select(one => one.Score[0]));
        CSPlayerRankData[] best =
        [
            .. all.Take(Math.Clamp(most, 0, MostTold))
                .Select(one => new CSPlayerRankData
                {
                    BaseData = RoleBlocks.Picture(one.Role, player.Server.Tables),
                    SpecParam = [.. one.Score],
                }),
        ];
        return new()
        {
            RankTypeID = (int)kind,
            RankList = best,
            SelfData = new() { Ranking = (ushort)place, SpecParam = [.. score.Select(value => (ulong)value)] },
        };
    }

    /// <summary>The one order of all lists, and of what their places pay: of equals, who has been there longer stands above.</summary>
    public static IEnumerable<T> InOrder<T, TScore>(IEnumerable<T> all, Func<T, TScore> score, Func<T, uint> since, Func<T, ulong> id) =>
        all.OrderByDescending(score).ThenBy(since).ThenBy(id);

    /// <summary>His place in the list of a day, which is also the one that is paid; 0: he is not in it.</summary>
    public static int Place(Server server, CSRankIDCommonList kind, Role role, int day, IEnumerable<Role>? among = null) =>
        server.Game.Ranks[kind](role, server.Tables, day) == null
            ? 0
            : 1 + Ranked(server, kind, day, among: among).FindIndex(one => one.Role.Id == role.Id);

    /// <summary>
    /// Whoever comes first on a new day has the places written down in which the others have ended: they go on, old scores are forgotten,
    /// and who stays away for long would find the list without them.
    /// </summary>
    public static void Close(Server server)
    {
        if (!server.People.IsFirstToday())
            return;
        Role[] all = [.. server.People.AllSeen];
        var places =
            from list in server.Game.Unpaid
            from role in all
            where role.Uin != 0
            let day = list.Value(role, server.Tables)
            where day != 0 && role.Places.GetValueOrDefault((int)list.Key)?.Day != day
            group role.Id by (list.Key, Day: day);
        foreach (var list in places.ToArray())
        {
            var ranked = Ranked(server, list.Key.Key, list.Key.Day, among: all);
            foreach (ulong id in list)
                if (server.Accounts.RoleById(id) is { } role)
                {
                    var place = new ListPlace(list.Key.Day, 1 + ranked.FindIndex(one => one.Role.Id == id));
                    server.Change(role, own => own.Places[(int)list.Key.Key] = place);
                }
        }
    }

    /// <summary>The last day that is over and for which he has not been paid yet; 0: none.</summary>
    /// <param name="days">On which he was in the list.</param>
    /// <param name="paid">Counts the last one that was paid.</param>
    public static int Unpaid(Role role, IEnumerable<int> days, string paid) =>
        days.Where(day => day < Clock.Day).DefaultIfEmpty().Max() is var last && role.Counts.Ever(paid) < last ? last : 0;

    /// <summary>His place in the list of such a day.</summary>
    public static int LastPlace(Server server, CSRankIDCommonList kind, Role role, int day)
    {
        if (Known() is { } before)
            return before.Place;
        int place = Place(server, kind, role, day);
        // somebody who has come at the same moment may have left the list already, and have written down who stood where
        server.Sessions.Of(role.Uin).EmptyInbox();
        return Known()?.Place ?? place;

        ListPlace? Known() => role.Places.GetValueOrDefault((int)kind) is { } known && known.Day == day ? known : null;
    }

    /// <param name="since">Begin of the activity, for those who spend.</param>
    /// <param name="among">Null: all, as others may read them. That costs a copy of whoever has been kept anew.</param>
    public static List<(Role Role, long[] Score)> Ranked(
        Server server,
        CSRankIDCommonList kind,
        int day,
        uint since = 0,
        IEnumerable<Role>? among = null
    )
    {
        Func<Role, Tables, int, Standing?> standing =
            Array.Find(s_spenders, one => one.Ranking == kind) is { Activity: not 0 and var activity }
                ? (role, _, _) => Positive((ulong)Spent(server, role, activity, since))
            : kind == RANKID_WORLD_BOSS ? (role, _, _) => WorldBosses.Rank(server, role)
            : server.Game.Ranks.GetValueOrDefault(kind) ?? ((_, _, _) => null);
        var least = server.Tables.Find<RankConfig>((int)kind);
        var all = (among ?? server.People.AllSeen)
            .Where(role => role.Level >= (least?.MinLevel ?? 0))
            .Select(role => (Role: role, Standing: standing(role, server.Tables, day)!))
            .Where(one => one.Standing != null && (ulong)one.Standing.Score[0] >= (least?.MinValue ?? 0));
        return
        [
            .. InOrder(
                    all,
                    one => (one.Standing.Score[0], one.Standing.Score.ElementAtOrDefault(1)),
                    one => one.Standing.Since,
                    one => one.Role.Id
                )
                .Select(one => (one.Role, one.Standing.Score)),
        ];
    }

    // ---- spending during the activity

    /// <summary>Diamonds. A resident spends some each time, by his level.</summary>
    static long Spent(Server server, Role role, ActivityType activity, uint since)
    {
        const int residents = 40;
        if (server.People.IsResident(role.Id))
            return role.Level * residents;
        return role.Runs.GetValueOrDefault((int)activity) is { } run && Calendar.IsOneRun(server, (int)activity, run.Since, since)
            ? run.Ever(SpentHere)
            : 0;
    }

    static void Count(Player player, ActivityType activity)
    {
        var role = player.Role!;
        if (player.RunOf(activity) is not { } run)
            return;
        PayLast(player, activity, run); // who has just come may change before he is told, and a new time forgets the last one
        var counts = role.CountsIn(run);
        counts.Of[SpentHere] = counts.Grown(SpentBefore, role.Done(Deed.SpendDiamonds, 0));
    }

    static void Enter(Player player, ActivityType activity, CSRankIDCommonList ranking)
    {
        var (server, role) = (player.Server, player.Role!);
        var run = Calendar.RunOf(role, server, activity, lingers: true);
        PayLast(player, activity, run);
        if (run == null)
            return;
        Count(player, activity);
        CSConsumeRankActBootyEntry[] awards =
        [
            .. Tiers(server)
                .Select(tier => new CSConsumeRankActBootyEntry
                {
                    Ranklow = tier.FirstPlace,
                    RankHigh = tier.LastPlace,
                    MinConsume = tier.LeastSpent,
                    BootyAwardList = Rewards.List(Mail.Gifts(server.Tables.Get<LetterConfig>(tier.MailID))),
                }),
        ];
        if (ranking == RANKID_PLAYER_CONSUME_ACT)
            player.Push(new CSNotifyConsumeRankActCfg { RankActBootyCfg = awards });
        else
            player.Push(new CSNotifyAllSvrConsumeRankActCfg { RankActBootyCfg = awards });
    }

    static IReadOnlyList<SpenderConfig> Tiers(Server server) => server.Tables.Rows<SpenderConfig>();

    /// <summary>The first place whose minimum is reached.</summary>
    /// <param name="spent">All amounts in descending order, down to the player's own.</param>
    /// <returns>0: none.</returns>
    static int Place(Server server, IEnumerable<long> spent)
    {
        int place = 0;
        foreach (long sum in spent)
        {
            if (Tiers(server).FirstOrDefault(tier => tier.LastPlace > place && tier.LeastSpent <= sum) is not { } tier)
                return 0;
            place = Math.Max(place + 1, tier.FirstPlace);
        }
        return place;
    }

    /// <param name="now">The present time; null: there is none.</param>
    static void PayLast(Player player, ActivityType activity, CSActivityOpenEntry? now)
    {
        if (
            player.Role!.Runs.GetValueOrDefault((int)activity) is { } last
            && last.Ever(Paid) == 0
            && (now == null || !last.IsOf(now) || !Calendar.IsOn(now))
        )
            Pay(player, activity, last);
    }

    /// <summary>The awards come by letter to whoever enters after the end.</summary>
    static void Pay(Player player, ActivityType activity, RunTally run)
    {
        run.Add(Paid);
        if (run.Ever(Ended) == 0)
            Settle(player, activity, run);
        long place = run.Ever(Ended) - 1;
        if (place > 0 && Tiers(player.Server).FirstOrDefault(tier => place <= tier.LastPlace) is { } won)
            Mail.Send(player, won.MailID);
    }

    /// <summary>Fixes the final ranking with the first login after the end: a new run resets what was spent in this one.</summary>
    static void Settle(Player player, ActivityType activity, RunTally own)
    {
        var (server, me) = (player.Server, player.Role!.Id);
        var all = Ranked(server, Array.Find(s_spenders, one => one.Activity == activity).Ranking, Clock.Day, own.Since);
        // somebody who has come at the same moment may have left the list already, and have said who stands where
        player.EmptyInbox();
        if (own.Ever(Ended) != 0)
            return;
        own.Of[Ended] = 1; // without a place, unless he stands in the list
        for (int i = 0; i < all.Count; i++)
        {
            int place = Place(server, all.Take(i + 1).Select(one => one.Score[0]));
            if (place == 0)
                break; // nor has anybody behind him
            if (all[i].Role.Id == me)
                own.Of[Ended] = place + 1;
            else if (!server.People.IsResident(all[i].Role.Id))
                server.Change(all[i].Role, role =>
                {
                    if (
                        role.Runs.GetValueOrDefault((int)activity) is { } run
                        && Calendar.IsOneRun(server, (int)activity, run.Since, own.Since)
                    )
                        run.Of.TryAdd(Ended, place + 1);
                });
        }
    }
}
