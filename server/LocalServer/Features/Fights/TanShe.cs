using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The slingshot beside Totem Bump: places one after the other, as often as one likes. Each pays once a day.</summary>
static class TanShe
{
    const string Places = "slingshot places";

    public static void Register(Game game) =>
        game.Modes[ChapterType.CHAPTER_TYPE_TANSHE] = new(
            player => FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_PPTT_GAME) ? Refusal.None : Refusal.Locked,
            (_, _) => { }
        )
        {
            End = (player, run, _) => End(player, run),
        };

    static List<CSBootyAwardItem> End(Player player, ChapterRun run)
    {
        var row = Story.Row(player.Server.Tables, run.Chapter, run.Difficulty)!;
        int before = Today(player.Role!),
            now = Math.Max(before, run.StagesWon);
        player.Role!.Counts.Add(Places, now - before);
        var awards = Rewards.Of(row.BootyID);
        foreach (var award in awards)
            award.AwardItemCnt = award.AwardItemCnt * now / row.StageCount - award.AwardItemCnt * before / row.StageCount;
        return awards.FindAll(award => award.AwardItemCnt > 0);
    }

    static int Today(Role role) => (int)role.Counts.Today(Places);

    /// <summary>How far the role has come, ever and today.</summary>
    public static IEnumerable<CSChapterDataEntry> Record(Role role, Tables tables) =>
        from row in tables.Rows<ChapterConfig>()
        where
            row.ChapterType == (int)ChapterType.CHAPTER_TYPE_TANSHE
            && role.Chapters.ContainsKey(Role.RecordKey(row.ChapterID, row.Difficult))
        select new CSChapterDataEntry
        {
            Chapter = new() { ChapterID = row.ChapterID, Difficult = row.Difficult },
            MaxPassStage = role.RecordOf(row.ChapterID, row.Difficult).BestStage,
            DailyMaxStage = Today(role),
        };
}
