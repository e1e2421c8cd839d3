namespace GameLogic;

/// <summary>Who fights the harder chapters together: the player, and a partner or the place for one.</summary>
public sealed partial class LevelPageMakeTeamUI
{
    static TeamSys Team => TeamSys.Instance;

    /// <summary>What a partner is asked along to.</summary>
    internal ChapterType Goal { get; set; } = ChapterType.CHAPTER_TYPE_NORMAL;

    /// <summary>True: nobody can be asked now, and the player knows why.</summary>
    internal Func<bool>? Refuses { get; set; }

    protected override void RegisterEvent()
    {
        RefreshOn(
            ITeamLogic_Event.OnTeamInfoChange,
            ITeamLogic_Event.OnInviteTimeChange,
            IHeadSettingUI_Event.UpdateHeadInfo,
            IHeadSettingUI_Event.HeadInfoChange,
            IActorLogicEvent_Event.OnMainPlayerNameChange,
            IActorLogicEvent_Event.OnMainPlayerChangeSex
        );
        On(ICommUI_Event.UpdateRedData, (type, _) =>
        {
            if (type == RedNodeType.RedNodeTypeClickFreeRename)
                RefreshLater();
        });
    }

    protected override void OnCreate() => m_partner.Click(OnClickInvite);

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        bool teamed = Team.IsInTeam();
        Seat(m_self, me.roleName, me.HeadInfo, me.BodyType, teamed && Team.IsSelfCaptain());
        if (Team.GetTeammateDatas() is [var partner, ..])
            Seat(m_partner, Ui.SafeName(partner.RoleName), partner.HeadInfo, partner.BodyType, !Team.IsSelfCaptain());
        else
            Offer(Team.GetMaxWaitingTime());
    }

    static void Seat(TeamSeat seat, string name, PlayerHeadInfo head, RoleBodyType body, bool captain)
    {
        seat.Show(true);
        seat.m_head.Show(true);
        seat.m_head.SetValue(head, body);
        seat.m_goAdd.Show(false);
        seat.m_textName.FitMin = Ui.SmallestName;
        seat.m_textName.SetOrHide(name);
        seat.m_textState.SetOrHide(null);
        seat.m_imgCaptain.Show(captain);
    }

    /// <summary>An empty place, or one whose guest still thinks about it. None where nobody can be invited.</summary>
    void Offer(int waiting)
    {
        m_partner.Show(waiting > 0 || GameEvent.IsHeard(ITeamUI_Event.ShowInviteTeammateUI));
        m_partner.m_head.Show(false);
        m_partner.m_imgCaptain.Show(false);
        m_partner.m_textName.SetOrHide(null);
        m_partner.m_goAdd.Show(waiting == 0);
        m_partner.m_textState.Show(true);
        m_partner.m_textState.CountDown(
            waiting == 0 ? null : TimeUtil.GetServerSeconds() + waiting,
            left => $"{Ui.GetText(ID_LABEL_TEAM_WAITING_FRIEND)} {left}",
            RefreshLater
        );
        if (waiting == 0)
            m_partner.m_textState.Set(ID_LABEL_TEAM_INVITE_FRIEND);
    }

    void OnClickInvite()
    {
        if (Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP_BY_MULITY))
            return;
        if (Team.IsInTeam())
            GameEvent.Get<IChatUI>().ShowPlayerDetail(Team.GetTeammateRoleId(), "", Team.GetTeammateWorld());
        else if (Refuses?.Invoke() != true)
            GameEvent.Get<ITeamUI>().ShowInviteTeammateUI(Goal);
    }

    /// <summary>Reminds the captain that somebody waits for him.</summary>
    public static void Urge()
    {
        if (!Team.CheckCanUrge(true))
            return;
        Ui.Tip(ID_TIPS_TEAM_URGE_SURE_TIPS);
        TeamNetMsgMgr.Instance.UrgeBattleStartReq();
        Team.HandleOnUrge();
    }

    public static void Leave(Action? then = null) =>
        Ui.Confirm(Ui.GetText(ID_TIPS_TEAM_LEAVE_TEAM), () => TeamNetMsgMgr.Instance.LeaveBattleTeamReq(then));
}
