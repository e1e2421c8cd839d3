using static GameLogic.UiCaptions;
using static net.CSRankIDCommonList;

namespace GameLogic;

public sealed class PvpUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IPvpLogic_Event.OnPvpMatchTeamPlayerDataChange, () => Ui.Open<PvpMatchWaitReadyUI>());
        On(IPvpUI_Event.ShowWuLinMengZhuRankHelpUI, () => Ui.Open<PvpDuaWeiUI>());
        On(IPvpUI_Event.ShowWulinMengZhuMatchZone, () => Ui.Open<PvpZoneUI>());
        On(IPvpUI_Event.ShowWulinMengZhuAwardUI, () => Ui.Open<PvpAwardUI>());
        On(IPvpUI_Event.ShowWuLinMengZhuRuleUI, () => Ui.ShowRule(ID_LABEL_PVP_RULE_TIP));
        On(IPvpUI_Event.ShowWuLinMengZhuDaliyUI, () => Ui.Open<PvpDailyAwardUI>());
        On(IPvpUI_Event.ShowBattleResultUIPvp, res => Ui.Open<PvpBattleResultUI>(window => window.Init(res)));
        On(IPvpUI_Event.ShowPvpMatchTipUI, shown =>
        {
            if (shown)
                Ui.Open<PvpMatchTipUI>();
            else
                Ui.Close<PvpMatchTipUI>();
        });
        On(IPvpUI_Event.ShowPvpFightHistoryUI, () => Ui.Open<PvpFightHistoryUI>());
        On(IPvpUI_Event.ShowPvpDivisionUpUI, division => Ui.Open<PvpDivisionUpUI>(window => window.Init(division)));
        Fights(ChapterType.CHAPTER_TYPE_PVP, () => Ui.Open<PvpMainUI>());
    }
}

/// <summary>Who is on top, how high the player has climbed, and the way into a fight.</summary>
public sealed partial class PvpMainUI() : SceneWindow(Mood.Sky, SceneWindow.GoldAndDiamonds)
{
    static PvpDataMgr Data => PvpDataMgr.Instance;
    static PvpSys Match => PvpSys.Instance;
    static PvpNetMsgMgr Ask => PvpNetMsgMgr.Instance;
    static IPvpUI Windows => GameEvent.Get<IPvpUI>();

    int m_shownTime = -1,
        m_rank;

    protected override void RegisterEvent()
    {
        RefreshOn(IPvpUI_Event.PvpAwardDataChange, IPvpUI_Event.RefreshPvpStatueLike);
        On(IPvpLogic_Event.OnPvpMatchStateChange, (_, _) => RefreshLater());
        On(IPlayerRankUI_Event.OnPlayerRankChangedByType, type =>
        {
            if (type == RANKID_PVP_SCORE)
                RefreshLater();
        });
        On(IChatUI_Event.OnShowPlayerDetail, () => m_stage.m_figure.Show(false));
        On(IChatUI_Event.OnClosePlayerDetail, () => m_stage.m_figure.Show(true));
    }

    protected override void OnCreate()
    {
        Ask.PvpStatueLikeDataReq();
        Ask.PlayerPvpStatueLikeReq();
        PlayerRankNetMgr.Instance.PlayerRankReq(RANKID_PVP_SCORE, 1, null);
        m_stage.SetWays(
            new("ranking", Translate("排行|Ranks"), () => GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(RANKID_PVP_SCORE, true)),
            new("ladder", Translate("段位|Rungs"), () => Windows.ShowWuLinMengZhuRankHelpUI()),
            new("scroll", Translate("规则|Rules"), () => Windows.ShowWuLinMengZhuRuleUI()),
            new("battle", Translate("记录|Fights"), () => Windows.ShowPvpFightHistoryUI()),
            new("globe", Translate("赛区|Zone"), () => Windows.ShowWulinMengZhuMatchZone())
        );
        if (Data.IsOpenAutoMatch && !Match.IsMatching)
            OnClickMatchBtn();
        Data.IsOpenAutoMatch = false;
    }

    protected override void OnDestroy() => Data.IsOpenAutoMatch = false;

