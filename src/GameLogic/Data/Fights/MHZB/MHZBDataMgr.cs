namespace GameLogic;

/// <summary>The role's island in the treasure arena, its neighbours, and who guards it.</summary>
public sealed class MHZBDataMgr : BaseLogicSys<MHZBDataMgr>
{
    sealed class State
    {
        public CSMHZBNotifyData Own = new();
        public CSMHZBNotifyMatchList Match = new();
        public List<LordInfoData> Lords = [];
        public List<CSMHZBMatchPlayerEntry> Top = [];

        /// <summary>The place that the player was shown last; null until the server has spoken.</summary>
        public int? LastRank;
    }

    static State S => PerRole<State>.Now;
    static MHZBConfigMgr Cfg => MHZBConfigMgr.Instance;
    static MHZBSaveData Seen => ClientSaveData.Instance.GetSaveData<MHZBSaveData>();

    /// <summary>Whom the player goes to fight.</summary>
    public LordInfoData? CacheLordInfoData { get; set; }

    /// <summary>Once while the program runs.</summary>
    public bool IsShowBattleAwardTip { get; set; } = true;

    public int DailyChallengeCnt => S.Own.DailyChallengeCnt;
    public int RecvBattleAwardCnt => S.Own.RecvBattleAwardCnt;
    public int TotalChangeSquadCnt => S.Own.DailyChangeBattleListCnt;
    public int ActEndTime => S.Own.ActEndTime;
    public List<CSMHZBMatchPlayerEntry> TopList => S.Top;
    public IReadOnlyList<LordInfoData> MHZBMatchPlayerList => S.Lords;
    public bool IsActiveity => Ui.IsOpen(FuncType.FUNC_TYPE_MHZB) && Ui.IsOpen(ActivityType.ACTIVITY_TYPE_MHZB_ACT);

    public int GetMyRank() => S.Match.SelfData is { SpecParamCnt: >= 2 } self ? (int)self.SpecParam[1] : 0;

    public ulong GetMyFightNum() => Ui.Me?.FightVal ?? 0;

    public LordInfoData? GetMyLordInfoData() => S.Lords.Find(lord => lord.IsSelf);

    /// <summary>Behind the last island there are only stones.</summary>
    public static bool HasIsland(int rank) => rank > 0 && rank <= Cfg.GetIntParam(MHZBFuncID.MHZB_PARAM_INIT_ROBOT_CNT);

    public static string RankText(int rank) =>
        HasIsland(rank) ? string.Format(UiCaptions.Translate("第{0}岛|Island {0}"), rank) : Ui.GetText(ID_LABEL_MHZB_NOT_IN_LIST);

    /// <summary>What an island pays, and in which money.</summary>
    public static string IncomeText(int rank) =>
        $"{UICommonCfg.GetCurrencyName((CurrencyType)Cfg.GetMHZBBaseHangCurrencyType(rank))} "
        + $"{Ui.GetText(ID_LABEL_MHZB_HOUR, Cfg.GetMHZBBaseHangCurrencyCnt(rank))}";

    /// <summary>How far he has moved since he last looked; null: he has not.</summary>
    public CSRankInfo? TakeRankChange()
    {
        int rank = GetMyRank(),
            last = S.LastRank ?? 0;
        if (rank == 0)
            return null;
        S.LastRank = rank;
        return last == 0 || last == rank ? null : Moved(last, rank);
    }

    public static CSRankInfo Moved(int before, int now) =>
        new()
        {
            AgoRanking = (ushort)before,
            RankStats = (byte)(now <= before ? 1 : 2),
            StatsVal = (ushort)Math.Abs(now - before),
        };

    // ---- what the server says
    public void UpdateMHZBData(CSMHZBNotifyData push)
    {
        S.Own = push;
        S.LastRank ??= push.LastLogoutRank;
        MarkNew(Seen.m_newGuardBeastDict, push.UnlockGuardBeastList.Take(push.UnlockGuardBeastCnt));
        GameEvent.Get<IMHZBUI>().UpdateMHZBData();
        GameEvent.Get<IMHZBUI>().UpdateMHZBRedPoint();
    }

    public void UpdateMHZBMatchPlayerData(CSMHZBNotifyMatchList push)
    {
        S.Match = push;
        S.Lords = [.. push.MatchList.Take(push.MatchCnt).Select(entry => new LordInfoData(entry))];
        if (GetMyLordInfoData() == null)
            S.Lords.Add(new(push.SelfData.BaseData, GetMyRank(), GuardBeastID, Slots));
        S.Lords = [.. S.Lords.OrderBy(lord => lord.Rank)];
        GameEvent.Get<IMHZBUI>().UpdateMHZBMatchPlayerListData();
    }

