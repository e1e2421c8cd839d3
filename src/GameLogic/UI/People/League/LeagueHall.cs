using static net.LEAGUE_LOG_TYPE;

namespace GameLogic;

/// <summary>The hall: members, who would like to join, and what has happened.</summary>
public sealed partial class LeagueInfoUI() : SceneWindow(Mood.Lanterns)
{
    const int People = 0,
        Applicants = 1,
        Log = 2;

    static LeagueDataMgr Data => LeagueDataMgr.Instance;
    static ILeagueUI Windows => GameEvent.Get<ILeagueUI>();

    int m_kind;

    protected override void RegisterEvent()
    {
        RefreshOn(ILeagueUI_Event.OnLeagueDataChanged, ILeagueUI_Event.OnLeagueLogChanged);
        On(ILeagueUI_Event.OnLeaveLeague, Close);
    }

    protected override void OnCreate()
    {
        m_kinds.SetTabs(
            [UiCaptions.Translate("成员|Members"), UiCaptions.Translate("申请|Requests"), UiCaptions.Translate("日志|Log")],
            ShowKind,
            i => i == Applicants && Data.HaveManageRed()
        );
        LeagueNetMgr.Instance.OwnLeagueReq();
    }

    internal void ShowKind(int kind)
    {
        m_kind = m_kinds.Chosen = kind;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Data.GetLeagueBaseData() is not { } league)
            return;
        var (cfg, members) = (LeagueConfigMgr.Instance, Data.Members);
        m_imgIcon.Set(LeagueLook.Icon(league.Icon));
        m_textName.Set(Ui.SafeName(league.LeagueName));
        m_textLevel.Set(
            cfg.GetLeagueBaseLevelCfg((uint)league.Level) is { Exp: > 0 } row
                ? $"Lv.{league.Level}  {league.Exp}/{row.Exp}"
                : $"Lv.{league.Level}  {Ui.GetText(ID_LABEL_LEAGUE_LEVEL_MAX)}"
        );
        m_textNumber.Set(LeagueLook.Number(league));
        m_textMembers.Set($"{members.Count}/{cfg.GetMaxMemberNum(league.Level)}");
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(league.Fight));
        m_textNotice.Set(
            Ui.SafeName(league.LeagueNotice == "" ? Ui.GetText(ID_LABEL_LEAGUE_WELCONM_TO_LEAGUE, league.LeagueName) : league.LeagueNotice)
        );
        m_kinds[Applicants].SetRedNote(Data.HaveManageRed());
        m_rows.Root.Show(m_kind != Log);
        m_lines.Root.Show(m_kind == Log);
        if (m_kind == People)
            m_rows.Fill(members, (row, member) => row.Draw(member, manages: true));
        else if (m_kind == Applicants)
            m_rows.Fill(Data.Applicants, (row, one) => row.Draw(one));
        else
            m_lines.Fill(Data.Log.Reverse(), (row, entry) => row.m_text.Set(Line(entry)));
        m_textEmpty.Set(
            m_kind != Applicants || Data.Applicants.Count > 0 ? ""
            : Data.Pos >= LEAGUE_POS.LEAGUE_POS_VICE_LEADER ? UiCaptions.Translate("没有人在门口|Nobody at the door")
            : Ui.GetText(ID_LABEL_LEAGUE_APPLYPAGE_RULE)
        );
    }

    static string Line(LeagueLogEntry entry)
    {
        string who = Ui.SafeName(entry.RoleBaseData.RoleName),
            other = Ui.SafeName(entry.KickRoleName);
        return $"<color=#9fb8b0>{TimeUtil.GetSpanTimeFormat((uint)entry.Time)}</color>  "
            + (LEAGUE_LOG_TYPE)entry.Type switch
            {
                LEAGUE_LOG_TYPE_MEMBER_JOIN => Ui.GetText(ID_LABEL_LEAGUE_LOG_JOIN_LEAGUE, who),
                LEAGUE_LOG_TYPE_MEMBER_LEAVE => Ui.GetText(ID_LABEL_LEAGUE_LOG_LEAVE_LEAGUE, who),
                LEAGUE_LOG_TYPE_BOX_RECV => Ui.GetText(
                    ID_LABEL_LEAGUE_LOG_BOX,
                    who,
                    string.Join(
                        UiCaptions.Translate("、|, "),
                        entry.AwardList.Select(BootyHelper.GetBaseShowData).Select(shown => $"{shown.ItemName} x{shown.Num}")
                    )
                ),
                LEAGUE_LOG_TYPE_CHANLLEGE => Ui.GetText(ID_LABEL_LEAGUE_LOG_BOSS, who, entry.BossDamage),
                LEAGUE_LOG_TYPE_KICK => Ui.GetText(ID_LABEL_LEAGUE_LOG_KICK, who, other),
                LEAGUE_LOG_TYPE_LEAGUE_BOSS_FINAL => Ui.GetText(ID_LABEL_LEAGUE_LOG_BOSS_FINAL, entry.BossDamage),
                LEAGUE_LOG_TYPE_APPOINT_VICE_LEADER => Ui.GetText(ID_LABEL_LEAGUE_LOG_APPOINT, who),
                LEAGUE_LOG_TYPE_TRANSFER => Ui.GetText(ID_LABEL_LEAGUE_LOG_TRANSFER, who, other),
                _ => Ui.GetText(ID_LABEL_LEAGUE_LOG_DISCHARGE, who),
            };
    }

    void OnClickIconBtn() => IfLeader(ID_LABEL_LEAGUE_ONLY_LEADER_CHANGEICON, Windows.ShowLeagueChangeIconUI);

    void OnClickNameBtn() => IfLeader(ID_LABEL_LEAGUE_ONLY_LEADER_CHANGENAME, Windows.ShowLeagueChangeNameUI);

    void OnClickNoticeBtn() => IfLeader(ID_LABEL_LEAGUE_ONLY_LEADER_CHANGENOTICE, Windows.ShowLeagueChangeNoticeUI);

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_LEAGUE_INFO_RULE);

    void OnClickLeaguesBtn() => Windows.ShowLeagueListUI();

    void OnClickQuitBtn() => Ui.Confirm(Ui.GetText(ID_LABEL_LEAGUE_QUIT_LEAGUE_TIPS), LeagueNetMgr.Instance.LeagueLeaveReq);

    static void IfLeader(TextDefine refusal, Action act)
    {
        if (!Ui.Refuse(!Data.IsLeader, refusal))
            act();
    }
}

