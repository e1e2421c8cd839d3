namespace GameLogic;

/// <summary>The player's battle team as the server tells it, and how soon he may ask others again.</summary>
public sealed partial class TeamSys : DataCenterModule<TeamSys>
{
    readonly List<TeammateData> m_teammateDatas = [];
    net.ChapterInfo m_teamTargetInfo = new();
    bool m_isSelfCaptain;
    int m_urgeCD,
        m_manualRefreshCD,
        m_autoRefreshCD;

    /// <summary>How often the rewards of the team's chapter are doubled.</summary>
    public int RedoubleCnt { get; private set; }

    /// <summary>When the player last called for partners in the chat.</summary>
    public int TeamCardSendTime { get; set; }

    public override void Init()
    {
        Net.On<CSNotifyInviteBattle>(AddInviteData);
        Net.On<CSNotifyRefuseInviteBattle>(OnNotifyRefuseInviteBattle);
        Net.On<CSNotifyTeamPlayerData>(OnNotifyTeamPlayerData);
        Net.On<CSNotifyUrgeBattleStart>(_ => Ui.Tip(ID_TIPS_TEAM_URGE_TIPS));
        // in another chapter everybody may be asked again
        GameEvent.AddListener(ILevelUI_Event.OnSelectChapter, (_, _, _) => m_cacheInviteCoolTime.Clear());
    }

    // ---- the team
    internal void OnNotifyTeamPlayerData(CSNotifyTeamPlayerData push)
    {
        m_teammateDatas.Clear();
        m_isSelfCaptain = false;
        foreach (var entry in push.TeamPlayerData)
        {
            if (ActorHelper.IsSelfRoleId(entry.RoleBaseData.RoleID))
            {
                m_isSelfCaptain = entry.IsCaptain == 1;
                continue;
            }
            m_teammateDatas.Add(new(entry));
            m_cacheInviteCoolTime.Remove(entry.RoleBaseData.RoleID);
        }
        m_teamTargetInfo = push.Chapter;
        if (IsInTeam())
        {
            m_cacheInviteCoolTime.Clear();
            Follow(push);
        }
        GameEvent.Get<ITeamLogic>().OnTeamInfoChange();
    }

    /// <summary>Modes outside the story: where a team for them would go.</summary>
    public Dictionary<ChapterType, Func<net.ChapterInfo>> Goals { get; } = [];

    /// <summary>For the story it is the chapter that the player has chosen.</summary>
    public net.ChapterInfo GoalOf(ChapterType type) =>
        Goals.TryGetValue(type, out var goal)
            ? goal()
            : new()
            {
                ChapterID = SelectChapterDataMgr.Instance.CurSelectChapterId,
                Difficult = (int)SelectChapterDataMgr.Instance.CurSelectDiffcult,
            };

    /// <summary>All members look at the same chapter.</summary>
    void Follow(CSNotifyTeamPlayerData push)
    {
        var target = push.Chapter;
        if (LevelCfgMgr.Instance.GetChapterCfg(target.ChapterID, LevelDifficultType.DifficultNormal) is not { } chapter)
            return;
        GameEvent.Get<ITeamUI>().CloseInviteTeammateUI();
        switch ((ChapterType)chapter.ChapterType)
        {
            case ChapterType.CHAPTER_TYPE_ELEMENT_TEAM:
                ShowDoor(ChapterType.CHAPTER_TYPE_ELEMENT_TEAM);
                break;
            case ChapterType.CHAPTER_TYPE_BEAST_TIDE:
                RedoubleCnt = push.RedoubleCnt;
                MonsterTideDataMgr.Instance.Select(target.ChapterID, target.Section);
                ShowDoor(ChapterType.CHAPTER_TYPE_BEAST_TIDE);
                break;
            default:
                SelectChapterDataMgr.Instance.ChangeSelectChpater(target.ChapterID, (LevelDifficultType)target.Difficult, target.Section);
                break;
        }
    }

    static void ShowDoor(ChapterType type)
    {
        if (!BattleSys.Instance.IsInBattle())
            BattleSys.Modes[type].Home();
    }

    public bool IsInTeam() => m_teammateDatas.Count > 0;

    public bool IsSelfCaptain() => m_isSelfCaptain;

    /// <summary>The others wait for the captain.</summary>
    public bool IsFollower => IsInTeam() && !m_isSelfCaptain;

    public IReadOnlyList<TeammateData> GetTeammateDatas() => m_teammateDatas;

    public net.ChapterInfo GetTargetChapterInfo() => m_teamTargetInfo;

    TeammateData? Partner => m_teammateDatas.FirstOrDefault();

    public ulong GetTeammateRoleId() => Partner?.RoleId ?? 0;

    public uint GetTeammateWorld() => Partner?.WorldID ?? 0;

    public ulong GetTeammateFightVal() => Partner?.FightVal ?? 0;

    public bool IsTeammate(ulong roleId) => roleId != 0 && roleId == GetTeammateRoleId();

    /// <summary>Leading somebody so much weaker pays more, some times a day.</summary>
    public static bool IsPupil(ulong fight) =>
        fight > 0
        && Game.Me is { } me
        && ParamConfigMgr.Instance is var param
        && me.FightVal >= fight * (param.GetFloatParam(FuncIdDef.LeadStudentFightValDiff) + 1)
        && me.GetLeadStudentBootyCount() < param.GetIntParam(FuncIdDef.LeadStudentDailyMaxCount);

    public bool CanGetExtraAward() => Partner is { FightVal: 0 };

    // ---- what must not be repeated at once
    static int Now => TimeUtil.GetServerSeconds();

    static int After(FuncIdDef seconds) => Now + ParamConfigMgr.Instance.GetIntParam(seconds);

    public void HandleOnUrge() => m_urgeCD = After(FuncIdDef.TeamUrgeCD);

    public void HandleManualRefresh() => m_manualRefreshCD = After(FuncIdDef.OnlinePlayerManualRefreshTime);

    public void HandleAutoRefresh() => m_autoRefreshCD = After(FuncIdDef.OnlinePlayerAutoRefreshTime);

    public int GetManualRefreshCD() => m_manualRefreshCD;

    public bool CheckCanUrge(bool showTips) => Over(m_urgeCD, showTips ? ID_TIPS_TEAM_CANT_URGE : 0);

    public bool CheckCanManualRefresh(bool showTips) => Over(m_manualRefreshCD, showTips ? ID_LABEL_TEAM_COLD_TIME : 0);

    public bool CheckCanAutoRefresh() => Over(m_autoRefreshCD, 0);

    static bool Over(int end, TextDefine tip)
    {
        bool over = end < Now;
        if (!over && tip != 0)
            Ui.Tip(tip);
        return over;
    }

    public override void OnRoleLogout()
    {
        foreach (var invite in m_inviteDatas.Values)
            GameTimerMgr.Instance.DestroyTimer(invite.m_timer);
        m_inviteDatas.Clear();
        m_cacheInviteCoolTime.Clear();
        m_teammateDatas.Clear();
        m_teamTargetInfo = new();
        (m_urgeCD, m_manualRefreshCD, m_autoRefreshCD) = (0, 0, 0);
        (m_isSelfCaptain, NotAcceptInvite, TeamCardSendTime, RedoubleCnt) = (false, false, 0, 0);
    }
}
