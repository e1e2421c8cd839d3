namespace GameLogic;

/// <summary>Whether somebody could come along, and why not: the higher, the better.</summary>
public enum InviteTeammateUIState
{
    /// <summary>Their best floors of the tower lie too far apart.</summary>
    eMostFloorLimit = -1,
    eNone = 0,
    eCantAssist = 1,
    eAssist = 2,
    eLevelLimit = 3,
    eSTMALimit = 4,

    eInBattle = 5,
    eWaiting = 6,
    eInvite = 7,
}

/// <summary>Invitations to battle teams, received and sent.</summary>
public sealed partial class TeamSys
{
    readonly Dictionary<ulong, TeamInviteData> m_inviteDatas = [];

    /// <summary>Until when each player who was asked may think about it.</summary>
    readonly Dictionary<ulong, int> m_cacheInviteCoolTime = [];

    public bool NotAcceptInvite { get; set; }

    // ---- received
    /// <summary>One from each player: a later one takes the place of the earlier.</summary>
    public void AddInviteData(CSNotifyInviteBattle push)
    {
        var invite = new TeamInviteData(push);
        if (m_inviteDatas.TryGetValue(invite.RoleId, out var earlier))
            GameTimerMgr.Instance.DestroyTimer(earlier.m_timer);
        invite.m_timer = GameTimerMgr.Instance.CreateOnceTimer(
            "team invite timeout",
            ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.TeamInviteRespondTime),
            () =>
            {
                TeamNetMsgMgr.Instance.RefuseInviteBattleReq(invite.RoleId, invite.WorldID, invite.TeamSvrInstID);
                RemoveInviteData(invite.RoleId);
            }
        );
        m_inviteDatas[invite.RoleId] = invite;
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundKnock);
        GameEvent.Get<ITeamLogic>().OnInviteInfoChange();
    }

    public void RemoveInviteData(ulong roleId)
    {
        if (!m_inviteDatas.Remove(roleId, out var invite))
            return;
        GameTimerMgr.Instance.DestroyTimer(invite.m_timer);
        GameEvent.Get<ITeamLogic>().OnInviteInfoChange();
    }

    public List<TeamInviteData> GetAllInviteList() => [.. m_inviteDatas.Values];

    public IReadOnlyDictionary<ulong, TeamInviteData> GetAllInviteDatas() => m_inviteDatas;

    public int GetInveteCountByChapterType(ChapterType chapterType, LevelDifficultType difficulty) =>
        m_inviteDatas.Values.Count(invite =>
            LevelCfgMgr.Instance.GetChapterCfg(invite.ChapterId, difficulty)?.ChapterType == (int)chapterType
        );

    // ---- sent
    public void HanldInviteFriendBattleRes(ulong roleId)
    {
        m_cacheInviteCoolTime[roleId] = After(FuncIdDef.TeamInviteRespondTime);
        GameEvent.Get<ITeamLogic>().OnInviteTimeChange();
    }

    void OnNotifyRefuseInviteBattle(CSNotifyRefuseInviteBattle push)
    {
        m_cacheInviteCoolTime.Remove(push.RefuseRoleID);
        GameEvent.Get<ITeamLogic>().OnTeamInfoChange();
        if (!BattleSys.Instance.IsInBattle())
            Ui.Tip(ID_TEAM_REFUSE_INVITE_TIPS, Ui.SafeName(push.RefuseRoleName));
    }

    public int GetInviteCoolTime(ulong roleId) => m_cacheInviteCoolTime.GetValueOrDefault(roleId);

    public bool IsWaitingJoin() => GetMaxWaitingTime() > 0;

    /// <summary>Seconds until nobody can answer any more.</summary>
    public int GetMaxWaitingTime() => m_cacheInviteCoolTime.Count == 0 ? 0 : Math.Max(0, m_cacheInviteCoolTime.Values.Max() - Now);

    public InviteTeammateUIState CalcState(ContactsData who, net.ChapterInfo goal)
    {
        if (!who.isOnline)
            return InviteTeammateUIState.eAssist;
        if (m_cacheInviteCoolTime.TryGetValue(who.roleId, out int end) && end >= Now)
            return InviteTeammateUIState.eWaiting;
        if (who.IsInBattle)
            return InviteTeammateUIState.eInBattle;
        if (who.STMA < LevelCfgMgr.Instance.GetChapterCfg(goal.ChapterID, (LevelDifficultType)goal.Difficult)?.StartCostStma)
            return InviteTeammateUIState.eSTMALimit;
        if (
            Game.Me is not { } me
            || Math.Abs((int)me.Level - (int)who.level) > ParamConfigMgr.Instance.GetIntParam(FuncIdDef.FriendBattleLevelMaxDiff)
        )
            return InviteTeammateUIState.eLevelLimit;
        return
            LevelCfgMgr.Instance.CheckChapterType(goal.ChapterID, ChapterType.CHAPTER_TYPE_ELEMENT_TEAM)
            && ElementTeamDataMgr.Instance.IsTooFar((int)who.ElementTeamMaxFloor)
            ? InviteTeammateUIState.eMostFloorLimit
            : InviteTeammateUIState.eInvite;
    }
}
