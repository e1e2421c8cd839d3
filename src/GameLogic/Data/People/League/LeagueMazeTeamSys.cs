namespace GameLogic;

/// <summary>Somebody's invitation to his maze room.</summary>
public sealed record LeagueMazeInviteData(ulong RoleId, int Difficulty, GameTimer Timer);

/// <summary>Invitations to maze rooms, received and sent, and how soon the next may follow.</summary>
public sealed class LeagueMazeTeamSys : DataCenterModule<LeagueMazeTeamSys>
{
    readonly Dictionary<ulong, LeagueMazeInviteData> m_invites = [];
    readonly Dictionary<ulong, int> m_coolTimes = [];
    int m_inviteAllCd,
        m_urgeCD;

    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();
    static int Now => TimeUtil.GetServerSeconds();

    static int After(FuncIdDef seconds) => Now + ParamConfigMgr.Instance.GetIntParam(seconds);

    /// <summary>When the player last called for a partner.</summary>
    public int TeamCardSendTime { get; set; }
    public int TeamCardWait => Math.Max(0, TeamCardSendTime + ParamConfigMgr.Instance.GetIntParam(FuncIdDef.TeamCardCD) - Now);

    // ---- received
    /// <summary>One from each captain: a later one takes the place of the earlier.</summary>
    public void AddInviteData(ulong roleId, int difficulty)
    {
        Drop(roleId);
        m_invites[roleId] = new(
            roleId,
            difficulty,
            GameTimerMgr.Instance.CreateOnceTimer(
                "maze invite",
                ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.TeamInviteRespondTime),
                () => RemoveInviteData(roleId)
            )
        );
        Windows.OnInviteInfoChange();
    }

    bool Drop(ulong roleId)
    {
        if (!m_invites.Remove(roleId, out var invite))
            return false;
        GameTimerMgr.Instance.DestroyTimer(invite.Timer);
        return true;
    }

    public void RemoveInviteData(ulong roleId)
    {
        if (Drop(roleId))
            Windows.OnInviteInfoChange();
    }

    /// <summary>Whoever goes in needs no more partners.</summary>
    public void ClearInviteData()
    {
        Forget();
        Windows.OnInviteInfoChange();
        Windows.OnInviteTimeChange();
    }

    void Forget()
    {
        foreach (ulong role in m_invites.Keys.ToArray())
            Drop(role);
        m_coolTimes.Clear();
    }

    public IReadOnlyCollection<LeagueMazeInviteData> GetAllInviteList() => m_invites.Values;

    // ---- sent
    /// <param name="roleId">0: all who are there.</param>
    public void HandleInviteMazeRes(ulong roleId)
    {
        int until = After(FuncIdDef.TeamInviteRespondTime);
        if (roleId == 0)
            m_inviteAllCd = until;
        foreach (
            ulong asked in roleId != 0
                ? [roleId]
                : LeagueDataMgr.Instance.Members.Where(member => member.Online != 0).Select(member => member.RoleBaseData.RoleID)
        )
            m_coolTimes[asked] = until;
        Windows.OnInviteTimeChange();
    }

    public int InviteAllWaitTime() => m_inviteAllCd - Now;

    /// <summary>Seconds until he can be asked again.</summary>
    public int WaitFor(ulong roleId) => Math.Max(0, m_coolTimes.GetValueOrDefault(roleId) - Now);

    public void ClearInviteCoolTime() => m_coolTimes.Clear();

    /// <summary>Seconds until all buttons are free again.</summary>
    public int LongestWait
    {
        get
        {
            int wait = Math.Max(TeamCardWait, InviteAllWaitTime()),
                now = Now;
            foreach (int until in m_coolTimes.Values)
                wait = Math.Max(wait, until - now);
            return Math.Max(0, wait);
        }
    }

    public bool CheckCanUrge() => !Ui.Refuse(m_urgeCD >= Now, ID_TIPS_TEAM_CANT_URGE);

    public void HandleOnUrge() => m_urgeCD = After(FuncIdDef.TeamUrgeCD);

    public override void OnRoleLogout()
    {
        Forget();
        (m_inviteAllCd, m_urgeCD, TeamCardSendTime) = (0, 0, 0);
    }
}
