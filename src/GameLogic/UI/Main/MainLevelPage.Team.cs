namespace GameLogic;

/// <summary>The harder chapters: who fights them together, who starts, and what hell costs.</summary>
public sealed partial class MainLevelPage
{
    static TeamSys Team => TeamSys.Instance;

    int RedoubleCnt => Game.Me?.m_levelData.GetChapterInfo(m_selectDifficultType, m_selectChapterID)?.RedoubleCnt ?? 0;

    void ShowTeam(ChapterConfig chapter, PlayerData me)
    {
        bool hell = m_selectDifficultType == Hell,
            follows = Team.IsFollower;
        m_itemMakeTeam.Show(m_selectDifficultType != Normal);
        m_goTeammate.Show(follows);
        m_btnEnter.Show(!hell && !follows);
        m_goWanted.Show(!hell && !follows);
        m_goHellTeammate.Show(hell && !follows);
        m_btnHellDouble.Show(hell && !follows);
        m_btnHellInfo.Show(hell);
        m_textDesc.Set(Team.CanGetExtraAward() ? ExtraAward(me) : chapter.Desc);
        if (hell)
            ShowHell();
    }

    /// <summary>What a strong player gains by helping a new one.</summary>
    static string ExtraAward(PlayerData me)
    {
        var param = ParamConfigMgr.Instance;
        int most = param.GetIntParam(FuncIdDef.LeadStudentDailyMaxCount);
        return Ui.GetText(
            ID_TIPS_TEAM_MAINPAGE_EXTRA_AWARD_TIPS,
            param.GetFloatParam(FuncIdDef.LeadStudentFightValDiff) + 1,
            param.GetIntParam(FuncIdDef.LeadStudentAwardCount),
            most - me.m_levelData.LeadStudentBootyCount,
            most
        );
    }

    void ShowHell()
    {
        var levels = HellLevelCfgMgr.Instance;
        if (levels.GetHellDifficultTypeCfg(RedoubleCnt) is not { } level)
            return;
        m_textHellCost.Set(ID_LABEL_HELL_COST_INFO);
        m_hlayHellCost.Fill(2, (cost, i) =>
        {
            if (i == 0)
                cost.Init(
                    ItemConfigDataMgr.Instance.GetItemConfig((uint)level.CostItemID)?.IconName ?? "",
                    level.CostItemCnt,
                    level.CostItemID
                );
            else
                cost.Init(UICommonCfg.GetCurrencyIconName((CurrencyType)level.CostMoneyType), level.CostMoneyCnt, 0);
        });
        bool last = m_btnHellDouble.Selected = RedoubleCnt + 1 == levels.HellDifficultTypeConfigCfgDic.RawList.Count;
        m_imgHellDouble.Set(last ? "sy_btn_chongzhi" : "sy_btn_jiabei");
        m_imgHellDouble.Gray(Team.IsInTeam());
    }

    void OnClickHellStartBtn() => OnClickEnterBtn();

    void OnClickHellInfoBtn() => Ui.ShowRule(ID_LABEL_HELL_RULE);

    void OnClickHellDoubleBtn()
    {
        if (!Team.IsInTeam())
            LevelNetMsgMgr.Instance.SendHellDoubleReq(m_selectChapterID, m_selectDifficultType);
    }

    // ---- invitations
    void OnInviteInfoChange()
    {
        int count = Team.GetAllInviteDatas().Count;
        m_btnTeamInvite.Show(count > 0);
        m_textTeamInviteNum.Set($"（{count}）");
    }

    void OnClickTeamInviteBtn()
    {
        if (!Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP_BY_MULITY))
            GameEvent.Get<ITeamUI>().ShowTeamInviteInfoUI();
    }

    // ---- who waits for the captain
    void OnClickUrgeBtn() => LevelPageMakeTeamUI.Urge();

    void OnClickLeaveBtn() => LevelPageMakeTeamUI.Leave();
}
