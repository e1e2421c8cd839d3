using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Who waits for a partner; of all levels, or of one.</summary>
public sealed partial class LeagueMazeTeamRoomUI() : SceneWindow(Mood.Bamboo)
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnUpdateMazeRoomReqData);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
        On(ICommUI_Event.OnActivityOpenChg, () =>
        {
            if (!Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE))
                Close();
        });
        On(ILeagueUI_Event.OnLeagueMazeRoomDataChg, () =>
        {
            if (Data.HadRoom())
                OnClickBuildRoomBtn();
        });
    }

    protected override void OnCreate()
    {
        SetRule(ID_LABEL_LEAGUE_MAZE_ROOM_RULE);
        new Who(5831).Stand(m_keeper, 92, 84, Who.ToTheRight);
        m_textSay.Set(
            Translate("两个人进去，走得快些。\n一个人进去，也没人拦。|Two are faster in there.\nNobody stops you alone, though.")
        );
        m_levels.SetTabs([Ui.GetText(ID_LABEL_BIANSHEN_ALL), .. MazeLevels.Numbers], _ => RefreshLater());
        OnClickRefreshBtn();
    }

    public override void Refresh()
    {
        int level = m_levels.Chosen;
        var rooms = Data.GetMazeRoomTeamDataList().Where(room => level <= 0 || room.Diffculty == level).ToList();
        m_rooms.Fill(rooms, (row, room) => row.Draw(room));
        m_textNone.Set(rooms.Count == 0 ? Translate("现在没有人在等|Nobody waits now") : "");
    }

    void OnClickRefreshBtn() => LeagueNetMgr.Instance.RefreshMazeRoomListReq(0);

    void OnClickBuildRoomBtn()
    {
        Ui.Open<LeagueMazeTeamUI>();
        Close();
    }
}

public sealed partial class LeagueMazeTeamRoomItem : PersonRow
{
    ulong m_captain;

    void OnClickJoinBtn() => LeagueNetMgr.Instance.JoinMazeRoomReq(m_captain);

    public void Draw(LeagueMazeRoomData room)
    {
        m_textDifficult.Set(LeagueConfigMgr.Instance.GetMazeLevelDiffName(room.Diffculty));
        m_captain = room.RoleList[0];
        if (LeagueDataMgr.Instance.FindMember(m_captain) is not { RoleBaseData: var who } captain)
            return;
        Set(
            Ui.SafeName(who.RoleName),
            $"{Translate("战力|Power")} {TextConfigMgr.Instance.GetThousandFormatStr(who.Fight)}   "
                + $"{LeaguePerson.Since(m_textLine, captain.Online, captain.LastOnlineTime)}"
        );
        SetAway(captain.Online == 0);
        m_head.SetValue(who, false, 0);
    }
}

static class MazeLevels
{
    public static IEnumerable<string> Numbers =>
        Enumerable
            .Range(1, (int)LeagueConfigMgr.Instance.GetMazeParam(LeagueMazeFuncID.MAZE_LEVEL_DIFFICULT_MAX))
            .Select(level => $"{level}");
}

