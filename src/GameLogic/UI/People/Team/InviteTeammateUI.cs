namespace GameLogic;

/// <summary>Looks for somebody who comes along: among friends, among all who are there, or by a call that everybody hears.</summary>
public sealed partial class InviteTeammateUI : PanelWindow
{
    const int Friends = 0,
        Online = 1;
    static readonly TextDefine[] s_calls = [ID_LABLE_CHAT_TEAM_CARD_DESC_1, ID_LABLE_CHAT_TEAM_CARD_DESC_2, ID_LABLE_CHAT_TEAM_CARD_DESC_3];

    readonly Dictionary<int, IReadOnlyList<ContactsData>> m_people = new() { [Friends] = [], [Online] = [] };
    net.ChapterInfo m_goal = new();
    int m_curTab;
    bool m_hasChosen;

    static TeamSys Team => TeamSys.Instance;
    static TeamNetMsgMgr Teams => TeamNetMsgMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ITeamLogic_Event.OnInviteInfoChange, ITeamLogic_Event.OnInviteTimeChange, ITeamLogic_Event.OnTeamInfoChange);
        On(ITeamLogic_Event.OnOnlinePlayerChange, () => Show(Online, FriendMgr.Instance.GetFriendData(FriendUITabType.OnlinePlayer)));
        On(ITeamLogic_Event.UpdateFriendInviteData, res =>
        {
            Show(Friends, [.. res.InviteData.Take(res.InviteCnt).Select(friend => new ContactsData(friend))]);
            if (!m_hasChosen && res.InviteCnt == 0)
                Choose(Online); // who has no friends yet sees who is there
            m_hasChosen = true;
        });
    }

    protected override void OnCreate()
    {
        m_tabs.SetTabs([UiCaptions.Translate("好友|Friends"), UiCaptions.Translate("在线玩家|Online")], Choose);
        m_textExtraAwardTips.Set(ForPupils);
    }

    /// <summary>What a weaker partner brings, and how often still today.</summary>
    internal static string ForPupils
    {
        get
        {
            var param = ParamConfigMgr.Instance;
            int most = param.GetIntParam(FuncIdDef.LeadStudentDailyMaxCount);
            return Ui.GetText(
                ID_TIPS_TEAM_EXTRA_AWARD_TIPS,
                param.GetFloatParam(FuncIdDef.LeadStudentFightValDiff) + 1,
                param.GetIntParam(FuncIdDef.LeadStudentAwardCount),
                most - (Game.Me?.GetLeadStudentBootyCount() ?? 0),
                most
            );
        }
    }

    public void SetBattleType(ChapterType type)
    {
        m_goal = Team.GoalOf(type);
        Teams.CreateBattleRoomReq(m_goal);
        FriendNetMsgMgr.Instance.FriendInviteDataReq(m_goal);
    }

    /// <summary>The list is fetched anew when the last one is old enough.</summary>
    void Choose(int tab)
    {
        m_curTab = tab;
        if (tab == Friends)
            FriendNetMsgMgr.Instance.FriendInviteDataReq(m_goal);
        else if (Team.CheckCanAutoRefresh() && Team.CheckCanManualRefresh(false))
        {
            FriendNetMsgMgr.Instance.FriendOnlineListReq(m_goal);
            Team.HandleAutoRefresh();
        }
        else
            Show(Online, FriendMgr.Instance.GetFriendData(FriendUITabType.OnlinePlayer));
        RefreshLater();
    }

    InviteTeammateUIState Chance(ContactsData who) =>
        Team.CalcState(who, m_goal) switch
        {
            InviteTeammateUIState.eWaiting => InviteTeammateUIState.eInvite,
            InviteTeammateUIState.eLevelLimit => InviteTeammateUIState.eSTMALimit,
            var state => state,
        };

    /// <summary>Who can come stands first, and stays there while he thinks about it.</summary>
    void Show(int tab, IReadOnlyList<ContactsData> people)
    {
        m_people[tab] =
            tab == Friends
                ? [.. people.OrderByDescending(Chance).ThenByDescending(who => who.roleId)]
                : [.. people.OrderByDescending(who => who.fightVal).ThenBy(who => who.roleId)];
        RefreshLater();
    }

    public override void Refresh()
    {
        m_tabs.Chosen = m_curTab;
        var people = m_people[m_curTab];
        m_rows.Fill(people, (row, who) => row.Init(who, m_goal));
        m_textNoData.Show(people.Count == 0);
        m_textNoData.Set(m_curTab == Online ? ID_LABEL_TEAM_NO_ONLINE_PLAYER : ID_LABEL_TEAM_NO_FRIEND);
        m_btnRefreshList.Show(m_curTab == Online);
        m_textRefreshList.CountDown(
            Team.GetManualRefreshCD(),
            left => Ui.GetText(ID_LABEL_BIANSHEN_TIME, left),
            () => m_textRefreshList.Set(ID_LABEL_TEAM_REFRESH)
        );
        m_btnQuickShout.Show(Game.IsOpen(FuncType.FUNC_TYPE_TEAM_CARD));
        m_btnQuickShout.Gray(!CanCall);
        m_textQuickShout.CountDown(
            CanCallFrom,
            left => Ui.GetText(ID_LABEL_BIANSHEN_TIME, left),
            () =>
            {
                m_textQuickShout.Set(ID_LABLE_CHAT_TEAM_CARD_QUICK_SHOUT);
                m_btnQuickShout.Gray(false);
            }
        );
    }

    void OnClickRefreshListBtn()
    {
        if (!Team.CheckCanManualRefresh(true))
            return;
        FriendNetMsgMgr.Instance.FriendOnlineListReq(m_goal);
        Team.HandleManualRefresh();
        RefreshLater();
    }

    void OnClickOneInviteAllBtn()
    {
        CSInviteFriendEntry[] free =
        [
            .. m_people[m_curTab]
                .Where(who => Team.CalcState(who, m_goal) == InviteTeammateUIState.eInvite)
                .Select(who => new CSInviteFriendEntry { RoleID = who.roleId, WorldID = (int)who.worldID }),
        ];
        if (!Ui.Refuse(free.Length == 0, ID_LABEL_TEAM_NO_ONLINE_PLAYER))
            Teams.OneInviteAllFriendBattleReq(free, m_goal);
    }

    // ---- the call
    static long CanCallFrom => Team.TeamCardSendTime + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.TeamCardCD);
    static bool CanCall => TimeUtil.GetServerSeconds() >= CanCallFrom;

    void OnClickQuickShoutBtn()
    {
        if (CanCall)
            Ui.Spend(ChatSys.Instance.FarItem, ChatSys.Instance.FarCost, default, 0, Call);
    }

    /// <summary>Only one that was heard has to be waited for.</summary>
    void Call() =>
        ChatSys.Instance.SendTeamCard(
            CS_CHAT_TYPE.CS_CHAT_GLOBAL,
            Ui.GetText(s_calls[Random.Shared.Next(s_calls.Length)]),
            new()
            {
                ChapterID = m_goal.ChapterID,
                Difficult = m_goal.Difficult,
                Section = m_goal.Section,
                RedoubleCnt = LevelCfgMgr.Instance.IsBeastTideChapterID(m_goal.ChapterID)
                    ? (int)MonsterTideDataMgr.Instance.RedoubleCnt
                    : 0,
            },
            () =>
            {
                Team.TeamCardSendTime = TimeUtil.GetServerSeconds();
                RefreshLater();
            }
        );
}