    public override void Refresh()
    {
        Data.TellNewDivision();
        ShowTop();
        ShowOwn();
        long end = Data.GetCurPvpSaijiLeftTime();
        m_textLeftTime.CountDown(end, left =>
            left <= 0 ? Ui.GetText(ID_LABEL_WELFARE_ACTIVE_TIME_END) : Ui.GetText(ID_LABEL_PVP_SAIJI_LEFT_TIME, TimeLeft.Auto(left))
        );
        m_btnMatch.Show(!Match.IsMatching);
        m_btnCanleMatch.Show(Match.IsMatching);
        int goal = Data.GetCurDailyBattleTotalCount();
        m_textDaliyTimes.Set(ID_LABEL_PVP_DAILY_AWARD_TIME, Math.Min(Data.GetCurDailyBattleNum(), goal), goal);
        m_textSeason.Set(Translate($"本赛季{Data.GetCurSeasonBattleNum()}场|{Data.GetCurSeasonBattleNum()} fights so far"));
        m_dotDaily.Show(Data.DailyAwardIsNeedRed());
        m_dotAward.Show(Data.DuanweiAwardIsNeedRed() || Data.HuoYueAwardIsNeedRed());
    }

    void ShowTop()
    {
        var top = Data.IsHasWuliZhiZun() ? Data.GetWuliZunZhe() : null;
        m_textZone.Set(ID_LABEL_PVP_TITLE_WULINMENGZHU, Data.GetCurPvpAreaID());
        m_goNoPlayer.Show(top == null);
        m_stage.m_figure.Show(top != null);
        m_stage.m_goPower.Show(top != null);
        m_btnDianZan.Show(top != null);
        m_title.Show(top != null);
        if (top == null)
            return;
        m_stage.SetHero(top.BaseData, "", ColorQuality.COLOR_GOLD);
        m_stage.m_title.Show(false); // his ears are there
        m_title.InitTitle(top.BaseData.TitleID, false);
        if (DataCenterSys.Instance.DirMgr.GetWorldInfo((int)top.BaseData.WorldID) is { } world)
            m_textZone.Set($"{Ui.GetText(ID_LABEL_PVP_TITLE_WULINMENGZHU, Data.GetCurPvpAreaID())} · {world.name}");
        m_textDianZanCnt.Set(Data.PvpStatueLikeNum);
        m_dotLike.Show(Data.PvpPlayerStatueCanLike);
    }

    void ShowOwn()
    {
        const int firstRanked = 6;
        if (Data.GetCurDuanWeiCfg() is not { } own)
            return;
        int goal = Data.GetNextDuanWeiCfg() is { } next && next != own ? next.MinScore : own.MinScore;
        m_imgSelfDuanwei.Set(own.Icon);
        m_textSelfDuanweiName.Set(own.Name);
        m_imgScore.Fill = goal <= 0 ? 1 : Ui.Ratio(Data.GetCurPvpScore(), goal);
        m_textProgress.Set($"{Ui.Number(Data.GetCurPvpScore())}/{Ui.Number(goal)}");
        m_textNext.SetOrHide(
            goal > Data.GetCurPvpScore()
                ? Translate($"再得{goal - Data.GetCurPvpScore()}分更上一级|{goal - Data.GetCurPvpScore()} points to the next rung")
                : null
        );
        // the window of ranks forgets them all when it closes
        m_rank = PlayerRankDataMgr.Instance.GetCurTypeSelfInfo(RANKID_PVP_SCORE)?.Ranking ?? m_rank;
        m_textSelfRank.SetOrHide(own.DivisionID >= firstRanked && m_rank > 0 ? string.Format(Translate("第{0}名|Rank {0}"), m_rank) : null);
    }

    protected override void OnUpdate()
    {
        if (!Match.IsMatching || Match.GetPvpMatchAddTime() == m_shownTime)
            return;
        m_shownTime = Match.GetPvpMatchAddTime();
        m_textMatchTips.Set(ID_LABEL_PVP_MATCH_TIME, TimeUtil.GetFormatTime(m_shownTime, FormatTimeType.MinSecType, " : "));
    }

