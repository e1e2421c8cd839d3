/*
 * Answers questions about chapters, stages, maps, battle levels, revival and beast tide from
 * configuration tables. Each keyed table is given the function that forms the key of a row, and
 * the lookups must build the same key. Chapters need id and difficulty together, packed by
 * Make64Key. A missing row gives null or the fallback of the method concerned. On top of the
 * lookups, the mode properties pick the chapter of a type, and WantedPower derives a recommended
 * power from the stages.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>Chapters, their stages and maps, and what belongs to them.</summary>
public sealed class LevelCfgMgr : Singleton<LevelCfgMgr>
{
    /// <summary>
    /// The same chapter id may occur once for each difficulty, so the id alone does not find a row.
    /// </summary>
    readonly ResDictionary<ulong, ChapterConfig> m_dictChapterCfg = new(row => Make64Key(row.ChapterID, row.Difficult));
    /// <summary>
    /// Grouped by type, as one type can have several chapters.
    /// </summary>
    readonly ResDictionaryList<int, ChapterConfig> m_dictLstChapterCfg = new(row => row.ChapterType);
    readonly ResDictionaryList<ulong, LevelBaseConfig> m_dictListRoomCfg = new(row => Make64Key(row.ChapterID, row.Difficult));
    readonly ResDictionary<uint, LevelBaseConfig> m_listLevelBaseCfg = new(row => row.LevelID);
    readonly ResDictionaryList<uint, LevelMapGroupConfig> m_dictRoomLevelGroupCfg = new(row => row.GroupID);
    readonly ResDictionary<uint, MapConfig> m_dictLevelCfg = new(row => row.MapID);
    readonly ResDictionary<int, BattleLvUpConfig> m_dictBattleLvUpCfg = new(row => row.Lv);
    /// <summary>
    /// Here the section takes the second half of the key, where chapters have the difficulty.
    /// </summary>
    readonly ResDictionary<ulong, BeastTideChapterConfig> m_dicBeastTideCfg = new(row => Make64Key(row.ChapterID, row.Section));
    readonly ResDictionary<int, ReliveCostConfig> m_dictReliveCostCfg = new(row => row.ReliveCnt);
    readonly ResList<XyRankBootyConfig> m_listXyRankBootyCfg = new();
    readonly ResDictionary<int, LevelActorMatParamConfig> m_listLevelActorMatParamCfg = new(row => row.ChapterID);

    // ---- the one chapter of a mode
    ChapterConfig? First(ChapterType type) => m_dictChapterCfg.RawList.Find(row => row.ChapterType == (int)type);

    /// <summary>
    /// Differs from First only if a type has several rows; then the one furthest down the table
    /// counts.
    /// </summary>
    ChapterConfig? Last(ChapterType type) => m_dictChapterCfg.RawList.FindLast(row => row.ChapterType == (int)type);

    /// <summary>
    /// Like the other ids below, 0 when the table has no chapter of this type.
    /// </summary>
    public int XYChapterID => First(ChapterType.CHAPTER_TYPE_XY)?.ChapterID ?? 0;
    public int WorldBossChapterID => First(ChapterType.CHAPTER_TYPE_WORLD_BOSS)?.ChapterID ?? 0;
    public int pvpChapterID => First(ChapterType.CHAPTER_TYPE_PVP)?.ChapterID ?? 0;
    public int MiJingChapterID => First(ChapterType.CHAPTER_TYPE_MIJING)?.ChapterID ?? 0;
    public LevelDifficultType MiJingChapterDifType => (LevelDifficultType)(First(ChapterType.CHAPTER_TYPE_MIJING)?.Difficult ?? 0);
    public int ForeverChapterID => First(ChapterType.CHAPTER_TYPE_FOREVER)?.ChapterID ?? 0;
    public int CustomBossChapterID => First(ChapterType.CHAPTER_TYPE_CUSTOM_BOSS)?.ChapterID ?? 0;
    public int CustomWuXingBossChapterID => First(ChapterType.CHAPTER_TYPE_WUXING)?.ChapterID ?? 0;
    public LevelDifficultType WuXingDifType => (LevelDifficultType)(First(ChapterType.CHAPTER_TYPE_WUXING)?.Difficult ?? 0);
    public int GuardBlitzChapterID => First(ChapterType.CHAPTER_TYPE_GUARD_BLITZ)?.ChapterID ?? 0;
    public LevelDifficultType GuardBlitzChapterDifType => (LevelDifficultType)(First(ChapterType.CHAPTER_TYPE_GUARD_BLITZ)?.Difficult ?? 0);
    public int PengPengTuTengChapterID => First(ChapterType.CHAPTER_TYPE_PENGPENGTUTENG)?.ChapterID ?? 0;
    public int IslandAdventureChapterID => First(ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE)?.ChapterID ?? 0;
    public int LvYinXianFengChapterID => Last(ChapterType.CHAPTER_TYPE_LVYINXIANFENG)?.ChapterID ?? 0;
    public int LeagueBossChapterID => Last(ChapterType.CHAPTER_TYPE_LEAGUE_BOSS)?.ChapterID ?? 0;
    /// <summary>
    /// Builds a new list at each read, empty if there is no such chapter.
    /// </summary>
    public List<int> ElementTeamChapterID =>
        GetChapterCfgsByChapterType(ChapterType.CHAPTER_TYPE_ELEMENT_TEAM).ConvertAll(row => row.ChapterID);

    // ---- chapters
    public ChapterConfig? GetChapterCfg(int chapterId, LevelDifficultType difficult) =>
        m_dictChapterCfg[Make64Key(chapterId, (int)difficult)];

    /// <summary>
    /// An unknown chapter passes for a normal one, so use GetChapterCfg to learn whether it exists.
    /// </summary>
    public ChapterType GetChapterType(int chapterId, LevelDifficultType difficult) =>
        (ChapterType)(GetChapterCfg(chapterId, difficult)?.ChapterType ?? (int)ChapterType.CHAPTER_TYPE_NORMAL);

    /// <summary>
    /// Looks only at the row of normal difficulty; a chapter that has none gives false for any
    /// type.
    /// </summary>
    public bool CheckChapterType(int chapterId, ChapterType chapterType) =>
        GetChapterCfg(chapterId, LevelDifficultType.DifficultNormal)?.ChapterType == (int)chapterType;

    public ChapterConfig? GetFirstChpCfgByChpType(ChapterType chapterType) => m_dictLstChapterCfg[(int)chapterType]?.FirstOrDefault();

    /// <summary>
    /// A copy, so callers may sort it without disturbing the table order that First and Last depend
    /// on.
    /// </summary>
    public List<ChapterConfig> GetAllChapterConfig() => [.. m_dictChapterCfg.RawList];

    /// <summary>In the order of the story: their rows come in that of the files that hold them.</summary>
    public List<ChapterConfig> GetDiffcultAllChapterCfgs(LevelDifficultType difficult) =>
        [.. m_dictChapterCfg.RawList.Where(row => row.Difficult == (int)difficult).OrderBy(row => row.ChapterID)];

    /// <summary>
    /// Filters the sorted list, so the result is in order of chapter id as well.
    /// </summary>
    public List<ChapterConfig> GetDiffcultAllChapterCfgs(LevelDifficultType difficult, ChapterType chapterType) =>
        GetDiffcultAllChapterCfgs(difficult).FindAll(row => row.ChapterType == (int)chapterType);

    /// <summary>
    /// A type without chapters gives an empty list, not null.
    /// </summary>
    public List<ChapterConfig> GetChapterCfgsByChapterType(ChapterType chapterType) => [.. m_dictLstChapterCfg[(int)chapterType] ?? []];

    public List<ChapterConfig> GetAllSaoDangChapter() => m_dictChapterCfg.RawList.FindAll(row => row.IsCanSaoDang == 1);

    /// <summary>Nothing for the normal difficulty.</summary>
    public string GetChapterDifficultBkgName(LevelDifficultType difficult) =>
        difficult is LevelDifficultType.DifficultElite or LevelDifficultType.DifficultHell ? "home_bg_002" : "";

    // ---- stages and maps
    public List<LevelBaseConfig> GetAllLevelCfgs() => [.. m_listLevelBaseCfg.RawList];

    public LevelBaseConfig? GetLevelCfgs(uint levelId) => m_listLevelBaseCfg[levelId];

    /// <summary>
    /// Finds the stages of a whole chapter, where the overload above finds one by its own id; null
    /// if there are none.
    /// </summary>
    public IReadOnlyList<LevelBaseConfig>? GetLevelCfgs(int chapterID, LevelDifficultType difficult) =>
        m_dictListRoomCfg[Make64Key(chapterID, (int)difficult)];

    /// <summary>
    /// Recommended power of a chapter on the main road, derived from its monsters'
    /// health. The next one always wants more, and so does the harder road to the first.
    /// </summary>
    public int WantedPower(int chapterID, LevelDifficultType difficult)
    {
        const int newHero = 100,
            step = 10;
        // Starts one step low, because the loop adds at least one step for chapter 1. Normal
        // difficulty starts at 90 and asks for at least 100 in chapter 1; a difficulty one higher
        // starts at 100 and asks for at least 110.
        int wanted = newHero + step * (difficult - LevelDifficultType.DifficultNormal - 1);
        // Begins at chapter 1 whatever is asked, as each value builds on the one before. After
        // 150, a health value of 140 gives 160, while one of 200 gives 200.
        for (int chapter = 1; chapter <= chapterID; chapter++)
            wanted = Math.Max(wanted + step, PowerByHealth(chapter, difficult));
        return wanted;
    }

    int PowerByHealth(int chapterID, LevelDifficultType difficult)
    {
        const float perHealth = 80,
            hellStrikesHarder = 1.6f,
            step = 10;
        const int spare = 20;
        // Zero loses against the rising minimum in WantedPower, so a chapter without stages still
        // adds one step.
        if (GetLevelCfgs(chapterID, difficult) is not { Count: > 0 } levels)
            return 0;
        // An average HpAddRate of 0.5 gives 80 * 1.5 - 20 = 100, and 160 on hell difficulty.
        float power = perHealth * levels.Average(level => 1 + level.HpAddRate) - spare;
        if (difficult == LevelDifficultType.DifficultHell)
            power *= hellStrikesHarder;
        // Rounds to the nearest ten; a tie goes to the even one, so 125 becomes 120.
        return (int)(MathF.Round(power / step) * step);
    }

    public IReadOnlyList<LevelMapGroupConfig>? GetLevelMapGroupCfg(uint groupID) => m_dictRoomLevelGroupCfg[groupID];

    public MapConfig? GetMapCfg(uint mapId) => m_dictLevelCfg[mapId];

    public LevelActorMatParamConfig? GetLevelActorMatParamCfg(int chapterID) => m_listLevelActorMatParamCfg[chapterID];

    public List<XyRankBootyConfig> GetAllXyRankBootyCfg() => m_listXyRankBootyCfg.RawList;

    // ---- growing and dying in battle
    public ReliveCostConfig? GetReliveCostCfg(int reliveCnt) => m_dictReliveCostCfg[reliveCnt];

    public BattleLvUpConfig? GetBattleLvUpConfig(int level) => m_dictBattleLvUpCfg[level];

    public List<BattleLvUpConfig> GetAllBattleLvUpConfigs() => [.. m_dictBattleLvUpCfg.RawList];

    /// <summary>
    /// Takes the number of rows as the highest level, which holds only if the levels run from 1
    /// without gaps; otherwise this may be null.
    /// </summary>
    public BattleLvUpConfig? GetMaxBattleLvUpConfig() =>
        m_dictBattleLvUpCfg.RawList.FindLast(row => row.Lv == m_dictBattleLvUpCfg.RawList.Count);

    /// <summary>
    /// True for any level without a row: with rows for 1 to 20, level 20 gives false and 21 gives
    /// true.
    /// </summary>
    public bool IsMaxInsideLv(int level) => GetBattleLvUpConfig(level) == null;

    // ---- beast tide
    public int MinBeastTideChapterID => m_dicBeastTideCfg.RawList.Count == 0 ? 0 : (int)m_dicBeastTideCfg.RawList.Min(row => row.ChapterID);

    /// <summary>
    /// Decided by the type in the chapter table, at whatever difficulty, not by the beast tide
    /// table.
    /// </summary>
    public bool IsBeastTideChapterID(int chapterID) =>
        m_dictLstChapterCfg[(int)ChapterType.CHAPTER_TYPE_BEAST_TIDE]?.Any(row => row.ChapterID == chapterID) == true;

    /// <summary>
    /// At least 1, even for a chapter that has no sections in the table.
    /// </summary>
    public int GetBeastTideChapterSectionCount(uint chapterId) =>
        Math.Max(1, m_dicBeastTideCfg.RawList.Count(row => row.ChapterID == chapterId));

    public BeastTideChapterConfig? GetBeastTideChapterConfig(uint chapterId, uint section) =>
        m_dicBeastTideCfg[Make64Key(chapterId, section)];
}
