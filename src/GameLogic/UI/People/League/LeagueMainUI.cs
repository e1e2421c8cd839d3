using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The league's home: a mountain whose houses are its functions. Whoever belongs to none sees those that he could join.</summary>
public sealed partial class LeagueMainUI() : SceneWindow(Mood.Mountain)
{
    const int MostFaces = 4;
    static readonly News s_goods = News.Marked(RedNodeType.RedNodeTypeLeagueShop);

    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueNetMgr Requests => LeagueNetMgr.Instance;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueDataChanged, ILeagueUI_Event.UpdateRedNode);
        On(ILeagueUI_Event.OnLeaveLeague, Requests.RefreshLeagueListReq); // without one, he looks for another
    }

    protected override void OnCreate()
    {
        Data.IsNews = false;
        RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeLeagueJoin, 0, true);
        if (!Data.IsInLeague)
            Requests.RefreshLeagueListReq();
        Requests.OwnLeagueReq();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        KeepInPlace(m_goHouses);
    }

    public override void Refresh()
    {
        var league = Data.IsInLeague ? Data.GetLeagueBaseData() : null;
        m_goHome.Show(league != null);
        m_finder.Show(league == null);
        SetRule(league == null ? ID_LABEL_LEAGUE_APPLYPAGE_RULE : 0);
        SetTitle(league == null ? Caption : "");
        if (league != null)
            DrawHome(league);
    }

    void DrawHome(LeagueBaseData league)
    {
        var row = LeagueConfigMgr.Instance.GetLeagueBaseLevelCfg((uint)league.Level);
        m_textLeagueName.Set(Ui.SafeName(league.LeagueName));
        m_textLevel.Set($"Lv.{league.Level}");
        m_imgIcon.Set(LeagueLook.Icon(league.Icon));
        m_imgExp.Fill = row is { Exp: > 0 } ? Ui.Ratio(league.Exp, row.Exp) : 1;
        var members = Data.Members;
        m_textMemberNum.Set($"{members.Count}/{row?.MemberCnt}");
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(league.Fight));
        m_textNotice.Set(
            league.LeagueNotice == "" ? Ui.GetText(ID_LABEL_LEAGUE_WELCONM_TO_LEAGUE, league.LeagueName) : Ui.SafeName(league.LeagueNotice)
        );
        m_faces.Fill(members.Where(member => member.Online == 1).Take(MostFaces), (face, member) =>
        {
            face.m_head.SetValue(member.RoleBaseData, false, 0);
            face.m_head.SetIconBtnCanClick(false);
        });
        m_textOnline.Set($"{Ui.GetText(ID_LABEL_LEAGUE_ONLINE)} {members.Count(member => member.Online == 1)}");
        Sign(m_hall, FUNC_TYPE_LEAGUE_HALL, "guild", "大厅|Hall", Windows.ShowLeagueInfoUI, Data.HaveManageRed());
        Sign(m_gifts, FUNC_TYPE_LEAGUE_WELFARE, "func_260", "福利|Gifts", Windows.ShowLeagueWelfareUI, Data.HaveWealRed());
        Sign(m_shop, FUNC_TYPE_LEAGUE_SHOP, "func_261", "商店|Shop", Windows.ShowLeagueShopUI, false, s_goods);
        Sign(m_trial, FUNC_TYPE_LEAGUE_CHALLENGE, "func_259", "试炼|Trial", EnterTrial, Data.HaveChallengeRed());
        Sign(m_maze, FUNC_TYPE_LEAGUE_MAZE, "compass", "迷阵|Maze", Windows.EnterMazeFunc, Data.HaveMazeRedNode());
        Sign(
            m_ranks,
            FUNC_TYPE_RANK,
            "func_308",
            "排行|Ranks",
            () => GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_LEAGUE_FIGHT_RANK, true),
            false
        );
    }

    static void EnterTrial()
    {
        Data.IsEnterByLeague = true;
        Windows.ShowLeagueChallengeUI();
    }

    static void Sign(PlaceSign sign, FuncType func, string icon, string name, Action open, bool red, News? news = null) =>
        sign.Set(
            new(
                icon,
                UiCaptions.Translate(name),
                () =>
                {
                    if (Game.IsOpen(func, tip: true))
                        open();
                },
                red
            )
            {
                News = news,
            },
            Game.IsOpen(func)
        );

    void OnClickLeagueChatBtn() => Ui.Open<ChatUI>(chat => chat.Show(CS_CHAT_TYPE.CS_CHAT_LEAGUE, default));
}

