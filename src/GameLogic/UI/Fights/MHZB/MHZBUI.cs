using static GameLogic.UiCaptions;
using static ResDef.MHZBFuncID;

namespace GameLogic;

public sealed class MHZBUIController : UiController
{
    static MHZBDataMgr Data => MHZBDataMgr.Instance;

    public override void RegUIMessage()
    {
        On(IMHZBUI_Event.ShowMHZBMainUI, (own, moved) =>
        {
            if (!Ui.Refuse(!Data.IsActiveity, ID_LABEL_MHZB_NOT_ACTIVETIY))
                Ui.Open<MHZBMainUI>(window => window.Init(own, moved));
        });
        On(IMHZBUI_Event.ShowMHZBLineupUI, lord => Ui.Open<MHZBLineupUI>(window => window.Init(lord)));
        On(IMHZBUI_Event.ShowMHZBChangeSquadUI, () => Ui.Open<MHZBChangeSquadUI>());
        On(IMHZBUI_Event.ShowMHZBAwardUI, () => Ui.Open<MHZBAwardUI>());
        On(IMHZBUI_Event.ShowMHZBRankUI, () => Ui.Open<MHZBRankUI>());
        On(IMHZBUI_Event.ShowMHZBChallengeRecordUI, () => Ui.Open<MHZBChallengeRecordUI>());
        On(IMHZBUI_Event.ShowRankingChangeUI, (own, moved, awards, title) =>
            Ui.Open<MHZBShowRankingChangeUI>(window => window.Init(own, moved, awards, title))
        );
        // who comes back to a fight has not chosen anybody
        On(IMHZBUI_Event.ShowMHZBBattleMatchUI, load =>
        {
            if (Data.CacheLordInfoData is { } lord)
                Ui.Open<MHZBBattleMatchUI>(window => window.Init(lord, load));
            else
                GameEvent.Get<ICommUI>().ShowLoadingUI(load);
        });
    }
}

/// <summary>The islands within reach, what one's own brings, and the ways to what they pay.</summary>
public sealed partial class MHZBMainUI() : SceneWindow(Mood.Island, SceneWindow.GoldAndDiamonds)
{
    static MHZBDataMgr Data => MHZBDataMgr.Instance;
    static MHZBConfigMgr Tables => MHZBConfigMgr.Instance;
    static IMHZBUI Windows => GameEvent.Get<IMHZBUI>();

    long m_shown;
    bool m_goesHome;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IMHZBUI_Event.UpdateMHZBData,
            IMHZBUI_Event.UpdateMHZBMatchPlayerListData,
            IMHZBUI_Event.UpdateMHZBRedPoint,
            IMHZBUI_Event.UpdateMHZBMoney,
            IMHZBUI_Event.OnUnLockSlot
        );
        On(ICommUI_Event.OnRedDotValueChangeByType, (_, _, _) => RefreshLater());
        On(IMHZBUI_Event.UpdateMHZBMatchPlayerListData, GoHome);
    }

    protected override void OnCreate() => m_imgIsland.Click(GoHome);

    void GoHome()
    {
        m_goesHome = true;
        RefreshLater();
    }

    /// <summary>He knows now where he stands.</summary>
    protected override void OnDestroy()
    {
        if (RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeMHZBRankChange))
            RedNodeDataMgr.Instance.ClearRedDataByType(RedNodeType.RedNodeTypeMHZBRankChange, 0, true);
    }

    /// <param name="own">Shows the player's own island first.</param>
    /// <param name="moved">Tells how far he has come, or been driven out, since he last looked.</param>
    public void Init(bool own, bool moved)
    {
        m_goesHome = own;
        RefreshLater();
        if (Data.TakeRankChange() is not { } change || !moved || Data.GetMyLordInfoData() is not { } island)
            return;
        Windows.ShowRankingChangeUI(island, change, new(), Ui.GetText(ID_LABEL_MHZB_RANKING_CHANGE));
    }

    public override void Refresh()
    {
        m_ways.Fill(Ways, (entrance, way) => entrance.Set(way));
        m_places.Fill(Data.MHZBMatchPlayerList, (row, lord) => row.SetValue(lord));
        if (m_goesHome)
            m_places.ScrollTo(Data.MHZBMatchPlayerList.Count(lord => lord.Rank < Data.GetMyRank()));
        m_goesHome = false;
        int rank = Data.GetMyRank();
        m_imgIsland.Set(Tables.GetIslandIconNmae(rank));
        m_textRank.Set(MHZBDataMgr.RankText(rank));
        m_textHangSpeed.Set(MHZBDataMgr.IncomeText(rank));
        m_textFree.SetOrHide(
            Data.DailyChallengeCnt > 0 ? string.Format(Translate("今日还可挑战{0}次|Fights left today: {0}"), Data.DailyChallengeCnt) : null
        );
        m_tickets.InitUI((int)ArenaChallenge.Ticket, true);
        m_textTime.CountDown(Data.ActEndTime, left => Ui.GetText(ID_LABEL_MHZB_REWARD_COUNT_DOWN, TimeLeft.Auto(Math.Max(0, left))));
        m_shown = 0;
    }

    static IEnumerable<Way> Ways =>
        [
            new("ranking", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_MHZB_RANK, true)
            ),
            new("medal-1", Translate("奖励|Prizes"), () => Windows.ShowMHZBAwardUI()),
            new(
                "totem",
                Translate("守卫|Guards"),
                () => Windows.ShowMHZBChangeSquadUI(),
                Data.CheckHaveNewUnit() || Data.CheckHaveCanFightUnit()
            ),
            new(
                "battle",
                Ui.GetText(ID_LABEL_MHZB_RECORD),
                () => Windows.ShowMHZBChallengeRecordUI(),
                RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeMHZBBattleRecord)
            ),
            Way.To(ExchangeShopType.EXCHANGE_SHOP_MHZB_ACT, "shell-money"),
            new("scroll", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_MHZB_RULE)),
        ];

    protected override void OnUpdate()
    {
        if (m_shown == TimeUtil.GetServerSeconds())
            return;
        m_shown = TimeUtil.GetServerSeconds();
        long time = Data.GetHangTime(),
            wait = Data.MayLookAt - m_shown;
        m_imgHang.Fill = Ui.Ratio(time, Data.MaxHangTime);
        m_textHangTime.Set($"{TimeLeft.Hours(time)} / {TimeLeft.Hours(Data.MaxHangTime)}");
        m_dotHang.Show(Data.CheckCanReceiveHangBooty());
        m_btnRefresh.Gray(wait > 0);
        m_textRefresh.Set(wait > 0 ? Ui.GetText(ID_LABEL_MHZB_WAIT_TO_REFRESH, wait) : Translate("划远点看看|Row Around"));
    }

    void OnClickHangUpBtn()
    {
        if (!Ui.Refuse(!Data.CheckCanReceiveHangBooty(), ID_LABEL_MHZB_LATE_TO_RECEIVE_AWARD))
            MHZBNetMgr.Instance.MHZBRecvHangBootyReq();
    }

    void OnClickRefreshBtn()
    {
        if (Data.MayLookAt > TimeUtil.GetServerSeconds())
            return;
        Data.MayLookAt = TimeUtil.GetServerSeconds() + Tables.GetIntParam(MHZB_PARAM_REFRESH_COOLING_TIME);
        MHZBNetMgr.Instance.MHZBRefreshMatchListReq();
    }
}

