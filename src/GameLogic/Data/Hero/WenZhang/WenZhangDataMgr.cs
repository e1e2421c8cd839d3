namespace GameLogic;

/// <summary>One seal: its level, stage, and what has woken in it.</summary>
public sealed class WenZhangEntity(CSSealEntry entry)
{
    static WenZhangConfigMgr Tables => WenZhangConfigMgr.Instance;
    static int Hero => (int)(Game.Me?.Level ?? 0);

    public int id => entry.SealID;
    public int curLevel => entry.Level;
    public int curStage => entry.Stage;
    public int curAwakeLevel => entry.AwakeLevel;
    public uint curFightVal => entry.FightVal;

    public SealBaseConfig? baseCfg => Tables.GetSealBaseConfigByID((uint)id);
    public SealLevelConfig? levelCfg => Tables.GetCurLevelSealLevelConfigByID((uint)id, curLevel);
    public SealLevelConfig? NextLevel =>
        levelCfg == Tables.GetCurLevelMaxSealLevelConfigByID((uint)id)
            ? null
            : Tables.GetCurLevelSealLevelConfigByID((uint)id, curLevel + 1);
    public SealStageConfig? StageCfg => Tables.GetCurSealStageConfigByID((uint)id, curStage);
    public SealStageConfig? NextStage =>
        Tables.GetCurSealStageConfigByID((uint)id, curStage + 1) is { } next && next.Stage > curStage ? next : null;

    /// <summary>The next step is a stage, not a level.</summary>
    public bool isCurStageMaxLevel => NextLevel is { } next && curStage < next.NeedStage;

    public Step LevelUp => WenZhangSteps.Level(levelCfg, NextLevel, (uint)curStage, Hero);
    public Step StageUp => WenZhangSteps.Stage(StageCfg, NextStage, (uint)curLevel, Hero);

    // ---- talents of the present awakening
    public List<SealAwakeConfig> Talents => [.. At(curAwakeLevel).OrderBy(row => (-(int)row.TalentType, row.TalentID))];

    /// <summary>The last one leaves a closing row without talents: those before it stay in sight.</summary>
    public int ShownAwakeLevel => isMaxAwakeUp ? Math.Max(0, curAwakeLevel - 1) : curAwakeLevel;
    public List<SealAwakeConfig> ShownTalents => [.. At(ShownAwakeLevel).OrderBy(row => (-(int)row.TalentType, row.TalentID))];

    List<SealAwakeConfig> At(int awakening) => Tables.GetCurAwakeLevelSealAwakeCfgListByID((uint)id, awakening) ?? [];

    /// <summary>All that have ever woken in it: what they give stays.</summary>
    public IEnumerable<SealAwakeConfig> Woken =>
        Enumerable.Range(0, curAwakeLevel).SelectMany(At).Concat(isMaxAwakeUp ? [] : Talents.Where(IsAwake));
    public bool isMaxAwakeUp => Talents.Count <= 1;

    public bool IsAwake(SealAwakeConfig talent) => isMaxAwakeUp || entry.TalentList.Take(entry.TalentCnt).Contains((int)talent.TalentID);

    public Step Waking(SealAwakeConfig talent) =>
        WenZhangSteps.Talent(talent, IsAwake(talent), Talents.TrueForAll(other => other.TalentID == talent.TalentID || IsAwake(other)));

    public bool CanAwake => !isMaxAwakeUp && Talents.TrueForAll(IsAwake);

    // ---- red dots
    public bool CanGrow => Game.Can(isCurStageMaxLevel ? StageUp : LevelUp);
    public bool CanWake => CanAwake || Talents.Exists(talent => Game.Can(Waking(talent)));
}

/// <summary>The role's seals, and the resonances between them.</summary>
public sealed class WenZhangDataMgr : BaseLogicSys<WenZhangDataMgr>
{
    sealed class State
    {
        public readonly SortedDictionary<int, WenZhangEntity> Seals = [];
        public readonly HashSet<uint> Resonances = [];
    }

    static State Current => PerRole<State>.Now;
    static WenZhangConfigMgr Tables => WenZhangConfigMgr.Instance;

    public void UpdateWenZhangNotifyData(CSNotifySealData data)
    {
        if (data.IsAll == 1)
        {
            Current.Seals.Clear();
            Current.Resonances.Clear();
        }
        foreach (var entry in data.SealList.Take((int)data.SealCnt))
            Current.Seals[entry.SealID] = new(entry);
        Current.Resonances.UnionWith(data.ResonanceList.Take(data.ResonanceCnt).Select(id => (uint)id));
        GameEvent.Get<IWenZhangUI>().RefreshSealDataInfo();
    }

    public WenZhangEntity? GetWenZhangEntityById(int id) => Current.Seals.GetValueOrDefault(id);

    public IReadOnlyCollection<WenZhangEntity> GetWenZhangEntityList() => Current.Seals.Values;

    public bool CheckGongMingIsActive(uint id) => Current.Resonances.Contains(id);

    public bool CheckGongMingCanActive(uint id) =>
        !CheckGongMingIsActive(id)
        && Tables.GetSealResonanceCfgByID(id) is { } row
        && Current.Seals.Values.Count(seal => seal.curStage >= row.NeedSealStage) >= row.NeedSealCnt;

    // ---- red dots
    public bool HaveCanStageUpOrCanLevelUp() => Current.Seals.Values.Any(seal => seal.CanGrow);

    public bool HaveWenZhangCanAwake() => Current.Seals.Values.Any(seal => seal.CanWake);

    public bool HaveGongMingCanActive() => Tables.GetSealResonanceCfgList().Exists(row => CheckGongMingCanActive(row.ResonanceID));

    public bool HaveMainRedPoint() => HaveCanStageUpOrCanLevelUp() || HaveWenZhangCanAwake() || HaveGongMingCanActive();
}
