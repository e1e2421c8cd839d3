using static net.LEAGUE_LOG_TYPE;
using static net.LEAGUE_POS;

namespace GameLogic;

/// <summary>The player's league, its members and chests; and the leagues that he could join.</summary>
public sealed partial class LeagueDataMgr : BaseLogicSys<LeagueDataMgr>
{
    sealed class State
    {
        public CSNotifyLeagueData? League;
        public CSNotifyRoleLeagueData Own = new();
        public CSNotifyLeagueWelfareData Welfare = new();
        public List<LeagueShowData> List = [];
        public CSGetLeagueDataRes? Other;
        public CSNotifyLeagueBossData? Boss;
        public LEAGUE_LOG_TYPE News;
    }

    static State Current => PerRole<State>.Now;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();
    static ulong Me => Game.Me?.roleid ?? 0;

    public override bool OnInit()
    {
        GameEvent.AddListener(IFuncOpenLogic_Event.OnFuncOpen, type =>
        {
            if (type == FuncType.FUNC_TYPE_LEAGUE)
                IsNews = true;
        });
        GameEvent.AddListener(ICommUI_Event.OnRedDotValueChangeByType, (type, param, _) =>
        {
            if (type != RedNodeType.RedNodeTypeLeagueNews)
                return;
            Current.News = (LEAGUE_LOG_TYPE)param;
            UnlockUIController.Instance.AtHub(TellNews);
        });
        return true;
    }

