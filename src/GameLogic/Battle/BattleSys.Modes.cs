namespace GameLogic;

/// <summary>What kind of chapter this is, and where in it the player stands.</summary>
public sealed partial class BattleSys
{
    public ChapterConfig? GetCurChapterCfg() => m_curChapterCfg;
    public int CurrChapter => m_curChapterCfg?.ChapterID ?? 0;
    public ChapterType CurChapterType => (ChapterType)(m_curChapterCfg?.ChapterType ?? 0);

    /// <summary>Who receives the player after a fight outside the story, and who shows how it ended.</summary>
    public static Dictionary<ChapterType, (Action Home, Action<CSFinChapterRes>? Result)> Modes { get; } = [];

    bool Is(ChapterType type) => CurChapterType == type;
    public bool IsNomal => Is(ChapterType.CHAPTER_TYPE_NORMAL);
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
    /// <summary>Nobody beats him; it counts what he has lost.</summary>
    public bool CountsDamage => Is(ChapterType.CHAPTER_TYPE_WORLD_BOSS) || Is(ChapterType.CHAPTER_TYPE_LEAGUE_BOSS);
    /// <summary>Others are over with their one stage, or go on by themselves.</summary>
    public bool HasGates => !IsMiJing && !IsForever && !IsGuardBlitz && !IsPengPengTuTeng && !IsTanShe && !IsIslandAdventure;
    public bool IsHellLevel => m_curChapterCfg?.Difficult == (int)LevelDifficultType.DifficultHell;
    public bool IsCurGuideChapter => m_curChapterCfg is { } chapter && GuideSys.Instance.CheckIsGuideChapter(chapter.ChapterID);
    public bool NeedShowPlayerHpBar => !IsPengPengTuTeng && !IsIslandAdventure;

    /// <summary>Some games on the side know no gold.</summary>
    public bool HasGold => CurChapterType is not (ChapterType.CHAPTER_TYPE_PVP or ChapterType.CHAPTER_TYPE_MIJING or ChapterType.CHAPTER_TYPE_GUARD_BLITZ or ChapterType.CHAPTER_TYPE_PENGPENGTUTENG
        or ChapterType.CHAPTER_TYPE_FOREVER or ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE or ChapterType.CHAPTER_TYPE_TANSHE or ChapterType.CHAPTER_TYPE_BEAST_TIDE or ChapterType.CHAPTER_TYPE_MHZB);

    public static LevelLogicType GetLevelLogicTypeByChapterId(int chapterId) => BattleReplay.BattleHelper.LogicOf(LevelCfgMgr.Instance.GetChapterType(chapterId, LevelDifficultType.DifficultNormal));

    public ModelType[] GetPlayerModelTypes(ModelType[] defaultTypes) =>
        IsIslandAdventure ? [ModelType.MainModelType, ModelType.WeaponModelType, ModelType.ClothModelType, ModelType.HorseModelType]
        : IsPengPengTuTeng ? Array.FindAll(defaultTypes, type => type is not (ModelType.FaBaoModelTypeLeft or ModelType.FaBaoModelTypeRight))
        : defaultTypes;

    /// <summary>A hero who helps another player through a chapter gets no rewards of it.</summary>
    public bool CheckNotShowAward() => IsNomal && IsMulti() && XiaKeRoadDataMgr.Instance.IsSetXiaKe();

    // ---- stages
    public int GetCurProcess() => m_curStage;
    public LevelBaseConfig? GetCurLevelBaseCfg() => m_curChapterLevels.ElementAtOrDefault(m_curStage);
    public LevelBaseConfig? GetNextLevelBaseCfg() => m_curChapterLevels.ElementAtOrDefault(NextStage);
    public bool HaveFinishAllLevel() => NextStage >= m_curChapterLevels.Count;
    /// <summary>An antechamber, where nobody fights, leads into the stage that it belongs to.</summary>
    int NextStage => m_levelMgr.CurrStartParam?.m_isAutoFinish == true ? m_curStage : m_curStage + 1;

    public int GetCurLevelBossNum()
    {
        if (GetCurLevelBaseCfg() is not { } level || LevelCfgMgr.Instance.GetLevelMapGroupCfg(level.LevelGroupID) is not { Count: > 0 } group) return 0;
        return (group.FirstOrDefault(row => row.MapID == m_levelMgr.GetCurMapId()) ?? group[0]).BossCnt;
    }
}