/// <summary>Leagues to look at, and for whoever has none, to join.</summary>
public sealed partial class LeagueFinder : UIWindowWidget
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueNetMgr Requests => LeagueNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ILeagueUI_Event.RefreshLeagueList, ILeagueUI_Event.OnLeagueDataChanged);

    protected override void OnCreate()
    {
        m_inputName.Limit = LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_NAME_MAX_LEN);
        Refresh();
    }

    public override void Refresh()
    {
        var others = Data.List.Where(league => !Data.IsInLeague || league.LeagueID != Data.GetLeagueBaseData()?.LeagueID).ToList();
        m_leagues.Fill(others, (row, one) => row.Draw(one));
        m_textNone.Set(others.Count == 0 && m_inputName.Value != "" ? UiCaptions.Translate("没有这样的联盟|No such league") : "");
        m_btnBuild.Show(!Data.IsInLeague);
    }

    void OnClickOthersBtn() => Requests.RefreshLeagueListReq();

    void OnClickBuildBtn() => GameEvent.Get<ILeagueUI>().ShowBuildNewLeagueUI();

    void OnClickFindBtn()
    {
        if (!Ui.Refuse(m_inputName.Value.Trim() == "", ID_LABEL_LEAGUE_PLEASE_INPUT_NAME))
            Requests.SearchLeagueReq(m_inputName.Value.Trim());
    }
}

public sealed partial class LeagueShowLeagueListUI() : SceneWindow(Mood.Mountain)
{
    protected override void OnCreate() => LeagueNetMgr.Instance.RefreshLeagueListReq();
}

static class LeagueLook
{
    public static string Icon(string icon) => icon == "" ? LeagueConfigMgr.Instance.GetDeafultIconName() : icon;

    /// <summary>By which one tells two of similar names apart.</summary>
    public static string Number(LeagueBaseData league) => $"{UiCaptions.Translate("编号|No.")} {league.LeagueID}";
}

public sealed partial class LeagueRow : UIWindowWidget
{
    LeagueShowData m_league = new();

    public void Draw(LeagueShowData league)
    {
        m_league = league;
        bool applied = LeagueDataMgr.Instance.HasApplied(league.LeagueID);
        m_imgIcon.Set(LeagueLook.Icon(league.Icon));
        m_textName.Set(Ui.SafeName(league.LeagueName));
        m_textLevel.Set($"Lv.{league.Level}");
        m_textMembers.Set($"{league.MemberCnt}/{LeagueConfigMgr.Instance.GetMaxMemberNum(league.Level)}");
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(league.Fight));
        m_btnApply.Show(!LeagueDataMgr.Instance.IsInLeague);
        m_btnApply.SetLabel(Ui.GetText(applied ? ID_LABEL_LEAGUE_BTN_APPLIED : ID_LABEL_LEAGUE_BTN_APPLY));
    }

    void OnClickApplyBtn()
    {
        if (LeagueDataMgr.Instance.HasApplied(m_league.LeagueID))
            LeagueNetMgr.Instance.LeagueCancleApplyReq(m_league.LeagueID);
        else
            LeagueNetMgr.Instance.LeagueApplyReq(m_league.LeagueID);
    }

    void OnClickLookBtn() => GameEvent.Get<ILeagueUI>().ShowCheckLeagueInfoUI(m_league.LeagueID, false);
}

