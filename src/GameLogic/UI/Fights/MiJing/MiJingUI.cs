using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class MiJingController : UiController
{
    public override void RegUIMessage()
    {
        On(IBattleUI_Event.ShowMiJingMainUI, () => Ui.Open<MiJingMainUI>());
        foreach (var type in (ChapterType[])[ChapterType.CHAPTER_TYPE_MIJING, ChapterType.CHAPTER_TYPE_FOREVER])
            Fights(type, () => Ui.Open<MiJingMainUI>(), res => Ui.Open<MiJingResultUI>(window => window.InitUI(res)), Mood.Realm);
    }
}

/// <summary>The way into the secret realm, and whoever came farthest today.</summary>
public sealed partial class MiJingMainUI() : SceneWindow(Mood.Realm, SceneWindow.GoldAndDiamonds)
{
    static MiJingDataMgr Data => MiJingDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IMiJingUI_Event.OnMiJingDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(ILevelUI_Event.OnMijingTopRankDataChange, ShowTop);
        On(IMiJingUI_Event.OnMiJingModelShow, m_stage.m_figure.Show);
        On(IChatUI_Event.OnShowPlayerDetail, () => m_stage.m_figure.Show(false));
        On(IChatUI_Event.OnClosePlayerDetail, () => m_stage.m_figure.Show(true));
    }

    protected override void OnCreate()
    {
        ShowTop(null);
        PlayerRankNetMgr.Instance.RequestMiJingData();
        Data.Look();
        GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_MIJING);
        m_stage.SetWays(
            new("ranking", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_PLAYER_MIJING, true)
            ),
            new("medal-1", Translate("奖励|Prizes"), () => Ui.Open<MiJingAwardUI>()),
            Way.To(ExchangeShopType.EXCHANGE_SHOP_MIJING, "fog-pearl"),
            new("hourglass", Translate("无尽|Without end"), EnterForever),
            new("scroll", Translate("规则|Rules"), () => GameEvent.Get<IBattleUI>().ShowRuleUI(Ui.GetText(ID_LABEL_MIJING_RULE)))
        );
    }

    public override void Refresh()
    {
        var own = Data.GetMiJingData();
        m_textMyTop.Set(Ui.Score(own.BestScoreHis));
        m_textMyTodayTop.Set(Ui.Score(own.BestScoreToday));
        m_awards.FillAwards(BootyConfigMgr.Instance.GetBootyConfigByBootyID(Data.GetMiJingChapterConfig()?.BootyID ?? 0));
        m_textTries.Set(string.Format(Translate("今日还可进入{0}次|Tries left today: {0}"), Data.TriesLeft));
        m_btnSaoDang.Interactable = own.BestScoreHis > 0;
        m_dot.Show(Data.TriesLeft > 0);
        var end = Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_MIJING);
        m_goTime.Show(end != null);
        m_textLastTime.CountDown(end, left =>
            left <= 0
                ? Ui.GetText(ID_LABEL_MIJING_OPEN_TIME)
                : $"{Ui.GetText(ID_LABEL_WORLD_BOSS_LEFT_TIME_TIP)} {TimeUtil.GetFormatTimeAuto((int)left, " : ")}"
        );
    }

    void ShowTop(CSPlayerRankData? top)
    {
        m_stage.SetTopOfToday(top);
        m_textTodayTop.Set(Ui.Score((uint)(top is { SpecParamCnt: > 0 } ? top.SpecParam[0] : 0)));
    }

    void OnClickFightBtn()
    {
        if (
            Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
            || Ui.Refuse(Data.TriesLeft <= 0, ID_LABEL_MIJING_MAX_CHALLENGE_NUM)
        )
            return;
        LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.MiJingChapterID, LevelCfgMgr.Instance.MiJingChapterDifType);
    }

    /// <summary>Everybody begins there equally strong.</summary>
    static void EnterForever()
    {
        if (LevelCfgMgr.Instance.GetFirstChpCfgByChpType(ChapterType.CHAPTER_TYPE_FOREVER) is { } chapter)
            Ui.Confirm(
                Translate(
                    "无尽之境，人人同样起步，只比谁撑得久。每日两次，现在进去？|"
                        + "In the realm without end all begin equally strong, and only the score counts. Twice a day. Go in?"
                ),
                () => LevelNetMsgMgr.Instance.StartChapterReq(chapter.ChapterID, (LevelDifficultType)chapter.Difficult)
            );
    }

    void OnClickSaoDangBtn()
    {
        if (!Ui.Refuse(Data.TriesLeft <= 0, ID_LABEL_MIJING_MAX_CHALLENGE_NUM))
            Ui.Confirm(Ui.GetText(ID_LABEL_MIJING_SAODANG_TIPS), MiJingNetMgr.Instance.MiJingSaoDangReq);
    }
}

