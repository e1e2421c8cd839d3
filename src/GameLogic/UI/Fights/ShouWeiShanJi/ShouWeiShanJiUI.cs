using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class ShouWeiShanJiController : UiController
{
    public override void RegUIMessage() =>
        Fights(
            ChapterType.CHAPTER_TYPE_GUARD_BLITZ,
            () => Ui.Open<ShouWeiShanJiUI>(),
            res => Ui.Open<ShouWeiShanJiResultUI>(window => window.InitUI(res)),
            Mood.Dawn
        );
}

/// <summary>The way onto the line, as hard as the player dares.</summary>
public sealed partial class ShouWeiShanJiUI()
    : SceneWindow(new("stronghold", "moon", Mood.Breeze, Stage: 342, Song: SysMusicID.Courtyard), GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageShouWeiShanJiBtn", FuncType.FUNC_TYPE_SHOUWEISHANJI, Door.To<ShouWeiShanJiUI>())
        {
            News = new(() => !ShouWeiShanJiDataMgr.Instance.IsTodayFirstClick(), ShouWeiShanJiNetMgr.Instance.ShowWeiTodayFirstClickReq),
            Caption = "守山|The Watch",
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_SHOUWEISHANJI),
            RedIf = () => ShouWeiShanJiDataMgr.Instance.IsShouWeiScoreAwardRed() || ShouWeiShanJiDataMgr.Instance.IsShouWeiBaoKuAwardRed(),
            Hears = [IShouWeiShanJiUI_Event.ShouWeiShanJiDataChange],
            Highlight = true,
        };

    int m_diff;

    static ShouWeiShanJiDataMgr Data => ShouWeiShanJiDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IShouWeiShanJiUI_Event.ShouWeiShanJiDataChange, ICommUI_Event.OnActivityOpenChg);
        On(IChatUI_Event.OnShowPlayerDetail, () => m_stage.m_figure.Show(false));
        On(IChatUI_Event.OnClosePlayerDetail, () => m_stage.m_figure.Show(true));
    }

    protected override void OnCreate()
    {
        m_diff = Data.Difficult;
        ShowTop(null);
        PlayerRankNetMgr.Instance.PlayerRankReq(CSRankIDCommonList.RANKID_PLAYER_GUARD_BLITZ, 1, ranks =>
            ShowTop(ranks.RankCnt > 0 ? ranks.RankList[0] : null)
        );
    }

    public override void Refresh()
    {
        var own = Data.ShouWeiShanJiData;
        m_stage.SetWays(
            new("ranking", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_PLAYER_GUARD_BLITZ, true)
            ),
            new(
                "chest",
                Translate("奖励|Prizes"),
                () => Ui.Open<ShouWeiShanJiAwardUI>(),
                Data.IsShouWeiScoreAwardRed() || Data.IsShouWeiBaoKuAwardRed()
            ),
            Way.To(ExchangeShopType.EXCHANGE_SHOP_GUARD_BLITZ, "cur_jade"),
            new("scroll", Translate("规则|Rules"), () => Ui.Open<ShouWeiShanJiRuleUI>())
        );
        m_textMyTop.Set(Ui.Score(own.MaxScore));
        m_textMyTodayTop.Set(Ui.Score(own.DailyMaxScore));
        m_textTokens.Set(ShouWeiShanJiDataMgr.Tokens);
        m_textLeftTime.CountDown(ActivityType.ACTIVITY_TYPE_SHOUWEISHANJI, TimeLeft.In(ID_LABEL_XIANYUHUIKUI_LASTTIME_TIP, TimeLeft.Hours));
        m_textDiff.Set(m_diff);
        m_btnDiffDown.Gray(m_diff <= 1);
        var next = Data.GetShouWeiDiffCfg((uint)m_diff + 1);
        m_btnDiffUp.Gray(next == null || next.NeedMaxScore > own.MaxScore);
        m_textNeed.Set(
            next != null && next.NeedMaxScore > own.MaxScore
                ? string.Format(Translate("{0}分开下一级|{0} opens the next"), next.NeedMaxScore)
                : ""
        );
        m_awards.FillAwards(Data.GetShouWeiDiffCfg((uint)m_diff)?.BootyList);
        foreach (var cell in m_awards)
            cell.ActiveNum(false); // how much comes depends on the score
    }

    void ShowTop(CSPlayerRankData? top)
    {
        m_stage.SetTopOfToday(top);
        m_textTodayTop.Set(Ui.Score((uint)(top is { SpecParamCnt: > 0 } ? top.SpecParam[0] : 0)));
    }

    void OnClickDiffUpBtn()
    {
        if (
            Data.GetShouWeiDiffCfg((uint)m_diff + 1) is not { } next
            || Ui.Refuse(next.NeedMaxScore > Data.ShouWeiShanJiData.MaxScore, ID_LABEL_SHOUWEISHANJI_NETX_DIFF_TIPS, next.NeedMaxScore)
        )
            return;
        m_diff++;
        RefreshLater();
    }

    void OnClickDiffDownBtn()
    {
        m_diff = Math.Max(1, m_diff - 1);
        RefreshLater();
    }

    void OnClickFightBtn()
    {
        if (
            !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_SHOUWEISHANJI), ID_LABEL_WELFARE_ACTIVE_TIME_END)
            && !Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
        )
            ShouWeiShanJiNetMgr.Instance.GuardBlitzChangeDifficultReq(m_diff);
    }
}

/// <summary>What scores bring each day, and what lies in the store for whoever holds enough tokens.</summary>
public sealed partial class ShouWeiShanJiAwardUI : PanelWindow
{
    bool m_store;