    public void UpdateMHZBTopListData(CSMHZBNotifyTopList push)
    {
        S.Top = [.. push.TopList.Take(push.TopCnt)];
        UnlockUIController.Instance.MakeDirty();
    }

    // ---- what the island brings
    public int MaxHangTime => Cfg.GetIntParam(MHZBFuncID.MHZB_PARAM_HANG_MAX_TIME);

    public long GetHangTime() =>
        S.Own.LastRecvHangBootyTime == 0 ? 0 : Math.Clamp(TimeUtil.GetServerSeconds() - S.Own.LastRecvHangBootyTime, 0, MaxHangTime);

    public bool CheckCanReceiveHangBooty() =>
        IsActiveity && GetHangTime() is > 0 and var time && time >= Cfg.GetIntParam(MHZBFuncID.MHZB_PARAM_HANG_BOOTY_CYCLE_TIME);

    // ---- who guards it
    static IEnumerable<CSMHZBSlotEntry> Slots => S.Own.GenieSlotList.Take(S.Own.GenieSlotCnt);
    static IEnumerable<int> Beasts => S.Own.UnlockGuardBeastList.Take(S.Own.UnlockGuardBeastCnt);

    public int GuardBeastID => S.Own.GuardBeastID != 0 ? S.Own.GuardBeastID : GetDefaultGuardBeastID();

    public int GetDefaultGuardBeastID() => Beasts.DefaultIfEmpty().Max();

    public bool IsUnLock(int id) =>
        Cfg.GetGuardBeastCfg(id) != null ? Beasts.Contains(id) : Ui.Me?.ElvesData.GetElvesInfo((uint)id) is { IsActive: true };

    /// <summary>Who stands at the open places, by place.</summary>
    public SortedDictionary<int, int> GetMySlotDatas() => new(Slots.Latest(slot => slot.SlotID, slot => slot.ID));

    /// <summary>The best elves, as many as there is room for.</summary>
    public SortedDictionary<int, int> GetDefaultSlotDatas()
    {
        var slots = GetMySlotDatas();
        var best = new Queue<int>(
            Cfg.GetAllMHZBGenieCfg().Select(row => (int)row.UnitID).Where(IsUnLock).OrderByDescending(Cfg.GetQuality)
        );
        foreach (int slot in slots.Keys.ToArray())
            slots[slot] = best.TryDequeue(out int genie) ? genie : 0;
        return slots;
    }

    // ---- marks
    /// <summary>Once for everybody who has ever come; kept for the next time.</summary>
    public void MarkNewGenies(IEnumerable<int> genies) => MarkNew(Seen.m_newGenieDict, genies);

    static void MarkNew(Dictionary<int, int> known, IEnumerable<int> units)
    {
        int before = known.Count;
        foreach (int unit in units)
            known.TryAdd(unit, 1);
        if (known.Count == before)
            return;
        Seen.Save();
        GameEvent.Get<IMHZBUI>().UpdateMHZBRedPoint();
    }

    public void RemoveNewUnit(int id)
    {
        var known = Cfg.GetGuardBeastCfg(id) != null ? Seen.m_newGuardBeastDict : Seen.m_newGenieDict;
        if (known.GetValueOrDefault(id) != 1)
            return;
        known[id] = 0;
        Seen.Save();
        GameEvent.Get<IMHZBUI>().UpdateMHZBRedPoint();
    }

    public bool CheckIsNewUnit(int id) =>
        (Cfg.GetGuardBeastCfg(id) != null ? Seen.m_newGuardBeastDict : Seen.m_newGenieDict).GetValueOrDefault(id) == 1;

    public bool CheckHaveNewUnit() => IsActiveity && (Seen.m_newGuardBeastDict.ContainsValue(1) || Seen.m_newGenieDict.ContainsValue(1));

    /// <summary>Somebody could stand where nobody does.</summary>
    public bool CheckHaveCanFightUnit() =>
        IsActiveity
        && (
            S.Own.GuardBeastID == 0 && Beasts.Any()
            || Slots.Any(slot => slot.ID == 0)
                && Cfg.GetAllMHZBGenieCfg().Exists(row => IsUnLock((int)row.UnitID) && Slots.All(slot => slot.ID != row.UnitID))
        );
}
