namespace GameLogic;

/// <summary>The player's sect: his office, what he does there today, and who likes him.</summary>
public sealed class MenPaiDataMgr : DataCenterModule<MenPaiDataMgr>
{
    const uint Second = 1;

    sealed class State
    {
        public CSMenPaiBaseData Base = new() { OfficeLevel = 1 };
        public CSMenPaiXiuLianData Training = new();
        public CSMenPaiTaskData Task = new();
        public CSMenPaiNpcData Today = new();
        public bool HasSalary;
        public uint GongXian;
        public readonly Dictionary<byte, uint> Gifts = [];
        public readonly Dictionary<uint, uint> Offices = [];
        public readonly Dictionary<uint, CSMenPaiNpcEntry> People = [];
        public readonly Dictionary<uint, CSMenPaiQiYuEntry> Encounters = [];
        public List<CSMenPaiEventEntry> News = [];
        public List<CSShuangXiuRecordEntry> Trainings = [];
        public bool TrainingWaits,
            TaskWaits;
    }

    static State Current => PerRole<State>.Now;
    static MenPaiCfgMgr Tables => MenPaiCfgMgr.Instance;
    static IMenPaiLogic Events => GameEvent.Get<IMenPaiLogic>();
    static uint Now => (uint)TimeUtil.GetServerSeconds();

    GameTimer? m_gameTimer;

    public override void Init()
    {
        Net.On<CSNotifyMenPaiData>(Take);
        Net.On<CSNotifyMenPaiGongXian>(data =>
        {
            Current.GongXian = data.GongXian;
            Events.OnMenPaiGongXianChange();
        });
        Net.On<CSNotifyMenPaiQiYu>(data =>
        {
            if (data.IsTotal != 0)
                Current.Encounters.Clear();
            foreach (var entry in data.QiYuList)
                Current.Encounters[entry.QiYuID] = entry;
            GameEvent.Get<IMenPaiUI>().OnMenPaiEncouterChanged();
        });
        m_gameTimer ??= GameTimerMgr.Instance.CreateLoopTimer("MenPai", Second, Watch);
    }

    void Take(CSNotifyMenPaiData data)
    {
        var now = Current;
        if (data.HaveBaseData != 0)
            now.Base = data.MenPaiBaseData;
        if (data.HaveMenPaiOfficeRecordData != 0)
            foreach (var office in data.MenPaiOfficeRecordData.OffRecordList)
                now.Offices[office.MenPaiID] = office.OfficeLevel;
        foreach (ushort sect in data.HistoryMenPaiList)
            now.Offices.TryAdd(sect, 1);
        if (data.HaveDonateData != 0)
            foreach (var gift in data.MenPaiDonateData.MenPaiDonateList)
                now.Gifts[gift.DonateType] = gift.TodayDonateCnt;
        if (data.HaveXiuLianData != 0)
            now.Training = data.MenPaiXiuLianData;
        if (data.HaveFengLuData != 0)
            now.HasSalary = data.MenPaiFengluData.TodayFenglu != 0;
        if (data.HaveTaskData != 0)
            now.Task = data.MenPaiTaskData;
        if (data.HaveNpcData != 0)
        {
            if (data.MenPaiNpcData.IsTotal != 0)
                now.People.Clear();
            foreach (var person in data.MenPaiNpcData.MenPaiNpcList)
                now.People[person.MenPaiNpcID] = person;
            now.Today = data.MenPaiNpcData;
        }
        if (data.HaveEventData != 0)
            now.News = Latest(now.News, data.MenPaiEventData.IsTotal, data.MenPaiEventData.MenPaiEventList);
        if (data.HaveShuangXiuRecordData != 0)
            now.Trainings = Latest(now.Trainings, data.ShuangXiuRecordData.IsTotal, data.ShuangXiuRecordData.ShuangXiuRecordList);

        if (data.HaveBaseData != 0)
            Events.OnMenPaiBaseDataChange();
        if (data.HaveMenPaiOfficeRecordData != 0)
            Events.OnMenPaiOfficeRecordDataChange();
        if (data.HaveDonateData != 0)
            Events.OnMenPaiDonateDataChange();
        if (data.HaveXiuLianData != 0)
            Events.OnMenPaiXiuLianDataChange();
        if (data.HaveFengLuData != 0)
            Events.OnMenPaiFengluDataChange();
        if (data.HaveTaskData != 0)
            Events.OnMenPaiTaskDataChange();
        if (data.HaveNpcData != 0)
            Events.OnMenPaiNpcDataChange();
        if (data.HaveEventData != 0)
            Events.OnMenPaiEventDataChange();
        Events.OnMenPaiDataChange();
        Watch();
    }

