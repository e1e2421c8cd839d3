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
        public bool MatchesAgain;
    }

    static State S => PerRole<State>.Now;

    uint m_pvpStatueLikeNum;
    bool m_pvpPlayerStatueCanLike;

    /// <summary>The player wants another fight as soon as he is back.</summary>
    public bool IsOpenAutoMatch
    {
        get => S.MatchesAgain;
        set => S.MatchesAgain = value;
    }

    public uint PvpStatueLikeNum
    {
        get => m_pvpStatueLikeNum;
        set
        {
            m_pvpStatueLikeNum = value;
            GameEvent.Get<IPvpUI>().RefreshPvpStatueLike();
        }
    }

    public bool PvpPlayerStatueCanLike
    {
        get => m_pvpPlayerStatueCanLike;
        set
        {
            m_pvpPlayerStatueCanLike = value;
            GameEvent.Get<IPvpUI>().RefreshPvpStatueLike();
        }
    }

    // ---- what the server says
    public void HandPvpAwardRes(CSPvpNotifyAwardCfg res)
    {
        S.Awards = res;
        Changed();
    }

    /// <summary>A new division is announced when it is higher than all before, but not those that the player comes with.</summary>
    public void HandPvpAwarGetInfo(CSPvpNotifyAwardData res)
    {
        S.Own = res;
        var told = S.Told ??= (res.BestDivisionID, res.BestDivisionID);
        if (res.DivisionID > told.Now && res.BestDivisionID > told.Best)
        {
            S.Told = (res.DivisionID, res.BestDivisionID);
            S.NewDivision = res.DivisionID;
        }
        Changed();
    }

    /// <summary>The result of a fight lies over everything: what it has brought is announced on the ladder.</summary>
    public void TellNewDivision()
    {
        if (S.NewDivision == 0)
            return;
        GameEvent.Get<IPvpUI>().ShowPvpDivisionUpUI(S.NewDivision);
        S.NewDivision = 0;
    }

    static void Changed()
    {
        GameEvent.Get<IPvpUI>().PvpAwardDataChange();
        GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_WLMZ);
    }

    public void HandPvpAreaInfoRes(CSPvpNotifyAreaInfo res)
    {
        S.Area = res;
        GameEvent.Get<IPvpUI>().PvpAwardDataChange();
    }

    public void HandPvpNotifyStatisticData(CSPvpNotifyStatisticData res) => S.Past = res;

    // ---- where the player stands
    public int GetCurPvpScore() => S.Own.Score;

    public int GetCurDivisionID() => S.Own.DivisionID;

    public int GetCurDailyBattleNum() => S.Own.DailyBattleNum;

    public int GetCurSeasonBattleNum() => S.Own.SeasonBattleNum;

    public PvpDivisionConfig? GetCurDuanWeiCfg() => PvpConfigMgr.Instance.GetPvpDivisionCfgById(S.Own.DivisionID);

    /// <summary>At the top this is the top itself.</summary>
    public PvpDivisionConfig? GetNextDuanWeiCfg() => PvpConfigMgr.Instance.GetPvpDivisionCfgById(S.Own.DivisionID + 1);

    public CSPvpNotifyStatisticData? GetPvpNotifyStatisticData() => S.Past;

    // ---- the zone
    public int GetCurPvpAreaID() => S.Area?.AreaID ?? 0;

    public List<int> GetAreaInfoList() => [.. (S.Area?.WorldList.Take((int)S.Area.WorldCnt) ?? []).Select(world => world.WorldID).Order()];

    /// <summary>When the season ends, in server seconds.</summary>
    public uint GetCurPvpSaijiLeftTime() => S.Area?.EndTime ?? 0;

    public bool IsHasWuliZhiZun() => S.Area is { HasWuliZhiZun: 1 };

    public CSPlayerRankData? GetWuliZunZhe() => S.Area?.WuliZhiZunPlayer;

    // ---- awards: those that can be had first, those that are taken last
    static List<T> Sorted<T>(IEnumerable<T> all, Func<T, bool> taken, Func<T, bool> ready, Func<T, long> order) =>
        [.. all.OrderBy(taken).ThenByDescending(ready).ThenBy(order)];

    static IEnumerable<CSPvpAwardDailyBattleCfgEntry> Daily => S.Awards.DailyCfgList.Take(S.Awards.DailyCfgCnt);
    static IEnumerable<CSPvpAwardDivisionCfgEntry> Divisions => S.Awards.DivisionCfgList.Take(S.Awards.DivisionCfgCnt);
    static IEnumerable<CSPvpAwardSeasonBattleCfgEntry> Battles => S.Awards.SeasonBattleCfgList.Take(S.Awards.SeasonBattleCfgCnt);

    public List<CSPvpAwardDailyBattleCfgEntry> GetPvpDailyAwardcfg() =>
        Sorted(Daily, DailyAwardIsGet, DailyAwardIsCanGet, entry => ((long)entry.PvpDailyFuncID << 32) + entry.FuncVal);

    public List<CSPvpAwardDivisionCfgEntry> GetPvpDuanWeiAwardcfg() =>
        Sorted(Divisions, DuanWeiAwardIsGet, DuanWeiAwardIsCanGet, entry => entry.DivisionID);

    public List<CSPvpAwardSeasonBattleCfgEntry> GetPvpHuoYueAwardcfg() =>
        Sorted(Battles, HuoYueAwardIsGet, HuoYueAwardIsCanGet, entry => entry.SeasonBattleNum);

    public List<CSPvpAwardDivisionCfgEntry> GetSaijiAwardcfg() =>
        [.. S.Awards.SeasonDivisionCfgList.Take(S.Awards.SeasonDivisionCfgCnt).OrderBy(entry => entry.DivisionID)];

    public long GetPvpAwardDailyDataCnt(CSPvpAwardDailyBattleCfgEntry entry) =>
        entry.PvpDailyFuncID switch
        {
            1 => S.Own.DailyBattleNum,
            2 => S.Own.DailyDamage,
            3 => S.Own.DailyKillNum,
            4 => S.Own.DailyAssistNum,
            5 => S.Own.DailyKillNum + S.Own.DailyAssistNum,
            _ => 0,
        };

    public bool DailyAwardIsGet(CSPvpAwardDailyBattleCfgEntry entry) =>
        S.Own.DailyDataList.Take(S.Own.DailyDataCnt).Any(taken => taken.FuncID == entry.PvpDailyFuncID && taken.FuncValue == entry.FuncVal);

    public bool DailyAwardIsCanGet(CSPvpAwardDailyBattleCfgEntry entry) =>
        !DailyAwardIsGet(entry) && entry.PvpDailyFuncID is >= 1 and <= 5 && GetPvpAwardDailyDataCnt(entry) >= entry.FuncVal;

    public bool DuanWeiAwardIsGet(CSPvpAwardDivisionCfgEntry entry) =>
        S.Own.DivisionDataList.Take(S.Own.DivisionDataCnt).Any(taken => taken.DivisionID == entry.DivisionID);

    public bool DuanWeiAwardIsCanGet(CSPvpAwardDivisionCfgEntry entry) =>
        !DuanWeiAwardIsGet(entry) && S.Own.BestDivisionID >= entry.DivisionID;

    public bool HuoYueAwardIsGet(CSPvpAwardSeasonBattleCfgEntry entry) =>
        S.Own.SeasonBattleDataList.Take(S.Own.SeasonBattleDataCnt).Any(taken => taken.SeasonBattleNum == entry.SeasonBattleNum);

    public bool HuoYueAwardIsCanGet(CSPvpAwardSeasonBattleCfgEntry entry) =>
        !HuoYueAwardIsGet(entry) && S.Own.SeasonBattleNum > 0 && S.Own.SeasonBattleNum >= entry.SeasonBattleNum;

    public bool DailyAwardIsNeedRed() => Daily.Any(DailyAwardIsCanGet);

    public bool DuanweiAwardIsNeedRed() => Divisions.Any(DuanWeiAwardIsCanGet);

    public bool HuoYueAwardIsNeedRed() => Battles.Any(HuoYueAwardIsCanGet);

    /// <summary>The next number of fights that pays today; the last one when all are reached.</summary>
    public int GetCurDailyBattleTotalCount()
    {
        List<uint> goals = [.. Daily.Where(entry => entry.PvpDailyFuncID == 1).Select(entry => entry.FuncVal).Order()];
        return (int)(goals.Find(goal => goal > S.Own.DailyBattleNum) is not 0 and var next ? next : goals.LastOrDefault());
    }
}
