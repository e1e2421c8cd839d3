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

    static State S => PerRole<State>.Now;
    static SummonDispatchCfgMgr Cfg => SummonDispatchCfgMgr.Instance;
    static ISummonDisUI Heard => GameEvent.Get<ISummonDisUI>();

    public int HelpCnt => S.Helps;

    public List<SummonDispatchInfo> GetAllSumDisInfoValueList() => [.. S.Places.Values];

    public SummonDispatchInfo? GetSumDisInfoByPointId(uint pointId) => S.Places.GetValueOrDefault(pointId);

    public IReadOnlyList<SummonDsphOccupyEntry> GetOccupyDataList() => S.Own;

    public IReadOnlyList<SummonDsphOccupyEntry> GetOccupyOtherDataCache() => S.Other;

    public IReadOnlyList<CSRoleBaseMiniShowData> GetEnemyList() => S.Enemies;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<SummonDsphLogEntry> GetSumDisLogData() => S.Log;

    public IReadOnlyList<SummonDsphFriendEntry> GetDisFriendData() => S.Friends;

    public void ClearOccupyOtherDataCache() => S.Other = [];

    public void ClearDisFriendData() => S.Friends = [];

    // ---- what the server tells
    public void UpdateData(SummonDsphPointShowData data)
    {
        // who works there stays known: this news only counts them
        foreach (var row in Cfg.GetDisPointPosConfigList())
            S.Places.TryAdd(row.DisPointId, new(row));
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
            S.Other = all;
            Heard.LookOtherPointData();
            return;
        }
        S.Own = all;
        foreach (var entry in all)
            GetSumDisInfoByPointId((uint)entry.PointID)?.UpdateOccupyState(true);
        Heard.UpdateSelfPointData();
    }

    public void UpdateDisFriendData(CSGetDsphFriendDataRes data)
    {
        S.Friends = [.. data.FriendData.Take(data.FriendCnt).OrderByDescending(friend => friend.OccupyCnt)];
        Heard.UpdateDisFriendData();
    }

    public void UpdateSumDisRoleData(CSNotifySummonDsphRoleData data)
    {
        Ui.Me?.UpdateDispatchMoney(data.DsphScore);
        (S.Helps, S.Back) = (data.HelpCnt, data.BootyList);
        List<SummonDsphLogEntry> log = [.. data.LogList.Take(data.LogCnt).OrderByDescending(entry => entry.Time)];
        // a full log does not grow any more
        S.IsLogNew |= log.Count > S.Log.Count || log is [var newest, ..] && S.Log is [var known, ..] && newest.Time > known.Time;
        (S.Log, S.Enemies) = (log, [.. data.EnemyList.Take(data.EnemyCnt)]);
        Heard.UpdateSumDisRoleData();
    }

    // ---- what they have earned
    public long GetRewardNum() => S.Back is { AwardItemCnt: > 0 } back ? back.AwardItem[0].AwardItemCnt : 0;

    public long GetAllHadProReward() =>
        Math.Max(
            0,
            GetRewardNum() + S.Own.Sum(entry => (long)(GetSumDisInfoByPointId((uint)entry.PointID)?.GetHadProRewardNum(entry) ?? 0))
        );

    // ---- red dots
    public bool CheckDisLogRed() =>
        S.IsLogRead
            ? S.IsLogNew
            : S.Log is [var newest, ..] && newest.Time > ClientSaveData.Instance.GetSaveData<LoginSaveData>().m_lastLoginTime;

    public void ReadLog()
    {
        (S.IsLogRead, S.IsLogNew) = (true, false);
        Heard.UpdateSumDisRoleData();
    }

    public bool CheckDisTimeFullRed() => S.Own.Exists(CheckDisTimeFull);

    public static bool CheckDisTimeFull(SummonDsphOccupyEntry entry) =>
        entry.OccupyTime + (long)Cfg.GetParamValue(ErrandParam.Longest) <= TimeUtil.GetServerSeconds();

    /// <summary>Once a day, until the player has looked in.</summary>
    public bool CheckDayClickRed() =>
        Ui.IsOpen(FuncType.FUNC_TYPE_SUMMON_DISPATCH)
        && Ui.IsOpen(ActivityType.ACTIVITY_TYPE_SUMMON_DIS)
        && !TimeUtil.CheckIsSameDay(
            ClientSaveData.Instance.GetSaveData<ActorSaveData>().LastClickMazeActivityItemTime,
            TimeUtil.GetServerSeconds()
        );
}
