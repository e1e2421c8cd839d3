namespace GameLogic;

/// <summary>The land of the role, and that of a neighbour whom he visits.</summary>
public sealed class TerritoryDataMgr : BaseLogicSys<TerritoryDataMgr>
{
    bool m_isLogNew,
        m_isLogRead;
    GameTimer? m_arrival;

    public uint Level { get; private set; }
    public uint Exp { get; private set; }
    public uint MoveCnt { get; private set; }
    public uint RefreshCnt { get; private set; }
    public uint LastRefreshVisitTime { get; private set; }
    public ulong VisitingRoleId { get; private set; }

    public List<TerritoryResInfo> Own { get; private set; } = [];
    public List<TerritoryResInfo> Robbed { get; private set; } = [];
    public List<TerritoryResInfo> Visited { get; private set; } = [];
    public List<CSTerritoryPetEntry> PetsOut { get; private set; } = [];
    public List<CSTerritoryLogEntry> Log { get; private set; } = [];
    public List<CSTerritoryVisitEntry> Neighbours { get; private set; } = [];
    readonly Dictionary<uint, CSTerritoryDailyTaskEntry> m_tasks = [];

    static TerritoryConfigMgr Tables => TerritoryConfigMgr.Instance;

    static int Param(TerritoryParam id) => (int)(Tables.GetTerrParamCfg((int)id)?.FuncVal ?? 0);

    public override void OnRoleLogout()
    {
        GameTimerMgr.Instance.DestroyTimer(m_arrival);
        Own = [];
        Robbed = [];
        Visited = [];
        PetsOut = [];
        Log = [];
        Neighbours = [];
        Level = Exp = MoveCnt = RefreshCnt = 0;
        LastRefreshVisitTime = 0;
        VisitingRoleId = 0;
        m_isLogNew = false;
        m_isLogRead = false;
        m_tasks.Clear();
    }

    public void UpdateData(CSNotifyTerritoryData data)
    {
        ulong me = Game.Me?.roleid ?? 0;
        Level = data.Level;
        Exp = data.Exp;
        MoveCnt = data.MoveCnt;
        RefreshCnt = data.RefreshCnt;
        LastRefreshVisitTime = data.LastRefreshVisitTime;
        if (data.HaveSupplyData == 1)
            Own = [.. data.SupplyData.SupplyList.Take(data.SupplyData.SupplyCnt).Select(entry => new TerritoryResInfo(entry, me))];
        if (data.HaveRobData == 1)
            Robbed =
            [
                .. data
                    .RobData.RobList.Take(data.RobData.RobCnt)
                    .Select(rob => new TerritoryResInfo(rob.Supply, rob.RoleID, rob.RoleData, rob.IsFin)),
            ];
        if (data.HavePetData == 1)
        {
            PetsOut = [.. data.PetData.PetList.Take(data.PetData.PetCnt)];
            foreach (var pet in PetsOut.Where(pet => pet.RoleID == 0))
                pet.RoleID = me;
        }
        if (data.HaveLogData == 1)
        {
            uint newest = Log.FirstOrDefault()?.RecordTime ?? 0;
            Log = [.. data.LogData.LogList.Take(data.LogData.LogCnt).OrderByDescending(entry => entry.RecordTime)];
            m_isLogNew |= Log.FirstOrDefault()?.RecordTime > newest;
            GameEvent.Get<ITerritoryUI>().UpdateTerrLogData();
        }
        if (data.HaveVisitData == 1)
            Neighbours = [.. data.VisitData.VisitList.Take(data.VisitData.VisitCnt)];
        if (data.HaveTaskData == 1)
        {
            m_tasks.Clear();
            foreach (var task in data.TaskData.TaskList.Take(data.TaskData.TaskCnt))
                m_tasks[(uint)task.TaskID] = task;
            GameEvent.Get<ITerritoryUI>().UpdateTaskData();
        }
        GameEvent.Get<ITerritoryUI>().UpdateTerrAllData();
        AwaitArrival();
    }

    /// <summary>The hub hears of it when something comes home, wherever the player is.</summary>
    void AwaitArrival()
    {
        GameTimerMgr.Instance.DestroyTimer(m_arrival);
        long now = TimeUtil.GetServerSeconds();
        var next = Own.Concat(Robbed).Where(goods => goods.IsWon && goods.FinTime >= now).MinBy(goods => goods.FinTime);
        m_arrival = next == null ? null : GameTimerMgr.Instance.CreateUnscaleOnceTimer("TerritoryDataMgr", next.FinTime - now + 1, () =>
                {
                    GameEvent.Get<ITerritoryUI>().FreshTerrOpenRed();
                    AwaitArrival();
                });
    }

