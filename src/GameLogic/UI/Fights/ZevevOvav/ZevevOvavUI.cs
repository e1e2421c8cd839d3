using static GameLogic.UiCaptions;
using static ResDef.LevelDifficultType;

namespace GameLogic;

public sealed class ZevevOvavController : UiController
{
    public override void RegUIMessage()
    {
        On(ILevelUI_Event.ShowZevevOvavMainUI, _ => Ui.Open<ZevevOvavMainUI>());
        On(IBattleUI_Event.ShowZevevOvavRuleUI, () => Ui.Open<ZevevOvavRuleUI>(window => window.InitZevevOvavRule()));
        On(IBattleUI_Event.OnXYRankChgEvent, push => Ui.Open<XYRankChgInfoUI>(window => window.Init(push)));
        Offers<XYQuickLearnSkillUI>(
            IBattleUI_Event.ShowXyQuickLearnSkill,
            IBattleUI_Event.RefreshXYQuickLearnSkill,
            IBattleUI_Event.CloseXYQuickLearnSkillUI
        );
        On(IBattleUI_Event.CloseAllBattleUI, leaves =>
        {
            if (leaves)
                Ui.Close<XYRankChgInfoUI>();
        });
        Fights(
            ChapterType.CHAPTER_TYPE_XY,
            () => Ui.Open<ZevevOvavMainUI>(),
            res => Ui.Open<ZevevOvavResultUI>(window => window.InitUI(res))
        );
    }
}

/// <summary>The way into the trial vale, and whoever came farthest today.</summary>
public sealed partial class ZevevOvavMainUI() : SceneWindow(new("ch_quarry", "ember", Mood.Sparks, Stage: 340), SceneWindow.GoldAndDiamonds)
{
    static BattleSys Battle => BattleSys.Instance;

    static int Param(FuncIdDef id) => ParamConfigMgr.Instance.GetIntParam(id);

    static int Vale => LevelCfgMgr.Instance.XYChapterID;
    static ChapterInfo? Mine => Game.Me?.m_levelData.GetChapterInfo(DifficultNormal, Vale);
    static int Most =>
        (LevelCfgMgr.Instance.GetChapterCfg(Vale, DifficultNormal)?.DailyMaxBattleCount ?? 0) + Battle.m_curUseHCLForXyBatlle;
    static int Left => Math.Max(0, Most - (Mine?.DailyBattleCount ?? 0));

    protected override void RegisterEvent()
    {
        RefreshOn(IBattleUI_Event.RefreshBuyXYFightCnt, IActorLogicEvent_Event.OnMainPlayerLevelDataChange);
        On(IZevevOvavUI_Event.OnZevevOvavTopDataUpdate, ShowTop);
        On(IChatUI_Event.OnShowPlayerDetail, () => m_stage.m_figure.Show(false));
        On(IChatUI_Event.OnClosePlayerDetail, () => m_stage.m_figure.Show(true));
    }

    protected override void OnCreate()
    {
        ShowTop(null);
        PlayerRankNetMgr.Instance.RequestZevevOvavData();
        List<Way> ways = [new("scroll", Translate("规则|Rules"), GameEvent.Get<IBattleUI>().ShowZevevOvavRuleUI)];
        if (!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.PitRankReward))
            ways.Insert(0, new("medal-1", Translate("奖励|Prizes"), () => Ui.Open<ZevevOvavAwardUI>()));
        if (!FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.PitRank))
            ways.Insert(
                0,
                new("ranking", Translate("排行|Ranks"), () =>
                    GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_PLAYER_XY, true)
                )
            );
        m_stage.SetWays([.. ways]);
    }

    public override void Refresh()
    {
        m_textMyTop.Set(Stage(Mine?.MaxPassStage ?? 0));
        m_textMyTodayTop.Set(Stage(Mine?.DailyMaxStage ?? 0));
        m_awards.FillAwards(
            BootyConfigMgr.Instance.GetBootyConfigByBootyID(LevelCfgMgr.Instance.GetChapterCfg(Vale, DifficultNormal)?.BootyID ?? 0)
        );
        foreach (var cell in m_awards)
            cell.ActiveNum(false);
        m_textCntLeftTip.Set($"{Ui.GetText(ID_LABEL_XY_LEFT_FIGHT_COUNT)} {Left}/{Most}");
        m_dot.Show(Left > 0);
    }

    static string Stage(long stage) => stage == 0 ? Ui.GetText(ID_LABEL_XY_NO_RANK) : Ui.GetText(ID_LABEL_XY_PROGRESS, stage);

    /// <summary>While nobody has been there today, the player himself stands before the gate.</summary>
    void ShowTop(CSPlayerRankData? top)
    {
        string rank = top == null ? "" : Translate("今日最远|Farthest today");
        if (top == null || ActorHelper.IsSelfRoleId(top.BaseData.RoleID))
            m_stage.SetSelf(rank);
        else
            m_stage.SetHero(top.BaseData, rank, ColorQuality.COLOR_GOLD);
        m_textTodayTop.Set(Stage((long)(top is { SpecParamCnt: > 0 } ? top.SpecParam[0] : 0)));
    }

    void OnClickFightBtn()
    {
        if (Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP))
            return;
        if (Left > 0)
            LevelNetMsgMgr.Instance.StartChapterReq(Vale, DifficultNormal);
        else
            OnClickBuyFightCntBtn();
    }

    /// <summary>Tallies go first.</summary>
    void OnClickBuyFightCntBtn()
    {
        int used = Battle.m_curUseHCLForXyBatlle,
            most = Param(FuncIdDef.ZevevOvavHCLDailyMax),
            tally = Param(FuncIdDef.ZevevOvavHuChengLingID);
        if (
            Ui.Refuse(used >= most, ID_LABEL_WORLD_BOSS_BUY_LIMIT)
            || LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Param(FuncIdDef.XYBuyPriceID), used + 1) is not { } price
        )
            return;
        bool has = Game.Have((uint)tally) > 0;
        var money = (CurrencyType)price.CurrencyType;
        string unit = has ? ItemConfigDataMgr.Instance.GetItemConfig((uint)tally)?.ItemName ?? "" : UICommonCfg.GetCurrencyName(money);
        Ui.Confirm(Ui.GetText(ID_LABEL_XY_BUY_BATTLE_COUNT_TIP, has ? 1 : price.CurrencyNum, unit, most - used), () =>
        {
            if (has || !Ui.Lacks(money, price.CurrencyNum))
                LevelNetMsgMgr.Instance.SendBuyXYBattleCountReq(has ? XYBuyType.ByTally : XYBuyType.ByMoney);
        });
    }
}