public sealed partial class MHZBMainUIPlayerItem : UIWindowWidget
{
    LordInfoData? m_lord;

    public void SetValue(LordInfoData lord)
    {
        const int medals = 3;
        m_lord = lord;
        Selected = lord.IsSelf;
        m_imgIsland.Set(MHZBConfigMgr.Instance.GetIslandIconNmae(lord.Rank));
        m_head.Show(!lord.IsRobot);
        if (!lord.IsRobot)
            m_head.SetValue(lord.ShowData, false);
        m_imgRank.Show(lord.Rank <= medals);
        if (lord.Rank <= medals)
            m_imgRank.Set($"medal-{lord.Rank}");
        m_textRank.Set(MHZBDataMgr.RankText(lord.Rank));
        m_textTitle.SetOrHide(MHZBConfigMgr.Instance.GetBaseConfig(lord.Rank)?.Title is { Length: > 0 } title ? title : null);
        m_textName.Set(Ui.SafeName(lord.RoleName));
        m_textFight.Set($"{Ui.GetText(ID_LABEL_MHZB_RANK_VALUE)} {TextConfigMgr.Instance.GetThousandFormatStr(lord.FightVal)}");
        m_btnChallenge.Show(!lord.IsSelf && lord.BattleType != MHZBBattleType.None);
        m_textChallenge.Set(lord.IsSweep ? ID_LABEL_MHZB_SAO_DANG : ID_LABEL_MHZB_CHALLENGE);
        this.Click(() => GameEvent.Get<IMHZBUI>().ShowMHZBLineupUI(lord));
    }

    void OnClickChallengeBtn() => ArenaChallenge.Begin(m_lord!);
}

/// <summary>What comes before a fight for an island.</summary>
static class ArenaChallenge
{
    static MHZBDataMgr Data => MHZBDataMgr.Instance;
    static MHZBNetMgr Ask => MHZBNetMgr.Instance;

    public static uint Ticket => (uint)MHZBConfigMgr.Instance.GetIntParam(MHZB_PARAM_CHALLENGE_CONSUME_ITEMID);

    public static void Begin(LordInfoData lord)
    {
        if (
            Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
            || Ui.Refuse(lord.IsSelf || lord.BattleType == MHZBBattleType.None, ID_LABEL_MHZB_CANT_CHALLENGE)
        )
            return;
        if (Data.DailyChallengeCnt <= 0 && !ActorHelper.CheckItemEnough(Ticket, 1, ShowQuickBuy: true, showTip: true))
            return;
        if (Data.RecvBattleAwardCnt > 0 || !Data.IsShowBattleAwardTip)
        {
            Choose(lord);
            return;
        }
        Data.IsShowBattleAwardTip = false;
        Ui.Confirm(
            Translate(
                "今天的战利品已经拿满，再打只换岛。继续？|You have won all prizes of today. From here on it is only about islands. Go on?"
            ),
            () => Choose(lord)
        );
    }

