using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>One boss for everybody: what is left of it, who has hit it, and how often the player may still go.</summary>
public sealed partial class WorldBossMainUI() : SceneWindow(new("ch_ridge", "wine", Mood.Leaves, Stage: 340), GoldAndDiamonds)
{
    const AdType Film = AdType.AD_TYPE_BOSS;
    const float Size = 0.74f;

    static BattleSys Battle => BattleSys.Instance;
    static WorldBossDataMgr Data => WorldBossDataMgr.Instance;

    static int Param(FuncIdDef id) => ParamConfigMgr.Instance.GetIntParam(id);

    static bool IsAwake =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_WORLD_BOSS) && Battle.CurWorldBossStatus != WorldBossStatus.WORLD_BOSS_STATUS_INIT;
    static bool AllDied => Battle.CurWorldBossStatus >= WorldBossStatus.WORLD_BOSS_STATUS_END;

    protected override void RegisterEvent() =>
        RefreshOn(
            ICommUI_Event.OnActivityOpenChg,
            IBattleUI_Event.UpdataWorldBossInfo,
            IBattleUI_Event.RefreshBuyBossFightCnt,
            IBattleUI_Event.RefreshWorldBossData,
            IADLogic_Event.OnADDataChange
        );

    protected override void OnCreate()
    {
        m_stage.m_goPower.Show(false);
        m_stage.SetWays([.. Ways()]);
    }

    static IEnumerable<Way> Ways()
    {
        bool ranked = !FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.WorldBossRank);
        if (ranked)
            yield return new("func_308", Translate("排行|Ranks"), () =>
                GameEvent.Get<IPlayerRankUI>().ShowPlayerRankUI(CSRankIDCommonList.RANKID_WORLD_BOSS, true)
            );
        yield return new("chest", Translate("奖励|Prizes"), GameEvent.Get<IBattleUI>().ShowWorldBossAwardUI);
        if (ranked)
            yield return Way.To(ExchangeShopType.EXCHANGE_SHOP_MERIT, "cur_merit");
        yield return new("quest", Translate("规则|Rules"), GameEvent.Get<IBattleUI>().ShowWorldBossRuleUI);
    }

    public override void Refresh()
    {
        bool awake = IsAwake;
        var boss = awake ? WorldBossCfgMgr.Instance.GetBossCfg(Battle.CurWorldBossID) : null;
        m_goNoModel.Show(!awake);
        m_stage.m_figure.Show(awake);
        m_stage.m_goDais.Show(awake);
        m_stages.Root.Show(awake);
        m_health.Show(awake);
        m_btnBuyChallengeCnt.Show(awake && !AllDied);
        m_textFight.Set(awake ? ID_LABEL_WORLD_BOSS_FIGHT : ID_LABEL_WORLD_BOSS_UNLOCK);
        m_btnFight.Gray(!awake || AllDied);
        m_textLeftCnt.SetOrHide(awake ? $"{Battle.WorldBossFightsLeft}/{Battle.WorldBossFights}" : null);
        m_dotBuy.Show(AdDataMgr.Instance.CheckRedPoint(Film));
        ShowTime();
        if (boss != null)
        {
            m_imgPlace.Set(boss.BossBg);
            m_stage.Set((uint)boss.ModelID, boss.BossName, "", default, 0, Size);
            m_stages.Fill(Battle.WorldBossStages, (mark, i) =>
                mark.Set(i + 1, i + 1 < Battle.CurWorldBossStage || AllDied, i + 1 == Battle.WorldBossStages)
            );
            m_health.Set(Battle.CurWorldBossData);
        }
        else
            SetTitle(Caption);
        string[] news = awake ? [.. Data.BossEventDatas.Reverse().Select(GameWorldTip.Text)] : [Ui.GetText(ID_LABEL_WORLD_BOSS_WAIT)];
        m_news.Fill(news, (line, text) => line.m_textInfo.Set(text));
        m_textQuiet.Show(news.Length == 0);
    }

    void ShowTime()
    {
        m_textDays.Set(Translate("周一、周三、周五、周日|Mon, Wed, Fri and Sun"));
        if (IsAwake && ActivityDataMgr.Instance.GetActivityEntry(ActivityType.ACTIVITY_TYPE_WORLD_BOSS) is { } run)
            m_textTime.CountDown(
                run.EndTime,
                left => $"{Ui.GetText(ID_LABEL_WORLD_BOSS_LEFT_TIME_TIP)} {TimeLeft.Hours(left)}",
                RefreshLater
            );
        else if (Data.WorldBossActTime is { } time)
            m_textTime.Set($"{Ui.GetText(ID_LABEL_WORLD_BOSS_TIME_TIP)} {Hour(time.OpenTime)} - {Hour(time.EndTime)}");
    }

    static string Hour(int utc) =>
        DateTimeOffset.FromUnixTimeSeconds(utc).LocalDateTime.ToString("HH:mm", System.Globalization.CultureInfo.InvariantCulture);

    bool MayBuy => Battle.WorldBossFightsBought < Param(FuncIdDef.WorldBossBuyBattleCountMaxNum) || Adverts.Offered(Film);

    void OnClickFightBtn()
    {
        if (!IsAwake || Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP) || Ui.Refuse(AllDied, ID_LABEL_WORLD_BOSS_ALL_DIE))
            return;
        if (Battle.WorldBossFightsLeft > 0)
            LevelNetMsgMgr.Instance.StartChapterReq(LevelCfgMgr.Instance.WorldBossChapterID, LevelDifficultType.DifficultNormal);
        else if (!Ui.Refuse(!MayBuy, ID_LABEL_WORLD_BOSS_FIGHT_LIMIT))
            OnClickBuyChallengeCntBtn();
    }

    /// <summary>One more fight today, for money or for a film.</summary>
    void OnClickBuyChallengeCntBtn()
    {
        int bought = Battle.WorldBossFightsBought,
            left = Param(FuncIdDef.WorldBossBuyBattleCountMaxNum) - bought;
        if (
            LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Param(FuncIdDef.WorldBossBuyBattleNumPriceID), bought + 1) is not { } price
            || Ui.Refuse(!MayBuy, ID_LABEL_WORLD_BOSS_BUY_LIMIT)
        )
            return;
        if (left <= 0)
        {
            Ui.Confirm(Translate("用观影券再打一场？|Use a film ticket for one more fight?"), () => Adverts.Watch(Film));
            return;
        }
        var money = (CurrencyType)price.CurrencyType;
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_content = Ui.GetText(
                ID_LABEL_WORLD_BOSS_BUY_FIGHT_TIP,
                price.CurrencyNum,
                UICommonCfg.GetCurrencyIconName(money, isRichText: true),
                left
            ),
        };
        if (Adverts.Offered(Film))
        {
            param.m_content += Ui.GetText(ID_LABEL_LOOK_AD_FREE_BUY_FIGHT_TIP);
            param.m_arrBtnName[0] = Ui.GetText(ID_LABEL_AD_FREE);
            param.m_arrBtnIcon[0] = "yy_btn_002";
            param.m_arrBtnOutLineColor[0] = "008bb1";
            param.m_arrExtraImg[0] = "guanggao_image_03";
            param.m_arrExtraText[0] = Ui.GetText(ID_LABEL_AD_LEFT_TIME_TODAY, AdDataMgr.Instance.GetADRemainCnt(Film));
            param.SetClickAction(0, () => Adverts.Watch(Film));
        }
        param.SetClickAction(1, () =>
        {
            // the dialog may have stood there for a while
            if (Ui.Refuse(!IsAwake, ID_LABEL_WELFARE_ACTIVE_TIME_END) || Ui.Refuse(AllDied, ID_LABEL_WORLD_BOSS_ALL_DIE))
                return;
            if (ActorHelper.CheckCurrencyEnough(money, (uint)price.CurrencyNum, true))
                LevelNetMsgMgr.Instance.SendBuyBossBattleCountReq();
        });
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}