/// <summary>The own room: two places, one of them perhaps still free.</summary>
public sealed partial class LeagueMazeTeamUI() : SceneWindow(Mood.Mountain)
{
    const float Tall = 128;

    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueNetMgr Requests => LeagueNetMgr.Instance;
    static LeagueConfigMgr Tables => LeagueConfigMgr.Instance;
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    bool m_hadRoom;
    ulong m_partner;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueMazeRoomDataChg, ILeagueUI_Event.OnLeagueMazeRoleDataChg);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
        On(ICommUI_Event.OnActivityOpenChg, () =>
        {
            if (!Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEAGUE_MAZE))
                Close();
        });
        On(IXianYuanMainUI_Event.UpdatXianYuanRoleModel, look =>
        {
            if (look.RoleID == m_partner)
                m_friend.UpdatePlayerModel((RoleBodyType)look.BodyType, (uint)look.ClothID, (uint)look.WeaponID, wingID: look.WingID);
        });
    }

    protected override void OnCreate()
    {
        new Who().Stand(m_self, Tall, 170, -162);
        m_friend.ChangeScale(Tall);
        m_friend.ChangeLocalPos(new(0, -170, 300));
        m_friend.ChangeRotaY(162);
        m_ways.Fill(
            [
                new Way("chest", Translate("奖励|Prizes"), () => Ui.Open<LeagueMazeAwardUI>()),
                new Way("chat", Translate("聊天|Chat"), () => Ui.Open<ChatUI>(chat => chat.Show(CS_CHAT_TYPE.CS_CHAT_LEAGUE, default))),
                new Way("medal-1", Translate("成就|Feats"), GameEvent.Get<IAchieveUI>().ShowAchieveUI),
                new Way("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_LEAGUE_MAZE_TEAM_RULE_TIP)),
            ],
            (entrance, way) => entrance.Set(way)
        );
        m_levels.SetTabs([.. MazeLevels.Numbers], i => Choose(i + 1));
        m_textTime.CountDown(LeagueDataMgr.MazeEnd, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        if (!Data.HadRoom())
            Requests.CreateMazeRoomReq(Math.Max(1, Saved.LastSelectMazeDifficult), refused: Close);
    }

    public override void Refresh()
    {
        if (Data.GetLeagueRoomData() is not { } room)
        {
            if (!m_hadRoom)
                return;
            Ui.Open<LeagueMazeTeamRoomUI>();
            Close();
            return;
        }
        m_hadRoom = true;
        m_levels.Chosen = room.Diffculty - 1;
        m_textLockTips.Set(Tables.GetMazeFightTipByDiff(room.Diffculty));
        m_awards.FillAwards(
            LeagueWelfareUI.Awards(
                Tables.GetMazeDifficultyCfg((uint)room.Diffculty, Tables.GetMazeParam(LeagueMazeFuncID.MAZE_FLOOR_MAX))?.BossBootyID ?? 0
            )
        );
        m_textPlayCnt.Set(ID_LABEL_ELEMENT_TEAM_CHALLENGE_LEFT, Data.GetChangeCnt(), 1);
        bool leads = Data.IsSelfCaptain();
        m_goBegin.Show(leads);
        m_goTeammate.Show(!leads);
        m_imgSelfCaptain.Show(leads);
        m_textSelfName.Set(Game.Me?.roleName ?? "");
        var other = room
            .RoleList.Take((int)room.RoleCnt)
            .Where(id => !ActorHelper.IsSelfRoleId(id))
            .Select(Data.FindMember)
            .FirstOrDefault();
        m_friend.Show(other != null);
        m_btnInvite.Show(other == null);
        m_textInviteState.Set(other == null ? Translate("邀请同伴|Invite a partner") : "");
        m_imgFriCaptain.Show(other != null && !leads);
        m_textFriName.Set(Ui.SafeName(other?.RoleBaseData.RoleName ?? ""));
        if (other == null)
            return;
        m_friend.Click(() =>
            GameEvent
                .Get<IChatUI>()
                .ShowPlayerDetail(other.RoleBaseData.RoleID, other.RoleBaseData.RoleName, (uint)other.RoleBaseData.WorldID)
        );
        if (m_partner == other.RoleBaseData.RoleID)
            return;
        m_partner = other.RoleBaseData.RoleID;
        XianYuanNetMgr.Instance.RoleModelInfoReq(m_partner);
    }

    void Choose(int level)
    {
        if (Data.GetLeagueRoomData() is not { } room || level == room.Diffculty)
            return;
        RefreshLater(); // until the server says so, the old one stays chosen
        if (Ui.Refuse(!Data.IsSelfCaptain(), ID_LABEL_LEAGUE_MAZE_NOT_SELECT_DIFF))
            return;
        if (room.RoleCnt == 1)
            Requests.SelectMazeDiffcultyReq(level);
        else
            Ui.Confirm(Ui.GetText(ID_LABEL_LEAGUE_MAZE_CHANGE_DIFFICULT_TIP), () =>
            {
                m_hadRoom = false;
                Requests.LeaveMazeRoomReq(level);
            });
    }

    void OnClickBeginBtn()
    {
        if (Data.GetLeagueRoomData() is not { } room)
            return;
        var saved = Saved;
        saved.LastSelectMazeDifficult = room.Diffculty;
        saved.Save();
        Requests.StartLeagueMazeReq(room.Diffculty);
    }

    void OnClickDisbandBtn() => Requests.DisbandMazeRoomReq();

    void OnClickLeaveBtn() => Requests.LeaveMazeRoomReq(0);

    void OnClickUrgeBtn() => Requests.UrgeMazeRoomReq();

    void OnClickInviteBtn() => Ui.Open<LeagueMazeTeamInviteUI>();
}

/// <summary>Members of the league, each with a button; or a call to all of them.</summary>
public sealed partial class LeagueMazeTeamInviteUI : PanelWindow
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueMazeTeamSys Team => LeagueMazeTeamSys.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnInviteTimeChange, ILeagueUI_Event.OnLeagueDataChanged);
        On(ILeagueUI_Event.OnLeagueMazeRoomDataChg, Close);
    }

    int m_waits;

    /// <summary>Time alone frees a button again.</summary>
    protected override void OnUpdate()
    {
        if (m_waits == Team.LongestWait)
            return;
        m_waits = Team.LongestWait;
        RefreshLater();
    }

    public override void Refresh()
    {
        var others = Data
            .Members.Where(member => !ActorHelper.IsSelfRoleId(member.RoleBaseData.RoleID))
            .OrderByDescending(member => member.Online)
            .ToList();
        m_rows.Fill(others, (row, member) => row.DrawMaze(member));
        m_textNoData.Show(others.Count == 0);
        Wait(m_btnQuickShout, "喊一声|Call", Team.TeamCardWait);
        Wait(m_btnOneInviteAll, "邀请所有人|Invite all", Team.InviteAllWaitTime());
    }

    static void Wait(Button button, string caption, int seconds)
    {
        button.SetLabel(Translate(caption) + (seconds > 0 ? $" ({seconds})" : ""));
        button.Gray(seconds > 0);
    }

    void OnClickOneInviteAllBtn()
    {
        if (!Ui.Refuse(Team.InviteAllWaitTime() > 0, ID_LABEL_LEAGUE_MAZE_INVITE_ALL, Team.InviteAllWaitTime()))
            LeagueNetMgr.Instance.InviteMazeRoomReq(0);
    }

    /// <summary>Whoever reads it in the league's channel can come along with one touch.</summary>
    void OnClickQuickShoutBtn()
    {
        TextDefine[] calls = [ID_LABLE_CHAT_TEAM_CARD_DESC_1, ID_LABLE_CHAT_TEAM_CARD_DESC_2, ID_LABLE_CHAT_TEAM_CARD_DESC_3];
        if (Team.TeamCardWait > 0 || Data.GetLeagueRoomData() is not { } room)
            return;
        ChatSys.Instance.SendTeamCard(
            CS_CHAT_TYPE.CS_CHAT_LEAGUE,
            Ui.GetText(calls[Random.Shared.Next(calls.Length)]),
            new() { Difficult = room.Diffculty },
            () =>
            {
                Team.TeamCardSendTime = TimeUtil.GetServerSeconds();
                RefreshLater();
            }
        );
    }
}

/// <summary>Who would like to have him along.</summary>
public sealed partial class LeagueTeamInviteInfoUI : PanelWindow
{
    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnInviteInfoChange);
        On(ILeagueUI_Event.OnLeagueMazeRoomDataChg, () =>
        {
            if (!LeagueDataMgr.Instance.HadRoom())
                return;
            Ui.Open<LeagueMazeTeamUI>();
            Close();
        });
    }

    public override void Refresh() => m_rows.Fill(LeagueMazeTeamSys.Instance.GetAllInviteList(), (row, invite) => row.DrawMaze(invite));
}

/// <summary>Stands in several windows while somebody waits for an answer.</summary>
public sealed partial class LeagueInviteTipsItem : UIWindowWidget
{
    protected override void RegisterEvent() => On(ILeagueUI_Event.OnInviteInfoChange, UpdateItem);

    protected override void OnCreate() => UpdateItem();

    void UpdateItem()
    {
        int count = LeagueMazeTeamSys.Instance.GetAllInviteList().Count;
        m_btnTeamInvite.Show(count > 0);
        m_textTeamInviteNum.Set($"({count})");
    }

    void OnClickTeamInviteBtn() => Ui.Open<LeagueTeamInviteInfoUI>();
}
