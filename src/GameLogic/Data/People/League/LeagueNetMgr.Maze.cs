using static ResDef.LeagueMazeEventType;

namespace GameLogic;

/// <summary>What the player asks of the maze. Its floor arrives before each answer.</summary>
public sealed partial class LeagueNetMgr
{
    static LeagueMazeTeamSys Team => LeagueMazeTeamSys.Instance;

    static void InitMaze()
    {
        On<CSNotifyMazeRoomData>(push => Data.NotifyMazeRoomData(push.RoomData));
        On<CSNotifyLeagueMazeMapData>(Data.NotifyLeagueMazeMapData);
        On<CSNotifyLeagueMazeRoleData>(Data.NotifyLeagueMazeRoleData);
        On<CSNotifyMazeRoomDissolve>(_ =>
        {
            bool waits = Data.HadRoom() && !Data.IsSelfCaptain() && !Data.HadMazeMapData();
            Data.NotifyMazeRoomData(null);
            if (waits)
                UISys.Mgr.ShowTipMsg(UiCaptions.Translate("房间已解散|The room has been closed"));
        });
        On<CSNotifyUrgeMazeRoom>(_ => Ui.Tip(ID_TIPS_TEAM_URGE_TIPS));
        On<CSNotifyLeagueMazeRoomInvite>(push =>
        {
            Team.AddInviteData(push.InviteRoleID, push.Diffculty);
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundLeagueBell);
        });
        On<CSNotifyRefuseMazeRoom>(push =>
            Ui.Tip(ID_TEAM_REFUSE_INVITE_TIPS, Ui.SafeName(Data.FindMember(push.InviteRoleID)?.RoleBaseData.RoleName ?? ""))
        );
        On<CSNotifyLeagueMazeEnter>(_ =>
        {
            Team.ClearInviteData();
            if (BattleSys.Instance.IsInBattle())
                return;
            Windows.ShowLeagueMazeMainUI();
            Ui.Close<LeagueMazeTeamUI>();
        });
    }

    // ---- rooms
    public void RefreshMazeRoomListReq(int difficulty) =>
        Request(new CSRefreshMazeRoomListReq { Diffculty = difficulty }, Data.UpdateMazeRoomTeamData);

    public void CreateMazeRoomReq(int difficulty, Action? refused = null) =>
        Request(new CSCreateMazeRoomReq { Diffculty = difficulty }, refused: refused);

    public void SelectMazeDiffcultyReq(int difficulty) => Request(new CSSelectMazeDiffcultyReq { Diffculty = difficulty });

    /// <summary>Who is refused has seen a room that others have filled or left.</summary>
    public void JoinMazeRoomReq(ulong captain) =>
        Request(new CSJoinMazeRoomReq { CaptionRoleID = captain }, refused: () => RefreshMazeRoomListReq(0));

    public void DisbandMazeRoomReq() => Request(new CSDissolveMazeRoomReq(), _ => Data.NotifyMazeRoomData(null));

    public void StartLeagueMazeReq(int difficulty) => Request(new CSStartLeagueMazeReq { Difficulty = difficulty });

    /// <param name="difficulty">Of a new room for himself; 0: none.</param>
    public void LeaveMazeRoomReq(int difficulty) => Request(new CSLeaveMazeRoomReq { Diffculty = difficulty }, reply =>
        {
            Data.NotifyMazeRoomData(null);
            if (reply.Diffculty != 0)
                CreateMazeRoomReq(reply.Diffculty);
        });

    public void UrgeMazeRoomReq()
    {
        if (!Team.CheckCanUrge())
            return;
        Request(new CSUrgeMazeRoomReq());
        Team.HandleOnUrge();
    }

    // ---- invitations
    public void InviteMazeRoomReq(ulong role) =>
        Request(new CSLeagueMazeRoomInviteReq { InviteRoleID = role }, reply => Team.HandleInviteMazeRes(reply.InviteRoleID));

    public void RejectMazeInviteReq(ulong role) =>
        Request(new CSRefuseMazeRoomReq { InviteRoleID = role }, reply => Team.RemoveInviteData(reply.InviteRoleID));

    public void AgreeMazeInviteReq(ulong role, int difficulty) =>
        Request(new CSLeagueMazeRoomAcceptReq { InviteRoleID = role, Diffculty = difficulty }, _ => Team.RemoveInviteData(role));

    // ---- steps
    public void LeagueMazeGoReq(int column, int row)
    {
        if (Data.IsMazeGoReq)
            return;
        Data.IsMazeGoReq = true;
        var cell = Data.GetLeagueMazeMapData()?.GridList.FirstOrDefault(one => one.XPoint == column && one.YPoint == row);
        bool isNew = cell is { Status: (byte)MazeSlotStatus.Active };
        Request(
            new CSLeagueMazeGoReq { XPoint = column, YPoint = row },
            _ =>
            {
                if (!isNew)
                    return;
                if (Data.GetPlayerMazeData(0) is { RandEventCnt: > 0 })
                    Windows.ShowLeagueMazeMultyEventUI();
                else if (LeagueConfigMgr.Instance.GetLeagueMazeEventConfig(cell!.EventID)?.EventType == (int)LEAGUE_MAZE_EVENT_RAND)
                    Windows.ShowLeagueMazeRandomEventUI(cell.Param);
            },
            _ => Data.IsMazeGoReq = false
        );
    }

    public void LeagueMazeSelectEventReq(int id) => Request(new CSLeagueMazeSelectEventReq { EventID = id });

    public void LeagueMazeRecvBossAwardReq() =>
        Request(new CSLeagueMazeRecvBossAwardReq(), reply => Windows.OnLeagueMazeMapFin(reply.Fin != 0));

    public void LeagueMazeEnterFloorReq() => Request(new CSLeagueMazeEnterFloorReq());

    public void LeagueMazeClickReq() => Request(new CSLeagueMazeClickReq());

    public void LeagueMazeBuyStepReq() => Request(new CSLeagueMazeBuyStepReq(), _ => Ui.ShowAwards(
                new()
                {
                    AwardItemCnt = 1,
                    AwardItem =
                    [
                        new()
                        {
                            AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                            AwardItemID = (int)LeagueConfigMgr.Instance.GetMazeParam(LeagueMazeFuncID.LEAGUE_MAZE_FUNC_STEP_GOODSID),
                            AwardItemCnt = (int)LeagueConfigMgr.Instance.GetMazeParam(LeagueMazeFuncID.MAZE_BUY_STEP_CNT),
                        },
                    ],
                }
            ));
}