    /// <param name="effect">Plays when somebody arrives; 0: something has moved there.</param>
    public void UpdateVisitTerrData(ulong role, CSRoleTerritoryShowData whose, CSTerritorySupplyData goods, uint effect)
    {
        VisitingRoleId = role;
        Visited = [.. goods.SupplyList.Take(goods.SupplyCnt).Select(entry => new TerritoryResInfo(entry, role, whose))];
        GameEvent.Get<ITerritoryUI>().UpdateVisitingData(effect);
    }

    public void ClearVisitTerrData() => (VisitingRoleId, Visited) = (0, []);

    // ---- pets
    public int GetPetMaxCount() => (int)(Tables.GetTerrBaseCfg(Level)?.PetLimit ?? 0);

    public int GetPetCanActionCount() => GetPetMaxCount() - PetsOut.Count;

    public int GetMaxActionCount() =>
        Param(TerritoryParam.Moves)
        + (XiaKeXingDataMgr.Instance.HaveBuyXiaKeLing() ? 1 : 0)
        + (WarTokenDataMgr.Instance.IsBuy && Game.IsOpen(ActivityType.ACTIVITY_TYPE_WAR_TOKEN) ? 1 : 0);

    public bool CanAction() => MoveCnt < GetMaxActionCount();

    public CSTerritoryPetEntry? WhereIs(uint petGid) => PetsOut.Find(pet => pet.PetGID == petGid);

    /// <summary>Those beside these goods, then the best that have nothing to do.</summary>
    public List<PetInfo> GetCurResCanSendPetList(TerritoryResInfo goods)
    {
        var all = GetCanSendTerrPetList();
        all.RemoveAll(pet => WhereIs(pet.PetGID) is { } place && !IsAt(place, goods));
        return all;
    }

    /// <summary>Those that are out, then the best that have nothing to do.</summary>
    public List<PetInfo> GetCanSendTerrPetList()
    {
        if (Game.Me?.PetData is not { } pets)
            return [];
        var best = pets.GetAllPetInfos(true, true)
            .OrderBy(pet => (-(int)pet.PetQuality, -(int)pet.PetPrefix, pet.PetID))
            .Take(Param(TerritoryParam.BestPets));
        return
        [
            .. PetsOut.Select(pet => pets.GetPetInfoByGid(pet.PetGID)).OfType<PetInfo>(),
            .. best.Where(pet => WhereIs(pet.PetGID) == null),
        ];
    }

    /// <summary>The same goods as they are now; null once they are gone.</summary>
    public TerritoryResInfo? Find(TerritoryResInfo goods) =>
        Own.Concat(Visited)
            .Concat(Robbed)
            .FirstOrDefault(now =>
                now.SelfRoleId == goods.SelfRoleId && now.Index == goods.Index && now.SupplyId == goods.SupplyId && now.IsSeen
            );

    public static bool IsAt(CSTerritoryPetEntry pet, TerritoryResInfo goods) => pet.RoleID == goods.SelfRoleId && pet.Index == goods.Index;

    public bool IsRobbing(ulong owner, uint supply) => Robbed.Exists(goods => goods.SelfRoleId == owner && goods.SupplyId == supply);

    public int RoomAt(TerritoryResInfo goods) =>
        Math.Min(GetPetCanActionCount() + PetsOut.Count(pet => IsAt(pet, goods)), (int)(goods.Row?.PetNumLimit ?? 0));

    // ---- tasks
    public CSTerritoryDailyTaskEntry? GetCsTerritoryDailyTaskEntry(uint taskId) => m_tasks.GetValueOrDefault(taskId);

    public bool CheckTerrTaskFinish(uint taskId) => GetCsTerritoryDailyTaskEntry(taskId) is { IsGetAward: 1 };

    public bool CheckTaskRed() => m_tasks.Values.Any(task => task is { CompleteTime: > 0, IsGetAward: 0 });

    // ---- red dots
    public int CheckCanClick() =>
        (int)Math.Max(0, Param(TerritoryParam.VisitPause) + (long)LastRefreshVisitTime - TimeUtil.GetServerSeconds());

    public bool CheckResRewardRed() => Own.Exists(goods => goods.IsFin) || Robbed.Exists(goods => goods.IsFin);

    public bool CheckIsFirstOpen() =>
        Game.IsOpen(FuncType.FUNC_TYPE_TERRITORY) && ClientSaveData.Instance.GetSaveData<ActorSaveData>().IsClickTerrActiveItem < 1;

    public bool CheckTerrLogRed() =>
        m_isLogRead
            ? m_isLogNew
            : Log.FirstOrDefault() is { } newest
                && ClientSaveData.Instance.GetSaveData<LoginSaveData>().m_lastLoginTime < newest.RecordTime;

    public void ReadLog()
    {
        (m_isLogRead, m_isLogNew) = (true, false);
        GameEvent.Get<ITerritoryUI>().UpdateTerrLogData();
        GameEvent.Get<ITerritoryUI>().FreshTerrOpenRed();
    }
}
