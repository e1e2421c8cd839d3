namespace GameLogic;

/// <summary>The role's season on the ladder: score and division, what fights have brought and still bring, and who is on top.</summary>
public sealed class PvpDataMgr : BaseLogicSys<PvpDataMgr>
{
    sealed class State
    {
        public CSPvpNotifyAwardCfg Awards = new();
        public CSPvpNotifyAwardData Own = new();
        public CSPvpNotifyAreaInfo? Area;
        public CSPvpNotifyStatisticData? Past;

        /// <summary>The highest division that was announced; null until the first word of the server.</summary>
        public (int Now, int Best)? Told;

        /// <summary>Reached in a fight, and not announced yet; 0: none.</summary>
        public int NewDivision;
        public bool MatchesAgain,
            CanLike;
        public uint Likes;
    }

    static State Current => PerRole<State>.Now;

    /// <summary>The player wants another fight as soon as he is back.</summary>
    public bool IsOpenAutoMatch
    {
        get => Current.MatchesAgain;
        set => Current.MatchesAgain = value;
    }

    public uint PvpStatueLikeNum
    {
        get => Current.Likes;
        set
        {
            Current.Likes = value;
            GameEvent.Get<IPvpUI>().RefreshPvpStatueLike();
        }
    }

    public bool PvpPlayerStatueCanLike
    {
        get => Current.CanLike;
        set
        {
            Current.CanLike = value;
            GameEvent.Get<IPvpUI>().RefreshPvpStatueLike();
        }
    }

    // ---- what the server says
    public void HandPvpAwardRes(CSPvpNotifyAwardCfg res)
    {
        Current.Awards = res;
        Changed();
    }

    /// <summary>A new division is announced when it is higher than all before, but not those that the player comes with.</summary>
    public void HandPvpAwarGetInfo(CSPvpNotifyAwardData res)
    {
        Current.Own = res;
        var told = Current.Told ??= (res.BestDivisionID, res.BestDivisionID);
        if (res.DivisionID > told.Now && res.BestDivisionID > told.Best)
        {
            Current.Told = (res.DivisionID, res.BestDivisionID);
            Current.NewDivision = res.DivisionID;
        }
        Changed();
    }

    /// <summary>The result of a fight lies over everything: what it has brought is announced on the ladder.</summary>
    public void TellNewDivision()
    {
        if (Current.NewDivision == 0)
            return;
        GameEvent.Get<IPvpUI>().ShowPvpDivisionUpUI(Current.NewDivision);
        Current.NewDivision = 0;
    }

