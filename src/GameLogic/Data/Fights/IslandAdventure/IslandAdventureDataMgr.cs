namespace GameLogic;

/// <summary>The runs over the water: what the player has done today, what it is worth, and what a fight offers him.</summary>
public sealed class IslandAdventureDataMgr : BaseLogicSys<IslandAdventureDataMgr>
{
    sealed class State
    {
        public CSNotifyIslandAdventureData? Own;
        public List<CSIslandAdventureFinAwardCfg> Shores = [];
        public List<CSIslandAdventureScoreAwardCfg> Scores = [];
    }

    static State Current => PerRole<State>.Now;
    static IslandAdventureCfgMgr Tables => IslandAdventureCfgMgr.Instance;

    /// <summary>Null until the server has told.</summary>
    public CSNotifyIslandAdventureData? IslandAdventureData => Current.Own;
    public IReadOnlyList<CSIslandAdventureFinAwardCfg> IslandAdventureFinAwardCfgLst => Current.Shores;
    public IReadOnlyList<CSIslandAdventureScoreAwardCfg> IslandAdventureScoreAwardCfgLst => Current.Scores;

    /// <summary>What waits for him there, as far as he has come in the story.</summary>
    public CSIslandAdventureFinAwardCfg? Shore =>
        Current.Shores.LastOrDefault(row => row.FinChapterID <= (Game.Me?.GetSaoDangChapter(LevelDifficultType.DifficultNormal) ?? 0))
        ?? Current.Shores.FirstOrDefault();
    public uint Today => Current.Own?.DailyMaxScore ?? 0;
    public int RunsLeft =>
        Current.Own is { } own
            ? Math.Max(
                0,
                Tables.GetIntParam(IslandAdventureParamIdDef.ISLANDAD_VENTURE_FREE_BATTLE_NUM) + own.BuyBattleNum - own.TodayBattleNum
            )
            : 0;

    public void DisposeIslandAdventureCfg(CSNotifyIslandAdventureCfg data) =>
        (Current.Shores, Current.Scores) = (
            [.. data.ChapterAwardList.Take((int)data.ChapterAwardCnt)],
            [.. data.ScoreAwardList.Take((int)data.ScoreAwardCnt)]
        );

    public void DisposeIslandAdventureData(CSNotifyIslandAdventureData data)
    {
        Current.Own = data;
        GameEvent.Get<IIslandAdventureUI>().UpdateIslandAdventureData();
    }

    /// <summary>The role has opened the game today.</summary>
    public bool IsClick() => Current.Own is { IsClick: not 0 };

    public bool CheckScoreAwardIsGotById(uint id) => Current.Own is { } own && own.ScoreAwardList.Take((int)own.ScoreAwardCnt).Contains(id);

    public bool CheckScoreAwardCanGet() =>
        Current.Own != null && Current.Scores.Exists(row => row.NeedDailyMaxScore <= Today && !CheckScoreAwardIsGotById(row.ID));

    // ---- what a run offers: one window after the other
    readonly Queue<(uint Id, IslandAdvItemType Type, IReadOnlyList<uint> Choices)> m_offers = [];
    bool m_isChoosing;

    public void UpdateSkillUIData(uint operId, CommEventUintList data) => Add(operId, IslandAdvItemType.IA_ITEMTYPE_SKILL, data);

    public void UpdateWeaponUIData(uint operId, CommEventUintList data) => Add(operId, IslandAdvItemType.IA_ITEMTYPE_WEAPON, data);

    void Add(uint operId, IslandAdvItemType type, CommEventUintList data)
    {
        if (data.Data.Count == 0 || m_offers.Any(offer => offer.Id == operId))
            return;
        m_offers.Enqueue((operId, type, data.Data));
        if (!m_isChoosing)
            ShowNextSelectUI();
    }

    public void ShowNextSelectUI()
    {
        m_isChoosing = m_offers.TryDequeue(out var next);
        if (!m_isChoosing)
            return;
        if (next.Type == IslandAdvItemType.IA_ITEMTYPE_SKILL)
            Ui.Open<IslandAdvSelectSkillUI>(window => window.Init(next.Id, next.Choices));
        else
            Ui.Open<IslandAdvSelectWeaponUI>(window => window.Init(next.Id, next.Choices));
    }

    /// <summary>The run is over, whatever was still open.</summary>
    public void OnClearUIData()
    {
        m_offers.Clear();
        m_isChoosing = false;
    }

    public override void OnRoleLogout() => OnClearUIData();
}