    static List<T> Latest<T>(List<T> old, byte isTotal, IEnumerable<T> news)
    {
        const int most = 10;
        return [.. (isTotal != 0 ? news : old.Concat(news)).TakeLast(most)];
    }

    /// <summary>Time alone may finish a task or a training.</summary>
    static void Watch()
    {
        if (Game.Me == null || Current.Base.MenPaiID == 0)
            return;
        var (now, training, task) = (Current, MenPaiSys.Instance.CheckXiuLianRedPoint(), MenPaiSys.Instance.CheckTaskRedPoint());
        if (now.TrainingWaits != training)
            Events.OnMenPaiRedChange(MenPaiRedType.TYPE_XIU_LIAN);
        if (now.TaskWaits != task)
            Events.OnMenPaiRedChange(MenPaiRedType.TYPE_TASK);
        (now.TrainingWaits, now.TaskWaits) = (training, task);
    }

    // ---- the sect
    public uint GetCurMenPaiId() => Current.Base.MenPaiID;

    public string GetCurMenPaiName() => Tables.GetMenPaiBaseCfg(GetCurMenPaiId())?.Name ?? "";

    public uint GetCurMenPaiOfficeLv() => Math.Max(1, Current.Base.OfficeLevel);

    public uint GetCurMenPaiGongXian() => Current.GongXian;

    /// <summary>0: never been there.</summary>
    public uint GetMenPaiOffice(uint sect) => Current.Offices.GetValueOrDefault(sect);

    /// <summary>To any sect, at any time.</summary>
    public bool HasBelonged => Current.Offices.Count > 0;

    public bool CheckShowAddTip(uint sect) => Current.Offices.ContainsKey(sect);