    static void Changed()
    {
        GameEvent.Get<IPvpUI>().PvpAwardDataChange();
        GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_WLMZ);
    }

    public void HandPvpAreaInfoRes(CSPvpNotifyAreaInfo res)
    {
        Current.Area = res;
        GameEvent.Get<IPvpUI>().PvpAwardDataChange();
    }

    public void HandPvpNotifyStatisticData(CSPvpNotifyStatisticData res) => Current.Past = res;

    // ---- where the player stands
    public int GetCurPvpScore() => Current.Own.Score;

    public int GetCurDivisionID() => Current.Own.DivisionID;

    public int GetCurDailyBattleNum() => Current.Own.DailyBattleNum;

    public int GetCurSeasonBattleNum() => Current.Own.SeasonBattleNum;

    public PvpDivisionConfig? GetCurDuanWeiCfg() => PvpConfigMgr.Instance.GetPvpDivisionCfgById(Current.Own.DivisionID);

    /// <summary>At the top this is the top itself.</summary>
    public PvpDivisionConfig? GetNextDuanWeiCfg() => PvpConfigMgr.Instance.GetPvpDivisionCfgById(Current.Own.DivisionID + 1);

    public CSPvpNotifyStatisticData? GetPvpNotifyStatisticData() => Current.Past;

    // ---- the zone
    public int GetCurPvpAreaID() => Current.Area?.AreaID ?? 0;

    public List<int> GetAreaInfoList() =>
        [.. (Current.Area?.WorldList.Take((int)Current.Area.WorldCnt) ?? []).Select(world => world.WorldID).Order()];

    /// <summary>When the season ends, in server seconds.</summary>
    public uint GetCurPvpSaijiLeftTime() => Current.Area?.EndTime ?? 0;

    public bool IsHasWuliZhiZun() => Current.Area is { HasWuliZhiZun: 1 };

    public CSPlayerRankData? GetWuliZunZhe() => Current.Area?.WuliZhiZunPlayer;

    // ---- awards: those that can be had first, those that are taken last
    static List<T> Sorted<T>(IEnumerable<T> all, Func<T, bool> taken, Func<T, bool> ready, Func<T, long> order) =>
        [.. all.OrderBy(taken).ThenByDescending(ready).ThenBy(order)];

    static IEnumerable<CSPvpAwardDailyBattleCfgEntry> Daily => Current.Awards.DailyCfgList.Take(Current.Awards.DailyCfgCnt);
    static IEnumerable<CSPvpAwardDivisionCfgEntry> Divisions => Current.Awards.DivisionCfgList.Take(Current.Awards.DivisionCfgCnt);
    static IEnumerable<CSPvpAwardSeasonBattleCfgEntry> Battles =>
        Current.Awards.SeasonBattleCfgList.Take(Current.Awards.SeasonBattleCfgCnt);

    public List<CSPvpAwardDailyBattleCfgEntry> GetPvpDailyAwardcfg() =>
        Sorted(Daily, DailyAwardIsGet, DailyAwardIsCanGet, entry => ((long)entry.PvpDailyFuncID << 32) + entry.FuncVal);

    public List<CSPvpAwardDivisionCfgEntry> GetPvpDuanWeiAwardcfg() =>
        Sorted(Divisions, DuanWeiAwardIsGet, DuanWeiAwardIsCanGet, entry => entry.DivisionID);

    public List<CSPvpAwardSeasonBattleCfgEntry> GetPvpHuoYueAwardcfg() =>
        Sorted(Battles, HuoYueAwardIsGet, HuoYueAwardIsCanGet, entry => entry.SeasonBattleNum);

    public List<CSPvpAwardDivisionCfgEntry> GetSaijiAwardcfg() =>
        [.. Current.Awards.SeasonDivisionCfgList.Take(Current.Awards.SeasonDivisionCfgCnt).OrderBy(entry => entry.DivisionID)];

    public long GetPvpAwardDailyDataCnt(CSPvpAwardDailyBattleCfgEntry entry) =>
        (PvpDailyGoal)entry.PvpDailyFuncID switch
        {
            PvpDailyGoal.Battles => Current.Own.DailyBattleNum,
            PvpDailyGoal.Damage => Current.Own.DailyDamage,
            PvpDailyGoal.Kills => Current.Own.DailyKillNum,
            PvpDailyGoal.Assists => Current.Own.DailyAssistNum,
            PvpDailyGoal.KillsAndAssists => Current.Own.DailyKillNum + Current.Own.DailyAssistNum,
            _ => 0,
        };

    public bool DailyAwardIsGet(CSPvpAwardDailyBattleCfgEntry entry) =>
        Current
            .Own.DailyDataList.Take(Current.Own.DailyDataCnt)
            .Any(taken => taken.FuncID == entry.PvpDailyFuncID && taken.FuncValue == entry.FuncVal);

    public bool DailyAwardIsCanGet(CSPvpAwardDailyBattleCfgEntry entry) =>
        !DailyAwardIsGet(entry) && Enum.IsDefined((PvpDailyGoal)entry.PvpDailyFuncID) && GetPvpAwardDailyDataCnt(entry) >= entry.FuncVal;

    public bool DuanWeiAwardIsGet(CSPvpAwardDivisionCfgEntry entry) =>
        Current.Own.DivisionDataList.Take(Current.Own.DivisionDataCnt).Any(taken => taken.DivisionID == entry.DivisionID);

    public bool DuanWeiAwardIsCanGet(CSPvpAwardDivisionCfgEntry entry) =>
        !DuanWeiAwardIsGet(entry) && Current.Own.BestDivisionID >= entry.DivisionID;

    public bool HuoYueAwardIsGet(CSPvpAwardSeasonBattleCfgEntry entry) =>
        Current.Own.SeasonBattleDataList.Take(Current.Own.SeasonBattleDataCnt).Any(taken => taken.SeasonBattleNum == entry.SeasonBattleNum);

    public bool HuoYueAwardIsCanGet(CSPvpAwardSeasonBattleCfgEntry entry) =>
        !HuoYueAwardIsGet(entry) && Current.Own.SeasonBattleNum > 0 && Current.Own.SeasonBattleNum >= entry.SeasonBattleNum;

    public bool DailyAwardIsNeedRed() => Daily.Any(DailyAwardIsCanGet);

    public bool DuanweiAwardIsNeedRed() => Divisions.Any(DuanWeiAwardIsCanGet);

    public bool HuoYueAwardIsNeedRed() => Battles.Any(HuoYueAwardIsCanGet);

    /// <summary>The next number of fights that pays today; the last one when all are reached.</summary>
    public int GetCurDailyBattleTotalCount()
    {
        List<uint> goals =
        [
            .. Daily.Where(entry => entry.PvpDailyFuncID == (int)PvpDailyGoal.Battles).Select(entry => entry.FuncVal).Order(),
        ];
        return (int)(goals.Find(goal => goal > Current.Own.DailyBattleNum) is not 0 and var next ? next : goals.LastOrDefault());
    }
}