/// <summary>Somebody of a league, or who would like to be.</summary>
public sealed partial class LeaguePerson : PersonRow
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static LeagueNetMgr Requests => LeagueNetMgr.Instance;

    public void Draw(LeagueMemberEntry member, bool manages = false)
    {
        var (who, pos, own) = (member.RoleBaseData, (LEAGUE_POS)member.Pos, Data.Pos);
        bool isSelf = ActorHelper.IsSelfRoleId(who.RoleID);
        string given = manages ? UiCaptions.Translate($"   贡献{member.Contribute}|   Gave {member.Contribute}") : "";
        Draw(
            who,
            $"{LeagueConfigMgr.Instance.GetPosName(pos)}{given}{(manages ? "\n" : "   ")}{Since(m_textLine, member.Online, member.LastOnlineTime)}",
            member.Online == 1
        );
        Selected = isSelf;
        m_up.Show(manages && (own == LEAGUE_POS.LEAGUE_POS_LEADER && !isSelf || own == LEAGUE_POS.LEAGUE_POS_VICE_LEADER && isSelf));
        m_up.SetLabel(Ui.GetText(isSelf ? ID_LABEL_LEAGUE_TITLE_DISCHARGE : ID_LABEL_LEAGUE_TITLE_APPOINT));
        m_up.Click(() =>
        {
            if (isSelf)
                Ui.Confirm(UiCaptions.Translate("确定卸任副盟主？|Step down as deputy?"), Requests.LeagueMovePosReq);
            else
                GameEvent.Get<ILeagueUI>().ShowLeagueAppointUI(who.RoleID);
        });
        if (manages && Data.CanImpeach(member))
        {
            bool first = Data.ImpeachmentCount == 0;
            m_up.Show(true);
            m_up.SetLabel(Ui.GetText(first ? ID_LABEL_LEAGUE_IMPEACHMENT_INITIATE : ID_LABEL_LEAGUE_IMPEACHMENT_VOTE));
            m_up.Click(() =>
                Ui.Confirm(
                    Ui.GetText(first ? ID_LABEL_LEAGUE_IMPEACHMENT_TTPS : ID_LABEL_LEAGUE_IMPEACHMENT_VOTE_TIPS),
                    Requests.LeagueImpeachmentReq
                )
            );
        }
        m_say.Show(manages && !isSelf);
        m_say.Click(() =>
            GameEvent
                .Get<IChatUI>()
                .CreatePrivateChatChannal(
                    new()
                    {
                        roleId = who.RoleID,
                        worldID = (uint)who.WorldID,
                        roleName = who.RoleName,
                        bodyType = (RoleBodyType)who.BodyType,
                        HeadID = who.Head,
                        HeadFrameiD = who.HeadFrame,
                    }
                )
        );
        m_out.Show(manages && !isSelf && own > pos && own >= LEAGUE_POS.LEAGUE_POS_VICE_LEADER);
        m_out.Click(() =>
            Ui.Confirm(Ui.GetText(ID_LABEL_LEAGUE_KICKOUT_TIPS, Ui.SafeName(who.RoleName)), () => Requests.LeagueKickReq(who.RoleID))
        );
    }

    public void Draw(LeagueApplyEntry one)
    {
        Draw(one.RoleBaseData, Since(m_textLine, one.Online, one.LastOnlineTime), one.Online == 1);
        bool may = Data.Pos >= LEAGUE_POS.LEAGUE_POS_VICE_LEADER;
        m_yes.Show(may);
        m_no.Show(may);
        m_yes.Click(() => Requests.LeagueApplyProcReq(one.RoleBaseData.RoleID, true));
        m_no.Click(() => Requests.LeagueApplyProcReq(one.RoleBaseData.RoleID, false));
    }

    /// <summary>Who could come along into the maze.</summary>
    public void DrawMaze(LeagueMemberEntry member)
    {
        ulong id = member.RoleBaseData.RoleID;
        Draw(member.RoleBaseData, Since(m_textLine, member.Online, member.LastOnlineTime), member.Online == 1);
        Offer(m_yes, "邀请|Invite", () =>
        {
            if (
                !Ui.Refuse(member.Online == 0, ID_LABEL_LEAGUE_MAZE_HAD_LOGIN_OUT)
                && !Ui.Refuse(LeagueMazeTeamSys.Instance.WaitFor(id) > 0, ID_LABEL_LEAGUE_MAZE_WAIT_FRIEND)
            )
                Requests.InviteMazeRoomReq(id);
        });
        int wait = LeagueMazeTeamSys.Instance.WaitFor(id);
        if (wait > 0)
            m_yes.SetLabel($"{wait}");
        m_yes.Gray(member.Online == 0 || wait > 0);
    }

    /// <summary>Who would like to have him along.</summary>
    public void DrawMaze(LeagueMazeInviteData invite)
    {
        Draw(Data.FindMember(invite.RoleId)?.RoleBaseData ?? new(), LeagueConfigMgr.Instance.GetMazeLevelDiffName(invite.Difficulty), true);
        Offer(m_yes, "同去|Come", () => Requests.AgreeMazeInviteReq(invite.RoleId, invite.Difficulty));
        Offer(m_no, "谢绝|No", () => Requests.RejectMazeInviteReq(invite.RoleId));
    }

    static void Offer(Button button, string caption, Action click)
    {
        button.Show(true);
        button.SetLabel(UiCaptions.Translate(caption));
        button.Click(click);
    }

    /// <summary>By what he has put into today's chest.</summary>
    public void Draw(LeagueMemberEntry member, int rank)
    {
        Draw(member.RoleBaseData, LeagueConfigMgr.Instance.GetPosName((LEAGUE_POS)member.Pos), true);
        Set(Ui.SafeName(member.RoleBaseData.RoleName), LeagueConfigMgr.Instance.GetPosName((LEAGUE_POS)member.Pos), rank);
        Selected = ActorHelper.IsSelfRoleId(member.RoleBaseData.RoleID);
        m_imgPower.Set("chest");
        m_textPower.Set(member.DailyChestScore);
    }

    void Draw(CSRoleBaseMiniShowData who, string line, bool online)
    {
        foreach (var button in (Button[])[m_say, m_yes, m_no, m_up, m_out])
            button.Show(false);
        Set(Ui.SafeName(who.RoleName), line);
        SetAway(!online);
        m_head.SetValue(who, false, 0);
        void Look()
        {
            if (!Ui.Refuse(ActorHelper.IsSelfRoleId(who.RoleID), ID_LABLE_CHAT_CLICK_SELF_TIPS))
                GameEvent.Get<IChatUI>().ShowPlayerDetail(who.RoleID, who.RoleName, (uint)who.WorldID);
        }
        m_head.BinkAction(Look);
        m_textPower.Set(TextConfigMgr.Instance.GetThousandFormatStr(who.Fight));
    }

    internal static string Since(Text line, byte online, uint last) =>
        online == 1 || last == 0 ? PersonRow.Here(line, ID_LABEL_LEAGUE_ONLINE) : FriendItem.DisplayOffLineTime(last);
}
