namespace GameLogic;

/// <summary>Invitations that wait for an answer.</summary>
public sealed partial class TeamInviteInfoUI : PanelWindow
{
    protected override void RegisterEvent()
    {
        RefreshOn(ITeamLogic_Event.OnInviteInfoChange);
        On(ITeamUI_Event.UpdateNotAcceptInvite, m_toggleNotAccepInvite.SetSilently);
    }

    protected override void OnCreate()
    {
        m_toggleNotAccepInvite.SetSilently(TeamSys.Instance.NotAcceptInvite);
        m_toggleNotAccepInvite.Changed.Add(FriendNetMsgMgr.Instance.SetNotAcceptInviteReq);
        m_textExtraAwardTips.Set(InviteTeammateUI.ForPupils);
    }

    public override void Refresh()
    {
        var invites = TeamSys.Instance.GetAllInviteList();
        m_rows.Fill(invites, (row, invite) => row.UpdateUI(invite));
        m_textNoData.Show(invites.Count == 0);
    }
}

/// <summary>Who asks, and where he wants to go.</summary>
public sealed partial class TeamInviteInfoUIItem : PersonRow
{
    TeamInviteData? m_invite;

    public void UpdateUI(TeamInviteData invite)
    {
        m_invite = invite;
        var who = invite.BaseShowData;
        Set(
            Ui.SafeName(TextConfigMgr.Instance.SetPlayerNameFormat(who.RoleName, who.WorldID)),
            $"{Mission(invite)}   {UiCaptions.Translate("战力|Power")} {Ui.Number((long)who.FightVal)}{InviteTeammateUIItem.Pupil(who.FightVal)}"
        );
        Gild(who.IsBuyXaiKeLing == 1 || who.IsBuyWarToken == 1);
        m_head.SetValue(who, true);
        m_imgSex.Show(true);
        m_imgSex.Set(UICommonCfg.GetSexIcon((RoleBodyType)who.BodyType));
    }

    static string Mission(TeamInviteData invite)
    {
        if (LevelCfgMgr.Instance.GetChapterCfg(invite.ChapterId, invite.Difficult) is not { } chapter)
            return "";
        string name = Ui.ChapterName(chapter);
        if (LevelCfgMgr.Instance.IsBeastTideChapterID(invite.ChapterId))
            return $"{Ui.GetText(ID_LABEL_TEAM_BEAST_TIDE_TITLE, name, invite.Section)}  "
                + $"{Ui.GetText(ID_LABEL_TEAM_BEAST_TIDE_RATIO, invite.RedoubleCnt)}";
        if (LevelCfgMgr.Instance.CheckChapterType(invite.ChapterId, ChapterType.CHAPTER_TYPE_ELEMENT_TEAM))
            return Ui.GetText(
                    ID_LABEL_ELEMENT_TEAM_MISSION,
                    name,
                    ElementTeamDataMgr.Instance.StartFloorWith(invite.BaseShowData.ElementTeamMaxFloor)
                ) + Seal(invite.BaseShowData);
        return invite.Difficult switch
        {
            LevelDifficultType.DifficultHell =>
                $"{name}  {Ui.GetText(ID_LABEL_HELL_TEAM_SHOW_DESC, invite.RedoubleCnt + 1)}{Price(invite.RedoubleCnt)}",
            LevelDifficultType.DifficultElite => Ui.GetText(ID_LABEL_TEAM_MISSION, $"{Ui.GetText(ID_LABEL_CHAPTER_ELITE)} {name}"),
            _ => Ui.GetText(ID_LABEL_TEAM_MISSION, name),
        };
    }

    static string Seal(CSRoleBaseShowData who) =>
        WenZhangConfigMgr.Instance.GetSealBaseConfigByID((uint)who.SealID)?.SealName is { } seal
            ? UiCaptions.Translate($"  {seal}{who.SealStage}阶|  {seal}, stage {who.SealStage}")
            : "";

    /// <summary>Whoever goes along pays his own way.</summary>
    static string Price(int doubled)
    {
        if (HellLevelCfgMgr.Instance.GetHellDifficultTypeCfg(doubled) is not { } row)
            return "";
        string item =
            row.CostItemCnt > 0 ? $"  {ItemConfigDataMgr.Instance.GetItemConfig((uint)row.CostItemID)?.ItemName} ×{row.CostItemCnt}" : "";
        return item + (row.CostMoneyCnt > 0 ? $"  {UICommonCfg.GetCurrencyName((CurrencyType)row.CostMoneyType)} ×{row.CostMoneyCnt}" : "");
    }

    void OnClickAcceptBtn()
    {
        TeamNetMsgMgr.Instance.AccpetInviteBattleReq(m_invite!);
        TeamSys.Instance.RemoveInviteData(m_invite!.RoleId);
        GameEvent.Get<ITeamUI>().CloseTeamInviteInfoUI();
    }

    void OnClickRefuseBtn()
    {
        TeamNetMsgMgr.Instance.RefuseInviteBattleReq(m_invite!.RoleId, m_invite.WorldID, m_invite.TeamSvrInstID);
        TeamSys.Instance.RemoveInviteData(m_invite.RoleId);
    }
}
