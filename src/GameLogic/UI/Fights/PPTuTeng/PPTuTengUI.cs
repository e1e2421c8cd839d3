using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class PPTuTengUIController : UiController
{
    public override void RegUIMessage()
    {
        Fights(
            ChapterType.CHAPTER_TYPE_PENGPENGTUTENG,
            () => Ui.Open<PPTuTengUI>(),
            res => Ui.Open<PPTuTengResultUI>(window => window.InitUI(res)),
            Mood.Jade
        );
        Fights(
            ChapterType.CHAPTER_TYPE_TANSHE,
            () =>
            {
                Ui.Open<PPTuTengUI>();
                Ui.Open<TanSheUI>();
            },
            place: Mood.Jade
        );
        On(IPPTuTengUI_Event.ShowPPTuTengUI, () => Ui.Open<PPTuTengUI>());
        On(IPPTuTengUI_Event.ShowPPTuTengAwardUI, () => Ui.Open<PPTuTengAwardUI>());
        On(IPPTuTengUI_Event.ShowPPTuTengRuleUI, () => Ui.Open<PPTuTengRuleUI>());
    }
}

/// <summary>The way down to the line, and who has stood there best.</summary>
public sealed partial class PPTuTengUI() : SceneWindow(Mood.Cave, SceneWindow.GoldAndDiamonds)
{
    static PengPengTuTengDataMgr Data => PengPengTuTengDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IPPTuTengUI_Event.RefreshPPTTCfg, IPPTuTengUI_Event.RefreshPPTTData, IActorLogicEvent_Event.OnMainPlayerSTMAChange);

    protected override void OnCreate()
    {
        ShowKing(null);
        PlayerRankNetMgr.Instance.PlayerRankReq(CSRankIDCommonList.RANKID_PLAYER_PENPENGTUTENG, 1, ranks =>
            ShowKing(ranks.RankCnt > 0 ? ranks.RankList[0] : null)
        );
    }

    public override void Refresh()
    {
        m_stage.SetWays(
            new("ranking", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_PLAYER_PENPENGTUTENG, true)
            ),
            new("chest", Translate("奖励|Prizes"), GameEvent.Get<IPPTuTengUI>().ShowPPTuTengAwardUI, Data.CheckScoreAwardIsHave()),
            new("target", Translate("弹弓|Slingshot"), () => Ui.Open<TanSheUI>()),
            new("scroll", Translate("规则|Rules"), GameEvent.Get<IPPTuTengUI>().ShowPPTuTengRuleUI)
        );
        m_textTopHistory.Set(Score(Data.MaxScore));
        m_textTopToday.Set(Score(Data.DailyMaxScore));
        m_textRemainTime.CountDown(
            TimeUtil.NextMidnight,
            left => string.Format(Translate("{0}后次数重来|New tries in {0}"), TimeLeft.Hours(left)),
            RefreshLater
        );
        m_textChallengeCnt.Set(ID_LABEL_PPTT_TEXT_05, Data.RunsLeft, Data.Runs);
        m_awards.FillAwards(Data.GetCurChapterAward()?.BootyList);
        m_textBattle.Set(Data.RunsLeft > 0 || Data.PurchasesLeft == 0 ? Translate("开撞|Bump") : Translate("再来一次|Once more"));
        m_textCost.Set(Data.Chapter?.StartCostStma ?? 0);
        m_btnBattle.Gray(Data.RunsLeft == 0 && Data.PurchasesLeft == 0);
    }

    static string Score(uint score) => score == 0 ? "—" : Ui.Number(score);

    void ShowKing(CSPlayerRankData? king)
    {
        string rank = king == null ? "" : Translate("今日榜首|Top today");
        if (king == null || ActorHelper.IsSelfRoleId(king.BaseData.RoleID))
            m_stage.SetSelf(rank);
        else
            m_stage.SetHero(king.BaseData, rank, ColorQuality.COLOR_GOLD);
        m_textTodayTop.Set(Score((uint)(king is { SpecParamCnt: > 0 } ? king.SpecParam[0] : 0)));
    }

    void OnClickBattleBtn()
    {
        if (
            Data.Chapter is not { } chapter
            || Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
            || Ui.Refuse(Data.RunsLeft == 0 && Data.PurchasesLeft == 0, ID_LABEL_ELEMENT_TEAM_BUY_LIMIT)
        )
            return;
        if (Data.RunsLeft == 0)
            Buy();
        else if (!ActorHelper.CheckCurrencyEnough(CurrencyType.CURRENCY_STMA, (uint)chapter.StartCostStma, false))
            GameEvent.Get<IShopUI>().ShowBuySTMAUI();
        else
            LevelNetMsgMgr.Instance.StartChapterReq(chapter.ChapterID, LevelDifficultType.DifficultNormal);
    }

    static void Buy()
    {
        if (Data.NextPrice is not { } price)
            return;
        var money = (CurrencyType)price.CurrencyType;
        Ui.Confirm(
            Ui.GetText(
                ID_LABEL_PPTT_BUY_TIPS,
                price.CurrencyNum,
                UICommonCfg.GetCurrencyIconName(money, isRichText: true),
                Data.PurchasesLeft
            ),
            () =>
            {
                if (ActorHelper.CheckCurrencyEnough(money, (uint)price.CurrencyNum, true))
                    PengPengTuTengNetMgr.Instance.BuyPPTTBattleCountReq(1);
            }
        );
    }
}

