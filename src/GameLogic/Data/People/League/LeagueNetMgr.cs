namespace GameLogic;

/// <summary>What the player asks of leagues. Their new state arrives by itself.</summary>
public sealed partial class LeagueNetMgr : NetModule<LeagueNetMgr>
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();

    public override void Init()
    {
        On<CSNotifyLeagueData>(Data.UpdateLeagueData);
        On<CSNotifyLeagueBaseData>(push => Data.Update(league => league.LeagueBaseData = push.LeagueBaseData));
        On<CSNotifyLeagueMemberData>(push => Data.Update(league => league.LeagueMemberData = push.LeagueMemberData));
        On<CSNotifyLeagueApplyData>(push => Data.Update(league => league.LeagueApplyData = push.LeagueApplyData));
        On<CSNotifyLeagueLogData>(push => Data.Update(league => league.LeagueLogData = push.LeagueLogData));
        On<CSNotifyRoleLeagueData>(Data.UpdateRoleData);
        On<CSNotifyLeagueWelfareData>(Data.UpdateWelfareData);
        On<CSNotifyLeagueBossData>(Data.UpdateBoss);
        On<CSNotifyLeagueDissolve>(_ => Data.Forget());
        InitMaze();
    }

    public void RefreshLeagueListReq() => Request(new CSRefreshLeagueListReq(), reply => Data.UpdateList(reply.LeagueList));

    public void SearchLeagueReq(string name) =>
        Request(
            new CSSearchLeagueReq { LeagueName = name },
            reply => Data.UpdateList(reply.LeagueList),
            refused: () => Data.UpdateList([])
        );

    public void GetLeagueDataReq(ulong id, Action refused) =>
        Request(new CSGetLeagueDataReq { LeagueID = id }, Data.UpdateOther, refused: refused);

    /// <summary>Nobody tells how strong the members have become: whoever looks asks.</summary>
    public void OwnLeagueReq()
    {
        if (Data.GetLeagueBaseData() is { } league)
            Request(new CSGetLeagueDataReq { LeagueID = league.LeagueID }, Data.UpdateMembers);
    }

    public void CreateLeagueReq(string name) => Request(new CSCreateLeagueReq { LeagueName = name }, _ =>
        {
            Ui.Tip(ID_LABEL_LEAGUE_BUILD_LEAGUE_SUCCESS);
            Windows.OnCreateLeagueSuc();
        });

    public void LeagueRenameReq(string name) => Request(new CSLeagueRenameReq { LeagueName = name }, _ =>
        {
            Ui.Tip(ID_LABEL_LEAGUE_RENAME_SUC);
            Windows.OnLeagueRenameSuc();
        });

    /// <summary>From when on he may ask again, and take back again.</summary>
    long m_nextApply,
        m_nextCancel;

    public override void OnRoleLogout() => m_nextApply = m_nextCancel = 0;

    static bool IsTooEarly(ref long next, TextDefine wait)
    {
        long now = TimeUtil.GetServerSeconds(),
            pause = LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_WELFARE_APPLY_COOLING_TIME);
        if (Ui.Refuse(next > now && next - now <= pause, wait, next - now))
            return true;
        next = now + pause;
        return false;
    }

    public void LeagueApplyReq(ulong id)
    {
        if (!IsTooEarly(ref m_nextApply, ID_LABEL_LEAGUE_APPLY_COOLING))
            Request(
                new CSLeagueApplyReq { LeagueID = id },
                _ =>
                {
                    // some take in whoever asks
                    if (Data.IsInLeague)
                        Ui.Tip(ID_LABEL_LEAGUE_WELCONM_TO_LEAGUE, Data.GetLeagueBaseData()?.LeagueName ?? "");
                    else
                        Ui.Tip(ID_LABEL_LEAGUE_APPLY_SUCCESS);
                },
                refused: RefreshLeagueListReq // others have filled it, or it is gone
            );
    }

    public void LeagueCancleApplyReq(ulong id)
    {
        if (!IsTooEarly(ref m_nextCancel, ID_LABEL_LEAGUE_CANCEL_APPLY_COOLING))
            Request(new CSLeagueCancleApplyReq { LeagueID = id });
    }

    public void LeagueLeaveReq() => Request(new CSLeagueLeaveReq());

    public void LeagueApplyProcReq(ulong role, bool takes) =>
        Request(new CSLeagueApplyProcReq { RoleID = role, Proc = (int)(takes ? LeagueApplyProc.Accept : LeagueApplyProc.Reject) });

    public void LeagueKickReq(ulong role) => Request(new CSLeagueKickReq { KickRoleID = role });

    public void LeagueAppointReq(ulong role, LEAGUE_POS pos) => Request(new CSLeagueAppointReq { RoleID = role, Pos = (uint)pos });

    public void LeagueLeaderTransferReq(ulong role) => Request(new CSLeagueLeaderTransferReq { TransferRoleID = role });

    public void LeagueImpeachmentReq() => Request(new CSLeagueImpeachmentReq());

    public void LeagueMovePosReq() => Request(new CSLeagueMovePosReq());

    public void LeagueChangeIconReq(string icon) => Request(new CSLeagueChangeIconReq { Icon = icon });

    public void LeagueChangeNoticeReq(string notice) => Request(new CSLeagueChangeNoticeReq { Notice = notice });

    public void LeagueBossReRandSkillReq(uint gid) =>
        Request(new CSLeagueBossReRandSkillReq { EventGID = gid }, reply =>
            GameEvent
                .Get<IBattleUI>()
                .RefreshLeagueBossLearnSkill(
                    reply.EventData.EventGID,
                    reply.EventData.SkillCount,
                    reply.EventData.SkillList,
                    reply.ReRandNum
                )
        );

    public void LeagueBossConfirmSkillReq(uint gid) =>
        Request(new CSLeagueBossConfirmSkillReq { EventGID = gid }, _ => GameEvent.Get<IBattleUI>().CloseLeagueBossLearnSkill());

    public void LeagueBossSaoDangReq() => Request(new CSLeagueBossSaoDangReq());

    public void LeagueDailyChestReq() => Request(new CSLeagueDailyChestReq());

    public void LeagueWeeklyChestReq(uint chest) => Request(new CSLeagueWeeklyChestReq { ChestID = chest });
}