/// <summary>What each place of today brings.</summary>
public sealed partial class ZevevOvavAwardUI : PanelWindow
{
    int m_rank;

    protected override void OnCreate() => PlayerRankNetMgr.Instance.PlayerRankReq(CSRankIDCommonList.RANKID_PLAYER_XY, 1, ranks =>
        {
            m_rank = ranks.SelfData.Ranking;
            RefreshLater();
        });

    public override void Refresh()
    {
        m_rows.Fill(LevelCfgMgr.Instance.GetAllXyRankBootyCfg(), (row, prize) =>
            row.Draw(prize.RankMin, prize.RankMax, prize.BootyID, prize.RankMin <= m_rank && m_rank <= prize.RankMax, medal: true)
        );
        m_textRank.Set(m_rank > 0 ? $"{m_rank}" : Ui.GetText(ID_LABEL_RANK_NONUM));
    }
}

/// <summary>Before the stage where the player begins: as much as he would have learnt on the way, or the whole way.</summary>
public sealed partial class XYQuickLearnSkillUI() : SkillOfferWindow(Mood.Court, new(5824))
{
    protected override int PriceId => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.XyRandSkillLadderPriceID);
    protected override int Seconds => ParamConfigMgr.Instance.GetIntParam(FuncIdDef.WorldBossRandomSkill);
    protected override bool IsHurried => false;

    protected override void Rerandom(uint gid) => LevelNetMsgMgr.Instance.XyReRandSkillReq(gid);

    protected override void Confirm(uint gid) => LevelNetMsgMgr.Instance.XyConfirmSkillReq(gid);

    protected override void OnCreate()
    {
        base.OnCreate();
        int best = Game.Me?.m_levelData.GetChapterInfo(DifficultNormal, LevelCfgMgr.Instance.XYChapterID)?.MaxPassStage ?? 0;
        Say(
            string.Format(
                Translate(
                    "最远到过第{0}关，路我扫过了。\n带上这些，从第{1}关进。|"
                        + "You have been as far as stage {0}. I have swept that part.\nTake these and go in at stage {1}."
                ),
                best,
                BattleSys.Instance.GetCurProcess() + 1
            )
        );
    }

    void OnClickRestartBtn() =>
        Ui.Confirm(Ui.GetText(ID_LABEL_XY_RESTART_CONFIRM_CONTENT), () => LevelNetMsgMgr.Instance.XyResetStageReq(Gid));
}

/// <summary>In the middle of the climb: somebody was overtaken.</summary>
public sealed partial class XYRankChgInfoUI : UIWindow
{
    const float Shown = 2;

    public override ModalType GetModalType() => ModalType.NoneType;

    protected override void OnCreate() => RunSteps(Leave());

    protected override void OnFirstVisible() => UiMotion.Rise(m_banner);

    IEnumerable<float> Leave()
    {
        yield return Shown;
        Close();
    }

    public void Init(CSNotifyXyRankChangeEvent push)
    {
        var type = (XyRankChangeEventType)push.EventType;
        bool over = type == XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_OVER;
        m_goWho.Show(over);
        m_textNormal.Show(!over);
        if (over)
            m_head.SetValue(push.OverRole, false);
        m_textOverInfo.Set(ID_LABEL_XY_OVER_NOTITY_TEXT, Ui.SafeName(push.OverRole.RoleName));
        if (type == XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_NO1)
            m_textNormal.Set(ID_LABEL_XY_TOP_ONE_NOTITY_TEXT);
        if (type == XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_NORMAL)
            m_textNormal.Set(ID_LABEL_XY_PASS_NOTIFY_TEXT, BattleSys.Instance.GetCurProcess() + 1);
    }
}

/// <summary>Back from the vale: nobody comes to its end, so each step counts.</summary>
public sealed partial class ZevevOvavResultUI : BattleResultUI
{
    protected override bool IsWon(CSFinChapterRes resData) => resData.BootyAwardList.AwardItemCnt > 0;

    protected override void OnInit(CSFinChapterRes resData)
    {
        m_stages.Root.Show(false);
        m_goStage.Show(resData.Stage > 0);
        m_textStage.Set(ID_LABEL_XY_PROGRESS, resData.Stage);
        m_goDefeat.Show(false); // here the number is a place
        m_textPlace.Set(
            resData.DefeatGlobal > 0
                ? string.Format(Translate("今日第{0}名|Place {0} today"), resData.DefeatGlobal)
                : Ui.GetText(ID_LABEL_XY_NO_RANK2)
        );
    }
}