/// <summary>What the day's best score brings, and what a run does at each chapter.</summary>
public sealed partial class PPTuTengAwardUI : PanelWindow
{
    bool m_chapters;

    static PengPengTuTengDataMgr Data => PengPengTuTengDataMgr.Instance;
    static PengPengTuTengNetMgr Requests => PengPengTuTengNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IPPTuTengUI_Event.RefreshPPTTCfg, IPPTuTengUI_Event.RefreshPPTTData);

    protected override void OnCreate() =>
        m_tabs.SetTabs(
            [Ui.GetText(ID_LABEL_PPTT_TEXT_11), Translate("每次所得|Each run")],
            tab =>
            {
                m_chapters = tab == 1;
                RefreshLater();
            },
            tab => tab == 0 && Data.CheckScoreAwardIsHave()
        );

    public override void Refresh()
    {
        m_goFoot.Show(!m_chapters);
        m_btnGetAll.Gray(!Data.CheckScoreAwardIsHave());
        m_textDice.Set(
            m_chapters
                ? Translate("剧情走得越远，撞得越值|The farther your story, the more a run brings")
                : Ui.GetText(ID_LABEL_PPTT_TEXT_04, Data.DailyMaxScore)
        );
        var now = Data.GetCurChapterAward();
        if (m_chapters)
            m_rows.Fill(Data.ChapterAwardList, (row, award) =>
            {
                row.DrawOnPaper(
                    $"{award.FinChapterID}",
                    award.BootyList,
                    false,
                    false,
                    () => { },
                    LevelCfgMgr.Instance.GetChapterCfg((int)award.FinChapterID, LevelDifficultType.DifficultNormal)?.Name
                );
                row.Selected = award == now;
            });
        else
            m_rows.Fill(Data.ScoreAwardList, (row, award) =>
                row.DrawOnPaper(
                    $"{award.NeedDailyMaxScore}",
                    award.BootyList,
                    Data.CheckScoreAwardIsGetById(award.ID),
                    Data.CheckScoreAwardCanGet(award.NeedDailyMaxScore),
                    () => Requests.PPTTScoreAwardReq(award.ID, false),
                    award.Desc == "" ? null : award.Desc
                )
            );
    }

    void OnClickGetAllBtn() => Requests.PPTTScoreAwardReq(0, true);
}

public sealed partial class PPTuTengRuleUI : PanelWindow
{
    protected override void OnCreate() =>
        RuleTabs.Set(
            m_tabs,
            m_textContentTip,
            (ID_LABEL_PPTT_TEXT_12, ID_LABEL_PPTT_TEXT_14),
            (ID_LABEL_PPTT_TEXT_13, ID_LABEL_PPTT_TEXT_15)
        );
}

public sealed partial class PPTuTengResultUI : ScoreResultUI
{
    protected override (int Score, int Best) Points(CSFinChapterRes resData) => (resData.PPTTScore, resData.PPTTDailyMaxScore);
}

/// <summary>For those who would rather throw the stones back.</summary>
public sealed partial class TanSheUI : PanelWindow
{
    static ChapterConfig? Chapter => LevelCfgMgr.Instance.GetFirstChpCfgByChpType(ChapterType.CHAPTER_TYPE_TANSHE);

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerLevelDataChange);

    public override void Refresh()
    {
        if (Chapter is not { } chapter)
            return;
        int today = Game.Me?.GetChapterInfo(chapter.ChapterID, LevelDifficultType.DifficultNormal)?.DailyMaxStage ?? 0;
        m_textToday.Set($"{today}/{chapter.StageCount}");
        m_awards.FillAwards(BootyConfigMgr.Instance.GetBootyConfigByBootyID(chapter.BootyID));
    }

    void OnClickShootBtn()
    {
        if (Chapter is { } chapter && !Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP))
            LevelNetMsgMgr.Instance.StartChapterReq(chapter.ChapterID, LevelDifficultType.DifficultNormal);
    }
}