    /// <summary>What others have decided about the player. He hears the latest, once.</summary>
    void TellNews()
    {
        if (Current.News == 0)
            return;
        string name = Ui.SafeName(GetLeagueBaseData()?.LeagueName ?? "");
        UISys.Mgr.ShowTipMsg(
            Current.News switch
            {
                LEAGUE_LOG_TYPE_MEMBER_JOIN => Ui.GetText(ID_LABEL_LEAGUE_WELCONM_TO_LEAGUE, name),
                LEAGUE_LOG_TYPE_KICK => UiCaptions.Translate("你已被请出联盟|You were sent away from your league"),
                _ => string.Format(UiCaptions.Translate("你现在是{0}的盟主|You lead {0} now"), name),
            }
        );
        RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeLeagueNews, (int)Current.News, true);
        Current.News = 0;
    }

    /// <summary>He has not looked yet at what leagues are. Whether he joins one is up to him.</summary>
    public bool IsNews
    {
        get => ClientSaveData.Instance.GetSaveData<ActorSaveData>().IsFirstOpenLeagueFunc == 1;
        set
        {
            if (value == IsNews)
                return;
            var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
            saved.IsFirstOpenLeagueFunc = value ? 1 : 0;
            saved.Save();
            Windows.UpdateRedNode();
        }
    }

    // ---- what the server says
    public void UpdateLeagueData(CSNotifyLeagueData data)
    {
        Current.League = data;
        Changed();
        Windows.OnLeagueLogChanged();
    }

    /// <summary>One part of it has changed.</summary>
    public void Update(Action<CSNotifyLeagueData> change)
    {
        if (Current.League == null)
            return;
        change(Current.League);
        Changed();
        Windows.OnLeagueLogChanged();
    }

    public void UpdateMembers(CSGetLeagueDataRes data)
    {
        if (GetLeagueBaseData()?.LeagueID == data.LeagueBaseData.LeagueID)
            Update(league => (league.LeagueBaseData, league.LeagueMemberData) = (data.LeagueBaseData, data.LeagueMemberData));
    }

    public void UpdateRoleData(CSNotifyRoleLeagueData data)
    {
        Current.Own = data;
        if (data.LeagueID == 0)
            Current.League = null;
        Game.Me?.UpdateLeagueMoney(data.LeagueScore);
        Changed();
        Windows.OnLeagueWealDataChanged();
    }

    public void UpdateWelfareData(CSNotifyLeagueWelfareData data)
    {
        Current.Welfare = data;
        Windows.OnLeagueWealDataChanged();
        Windows.UpdateRedNode();
    }

    /// <summary>Those applied to first, then those with room, then by level.</summary>
    public void UpdateList(IEnumerable<LeagueShowData> list)
    {
        Current.List =
        [
            .. list.OrderByDescending(league => HasApplied(league.LeagueID)).ThenBy(IsFull).ThenByDescending(league => league.Level),
        ];
        Windows.RefreshLeagueList();
    }

    public void UpdateOther(CSGetLeagueDataRes? data)
    {
        Current.Other = data;
        Windows.OnGetLeagueDataRes();
    }

    public void Forget()
    {
        (Current.League, Current.Boss) = (null, null);
        Current.Own.LeagueID = 0;
        ClearMazeData();
        Changed();
        Windows.OnLeaveLeague();
    }

    static void Changed()
    {
        Windows.OnLeagueDataChanged();
        Windows.UpdateRedNode();
    }

    // ---- the league
    public bool IsInLeague => Current.Own.LeagueID != 0;

    public LeagueBaseData? GetLeagueBaseData() => Current.League?.LeagueBaseData;

    public int LeagueLevel => GetLeagueBaseData()?.Level ?? 1;
    public IReadOnlyList<LeagueLogEntry> Log => (IReadOnlyList<LeagueLogEntry>?)Current.League?.LeagueLogData.LogList ?? [];
    public List<LeagueMemberEntry> Members =>
        [
            .. (Current.League?.LeagueMemberData.MemberList ?? [])
                .OrderByDescending(member => member.Online)
                .ThenByDescending(member => member.Pos)
                .ThenByDescending(member => member.Contribute)
                .ThenByDescending(member => member.LastOnlineTime),
        ];
    public List<LeagueApplyEntry> Applicants =>
        [.. (Current.League?.LeagueApplyData.ApplyList ?? []).OrderByDescending(one => one.RoleBaseData.Fight)];

    /// <summary>Of a member of the own guild; 0: none.</summary>
    public LEAGUE_POS GetPosByRoleID(ulong roleID) =>
        (LEAGUE_POS)(Current.League?.LeagueMemberData.MemberList.FirstOrDefault(member => member.RoleBaseData.RoleID == roleID)?.Pos ?? 0);

    public LEAGUE_POS Pos => GetPosByRoleID(Me);
    public bool IsLeader => Pos == LEAGUE_POS_LEADER;
    public int ViceLeaders => Members.Count(member => (LEAGUE_POS)member.Pos == LEAGUE_POS_VICE_LEADER);
    public uint Score => Current.Own.LeagueScore;
    public int ImpeachmentCount => Current.League?.LeagueMemberData.ImpeachmentCnt ?? 0;
    public bool IsJoinImpeachment => Current.League?.LeagueMemberData.ImpeachmentList.Contains(Me) == true;

    /// <summary>A leader who has been away for long may be replaced.</summary>
    public bool CanImpeach(LeagueMemberEntry member) =>
        (LEAGUE_POS)member.Pos == LEAGUE_POS_LEADER
        && member.Online == 0
        && !ActorHelper.IsSelfRoleId(member.RoleBaseData.RoleID)
        && !IsJoinImpeachment
        && TimeUtil.GetServerSeconds() - member.LastOnlineTime
            >= LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_IMPEACH_THE_LEADER_DAYS) * TimeUtil.DaySeconds;

    // ---- other leagues
    public IReadOnlyList<LeagueShowData> List => Current.List;
    public CSGetLeagueDataRes? Other => Current.Other;

    public bool HasApplied(ulong league) => Current.Own.ApplyLeagueList.Contains(league);

    public static bool IsFull(LeagueShowData league) => league.MemberCnt >= LeagueConfigMgr.Instance.GetMaxMemberNum(league.Level);

    // ---- chests
    public CSNotifyLeagueWelfareData Welfare => Current.Welfare;
    public bool HasDrawn => Current.Own.WelfareData.IsDrawDailyChest != 0;

    public bool HasDrawnWeekly(uint chest) => Current.Own.WelfareData.WeeklyChestDrawList.Contains(chest);

    /// <summary>Who has only just joined waits for his first chest until then.</summary>
    public long? FirstChestAt =>
        FindMember(Me) is { } own
            ? own.JoinTime + LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_WELFARE_LIMIT_AWARD_TIME) + 1
            : null;

    public bool CheckJoinTimeIsOK() => TimeUtil.GetServerSeconds() >= FirstChestAt;

    /// <summary>The chest that so much score fills, and what is missing for the next; -1: there is none.</summary>
    public (LeagueWealConfig? Chest, long Missing) ChestFor(uint score)
    {
        var rows = LeagueConfigMgr.Instance.GetLeagueWealCfg((uint)LeagueLevel);
        int at = rows.FindLastIndex(row => row.MinChestScore <= score);
        return (rows.ElementAtOrDefault(at), at + 1 < rows.Count ? rows[at + 1].MinChestScore - score : -1);
    }

    // ---- red dots
    public bool CanDraw => IsInLeague && !HasDrawn && HasChestsLeft && CheckJoinTimeIsOK();

    /// <summary>Members come and go; a day has as many chests as the league has places.</summary>
    bool HasChestsLeft =>
        Current.Welfare.DailyMemberDrawChestCount
        < LeagueConfigMgr.Instance.GetMaxMemberNum(LeagueLevel)
            + LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_WELFARE_DAILY_CHEST_LIMIT);

    public bool HaveManageRed() => Pos >= LEAGUE_POS_VICE_LEADER && Applicants.Count > 0;

    public bool HaveWealRed() =>
        CanDraw
        || IsInLeague
            && LeagueConfigMgr
                .Instance.GetLeagueWeakChestCfg((uint)LeagueLevel)
                .Where((row, i) => Current.Welfare.DrawChestCount >= row.NeedCnt && !HasDrawnWeekly((uint)i + 1))
                .Any();

    /// <summary>He was taken in and has not been there yet.</summary>
    public static bool IsWelcome => RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeLeagueJoin);

    public bool IsHaveRedNode() => HaveChallengeRed() || HaveWealRed() || HaveManageRed() || HaveMazeRedNode();

    // ---- its fights
    /// <summary>The trial was opened from the league's home, and leads back there.</summary>
    public bool IsEnterByLeague { get; set; } = true;

    /// <summary>Boss and maze change on Monday.</summary>
    public static long WeekEnd =>
        TimeUtil.Ahead(
            TimeUtil.GetCurWeekSevenTime(
                (DayOfWeek)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WeekResetWDay),
                ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WeekResetTimeOffset)
            )
        );

    public CSNotifyLeagueBossData? Boss => Current.Boss;
    public int FightsLeft =>
        Current.Boss is { } boss
            ? Math.Max(0, LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_DAILY_CHALLENGE_CNT) - boss.DailyChanllengeCnt)
            : 0;

    public bool HaveChallengeRed() => Game.IsOpen(FuncType.FUNC_TYPE_LEAGUE_CHALLENGE) && FightsLeft > 0;

    public void UpdateBoss(CSNotifyLeagueBossData data)
    {
        if (data.IsAll != 0 || Current.Boss == null)
            Current.Boss = data;
        else
            Current.Boss.DailyChanllengeCnt = data.DailyChanllengeCnt;
        Windows.OnLeagueBossDataChange();
        Windows.UpdateRedNode();
    }
}
