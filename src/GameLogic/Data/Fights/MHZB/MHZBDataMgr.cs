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
        public LordInfoData? Opponent;
        public bool IsTold;
        public long MayLookAt;
    }

    static State Current => PerRole<State>.Now;
    static MHZBConfigMgr Tables => MHZBConfigMgr.Instance;
    static MHZBSaveData Seen => ClientSaveData.Instance.GetSaveData<MHZBSaveData>();

    /// <summary>Whom the player goes to fight.</summary>
    public LordInfoData? CacheLordInfoData
    {
        get => Current.Opponent;
        set => Current.Opponent = value;
    }

    /// <summary>Once a login.</summary>
    public bool IsShowBattleAwardTip
    {
        get => !Current.IsTold;
        set => Current.IsTold = !value;
    }

    /// <summary>From when on he may row around again.</summary>
    public long MayLookAt
    {
        get => Current.MayLookAt;
        set => Current.MayLookAt = value;
    }

    public int DailyChallengeCnt => Current.Own.DailyChallengeCnt;
    public int RecvBattleAwardCnt => Current.Own.RecvBattleAwardCnt;
    public int TotalChangeSquadCnt => Current.Own.DailyChangeBattleListCnt;
    public int ActEndTime => Current.Own.ActEndTime;
    public List<CSMHZBMatchPlayerEntry> TopList => Current.Top;
    public IReadOnlyList<LordInfoData> MHZBMatchPlayerList => Current.Lords;
    public bool IsActiveity => Game.IsOpen(FuncType.FUNC_TYPE_MHZB) && Game.IsOpen(ActivityType.ACTIVITY_TYPE_MHZB_ACT);

    public int GetMyRank() => Current.Match.SelfData is { SpecParamCnt: >= 2 } self ? (int)self.SpecParam[1] : 0;

    public ulong GetMyFightNum() => Game.Me?.FightVal ?? 0;

    public LordInfoData? GetMyLordInfoData() => Current.Lords.Find(lord => lord.IsSelf);

    /// <summary>Behind the last island there are only stones.</summary>
    public static bool HasIsland(int rank) => rank > 0 && rank <= Tables.GetIntParam(MHZBFuncID.MHZB_PARAM_INIT_ROBOT_CNT);

    public static string RankText(int rank) =>
        HasIsland(rank) ? string.Format(UiCaptions.Translate("第{0}岛|Island {0}"), rank) : Ui.GetText(ID_LABEL_MHZB_NOT_IN_LIST);

    /// <summary>What an island pays, and in which money.</summary>
    public static string IncomeText(int rank) =>
        $"{UICommonCfg.GetCurrencyName((CurrencyType)Tables.GetMHZBBaseHangCurrencyType(rank))} "
        + $"{Ui.GetText(ID_LABEL_MHZB_HOUR, Tables.GetMHZBBaseHangCurrencyCnt(rank))}";

    /// <summary>How far he has moved since he last looked; null: he has not.</summary>
    public CSRankInfo? TakeRankChange()
    {
        int rank = GetMyRank(),
            last = Current.LastRank ?? 0;
        if (rank == 0)
            return null;
        Current.LastRank = rank;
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
        Current.Own = push;
        Current.LastRank ??= push.LastLogoutRank;
        MarkNew(Seen.m_newGuardBeastDict, push.UnlockGuardBeastList.Take(push.UnlockGuardBeastCnt));
        GameEvent.Get<IMHZBUI>().UpdateMHZBData();
        GameEvent.Get<IMHZBUI>().UpdateMHZBRedPoint();
    }

    public void UpdateMHZBMatchPlayerData(CSMHZBNotifyMatchList push)
    {
        Current.Match = push;
        Current.Lords = [.. push.MatchList.Take(push.MatchCnt).Select(entry => new LordInfoData(entry))];
        if (GetMyLordInfoData() == null)
            Current.Lords.Add(new(push.SelfData.BaseData, GetMyRank(), GuardBeastID, Slots));
        Current.Lords = [.. Current.Lords.OrderBy(lord => lord.Rank)];
        GameEvent.Get<IMHZBUI>().UpdateMHZBMatchPlayerListData();
    }

    public void UpdateMHZBTopListData(CSMHZBNotifyTopList push)
    {
        Current.Top = [.. push.TopList.Take(push.TopCnt)];
        UnlockUIController.Instance.MakeDirty();
    }

    // ---- what the island brings
    public int MaxHangTime => Tables.GetIntParam(MHZBFuncID.MHZB_PARAM_HANG_MAX_TIME);

    public long GetHangTime() =>
        Current.Own.LastRecvHangBootyTime == 0
            ? 0
            : Math.Clamp(TimeUtil.GetServerSeconds() - Current.Own.LastRecvHangBootyTime, 0, MaxHangTime);

    public bool CheckCanReceiveHangBooty() =>
        IsActiveity && GetHangTime() is > 0 and var time && time >= Tables.GetIntParam(MHZBFuncID.MHZB_PARAM_HANG_BOOTY_CYCLE_TIME);

    // ---- who guards it
    static IEnumerable<CSMHZBSlotEntry> Slots => Current.Own.GenieSlotList.Take(Current.Own.GenieSlotCnt);
    static IEnumerable<int> Beasts => Current.Own.UnlockGuardBeastList.Take(Current.Own.UnlockGuardBeastCnt);

    public int GuardBeastID => Current.Own.GuardBeastID != 0 ? Current.Own.GuardBeastID : GetDefaultGuardBeastID();

    public int GetDefaultGuardBeastID() => Beasts.DefaultIfEmpty().Max();

    public bool IsUnLock(int id) =>
        Tables.GetGuardBeastCfg(id) != null ? Beasts.Contains(id) : Game.Me?.ElvesData.GetElvesInfo((uint)id) is { IsActive: true };

    /// <summary>Who stands at the open places, by place.</summary>
    public SortedDictionary<int, int> GetMySlotDatas() => new(Slots.Latest(slot => slot.SlotID, slot => slot.ID));

    /// <summary>The best elves, as many as there is room for.</summary>
    public SortedDictionary<int, int> GetDefaultSlotDatas()
    {
        var slots = GetMySlotDatas();
        var best = new Queue<int>(
            Tables.GetAllMHZBGenieCfg().Select(row => (int)row.UnitID).Where(IsUnLock).OrderByDescending(Tables.GetQuality)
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
        var known = Tables.GetGuardBeastCfg(id) != null ? Seen.m_newGuardBeastDict : Seen.m_newGenieDict;
        if (known.GetValueOrDefault(id) != 1)
            return;
        known[id] = 0;
        Seen.Save();
        GameEvent.Get<IMHZBUI>().UpdateMHZBRedPoint();
    }

    public bool CheckIsNewUnit(int id) =>
        (Tables.GetGuardBeastCfg(id) != null ? Seen.m_newGuardBeastDict : Seen.m_newGenieDict).GetValueOrDefault(id) == 1;

    public bool CheckHaveNewUnit() => IsActiveity && (Seen.m_newGuardBeastDict.ContainsValue(1) || Seen.m_newGenieDict.ContainsValue(1));

    /// <summary>Somebody could stand where nobody does.</summary>
    public bool CheckHaveCanFightUnit() =>
        IsActiveity
        && (
            Current.Own.GuardBeastID == 0 && Beasts.Any()
            || Slots.Any(slot => slot.ID == 0)
                && Tables.GetAllMHZBGenieCfg().Exists(row => IsUnLock((int)row.UnitID) && Slots.All(slot => slot.ID != row.UnitID))
        );
}