    public bool CheckMenPaiUnlock(uint sect) =>
        Tables.GetMenPaiBaseCfg(sect) is { } row
        && ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL) > row.UnlockChapter;

    public MenPaiOfficeConfig? Office => Tables.GetOfficeCfg(GetCurMenPaiId(), GetCurMenPaiOfficeLv());
    public IReadOnlyList<CSMenPaiEventEntry> News => Current.News;

    /// <summary>The next office is paid for.</summary>
    public bool isCanActiveOffice() =>
        Office is { } office && !MenPaiSys.Instance.IsSelfMaxOffLv() && GetCurMenPaiGongXian() >= office.NeedGongXian;

    /// <summary>A sect teaches its arts only to its own, from an office on; all others are free.</summary>
    public bool MayLearn(uint art) =>
        Tables.GetTeaching(art) is not { } taught || taught.MenPaiID == GetCurMenPaiId() && GetCurMenPaiOfficeLv() >= taught.NeedOffice;

    // ---- today
    public bool CanGetFenglu() => GetCurMenPaiId() != 0 && !Current.HasSalary;

    /// <summary>-1: as often as one likes.</summary>
    public int GetDonateLeftCnt(byte type) =>
        Tables.GetDonateLimitCnt(type) is var most and >= 0
            ? Math.Max(
                0,
                most
                    + (int)PrivilegeDataMgr.Instance.GetPrivilegeUIntVal(PrivilegeType.PRIVILEGE_MENPAI_DONATE)
                    - (int)Current.Gifts.GetValueOrDefault(type)
            )
            : -1;

    public uint GetDoingTaskId() => Current.Task.TaskID;

    public long TaskEnd => Current.Task.StartTaskTime + (long)(Tables.GetMenPaiTaskCfg(Current.Task.TaskID)?.TaskTime ?? 0);

    /// <summary>1: he can hand it in.</summary>
    public float TaskDone => 1 - Ui.Ratio(TaskEnd - Now, TaskEnd - Current.Task.StartTaskTime);

    public bool IsTaskComplete() => Current.Task.TaskID != 0 && TaskEnd <= Now;

    public bool IsTaught => Current.Training.XiuLianType == (byte)XiuLianType.Taught;

    public bool IsInXiuLian() => Current.Training.StartXiuLianTime != 0;

    public long XiuLianEnd => Current.Training.StartXiuLianTime + (long)(Tables.MenPaiParamCfg?.XiuLianTime ?? 0);
    public int XiuLianLeft =>
        Math.Max(0, Tables.GetXiulianLimitCnt(GetCurMenPaiId(), GetCurMenPaiOfficeLv()) - (int)Current.Training.TodayXiuLianCnt);

    public bool CheckXiuLianCnt() => XiuLianLeft > 0;

    // ---- people
    public CSMenPaiNpcEntry GetNpcData(uint person) => Current.People.GetValueOrDefault(person) ?? new() { MenPaiNpcID = person };

    public bool HasMet(uint person) => GetNpcData(person) is { HaoGanDuLv: > 0 } or { HaoGanDu: > 0 };

    /// <summary>Of a sect where the player has never been, and not met elsewhere.</summary>
    public bool IsStranger(MenPaiNpcConfig row) => GetMenPaiOffice(row.MenPaiID) == 0 && !HasMet(row.NpcID);

    public int MostXiaLv => (int)(PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(Game.Me?.Level ?? 1)?.ShuangXiuNpcMaxCnt ?? 0);

    public bool IsCanReqTalk(uint person) =>
        Current.Today.TodayTalkCnt < (Tables.MenPaiParamCfg?.DailyTalkCnt ?? 0)
        && GetNpcData(person).TodayTalkCnt < (Tables.MenPaiParamCfg?.DailyNpcTalkCnt ?? 0);

    public bool IsCanQingAn() => GetCurMenPaiId() != 0 && Current.Today.TodayQingAnCnt < 1;

    public int GetSendGiftCnt(uint person) => (int)GetNpcData(person).TodaySendGiftCnt;

    public static bool GoesWith(MenPaiNpcConfig row, RoleBodyType body) =>
        row.XiaLvType == (uint)XiaLvType.Everybody || row.XiaLvType == (uint)body;

    /// <summary>Those who could become companions: best friends first, strangers last.</summary>
    public List<MenPaiNpcConfig> GetNpcDataBySex(RoleBodyType body, byte page = 0)
    {
        return
        [
            .. Tables
                .GetAllNpcCfgs()
                .Where(row => GoesWith(row, body))
                .Where(row => page == 0 || Tables.GetHaoGanCfg(GetNpcData(row.NpcID).HaoGanDuLv + 1)?.InPage == page)
                .OrderBy(IsStranger)
                .ThenByDescending(row => GetNpcData(row.NpcID).HaoGanDuLv)
                .ThenByDescending(row => GetNpcData(row.NpcID).HaoGanDu),
        ];
    }

    public List<MenPaiNpcConfig> GetXiaLvList() => [.. Tables.GetAllNpcCfgs().Where(row => GetNpcData(row.NpcID).IsXiaLv == 1)];

    public int ShuangXiuLeft => Math.Max(0, (int)(Tables.MenPaiParamCfg?.DailyShuangXiuCnt ?? 0) - (int)Current.Today.TodayShuangXiuCnt);

    public bool CheckShuangXiuRedPoint() => ShuangXiuLeft > 0 && GetXiaLvList().Exists(row => GetNpcData(row.NpcID).TodayShuangXiu == 1);

    public IReadOnlyList<CSShuangXiuRecordEntry> Trainings => Current.Trainings;

    // ---- encounters
    public List<CSMenPaiQiYuEntry> Encounters =>
        [.. Current.Encounters.Values.Where(entry => entry.ExpiredTime == 0 || entry.ExpiredTime > Now)];

    public bool CheckMenPaiEncouterEntrence() => Current.Encounters.Values.Any(entry => entry.ExpiredTime == 0 || entry.ExpiredTime > Now);
}