    static void Choose(LordInfoData lord)
    {
        const double hundred = 100;
        if (lord.IsSweep)
            Ui.Confirm(Ui.GetText(ID_LABEL_MHZB_IS_SAODANG_BATTLE), () => Ask.MHZBSaoDangReq(lord), "arena sweep");
        else if (
            Data.GetMyFightNum()
            < lord.FightVal * (MHZBConfigMgr.Instance.GetIntParam(MHZB_PARAM_SKIP_BATTLE_FIGHT_PERCENT) / hundred)
        )
            Ask.MHZBStartBattleReq(lord);
        else
        {
            var question = new ButtonTipTitleConfirmUIParam { m_content = Ui.GetText(ID_LABEL_MHZB_IS_SKIP_BATTLE) };
            question.SetButtonInfo(0, Ui.GetText(ID_LABEL_MHZB_NORMAL_BATTLE), "", () => Ask.MHZBStartBattleReq(lord));
            question.SetButtonInfo(1, Ui.GetText(ID_LABEL_MHZB_QUICKLY_BATTLE), "", () => Ask.MHZBQuickBattleReq(lord));
            GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(question);
        }
    }
}

/// <summary>Between the arena and the island: who goes, and who waits there.</summary>
public sealed partial class MHZBBattleMatchUI : UIWindow
{
    const float Seconds = 2,
        Tall = 150,
        Guard = 0.56f;

    GameTimer? m_timer;

    public override UIWindowType GetWindowType() => UIWindowType.WindowTop;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    public override bool IsCanClear() => false;

    protected override void RegisterEvent() => On(ICommUI_Event.OnLoadFinish, Close);

    public void Init(LordInfoData lord, Action? load)
    {
        m_textIsland.Set(MHZBDataMgr.RankText(lord.Rank));
        new Who().Stand(m_own, Tall, 0, Who.ToTheRight);
        m_ownPlate.Set(Ui.SafeName(Game.Me?.roleName ?? ""), MHZBDataMgr.Instance.GetMyFightNum());
        Stand(lord);
        m_rivalPlate.Set(Ui.SafeName(lord.RoleName), lord.FightVal);
        m_squad.Fill(lord.IsRobot ? [] : lord.Squad.Where(unit => unit != 0), (cell, unit) =>
        {
            cell.SetValue(unit);
            cell.m_textName.Show(false);
        });
        m_timer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("arena match", Seconds, () =>
        {
            m_timer = null;
            MHZBDataMgr.Instance.CacheLordInfoData = null;
            load?.Invoke();
            if (!BattleSys.Instance.IsInBattle())
                Close();
        });
    }

    /// <summary>Where nobody lives only a guard waits.</summary>
    void Stand(LordInfoData lord)
    {
        float size = 1;
        if (lord.IsRobot)
        {
            uint guard = MHZBConfigMgr.Instance.GetGuardBeastCfg(lord.GuardBeastID)?.RelationID ?? 0,
                model = MonsterCfgMgr.Instance.GetMonsterCfg(guard)?.ModelID ?? 0;
            size = Guard; // bosses are as large as houses
            m_rival.UpdateMonsterModel(model);
        }
        else
            m_rival.UpdatePlayerModel(
                (RoleBodyType)lord.ShowData.BodyType,
                (uint)lord.ShowData.ClothID,
                (uint)lord.ShowData.WeaponID,
                equipSuitStarLv: lord.ShowData.EquipSuitStarLv,
                wingID: lord.ShowData.WingID
            );
        m_rival.ChangeScale(Tall * size);
        m_rival.ChangeLocalPos(new(0, 0, 300));
        m_rival.ChangeRotaY(Who.ToTheLeft);
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_timer);
}

public sealed partial class ArenaPlate : UIWindowWidget
{
    public void Set(string name, ulong fight)
    {
        m_textName.Set(name);
        m_textFight.Set(TextConfigMgr.Instance.GetThousandFormatStr(fight));
    }
}

/// <summary>What a fight or a sweep has changed.</summary>
public sealed partial class MHZBShowRankingChangeUI : PanelWindow
{
    public void Init(LordInfoData own, CSRankInfo moved, CSBootyAwardList awards, string title)
    {
        int now = moved.AgoRanking + (moved.RankStats == 1 ? -moved.StatsVal : moved.StatsVal);
        SetTitle(title);
        m_textAgo.Set(MHZBDataMgr.RankText(moved.AgoRanking));
        m_imgTurn.Show(moved.StatsVal != 0);
        m_imgTurn.Set(moved.RankStats == 1 ? "arrow-up" : "arrow-down");
        m_textNow.SetOrHide(moved.StatsVal != 0 ? MHZBDataMgr.RankText(now) : null);
        m_textNow.SetGood(moved.RankStats == 1);
        m_textHangUpSpeed.Set($"{own.RoleName}  {MHZBDataMgr.IncomeText(now)}");
        m_awards.FillAwards(awards);
    }
}