/// <summary>Health in bars of changing colours.</summary>
public sealed partial class BossHealth : UIWindowWidget
{
    public void Set(CSWorldBossDataEntry? stage)
    {
        int left = stage?.BossHpMaxRecordCnt ?? 0,
            broken = (stage?.BossMaxHpMaxRecordCnt ?? 0) - left;
        m_imgCurHP.Set(UICommonCfg.GetBosssHpImgSpriteName(broken));
        m_imgCurHP.Fill = stage == null ? 0 : Ui.Ratio(stage.BossHp, stage.BossMaxHp);
        m_imgNextHP.Show(left > 1);
        if (left > 1)
            m_imgNextHP.Set(UICommonCfg.GetBosssHpImgSpriteName(broken + 1));
        m_textHpCount.SetOrHide(left > 1 ? $"x{left - 1}" : null);
    }
}

/// <summary>Which places, or which stages, bring what.</summary>
public sealed partial class WorldBossAwardUI : PanelWindow
{
    static WorldBossCfgMgr Tables => WorldBossCfgMgr.Instance;

    int m_rank;
    bool m_stages;

    public void InitWorldBoss()
    {
        bool ranked = !FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.WorldBossRankReward);
        TextDefine[] tabs = ranked
            ? [ID_LABEL_WORLD_BOSS_TAB_RANK_AWARD, ID_LABEL_WORLD_BOSS_TAB_LEVEL_AWARD]
            : [ID_LABEL_WORLD_BOSS_TAB_LEVEL_AWARD];
        m_tabs.SetTabs([.. tabs.Select(tab => Ui.GetText(tab))], tab => Show(tabs[tab]));
        Show(tabs[0]);
    }

    void Show(TextDefine tab)
    {
        m_stages = tab == ID_LABEL_WORLD_BOSS_TAB_LEVEL_AWARD;
        if (!m_stages)
            PlayerRankNetMgr.Instance.PlayerRankReq(CSRankIDCommonList.RANKID_WORLD_BOSS, 1, ranks =>
            {
                m_rank = ranks.SelfData.Ranking;
                RefreshLater();
            });
        RefreshLater();
    }

    public override void Refresh()
    {
        var battle = BattleSys.Instance;
        int fallen = battle.IsKillAllBoss() ? battle.CurWorldBossStage : battle.CurWorldBossStage - 1;
        m_textHint.Set(
            m_stages
                ? Translate("倒下几次，人人有份|For everybody who was there")
                : $"{Translate("我的名次|My rank")}: {(m_rank > 0 ? $"{m_rank}" : Ui.GetText(ID_LABEL_RANK_NONUM))}"
        );
        if (m_stages)
            m_rows.Fill(Tables.WorldBossStageBootyList, (row, prize) =>
                row.Draw(prize.Stage, prize.Stage, prize.BootyID, prize.Stage == fallen, medal: false)
            );
        else
            m_rows.Fill(Tables.WorldBossRankList, (row, prize) =>
                row.Draw(prize.RankMin, prize.RankMax, prize.BootyID, prize.RankMin <= m_rank && m_rank <= prize.RankMax, medal: true)
            );
    }
}