/// <summary>What each place of today brings, and what each run does by its score.</summary>
public sealed partial class MiJingAwardUI : PanelWindow
{
    const int ByRank = 0;

    int m_kind;

    static MiJingDataMgr Data => MiJingDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IMiJingUI_Event.OnMiJingDataChange);

    protected override void OnCreate()
    {
        GameEvent.Get<IMiJingUI>().OnMiJingModelShow(false);
        m_tabs.SetTabs([Translate("名次|By rank"), Translate("得分|By score")], kind =>
        {
            m_kind = kind;
            RefreshLater();
        });
        MiJingNetMgr.Instance.PlayerMiJingDataReq();
    }

    protected override void OnDestroy() => GameEvent.Get<IMiJingUI>().OnMiJingModelShow(true);

    public override void Refresh()
    {
        var own = Data.GetMiJingData();
        if (m_kind == ByRank)
            m_rows.Fill(Data.GetAwardEntries(), (row, award) =>
                row.Init(award, award.MinRank <= own.Ranking && own.Ranking <= award.MaxRank)
            );
        else
            m_rows.Fill(Data.GetScoreAwardEntries(), (row, award) =>
                row.Init(award, award.MinScore <= own.BestScoreToday && own.BestScoreToday <= award.MaxScore && own.BestScoreToday > 0)
            );
        m_textOwn.Set(Translate(m_kind == ByRank ? "我的名次|My rank" : "我的今日|My best today"));
        m_textRank.Set(
            (m_kind, own.Ranking) switch
            {
                (ByRank, 0) => Ui.GetText(ID_LABEL_RANK_NONUM),
                (ByRank, _) => $"{own.Ranking}",
                _ => TextConfigMgr.Instance.GetThousandFormatStr(own.BestScoreToday),
            }
        );
        m_textWhen.Set(
            Translate(m_kind == ByRank ? "每日零点以信件送达|They come by letter at midnight" : "每次出来就给|Each run pays at its end")
        );
    }
}

public sealed partial class MiJingAwartItem : UIWindowWidget
{
    const int Medals = 3;

    public void Init(CSMiJingScoreAwardEntry entry, bool own)
    {
        Selected = own;
        m_imgTop.Show(false);
        m_textNormal.SetOrHide($"{TextConfigMgr.Instance.GetThousandFormatStr((ulong)Math.Max(0, entry.MinScore))}+");
        m_awards.FillAwards(entry.BootyAwardList);
    }

    public void Init(CSMiJingRankAwardEntry entry, bool own)
    {
        Selected = own;
        bool medal = entry.MinRank == entry.MaxRank && entry.MinRank <= Medals;
        m_imgTop.Show(medal);
        if (medal)
            m_imgTop.Set($"medal-{entry.MinRank}");
        m_textNormal.SetOrHide(
            medal ? null
            : entry.MinRank == entry.MaxRank ? $"{entry.MinRank}"
            : $"{entry.MinRank}-{entry.MaxRank}"
        );
        m_awards.FillAwards(entry.BootyAwardList);
    }
}

/// <summary>Back from the fog, or from the challenge without end: what counts is the score.</summary>
public sealed partial class MiJingResultUI : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData) => m_textCurScore.Set(resData.MiJingScore);
}
