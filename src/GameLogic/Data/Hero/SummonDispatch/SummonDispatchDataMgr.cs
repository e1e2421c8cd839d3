namespace GameLogic;

/// <summary>Which of the player's summons are out, what they have earned, and who has taken places from him.</summary>
public sealed class SummonDispatchDataMgr : BaseLogicSys<SummonDispatchDataMgr>
{
    sealed class State
    {
        public readonly OrderedDictionary<uint, SummonDispatchInfo> Places = [];
        public List<SummonDsphOccupyEntry> Own = [],
            Other = [];
        public List<SummonDsphFriendEntry> Friends = [];
        public List<SummonDsphLogEntry> Log = [];
        public List<CSRoleBaseMiniShowData> Enemies = [];
        public CSBootyAwardList? Back;
        public int Helps;
        public bool IsLogRead,
            IsLogNew = true;
    }

    static State Current => PerRole<State>.Now;
    static SummonDispatchCfgMgr Tables => SummonDispatchCfgMgr.Instance;
    static ISummonDisUI Heard => GameEvent.Get<ISummonDisUI>();

    public int HelpCnt => Current.Helps;

    public List<SummonDispatchInfo> GetAllSumDisInfoValueList() => [.. Current.Places.Values];

    public SummonDispatchInfo? GetSumDisInfoByPointId(uint pointId) => Current.Places.GetValueOrDefault(pointId);

    public IReadOnlyList<SummonDsphOccupyEntry> GetOccupyDataList() => Current.Own;

    public IReadOnlyList<SummonDsphOccupyEntry> GetOccupyOtherDataCache() => Current.Other;

    public IReadOnlyList<CSRoleBaseMiniShowData> GetEnemyList() => Current.Enemies;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<SummonDsphLogEntry> GetSumDisLogData() => Current.Log;

    public IReadOnlyList<SummonDsphFriendEntry> GetDisFriendData() => Current.Friends;

    public void ClearOccupyOtherDataCache() => Current.Other = [];

    public void ClearDisFriendData() => Current.Friends = [];

    // ---- what the server tells
    public void UpdateData(SummonDsphPointShowData data)
    {
        // who works there stays known: this news only counts them
        foreach (var row in Tables.GetDisPointPosConfigList())
            Current.Places.TryAdd(row.DisPointId, new(row));
        foreach (var entry in data.PointList.Take(data.PointCnt))
            GetSumDisInfoByPointId((uint)entry.PointID)?.UpdateCsData(entry);
        Heard.UpdateSumDisData();
    }

    public void UpdateSingleData(SummonDsphPointEntry entry)
    {
        GetSumDisInfoByPointId((uint)entry.PointID)?.UpdateSingleDisCsData(entry);
        Heard.UpdateSingleSumDisData(entry.PointID);
    }

    public void UpdateSummonDisOccupyData(SummonDsphOccupyData data, ulong roleId)
    {
        if (roleId == 0)
            return;
        List<SummonDsphOccupyEntry> all = [.. data.OccupyList.Take(data.OccupyCnt)];
        if (!ActorHelper.IsSelfRoleId(roleId))
        {
            Current.Other = all;
            Heard.LookOtherPointData();
            return;
        }
        Current.Own = all;
        foreach (var entry in all)
            GetSumDisInfoByPointId((uint)entry.PointID)?.UpdateOccupyState(true);
        Heard.UpdateSelfPointData();
    }

    public void UpdateDisFriendData(CSGetDsphFriendDataRes data)
    {
        Current.Friends = [.. data.FriendData.Take(data.FriendCnt).OrderByDescending(friend => friend.OccupyCnt)];
        Heard.UpdateDisFriendData();
    }

    public void UpdateSumDisRoleData(CSNotifySummonDsphRoleData data)
    {
        Game.Me?.UpdateDispatchMoney(data.DsphScore);
        (Current.Helps, Current.Back) = (data.HelpCnt, data.BootyList);
        List<SummonDsphLogEntry> log = [.. data.LogList.Take(data.LogCnt).OrderByDescending(entry => entry.Time)];
        // a full log does not grow any more
        Current.IsLogNew |=
            log.Count > Current.Log.Count || log is [var newest, ..] && Current.Log is [var known, ..] && newest.Time > known.Time;
        (Current.Log, Current.Enemies) = (log, [.. data.EnemyList.Take(data.EnemyCnt)]);
        Heard.UpdateSumDisRoleData();
    }

    // ---- what they have earned
    public long GetRewardNum() => Current.Back is { AwardItemCnt: > 0 } back ? back.AwardItem[0].AwardItemCnt : 0;

    public long GetAllHadProReward() =>
        Math.Max(
            0,
            GetRewardNum() + Current.Own.Sum(entry => (long)(GetSumDisInfoByPointId((uint)entry.PointID)?.GetHadProRewardNum(entry) ?? 0))
        );

    // ---- red dots
    public bool CheckDisLogRed() =>
        Current.IsLogRead
            ? Current.IsLogNew
            : Current.Log is [var newest, ..] && newest.Time > ClientSaveData.Instance.GetSaveData<LoginSaveData>().m_lastLoginTime;

    public void ReadLog()
    {
        (Current.IsLogRead, Current.IsLogNew) = (true, false);
        Heard.UpdateSumDisRoleData();
    }

    public bool CheckDisTimeFullRed() => Current.Own.Exists(CheckDisTimeFull);

    public static bool CheckDisTimeFull(SummonDsphOccupyEntry entry) =>
        entry.OccupyTime + (long)Tables.GetParamValue(ErrandParam.Longest) <= TimeUtil.GetServerSeconds();

    /// <summary>Once a day, until the player has looked in.</summary>
    public bool CheckDayClickRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_SUMMON_DISPATCH)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SUMMON_DIS)
        && !TimeUtil.IsToday(ClientSaveData.Instance.GetSaveData<ActorSaveData>().LastClickMazeActivityItemTime);
}