/// <summary>Somebody who could come along, or why he cannot.</summary>
public sealed partial class InviteTeammateUIItem : PersonRow
{
    ContactsData? m_who;
    net.ChapterInfo m_goal = new();

    public void Init(ContactsData who, net.ChapterInfo goal)
    {
        (m_who, m_goal) = (who, goal);
        string climbs = LevelCfgMgr.Instance.CheckChapterType(goal.ChapterID, ChapterType.CHAPTER_TYPE_ELEMENT_TEAM)
            ? "  " + Ui.GetText(ID_LABEL_ELEMENT_MOST_FLOOR, who.ElementTeamMaxFloor)
            : "";
        Set(
            Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(who.roleName, who.worldID)),
            UiCaptions.Translate("战力|Power") + $" {who.fightVal}{climbs}{(MayCome ? Pupil(who.fightVal) : "")}"
        );
        Gild(who.HaveXiaKeLing || who.HaveWarToken);
        SetAway(!who.isOnline);
        m_head.SetValue(who, true);
        m_imgSex.Show(true);
        m_imgSex.Set(UICommonCfg.GetSexIcon(who.BodyType));
        ShowState();
    }

    internal static string Pupil(ulong fight) =>
        TeamSys.IsPupil(fight) ? UiCaptions.Translate("  <color=#a8460f>有带队奖励</color>|  <color=#a8460f>extra reward</color>") : "";

    /// <summary>He can be asked, or thinks about it.</summary>
    bool MayCome => TeamSys.Instance.CalcState(m_who!, m_goal) is InviteTeammateUIState.eWaiting or InviteTeammateUIState.eInvite;

    void ShowState()
    {
        var state = TeamSys.Instance.CalcState(m_who!, m_goal);
        bool waits = state == InviteTeammateUIState.eWaiting;
        m_btnOperation.Show(waits || state == InviteTeammateUIState.eInvite);
        m_btnOperation.Gray(waits);
        m_textOperation.Set(ID_LABEL_TEAM_INVITE);
        m_textOperation.CountDown(
            waits ? TeamSys.Instance.GetInviteCoolTime(m_who!.roleId) + 1 : null,
            left => Ui.GetText(ID_LABEL_BIANSHEN_TIME, left),
            ShowState
        );
        m_textLimit.SetOrHide(
            state switch
            {
                InviteTeammateUIState.eLevelLimit => Ui.GetText(
                    ID_LABEL_TEAM_LV_LIMIT,
                    ParamConfigMgr.Instance.GetIntParam(FuncIdDef.FriendBattleLevelMaxDiff)
                ),
                InviteTeammateUIState.eMostFloorLimit => Ui.GetText(ID_LABEL_ELEMENT_GAT_LIMIT),
                InviteTeammateUIState.eSTMALimit => Ui.GetText(ID_LABEL_TEAM_STMA_LIMIT),
                InviteTeammateUIState.eInBattle => Ui.GetText(ID_TEAM_ALREADY_IN_BATTLE),
                _ => null,
            }
        );
    }

    void OnClickOperationBtn()
    {
        if (TeamSys.Instance.CalcState(m_who!, m_goal) == InviteTeammateUIState.eInvite)
            TeamNetMsgMgr.Instance.InviteFriendBattleReq(m_who!.roleId, m_who.worldID, m_goal);
    }
}