    static ShouWeiShanJiDataMgr Data => ShouWeiShanJiDataMgr.Instance;
    static ShouWeiShanJiNetMgr Requests => ShouWeiShanJiNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IShouWeiShanJiUI_Event.ShouWeiShanJiDataChange, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        m_tabs.SetTabs(
            [Ui.GetText(ID_LABEL_SHOUWEISHANJI_SCORE_TAB_TEXT), Ui.GetText(ID_LABEL_SHOUWEISHANJI_BAOKU_TAB_TEXT)],
            tab =>
            {
                m_store = tab == 1;
                RefreshLater();
            },
            tab => tab == 0 ? Data.IsShouWeiScoreAwardRed() : Data.IsShouWeiBaoKuAwardRed()
        );
    }

    public override void Refresh()
    {
        m_btnQuickGet.Show(!m_store);
        m_goLast.Show(m_store);
        m_btnQuickGet.Gray(!Data.IsShouWeiScoreAwardRed());
        m_btnUnlock.Show(m_store && !Data.HasKey && ShopDataMgr.Instance.GetShouWeiShanJiGoodsInfo() != null);
        if (ShopDataMgr.Instance.GetShouWeiShanJiGoodsInfo() is { } key)
            m_textPrice.Set(Ui.PriceText(key.GoodsID, 0));
        if (m_store)
            ShowStore();
        else
            ShowScores();
    }

    void ShowScores()
    {
        m_textHint.CountDown(null, _ => "");
        m_textHint.Set(ID_LABEL_SHOUWEISHANJI_TODAY_SCORE, Data.ShouWeiShanJiData.DailyMaxScore);
        m_rows.Fill(Data.ScoreAwards, (row, award) =>
        {
            row.DrawOnPaper(
                $"{award.NeedDailyMaxScore}",
                award.BootyList,
                Data.GetAwardIsRec(award.ID),
                award.NeedDailyMaxScore <= Data.ShouWeiShanJiData.DailyMaxScore,
                () => Requests.ShowWeiGetScoreRewardReq(award.ID, false),
                Ui.GetText(ID_LABEL_SHOUWEISHANJI_SCORE_REWARD_ITEM_TITLE, award.NeedDailyMaxScore)
            );
            Lock(row, row.m_awards.Count);
        });
    }

    void ShowStore()
    {
        string tokens = string.Format(
            Translate("持有翡翠令{0}，拿了不扣|Tokens held: {0}. Taking costs none"),
            ShouWeiShanJiDataMgr.Tokens
        );
        m_textHint.CountDown(Data.ShouWeiShanJiData.NextWeekTime, left =>
            $"{tokens} · {Ui.GetText(ID_LABEL_SHOUWEISHANJI_REMAKE_TIME, TimeLeft.Auto(left))}"
        );
        m_rows.Fill(Data.TreasuryAwards, Draw);
        if (Data.TreasuryAwards.LastOrDefault() is { } last)
            Draw(m_last, last);
    }

    static void Draw(ClaimRow row, CSGuardBlitzTreasuryAwardEntry shelf)
    {
        row.DrawOnPaper(
            $"{shelf.NeedToken}",
            Both(shelf),
            !Data.IsLeft(shelf) && Data.HasKey,
            Data.IsLeft(shelf) && shelf.NeedToken <= ShouWeiShanJiDataMgr.Tokens,
            () => Requests.ShowWeiGetBaoKuRewardReq(shelf.ID)
        );
        Lock(row, Data.HasKey ? row.m_awards.Count : shelf.FreeBootyList.AwardItemCnt);
    }

    /// <summary>What lies on the upper shelf can be seen, not taken.</summary>
    static void Lock(ClaimRow row, int from)
    {
        int i = 0;
        foreach (var cell in row.m_awards)
            cell.ShowLock(i++ >= from);
    }

    static CSBootyAwardList Both(CSGuardBlitzTreasuryAwardEntry shelf)
    {
        List<CSBootyAwardItem> all =
        [
            .. shelf.FreeBootyList.AwardItem.Take((int)shelf.FreeBootyList.AwardItemCnt),
            .. shelf.SeniorBootyList.AwardItem.Take((int)shelf.SeniorBootyList.AwardItemCnt),
        ];
        return new() { AwardItemCnt = all.Count, AwardItem = all };
    }

    void OnClickQuickGetBtn() => Requests.ShowWeiGetScoreRewardReq(0, true);

    void OnClickUnlockBtn()
    {
        if (ShopDataMgr.Instance.GetShouWeiShanJiGoodsInfo() is { } key)
            ShopNetMsgMgr.Instance.ChargeCheckReq(key.GoodsID, true);
    }
}

public sealed partial class ShouWeiShanJiRuleUI : PanelWindow
{
    protected override void OnCreate() =>
        RuleTabs.Set(
            m_tabs,
            m_textContentTip,
            (ID_LABEL_FIREWORKS_INTRODUCE, ID_LABEL_SHOUWEISHANJI_WANFA_RULE_TEXT),
            (ID_LABEL_SHOUWEISHANJI_GUAIWU_TAB_TEXT, ID_LABEL_SHOUWEISHANJI_GUAIWU_RULE_TEXT)
        );
}

public sealed partial class ShouWeiShanJiResultUI : ScoreResultUI
{
    protected override (int Score, int Best) Points(CSFinChapterRes resData) => (resData.GuardBlitzScore, resData.GuardBlitzDailyMaxScore);

    /// <summary>Held to the last monster; a record alone is none.</summary>
    protected override bool IsWon(CSFinChapterRes resData) => resData.IsFinChapter != 0;

    protected override void OnInit(CSFinChapterRes resData)
    {
        base.OnInit(resData);
        if (BattleSys.Instance.GetLevelMgr().IsLineCrossed)
            m_textLost.Set(UiCaptions.Translate("有人越过了线|Somebody got past"));
    }
}
