namespace GameLogic;

/// <summary>A role's record in one chapter.</summary>
public sealed class ChapterInfo(LevelDifficultType difficult, int chapterId)
{
    public readonly LevelDifficultType DifficultType = difficult;
    public readonly int ChapterID = chapterId;
    public int MaxPassStage,
        BattleCount,
        PassCount,
        DailyBattleCount,
        DailyMaxStage,
        RedoubleCnt;

    public void Reset() => MaxPassStage = BattleCount = PassCount = DailyBattleCount = DailyMaxStage = RedoubleCnt = 0;
}

/// <summary>The chapters of one mode at one difficulty.</summary>
public sealed class ChapterGroupInfo
{
    public readonly LevelDifficultType DifficultType;
    public readonly ChapterType Type;

    /// <summary>The highest one; 0 until the server names one.</summary>
    public int UnlockChapterID;
    public readonly Dictionary<int, ChapterInfo> AllChapterInfos = [];

    public ChapterGroupInfo(LevelDifficultType difficult, ChapterType type)
    {
        (DifficultType, Type) = (difficult, type);
        foreach (var row in LevelCfgMgr.Instance.GetDiffcultAllChapterCfgs(difficult))
            AllChapterInfos[row.ChapterID] = new(difficult, row.ChapterID);
    }

    public ChapterInfo? GetChapterInfo(int chapterId) => AllChapterInfos.GetValueOrDefault(chapterId);

    public void ResetData()
    {
        foreach (var info in AllChapterInfos.Values)
            info.Reset();
    }
}

/// <summary>How far a role has come in every mode. Each block of the server replaces the whole.</summary>
public sealed class PlayerLevelData
{
    readonly Dictionary<(LevelDifficultType, ChapterType), ChapterGroupInfo> m_groups = [];

    public int LeadStudentBootyCount { get; private set; }

    public PlayerLevelData()
    {
        for (var difficult = LevelDifficultType.DifficultNormal; difficult < LevelDifficultType.DifficultMax; difficult++)
        for (var type = ChapterType.CHAPTER_TYPE_NORMAL; type < ChapterType.CHAPTER_TYPE_MAX; type++)
            if (Own(type) == type)
                m_groups.Add((difficult, type), new(difficult, type));
    }

    /// <summary>Two modes are kept with the main line.</summary>
    static ChapterType Own(ChapterType type) =>
        type is ChapterType.CHAPTER_TYPE_LVYINXIANFENG or ChapterType.CHAPTER_TYPE_TANSHE ? ChapterType.CHAPTER_TYPE_NORMAL : type;

    public ChapterGroupInfo GetChapterGroupInfo(LevelDifficultType difficult, ChapterType type) =>
        Find(difficult, type) ?? m_groups[(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL)];

    ChapterGroupInfo? Find(LevelDifficultType difficult, ChapterType type)
    {
        if (m_groups.TryGetValue((difficult, Own(type)), out var group))
            return group;
        DLogger.Warning("difficult: {0} ChapterType{1} not exist ", difficult, type);
        DBugly.ReportException("ChapterGroupInfo not find", $"difficult: {difficult} ChapterType{type} not exist ", Environment.StackTrace);
        return null;
    }

    public ChapterInfo? GetChapterInfo(LevelDifficultType difficult, int chapterId) =>
        GetChapterGroupInfo(difficult, LevelCfgMgr.Instance.GetChapterType(chapterId, difficult)).GetChapterInfo(chapterId);

    /// <summary>Two kinds of boss keep their counters over a block that does not name them.</summary>
    void ResetData()
    {
        foreach (var group in m_groups.Values)
            if (group.Type is not (ChapterType.CHAPTER_TYPE_CUSTOM_BOSS or ChapterType.CHAPTER_TYPE_WUXING))
                group.ResetData();
    }

    public void InitData(CSLevelData levelData)
    {
        ResetData();
        foreach (var unlocked in levelData.UnlockList)
            if (Find((LevelDifficultType)unlocked.Difficult, (ChapterType)unlocked.ChapterType) is { } group)
                group.UnlockChapterID = unlocked.ChapterID;
        foreach (var entry in levelData.ChapterDataList)
        {
            if (GetChapterInfo((LevelDifficultType)entry.Chapter.Difficult, entry.Chapter.ChapterID) is not { } info)
                continue;
            (info.MaxPassStage, info.BattleCount, info.PassCount) = (entry.MaxPassStage, entry.BattleCount, entry.PassCount);
            (info.DailyBattleCount, info.DailyMaxStage, info.RedoubleCnt) = (
                entry.DailyBattleCount,
                entry.DailyMaxStage,
                entry.RedoubleCnt
            );
        }
        LeadStudentBootyCount = levelData.LeadStudentBootyCount;
    }
}
