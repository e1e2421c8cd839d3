using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The mountain watch: waves march towards a line, at a difficulty that the player
/// chooses. His best of the day pays, and tokens open the watchmen's store.
/// </summary>
static class ShouWeiShanJi
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_SHOUWEISHANJI;
    const string Best = "watch",
        BestEver = "watch ever",
        Tokens = "watch tokens",
        Seen = "watch seen",
        Chosen = "watch difficulty";

    /// <summary>A day.</summary>
    const int MostTokens = 300;
    const int PointsPerToken = 25;

    /// <summary>Tally key: start of the run that the tokens belong to.</summary>
    const string Watch = "watch since";

    /// <summary>Sold in the shop: the upper shelf of the store.</summary>
    const string UpperShelf = "goods 1051";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SHOUWEISHANJI);
        game.Open(Type);
        var activity = new Activity(game, Type, Tell);
        game.Ranks[CSRankIDCommonList.RANKID_PLAYER_GUARD_BLITZ] = (role, _, _) => Score(role) is > 0 and var score ? new([score]) : null;
        game.Modes[ChapterType.CHAPTER_TYPE_GUARD_BLITZ] = new(
            player => IsOpen(player) ? Refusal.None : Refusal.NotRunning,
            (player, run) => run.Watch = Difficulty(player.Role!)
        )
        {
            End = End,
            Tell = (player, told) =>
                (told.GuardBlitzScore, told.GuardBlitzDailyMaxScore, told.MiJingScore) = (
                    told.MiJingScore,
                    (int)player.Role!.Counts.Today(Best),
                    0
                ),
        };
        game.Entered += Greet;
        // the function may open during the session, and the upper shelf is bought elsewhere
        game.Changed += player =>
        {
            if (IsOpen(player) && player.Role!.HasNews(UpperShelf, player.Role.Counts.Ever(UpperShelf)))
                Greet(player);
        };
        activity.On<CSGuardBlitzChangeDifficultReq, CSGuardBlitzChangeDifficultRes>(
            (player, _, q, _) =>
            {
                if (
                    Levels(player).FirstOrDefault(level => level.Difficult == q.Difficult) is not { } level
                    || player.Role!.Counts.Ever(BestEver) < level.NeedMaxScore
                )
                    return Refusal.Locked;
                player.Role.Counts.Of[Chosen] = q.Difficult;
                return Refusal.None;
            }
        );
        activity.On<CSGuardBlitzClickReq, CSGuardBlitzClickRes>(
            (player, _, _, _) =>
            {
                if (player.Role!.Counts.Today(Seen) == 0)
                    player.Role.Counts.Add(Seen);
                return Refusal.None;
            },
            lingers: true
        );
        activity.Claim<CSGuardBlitzScoreAwardReq, CSGuardBlitzScoreAwardRes, CSGuardBlitzScoreAwardEntry>(
            Scores,
            (q, row) => q.IsAll != 0 || row.ID == q.ID,
            (player, _, row) => Award(player.Role!, row, Clock.Day)
        );
        game.OweDay(
            (player, day) =>
                player.Role!.Runs.GetValueOrDefault((int)Type) is { } last
                    ? Scores(player).Where(row => last.On(day, Key(row)) == 0).Select(row => Award(player.Role, row, day))
                    : []
        );
        activity.Claim<CSGuardBlitzTreasuryAwardReq, CSGuardBlitzTreasuryAwardRes, (CSGuardBlitzTreasuryAwardEntry Row, bool Upper)>(
            player => Store(player).SelectMany(row => ((CSGuardBlitzTreasuryAwardEntry, bool)[])[(row, false), (row, true)]),
            (q, place) => place.Row.ID == q.ID,
            (player, _, place) =>
                new(
                    place.Upper ? Upper(place.Row) : Lower(place.Row),
                    player.Role!.Held(CurrencyType.CURRENCY_JADEITE_TOKEN) >= place.Row.NeedToken
                        && (!place.Upper || player.Role.Counts.Ever(UpperShelf) > 0),
                    (place.Upper ? place.Row.SeniorBootyList : place.Row.FreeBootyList).AwardItem
                )
        );
    }

    static IReadOnlyList<CSGuardBlitzDifficultEntry> Levels(Player player) =>
        player.Server.Authored.List<CSGuardBlitzDifficultEntry>("ShouWeiShanJiLevels");

    static IReadOnlyList<CSGuardBlitzScoreAwardEntry> Scores(Player player) =>
        player.Server.Authored.List<CSGuardBlitzScoreAwardEntry>("ShouWeiShanJiScores");

    static IReadOnlyList<CSGuardBlitzTreasuryAwardEntry> Store(Player player) =>
        player.Server.Authored.List<CSGuardBlitzTreasuryAwardEntry>("ShouWeiShanJiStore");

    static Claim Award(Role role, CSGuardBlitzScoreAwardEntry row, int day) =>
        new(Key(row), role.Counts.On(day, Best) >= row.NeedDailyMaxScore, row.BootyList.AwardItem, IsDaily: true);

    static string Key(CSGuardBlitzScoreAwardEntry row) => $"watch score {row.ID}";

    static string Lower(CSGuardBlitzTreasuryAwardEntry row) => $"watch store {row.ID}";

    static string Upper(CSGuardBlitzTreasuryAwardEntry row) => $"watch upper store {row.ID}";

    static int Difficulty(Role role) => Math.Max(1, (int)role.Counts.Ever(Chosen));

    static bool IsOpen(Player player, bool lingers = false) =>
        FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_SHOUWEISHANJI)
        && Calendar.RunOf(player.Role!, player.Server, Type, lingers) != null;

    /// <summary>Daily score of a resident (NPC).</summary>
    static long Score(Role role) =>
        role.Uin != 0 ? role.Counts.Today(Best) : role.Level * (90 + (long)((role.Id * 7 + (ulong)Clock.Day * 13) % 21));

    /// <summary>Tokens by the score; copper for the trouble.</summary>
    static List<CSBootyAwardItem> End(Player player, ChapterRun run, bool finished)
    {
        var role = player.Role!;
        role.Counts.Of[BestEver] = Math.Max(role.Counts.Ever(BestEver), run.Score);
        role.Counts.Add(Best, Math.Max(0, run.Score - role.Counts.Today(Best)));
        int tokens = Math.Min(run.Score / PointsPerToken, MostTokens - (int)role.Counts.Today(Tokens));
        role.Counts.Add(Tokens, tokens);
        Tell(player);
        List<CSBootyAwardItem> awards =
        [
            new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_JADEITE_TOKEN, AwardItemCnt = tokens },
            new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = Math.Min(1500, run.Score / 2) },
        ];
        return awards.FindAll(award => award.AwardItemCnt > 0);
    }

    static void Greet(Player player)
    {
        if (!IsOpen(player, lingers: true))
            return;
        var (levels, scores, store) = (Levels(player), Scores(player), Store(player));
        player.Push(
            new CSNotifyGuardBlitzCfg
            {
                DifficultList = [.. levels],
                ScoreAwardList = [.. scores],
                TreasuryAwardList = [.. store],
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        if (player.ShownRunOf(Type) is not { } run)
            return;
        // each watch fills the store anew, and empties the purse of the last one
        long last = role.Counts.Ever(Watch);
        if (Math.Abs(last - run.OpenTime) >= Clock.DaySeconds)
        {
            if (last != 0)
                role.Purse.Remove(CurrencyType.CURRENCY_JADEITE_TOKEN);
            role.Counts.Of[Watch] = run.OpenTime;
        }
        var counts = role.CountsIn(run);
        List<uint> taken = [.. Scores(player).Where(row => counts.Today(Key(row)) > 0).Select(row => row.ID)];
        List<CSGuardBlitzTreasuryEntry> store =
        [
            .. Store(player)
                .Where(row => counts.Ever(Lower(row)) > 0)
                .Select(row => new CSGuardBlitzTreasuryEntry { ID = row.ID, IsSenior = (byte)Math.Min(1, counts.Ever(Upper(row))) }),
        ];
        player.Push(
            new CSNotifyGuardBlitzData
            {
                MaxScore = (uint)role.Counts.Ever(BestEver),
                DailyMaxScore = (uint)role.Counts.Today(Best),
                IsSeniorTreasury = (byte)Math.Min(1, role.Counts.Ever(UpperShelf)),
                NextWeekTime = run.EndTime,
                Difficult = Difficulty(role),
                IsClick = (byte)Math.Min(1, role.Counts.Today(Seen)),
                ScoreAwardList = [.. taken],
                TreasuryAwardList = store,
            }
        );
    }
}
