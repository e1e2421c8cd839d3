namespace GameLogic;

/// <summary>The champions: who is tired, what the player has put against himself, and what he may take for it.</summary>
public sealed class CustomBossDataMgr : BaseLogicSys<CustomBossDataMgr>
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS;

    sealed class State
    {
        public readonly Dictionary<int, List<int>> Extras = [];
        public readonly Dictionary<uint, CSCustomBossEntry> Bosses = [];
        public List<CsCustomBossGlobalRecord> History = [];
        public HashSet<uint> Taken = [];
        public int Best;
        public bool IsSeen;
    }

    static State Current => PerRole<State>.Now;
    static CustomBossCfgMgr Tables => CustomBossCfgMgr.Instance;
    static ICustomBossUI Windows => GameEvent.Get<ICustomBossUI>();
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    /// <summary>Until the player has looked at them.</summary>
    public bool ShowRedNote => !Current.IsSeen;

    public void Look() => Current.IsSeen = true;

    public int BestHardPointToday => Current.Best;

    public int CurSelectBossID
    {
        get => Saved.CurCustomBossID;
        set
        {
            var saved = Saved;
            if (saved.CurCustomBossID == value)
                return;
            saved.CurCustomBossID = value;
            saved.Save();
        }
    }

    // ---- what the server tells
    public void HandBossData(CSNotifyCustomBossData data)
    {
        if (data.IsTotal == 1)
            Current.Bosses.Clear();
        foreach (var boss in data.BossList.Take((int)data.BossCnt))
            Current.Bosses[boss.BossID] = boss;
        Windows.RefreshBossData();
    }

    public void HandCustomBossPlayerData(CSNotifyCustomBossPlayerData data)
    {
        (Current.Best, Current.Taken) = (
            (int)data.BestHardPointToday,
            [.. data.AwardList.Take(data.AwardCnt).Select(award => award.HardPoint)]
        );
        Windows.RefreshAwardUIData();
    }

    public void HandbattleHistory(CSGetCustomBossRecordRes data)
    {
        Current.History = [.. data.RecordList.Take((int)data.RecordCnt)];
        Windows.RefreshPlayerBattleInfo();
    }

    public IReadOnlyList<CsCustomBossGlobalRecord> GetBossBattleHistory() => Current.History;

    public CSCustomBossEntry? GetBossData(int boss) => Current.Bosses.GetValueOrDefault((uint)boss);

    // ---- what makes them harder
    public List<int>? GetCurBossSelectBuffs(int boss) => Current.Extras.GetValueOrDefault(boss);

    public bool GetBuffIsSelect(int boss, int buff) => GetCurBossSelectBuffs(boss)?.Contains(buff) == true;

    public void AddBossBuff(int boss, int buff) => Add(boss, [buff]);

    public void AddBossALLBuff(int boss) => Add(boss, Tables.GetBuffListByBossId(boss)?.Select(row => row.BuffID) ?? []);

    void Add(int boss, IEnumerable<int> buffs)
    {
        if (!Current.Extras.TryGetValue(boss, out var chosen))
            Current.Extras[boss] = chosen = [];
        chosen.AddRange(buffs.Except(chosen).ToList());
        Windows.RefreshBossBuff();
    }

    public void RemoveBossBuff(int boss, int buff)
    {
        GetCurBossSelectBuffs(boss)?.Remove(buff);
        Windows.RefreshBossBuff();
    }

    public void RemoveBossAllBuff(int boss)
    {
        Current.Extras.Remove(boss);
        Windows.RefreshBossBuff();
    }

    public void ReqBossBufComfire() =>
        CustomBossNetMgr.Instance.CustomBossCustomReq(CurSelectBossID, GetCurBossSelectBuffs(CurSelectBossID) ?? []);

    // ---- awards
    public bool IsGetAwarded(uint hardPoint) => Current.Taken.Contains(hardPoint);

    public bool IsCanGetAll() =>
        Tables.GetAwardConfigs().Exists(row => row.HardPoint <= Current.Best && !IsGetAwarded((uint)row.HardPoint));

    /// <summary>An activity that has ended may stay for a while, so that nothing is lost.</summary>
    public bool IsCustomBossEnd()
    {
        var activities = ActivityDataMgr.Instance;
        long now = TimeUtil.GetServerSeconds();
        if (activities.GetActivityEntry(Type)?.EndTime > now)
            return false;
        return activities.GetDelayActivityEntry((int)Type) is not { } over || over.EndTime + over.DelayTime <= now;
    }
}
