namespace GameLogic;

/// <summary>What kind of chapter this is, and where in it the player stands.</summary>
public sealed partial class BattleSys
{
    public ChapterConfig? GetCurChapterCfg() => m_curChapterCfg;

    public int CurrChapter => m_curChapterCfg?.ChapterID ?? 0;
    public ChapterType CurChapterType => (ChapterType)(m_curChapterCfg?.ChapterType ?? 0);

    /// <summary>Per mode outside the story: window after the fight, result window and its background.</summary>
    public static Dictionary<ChapterType, (Action Home, Action<CSFinChapterRes>? Result, Mood? Place)> Modes { get; } = [];

    bool Is(ChapterType type) => CurChapterType == type;

    public bool IsNomal => Is(ChapterType.CHAPTER_TYPE_NORMAL);

    /// <summary>Tries in the trial vale that were added today.</summary>
    public int m_curUseHCLForXyBatlle { get; set; }
    public bool IsZevevOvavCheng => Is(ChapterType.CHAPTER_TYPE_XY);
    public bool IsWorldBoss => Is(ChapterType.CHAPTER_TYPE_WORLD_BOSS);
    public bool IsPvp => Is(ChapterType.CHAPTER_TYPE_PVP);
    public bool IsMiJing => Is(ChapterType.CHAPTER_TYPE_MIJING);
    public bool IsCustomBoss => Is(ChapterType.CHAPTER_TYPE_CUSTOM_BOSS);
    public bool IsCellar => Is(ChapterType.CHAPTER_TYPE_WUXING);
    public bool IsGuardBlitz => Is(ChapterType.CHAPTER_TYPE_GUARD_BLITZ);
    public bool IsPengPengTuTeng => Is(ChapterType.CHAPTER_TYPE_PENGPENGTUTENG);
    public bool IsIslandAdventure => Is(ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE);
    public bool IsForever => Is(ChapterType.CHAPTER_TYPE_FOREVER);
    public bool IsTanShe => Is(ChapterType.CHAPTER_TYPE_TANSHE);
    public bool IsYiJieShouChao => Is(ChapterType.CHAPTER_TYPE_BEAST_TIDE);
    public bool IsMHZB => Is(ChapterType.CHAPTER_TYPE_MHZB);

    public bool IsHellLevel => m_curChapterCfg?.Difficult == (int)LevelDifficultType.DifficultHell;
    public bool IsCurGuideChapter => m_curChapterCfg is { } chapter && GuideSys.Instance.CheckIsGuideChapter(chapter.ChapterID);

    /// <summary>Without a chapter: the story.</summary>
    BattleMode Mode => BattleModes.Of(CurChapterType);

    /// <summary>Where several modes give the same answer.</summary>
    public bool Has(ModeTraits trait) => Mode.Has(trait);

    public bool NeedShowPlayerHpBar => Has(ModeTraits.HpBar);

    public ModelType[] GetPlayerModelTypes(ModelType[] defaultTypes)
    {
        if (IsIslandAdventure)
            return [ModelType.MainModelType, ModelType.WeaponModelType, ModelType.ClothModelType, ModelType.HorseModelType];
        if (IsPengPengTuTeng)
            return Array.FindAll(defaultTypes, type => type is not (ModelType.FaBaoModelTypeLeft or ModelType.FaBaoModelTypeRight));
        return defaultTypes;
    }

    /// <summary>A hero who helps another player through a chapter gets no rewards of it.</summary>
    public bool CheckNotShowAward() => IsNomal && m_setOutTogether && XiaKeRoadDataMgr.Instance.IsSetXiaKe();

    // ---- stages
    public int GetCurProcess() => m_curStage;

    public LevelBaseConfig? GetCurLevelBaseCfg() => m_curChapterLevels.ElementAtOrDefault(m_curStage);

    public LevelBaseConfig? GetNextLevelBaseCfg() => m_curChapterLevels.ElementAtOrDefault(NextStage);

    public bool HaveFinishAllLevel() => NextStage >= m_curChapterLevels.Count;

    /// <summary>An antechamber without monsters leads into its own stage, not into the next.</summary>
    int NextStage => m_battleStatus == (int)BattleStatus.BATTLE_STATUS_START_CHAPTER ? m_curStage : m_curStage + 1;

    public int GetCurLevelBossNum()
    {
        if (
            GetCurLevelBaseCfg() is not { } level
            || LevelCfgMgr.Instance.GetLevelMapGroupCfg(level.LevelGroupID) is not { Count: > 0 } group
        )
            return 0;
        return (group.FirstOrDefault(row => row.MapID == m_levelMgr.GetCurMapId()) ?? group[0]).BossCnt;
    }
}