    void OnClickMatchBtn()
    {
        if (!Ui.Refuse(TeamSys.Instance.IsInTeam(), ID_LABEL_PVP_INNORMAL_TEAM_TIP))
            Ask.PvpStartMatchReq();
    }

    void OnClickCanleMatchBtn() => Ask.PvpCancelMatchReq();

    void OnClickDaliyBtn() => Windows.ShowWuLinMengZhuDaliyUI();

    void OnClickAwardBtn() => Windows.ShowWulinMengZhuAwardUI();

    void OnClickDianZanBtn()
    {
        if (!Ui.Refuse(!Data.PvpPlayerStatueCanLike, ID_LABEL_PVP_LIKE_CNT_MAX))
            Ask.PvpStatueLikeReq();
    }
}

/// <summary>
/// Stays over all windows until opponents are found, or the player
/// gives up looking. A tap folds it up, another one unfolds it.
/// </summary>
public sealed partial class PvpMatchTipUI : UIWindow
{
    int m_shown = -1;
    bool m_isFolded;

    protected override void OnCreate() =>
        m_goPanel.Click(() =>
        {
            m_isFolded = !m_isFolded;
            m_textPvpMatchTime.Show(!m_isFolded);
            m_btnCancelMatch.Show(!m_isFolded);
        });

    public override UIWindowType GetWindowType() => UIWindowType.WindowTop;

    public override bool IsFixedUI() => true;

    protected override void OnUpdate()
    {
        // the ladder has a clock of its own, and money in that place
        m_goPanel.Show(!UISys.Mgr.CheckWindowValid<PvpMainUI>(true));
        int time = PvpSys.Instance.GetPvpMatchAddTime();
        if (time == m_shown)
            return;
        m_shown = time;
        m_textPvpMatchTime.Set(TimeUtil.GetFormatTime(time, FormatTimeType.MinSecType, " : "));
    }

    void OnClickCancelMatchBtn() => PvpNetMsgMgr.Instance.PvpCancelMatchReq();
}

/// <summary>Those who have been found get ready, one after the other.</summary>
public sealed partial class PvpMatchWaitReadyUI : UIWindow
{
    static PvpSys Match => PvpSys.Instance;

    public override bool IsFixedUI() => true;

    public override bool HoldsNews => true;

    protected override void RegisterEvent()
    {
        RefreshOn(IPvpLogic_Event.OnPvpMatchTeamPlayerStateChange, IPvpLogic_Event.OnPvpMatchTeamPlayerDataChange);
        On(IPvpLogic_Event.OnPvpMatchStateChange, (_, _) =>
        {
            if (!Match.IsMatching)
                Close();
        });
    }

    protected override void OnCreate()
    {
        UiMotion.Rise(m_goPanel);
        m_textBtnCanle.CountDown(Match.GetAutoCancleTime(), left => Ui.GetText(ID_LABEL_CANCLE_BTN, Math.Max(0, left)));
    }

    public override void Refresh()
    {
        var all = Match.GetAllMatchPlayerDatas();
        m_heads.Fill(all, (head, player) => head.SetValue(player));
        // whoever has agreed does not go back on it
        m_btnCanle.Show(!all.Any(player => player.IsReady && ActorHelper.IsSelfRoleId(player.BaseShowData.RoleID)));
        m_textReadyNum.Set(
            ID_TIPS_PVP_READY_NUM,
            Match.GetReadyPlayerCnt(),
            PvpConfigMgr.Instance.GetPvpIntParam(PvpFuncID.PvpMatchPlayerCount)
        );
    }

    void OnClickCanleBtn() => PvpNetMsgMgr.Instance.PvpCancelMatchReq();
}

public sealed partial class PvpMatchWaitReadyUIHeadItem : UIWindowWidget
{
    public void SetValue(PvpMatchPlayerData player)
    {
        m_head.SetValue(player.BaseShowData, true);
        m_textName.Set(Ui.SafeName(player.BaseShowData.RoleName));
        m_imgReady.Show(player.IsReady);
    }
}