public sealed partial class BossPrizeRow : UIWindowWidget
{
    const int Medals = 3,
        Everybody = 999;

    /// <param name="own">The place that the player has, or the stage that all have reached.</param>
    internal void Draw(int first, int last, int booty, bool own, bool medal)
    {
        medal &= first == last && first <= Medals;
        Selected = own;
        m_imgTop.Show(medal);
        if (medal)
            m_imgTop.Set($"medal-{first}");
        m_textNormal.SetOrHide(
            medal ? null
            : last == first ? $"{first}"
            : last >= Everybody ? $"{first}+"
            : $"{first}-{last}"
        );
        m_awards.FillAwards(LeagueWelfareUI.Awards(booty));
    }
}

/// <summary>What one fight has done, and all of today's; in a league's trial the best one.</summary>
public sealed partial class WorldBossResultUI : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        bool trial =
            LevelCfgMgr.Instance.GetChapterType(resData.Chapter.ChapterID, LevelDifficultType.DifficultNormal)
            == ChapterType.CHAPTER_TYPE_LEAGUE_BOSS;
        long sum = trial
            ? (long)resData.MaxLeagueBossDamage
            : (long)resData.MaxWorldBossDamageCnt * ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecordMaxDamage)
                + resData.WorldBossTotalDamage;
        m_textExtraKey.Set(trial ? ID_LABEL_LEAGUE_MOST_HEIGHT_DAMAGE : ID_LABEL_WORLD_BOSS_ALL_DAMAGE);
        m_textTotalAtk.Set(sum);
        m_goTotal.Show(sum != DamageOf(resData)); // the first fight says it already
    }
}
