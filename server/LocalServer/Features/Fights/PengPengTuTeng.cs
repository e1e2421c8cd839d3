using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Totem Bump: so many runs a day, each for stamina. A run pays by the
/// chapter that the hero has come to, the day's best score once more.
/// </summary>
static class PengPengTuTeng
{
    const string Best = "totems",
        BestEver = "totems ever",
        Runs = "totem runs",
        Bought = "totem runs bought",
        Seen = "totems seen";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_PPTT_GAME);
        game.Open(ActivityType.ACTIVITY_TYPE_PPTT_GAME);
        game.Ranks[CSRankIDCommonList.RANKID_PLAYER_PENPENGTUTENG] = (role, _, _) => Score(role) is > 0 and var score ? new([score]) : null;
        game.Modes[ChapterType.CHAPTER_TYPE_PENGPENGTUTENG] = new(MayBegin, (player, _) =>
        {
            player.Role!.Counts.Add(Runs);
            Tell(player);
        })
        {
            End = (player, run, _) =>
            {
                var role = player.Role!;
                role.Counts.Of[BestEver] = Math.Max(role.Counts.Ever(BestEver), run.Score);
                role.Counts.Add(Best, Math.Max(0, run.Score - role.Counts.Today(Best)));
                Tell(player);
                return run.Score == 0
                    ? []
                    : [.. Chapters(player).Last(row => row.FinChapterID <= Math.Max(1, role.OpenChapter)).BootyList.AwardItem];
            },
            Tell = (player, told) =>
                (told.PPTTScore, told.PPTTDailyMaxScore, told.MiJingScore) = (told.MiJingScore, (int)player.Role!.Counts.Today(Best), 0),
        };
        game.Entered += player =>
        {
            player.PushShared(() => new CSNotifyPPTTCfg { ChapterAwardList = [.. Chapters(player)], ScoreAwardList = [.. Scores(player)] });
            Tell(player);
        };
        game.Rule<CSBuyPPTTBattleCountReq, CSBuyPPTTBattleCountRes>(
            (player, role, _, _) =>
                Closed(player) is not Refusal.None and var closed
                    ? closed
                    : Prices.Buy(
                        role,
                        player.Server.Tables,
                        Param(player, FuncIdDef.PengPengTuTengBuyBattleID),
                        Bought,
                        Param(player, FuncIdDef.PengPengTuTengMaxBuyBattleNum)
                    ),
            Tell
        );
        game.Rule<CSPPTTClickReq, CSPPTTClickRes>(
            (_, role, _, _) =>
            {
                if (role.Counts.Today(Seen) == 0)
                    role.Counts.Add(Seen);
                return Refusal.None;
            },
            Tell
        );
        game.Claim<CSPPTTScoreAwardReq, CSPPTTScoreAwardRes>(
            (player, q) => Scores(player).Where(row => q.IsAll != 0 || row.ID == q.ID).Select(row => Award(player.Role!, row, Clock.Day)),
            Tell
        );
        game.OweDay((player, day) => Scores(player).Select(row => Award(player.Role!, row, day)));
    }

    static Claim Award(Role role, CSPPTTScoreAwardEntry row, int day) =>
        new(Key(row), role.Counts.On(day, Best) >= row.NeedDailyMaxScore, row.BootyList.AwardItem, IsDaily: true);

    static IReadOnlyList<CSPPTTScoreAwardEntry> Scores(Player player) =>
        player.Server.Authored.List<CSPPTTScoreAwardEntry>("PengPengTuTengScores");

    static IReadOnlyList<CSPPTTFinChapterAwardEntry> Chapters(Player player) =>
        player.Server.Authored.List<CSPPTTFinChapterAwardEntry>("PengPengTuTengChapters");

    static string Key(CSPPTTScoreAwardEntry row) => $"totem score {row.ID}";

    static int Param(Player player, FuncIdDef id) => (int)player.Server.Tables.Param(id);

    static Refusal Closed(Player player)
    {
        if (!FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_PPTT_GAME))
            return Refusal.Locked;
        if (player.RunOf(ActivityType.ACTIVITY_TYPE_PPTT_GAME) == null)
            return Refusal.NotRunning;
        return Refusal.None;
    }

    static Refusal MayBegin(Player player)
    {
        if (Closed(player) is not Refusal.None and var closed)
            return closed;
        if (player.Role!.Counts.Today(Runs) >= Param(player, FuncIdDef.PengPengTuTengFreeBattleNum) + player.Role.Counts.Today(Bought))
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    /// <summary>Daily score of a resident (NPC).</summary>
    static long Score(Role role) =>
        role.Uin != 0 ? role.Counts.Today(Best) : role.Level * (50 + (long)((role.Id * 5 + (ulong)Clock.Day * 11) % 31));

    static void Tell(Player player)
    {
        var counts = player.Role!.Counts;
        uint[] taken = [.. Scores(player).Where(row => counts.Today(Key(row)) > 0).Select(row => row.ID)];
        player.Push(
            new CSNotifyPPTTData
            {
                MaxScore = (uint)counts.Ever(BestEver),
                DailyMaxScore = (uint)counts.Today(Best),
                ScoreAwardList = taken,
                BuyBattleNum = (int)counts.Today(Bought),
                TodayBattleNum = (int)counts.Today(Runs),
                IsClick = (byte)Math.Min(1, counts.Today(Seen)),
            }
        );
    }
}
