namespace GameLogic;

/// <summary>Questions about the role's progress.</summary>
public sealed partial class PlayerData
{
    public int GetCurUnlockChapterID(LevelDifficultType difficult, ChapterType type) =>
        m_levelData.GetChapterGroupInfo(difficult, type).UnlockChapterID;

    public int GetMaxPassStage(LevelDifficultType difficult, int chapterId) =>
        m_levelData.GetChapterInfo(difficult, chapterId)?.MaxPassStage ?? 0;

    public ChapterInfo? GetChapterInfo(int chapterId, LevelDifficultType difficult) => m_levelData.GetChapterInfo(difficult, chapterId);

    /// <summary>Rewards for leading weaker players, today.</summary>
    public int GetLeadStudentBootyCount() => m_levelData.LeadStudentBootyCount;

    public bool CheckChapterUnlock(int chapterId, LevelDifficultType difficult) =>
        LevelCfgMgr.Instance.GetChapterCfg(chapterId, difficult) is { } row
        && GetCurUnlockChapterID(difficult, (ChapterType)row.ChapterType) >= chapterId;

    public bool CheckUnlockByChapterAndSection(int chapterId, int section, LevelDifficultType difficult) =>
        CheckChapterUnlock(chapterId, difficult) && GetMaxPassStage(difficult, chapterId) >= section;

    /// <summary>The last chapter that is fully passed.</summary>
    public int GetSaoDangChapter(LevelDifficultType difficult)
    {
        int id = GetCurUnlockChapterID(difficult, ChapterType.CHAPTER_TYPE_NORMAL);
        return LevelCfgMgr.Instance.GetChapterCfg(id, difficult) is { } row && GetMaxPassStage(difficult, id) < row.StageCount
            ? id - 1
            : id;
    }
}
