namespace GameLogic;

/// <summary>One achievement with the role's progress on it.</summary>
public sealed class AchieveInfo(AchieveBaseConfig row) : IComparable<AchieveInfo>
{
    public AchieveBaseConfig m_baseConfig => row;
    public List<BootyConfig> m_booties { get; } = BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)row.BootyID) ?? [];
    public CSAchieveEntry AchieveEntry { get; private set; } = new() { AchieveID = row.ID };

    public bool HaveDrawn => AchieveEntry.HaveDrawn != 0;
    public bool IsDone => AchieveEntry.Progress >= row.MaxProgress && !HaveDrawn && Unlock;

    /// <summary>Those of a chapter wait until it can be entered.</summary>
    public bool Unlock
    {
        get
        {
            if (row.Classify != (int)ResAchieveClassType.ACHIEVE_CLASS_LEVEL)
                return true;
            int chapter = row.Behavior.Param.FirstOrDefault();
            var cfg = LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal);
            return ActorHelper.GetCurUnlockChapterID(
                    (LevelDifficultType)(cfg?.Difficult ?? 1),
                    (ChapterType)(cfg?.ChapterType ?? (int)ChapterType.CHAPTER_TYPE_NORMAL)
                ) >= chapter;
        }
    }

    /// <param name="entry">null: the server says nothing of it.</param>
    public void Update(CSAchieveEntry? entry) => AchieveEntry = entry ?? new() { AchieveID = row.ID };

    /// <summary>To be claimed, then under way, then locked, then claimed.</summary>
    public int CompareTo(AchieveInfo? other) => other == null ? -1 : Rank.CompareTo(other.Rank);

    (bool, bool, bool, int) Rank => (HaveDrawn, !Unlock, !IsDone, row.SortNO);
}