/// <summary>A name, for a new league or an old one.</summary>
public sealed partial class LeagueBuildLeagueUI() : StallWindow(Mood.Fame, new(5814))
{
    bool m_renames;

    protected override void RegisterEvent()
    {
        On(ILeagueUI_Event.OnCreateLeagueSuc, Close);
        On(ILeagueUI_Event.OnLeagueRenameSuc, Close);
    }

    public void Init(bool renames)
    {
        m_renames = renames;
        m_inputName.Limit = LeagueConfigMgr.Instance.GetIntParam(LeagueFuncID.LEAGUE_NAME_MAX_LEN);
        SetTitle(Ui.GetText(renames ? ID_LABEL_LEAGUE_RENAME : ID_LABEL_LEAGUE_BUILD_LEAGUE));
        Say(UiCaptions.Translate("名字写在门上，\n门先欠着。|The name goes on the door.\nThe door comes later."));
        m_btnBuild.SetLabel(Ui.GetText(renames ? ID_LABEL_LEAGUE_BTN_CHANGE : ID_LABEL_LEAGUE_BTN_BUILD));
        m_cost.Set(
            0,
            0,
            CurrencyType.CURRENCY_DIAMOND,
            LeagueConfigMgr.Instance.GetIntParam(
                renames ? LeagueFuncID.LEAGUE_CREATE_RENAME_CONSUME : LeagueFuncID.LEAGUE_CREATE_CONSUME_DIAMON
            )
        );
    }

    void OnClickBuildBtn()
    {
        string name = m_inputName.Value.Trim();
        if (Ui.Refuse(name == "", ID_LABEL_LEAGUE_PLEASE_INPUT_NAME))
            return;
        m_cost.Spend(() =>
        {
            if (m_renames)
                LeagueNetMgr.Instance.LeagueRenameReq(name);
            else
                LeagueNetMgr.Instance.CreateLeagueReq(name);
        });
    }
}

public sealed partial class LeagueChangeNoticeUI() : StallWindow(Mood.Bamboo)
{
    protected override void OnCreate()
    {
        const int longest = 120;
        (m_inputNotice.MultiLine, m_inputNotice.Limit) = (true, longest);
        if (LeagueDataMgr.Instance.GetLeagueBaseData() is { } league)
            m_inputNotice.Value =
                league.LeagueNotice == "" ? Ui.GetText(ID_LABEL_LEAGUE_WELCONM_TO_LEAGUE, league.LeagueName) : league.LeagueNotice;
    }

    void OnClickSaveBtn()
    {
        const int mostBytes = 255;
        string notice = m_inputNotice.Value.Trim();
        if (Ui.Refuse(DStringUtil.GetByteCount(notice) > mostBytes, ID_CHAT_MSG_TOO_LONG))
            return;
        if (notice != "")
            LeagueNetMgr.Instance.LeagueChangeNoticeReq(notice);
        Close();
    }
}

/// <summary>Emblems come with the league's levels.</summary>
public sealed partial class LeagueChangeIconUI() : StallWindow(Mood.Fame)
{
    static LeagueDataMgr Data => LeagueDataMgr.Instance;

    LeagueIconInfo? m_chosen;

