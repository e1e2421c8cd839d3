namespace LocalServer.Players;

/// <summary>The main story at its three difficulties. Each chapter of a harder one opens once it is passed at the one before.</summary>
static class Story
{
    const int MainLine = 1;

    public static readonly int[] Difficulties = [1, 2, 3];

    public static ChapterConfig? Row(Tables tables, int chapter, int difficulty) => tables.Find<ChapterConfig>(chapter, difficulty);

    public static IEnumerable<(ChapterConfig Row, ChapterRecord Record)> Records(Role role, Tables tables)
    {
        foreach (var row in tables.Group<ChapterConfig>(MainLine))
            if (role.Chapters.TryGetValue(Role.RecordKey(row.ChapterID, row.Difficult), out var record))
                yield return (row, record);
    }

    public static bool IsPassed(Role role, Tables tables, int chapter, int difficulty) =>
        Row(tables, chapter, difficulty) is { } row
        && role.Chapters.TryGetValue(Role.RecordKey(chapter, difficulty), out var record)
        && record.BestStage >= row.StageCount;

    /// <summary>0 while none is open.</summary>
    public static int Newest(Role role, Tables tables, int difficulty)
    {
        if (difficulty == (int)LevelDifficultType.DifficultNormal)
            return role.OpenChapter;
        int chapter = 1;
        while (IsPassed(role, tables, chapter, difficulty - 1) && (chapter == 1 || IsPassed(role, tables, chapter - 1, difficulty)))
            chapter++;
        return chapter - 1;
    }

    /// <summary>Where the boss of the last chapter waits that he has passed: modes are as hard.</summary>
    public static LevelBaseConfig LastBoss(Role role, Tables tables) =>
        tables
            .Rows<LevelBaseConfig>()
            .Last(row => row.ChapterID == Math.Max(1, role.OpenChapter - 1) && row.Difficult == (int)LevelDifficultType.DifficultNormal);

    /// <summary>Of the places of a mode, easy ones first: as hard as the last chapter that he has passed.</summary>
    public static LevelBaseConfig? Fitting(Role role, IEnumerable<LevelBaseConfig> places) =>
        places.Take(Math.Max(1, role.OpenChapter - 1)).LastOrDefault();

    public static bool IsOpen(Role role, Tables tables, ChapterInfo chapter) =>
        Row(tables, chapter.ChapterID, chapter.Difficult) is { ChapterType: MainLine, ChapterID: > 0 }
        && chapter.ChapterID <= Newest(role, tables, chapter.Difficult);
}