    public override void Refresh()
    {
        var icons = LeagueConfigMgr.Instance.GetLeagueIconList() ?? [];
        string own = LeagueLook.Icon(Data.GetLeagueBaseData()?.Icon ?? "");
        if ((m_chosen ??= icons.Find(icon => icon.iconName == own) ?? icons.FirstOrDefault()) is not { } chosen)
            return;
        m_icons.Fill(icons, (cell, icon) =>
        {
            cell.m_imgIcon.Set(icon.iconName);
            cell.m_imgLock.Show(!IsOpen(icon));
            cell.Selected = icon == chosen;
            cell.Click(() =>
            {
                m_chosen = icon;
                if (!IsOpen(icon))
                    Ui.Tip(ID_LABEL_LEAGUE_UNLOCK_ICON);
                RefreshLater();
            });
        });
        m_imgChosen.Set(chosen.iconName);
        m_textName.Set(Ui.SafeName(Data.GetLeagueBaseData()?.LeagueName ?? ""));
        m_textChosen.Set(
            chosen.iconName == own
                ? UiCaptions.Translate("正挂在门上|It hangs over your door")
                : Ui.GetText(ID_LABEL_LEAGUE_UNLOCK_CONDITION, chosen.leagueLevel)
        );
        m_textChosen.SetGood(IsOpen(chosen));
        m_btnTake.Gray(!IsOpen(chosen) || chosen.iconName == own);
    }

    static bool IsOpen(LeagueIconInfo icon) => icon.leagueLevel <= Data.LeagueLevel;

    /// <summary>It changes for everybody in the league.</summary>
    void OnClickTakeBtn()
    {
        if (m_chosen is not { } chosen || Ui.Refuse(!IsOpen(chosen), ID_LABEL_LEAGUE_UNLOCK_ICON))
            return;
        LeagueNetMgr.Instance.LeagueChangeIconReq(chosen.iconName);
        Close();
    }
}

/// <summary>What a member shall be from now on.</summary>
public sealed partial class LeagueAppointUI() : StallWindow(Mood.Fame)
{
    public void Init(ulong role)
    {
        var data = LeagueDataMgr.Instance;
        var pos = data.GetPosByRoleID(role);
        string name = Ui.SafeName(data.Members.Find(member => member.RoleBaseData.RoleID == role)?.RoleBaseData.RoleName ?? "");
        int most = LeagueConfigMgr.Instance.GetViceLeaderMaxNum(data.LeagueLevel);
        m_rows.Fill([LEAGUE_POS.LEAGUE_POS_LEADER, LEAGUE_POS.LEAGUE_POS_VICE_LEADER, LEAGUE_POS.LEAGUE_POS_NORMAL], (row, post) =>
        {
            row.Selected = post == pos;
            row.m_imgIcon.Set(LeagueConfigMgr.Instance.GetPosIcon(post));
            row.m_textName.Set(LeagueConfigMgr.Instance.GetPosName(post));
            row.m_textCount.Set(post == LEAGUE_POS.LEAGUE_POS_VICE_LEADER ? $"{data.ViceLeaders}/{most}" : "");
            row.Click(
                post == pos
                    ? null
                    : () =>
                        Ui.Confirm(
                            post switch
                            {
                                LEAGUE_POS.LEAGUE_POS_LEADER => Ui.GetText(ID_LABEL_LEAGUE_TRANSFER_LEADER, name),
                                LEAGUE_POS.LEAGUE_POS_VICE_LEADER => Ui.GetText(ID_LABEL_LEAGUE_APPOINT_TIPS, name, most, data.ViceLeaders),
                                _ => Ui.GetText(ID_LABEL_LEAGUE_DISCHARGE_TIPS, name),
                            },
                            () =>
                            {
                                if (post == LEAGUE_POS.LEAGUE_POS_LEADER)
                                    LeagueNetMgr.Instance.LeagueLeaderTransferReq(role);
                                else
                                    LeagueNetMgr.Instance.LeagueAppointReq(role, post);
                                Close();
                            }
                        )
            );
        });
    }
}

/// <summary>A look at another league.</summary>
public sealed partial class LeagueCheckLeagueInfoUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ILeagueUI_Event.OnGetLeagueDataRes);

    public void Init(ulong league)
    {
        LeagueDataMgr.Instance.UpdateOther(null); // not the one before, while the answer is on its way
        LeagueNetMgr.Instance.GetLeagueDataReq(league, refused: Close);
    }

    public override void Refresh()
    {
        if (LeagueDataMgr.Instance.Other is not { } other)
            return;
        var league = other.LeagueBaseData;
        m_imgIcon.Set(LeagueLook.Icon(league.Icon));
        m_textName.Set(Ui.SafeName(league.LeagueName));
        m_textLevel.Set(
            $"{Ui.GetText(ID_LABEL_LEAGUE_LEAGUE_LEVEL, league.Level)}   "
                + $"{other.LeagueMemberData.MemberCnt}/{LeagueConfigMgr.Instance.GetMaxMemberNum(league.Level)}"
        );
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(league.Fight));
        m_textNumber.Set(LeagueLook.Number(league));
        m_rows.Fill(
            other.LeagueMemberData.MemberList.OrderByDescending(member => member.Pos).ThenByDescending(member => member.RoleBaseData.Fight),
            (row, member) => row.Draw(member)
        );
    }
}
