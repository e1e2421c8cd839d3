using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class CustomBossUIController : UiController
{
    public override void RegUIMessage()
    {
        Fights(
            ChapterType.CHAPTER_TYPE_CUSTOM_BOSS,
            () => Ui.Open<CustomBossMainUI>(),
            res => Ui.Open<CustomBossResultUI>(window => window.InitUI(res)),
            Mood.Arena
        );
        On(ICustomBossUI_Event.ShowCustomBossUI, () => Ui.Open<CustomBossMainUI>());
        On(ICustomBossUI_Event.ShowCustomBossAwardUI, () => Ui.Open<CustomBossAwardUI>());
        On(ICustomBossUI_Event.ShowCustomBossHistoyUI, () => Ui.Open<CustomBossHistoryUI>());
    }
}

/// <summary>The player calls a champion and decides what shall help him: the harder, the better the prize.</summary>
public sealed partial class CustomBossMainUI() : SceneWindow(Mood.Arena, GoldAndDiamonds)
{
    const float Size = 0.72f;

    CustomBossConfig? m_monsterCfg;

    static CustomBossDataMgr Data => CustomBossDataMgr.Instance;
    static CustomBossCfgMgr Tables => CustomBossCfgMgr.Instance;
    static List<CustomBossConfig> Bosses => Tables.GetCustomBossList();
    List<CustomBossBuffConfig> Buffs => Tables.GetBuffListByBossId(m_monsterCfg!.BossID) ?? [];

    protected override void RegisterEvent()
    {
        RefreshOn(
            ICommUI_Event.OnActivityOpenChg,
            ICustomBossUI_Event.RefreshBossData,
            ICustomBossUI_Event.RefreshBossBuff,
            ICustomBossUI_Event.RefreshAwardUIData
        );
        On(ICustomBossUI_Event.RefreshPlayerBattleInfo, m_tip.Refill);
        On(ICustomBossUI_Event.IsCustomBossModelDisplay, m_stage.m_figure.Show);
    }

    protected override void OnCreate()
    {
        m_stage.m_goPower.Show(false);
        m_monsterCfg = Tables.GetCustomBossById(Data.CurSelectBossID) ?? Bosses.FirstOrDefault();
        if (m_monsterCfg != null)
            Data.CurSelectBossID = m_monsterCfg.BossID;
        Data.Look();
        GameEvent.Get<IFuncOpenLogic>().UpdateEnterRedNote(FuncType.FUNC_TYPE_CUSTOM_BOSS);
        m_tip.Click(GameEvent.Get<ICustomBossUI>().ShowCustomBossHistoyUI);
        CustomBossNetMgr.Instance.GetCustomBossRecordReq();
    }

    public override void Refresh()
    {
        ShowTime();
        m_stage.SetWays(
            new("chest", Translate("奖励|Prizes"), GameEvent.Get<ICustomBossUI>().ShowCustomBossAwardUI, Data.IsCanGetAll()),
            new("quest", Translate("规则|Rules"), GameEvent.Get<IBattleUI>().ShowCustomBossRuleUI)
        );
        if (m_monsterCfg is not { } boss)
            return;
        m_stage.Set(
            MonsterCfgMgr.Instance.GetMonsterCfg(boss.MonsterID)?.ModelID ?? 0,
            boss.BossName,
            "",
            (ColorQuality)boss.BossID,
            0,
            Size
        );
        m_textLevel.Set($"Lv.{boss.BossLevel}");
        int at = Bosses.IndexOf(boss);
        m_btnLeft.Gray(at == 0);
        m_btnRight.Gray(at == Bosses.Count - 1);
        var chosen = Buffs.FindAll(buff => Data.GetBuffIsSelect(boss.BossID, buff.BuffID));
        m_buffs.Fill(Buffs, (cell, buff) => cell.Init(buff));
        m_textSelectNum.Set($"{chosen.Count}/{Buffs.Count}");
        m_textAll.Set(chosen.Count == Buffs.Count ? Translate("都去掉|None") : Translate("全都要|All"));
        m_textNandu.Set(boss.HardPoint + chosen.Sum(buff => buff.HardPoint));
        m_textFitFight.Set(
            TextConfigMgr.Instance.GetMillionFormatStr((ulong)(boss.RecommendFightVal + chosen.Sum(buff => buff.RecommendFightVal)))
        );
        var state = Data.GetBossData(boss.BossID);
        m_goIsXuRuo.Show(state is { IsWeak: 1 });
        if (state is { IsWeak: 1 })
            m_textXuRuoTime.CountDown(
                state.WeakEndTime,
                seconds => TimeUtil.GetFormatTime(seconds, FormatTimeType.MinSecType, " : "),
                () => m_goIsXuRuo.Show(false)
            );
    }

    void ShowTime()
    {
        var activities = ActivityDataMgr.Instance;
        if (activities.GetActivityEntry(ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS) is { } run)
            m_textTime.CountDown(
                run.EndTime,
                left => $"{Ui.GetText(ID_LABEL_WORLD_BOSS_LEFT_TIME_TIP)} {TimeLeft.Hours(left)}",
                RefreshLater
            );
        else if (activities.GetDelayActivityEntry((int)ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS) is { } over)
            m_textTime.CountDown(
                over.EndTime + over.DelayTime,
                TimeLeft.In(ID_LABEL_FIREWORKS_ACTIVITY_END_DELAY_CLOSE, TimeLeft.Chinese),
                RefreshLater
            );
        else
            m_textTime.Set(ID_LABEL_WELFARE_ACTIVE_TIME_END);
    }

    void OnClickLeftBtn() => Choose(-1, ID_LABEL_CUSTOM_BOSS_LOW);

    void OnClickRightBtn() => Choose(1, ID_LABEL_CUSTOM_BOSS_HIGH);

    void Choose(int step, TextDefine none)
    {
        if (m_monsterCfg == null || Ui.Refuse(Bosses.ElementAtOrDefault(Bosses.IndexOf(m_monsterCfg) + step) == null, none))
            return;
        m_monsterCfg = Bosses[Bosses.IndexOf(m_monsterCfg) + step];
        Data.CurSelectBossID = m_monsterCfg.BossID;
        RefreshLater();
    }

    void OnClickAllBtn()
    {
        if (m_monsterCfg is not { BossID: var boss })
            return;
        if (Buffs.TrueForAll(buff => Data.GetBuffIsSelect(boss, buff.BuffID)))
            Data.RemoveBossAllBuff(boss);
        else
            Data.AddBossALLBuff(boss);
    }

    void OnClickFightBtn()
    {
        if (
            !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS), ID_LABEL_WELFARE_ACTIVE_TIME_END)
            && !Ui.Refuse(PvpSys.Instance.IsMatching, ID_LABEL_PVP_MATCHING_TIP)
        )
            Data.ReqBossBufComfire();
    }
}

/// <summary>Something that helps the champion, if the player wants it so.</summary>
public sealed partial class BossBuffItem : UIWindowWidget
{
    public void Init(CustomBossBuffConfig cfg)
    {
        var data = CustomBossDataMgr.Instance;
        Selected = data.GetBuffIsSelect(cfg.BossID, cfg.BuffID);
        m_textName.Set(cfg.BuffName);
        m_textContent.Set(cfg.BuffDesc);
        m_textNandu.Set($"+{cfg.HardPoint}");
        Click(() =>
        {
            if (Selected)
                data.RemoveBossBuff(cfg.BossID, cfg.BuffID);
            else
                data.AddBossBuff(cfg.BossID, cfg.BuffID);
        });
    }
}

/// <summary>The victories of others, in turn.</summary>
public sealed partial class CustomBossTip : UIWindowWidget
{
    const float Each = 4;

    int m_index;
    float m_since;
    string[] m_messages = [];

    protected override void OnCreate() => Refill();

    public void Refill()
    {
        m_messages = [.. CustomBossDataMgr.Instance.GetBossBattleHistory().Select(Words).OfType<string>()];
        m_index = 0;
        Show();
    }

    /// <summary>Null for somebody who does not fight any more.</summary>
    internal static string? Words(CsCustomBossGlobalRecord record) =>
        CustomBossCfgMgr.Instance.GetCustomBossById((int)record.BossID) is { } boss
            ? Ui.GetText(ID_LABEL_CUSTOM_BOSS_BATTLE_INFO, Ui.SafeName(record.RoleName), boss.BossName, boss.BossLevel)
            : null;

    void Show()
    {
        m_since = GameTime.unscaledTime;
        m_textTip.Set(m_messages.Length == 0 ? Ui.GetText(ID_LABEL_CUSTOM_BOSS_BATTLE_TIP) : m_messages[m_index]);
    }

    protected override void OnUpdate()
    {
        if (m_messages.Length < 2 || GameTime.unscaledTime - m_since < Each)
            return;
        m_index = (m_index + 1) % m_messages.Length;
        Show();
    }
}

/// <summary>What the hardest victory of the day is worth.</summary>
public sealed partial class CustomBossAwardUI : PanelWindow
{
    static CustomBossDataMgr Data => CustomBossDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ICustomBossUI_Event.RefreshAwardUIData);

    public override void Refresh()
    {
        m_textTodayMax.Set($"{Translate("今日最高难度|Hardest today")}: {Data.BestHardPointToday}");
        m_btnQuickGet.Gray(!Data.IsCanGetAll());
        m_rows.Fill(CustomBossCfgMgr.Instance.GetAwardConfigs(), (row, tier) =>
        {
            var look = ClaimLook.Of(Data.IsGetAwarded((uint)tier.HardPoint), tier.HardPoint <= Data.BestHardPointToday);
            row.Draw(
                $"{tier.HardPoint}",
                LeagueWelfareUI.Awards((int)tier.BootyID),
                look,
                () =>
                {
                    if (look is { Grey: false })
                        CustomBossNetMgr.Instance.CustomBossAwardReq(false, tier.HardPoint);
                },
                tier.Desc
            );
            row.m_claim.Show(look is not { Grey: true });
        });
    }

    void OnClickQuickGetBtn()
    {
        if (Data.IsCanGetAll())
            CustomBossNetMgr.Instance.CustomBossAwardReq(true, 0);
    }
}

public sealed partial class CustomBossHistoryUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(ICustomBossUI_Event.RefreshPlayerBattleInfo);

    protected override void OnCreate() => CustomBossNetMgr.Instance.GetCustomBossRecordReq();

    public override void Refresh() =>
        m_rows.Fill(CustomBossDataMgr.Instance.GetBossBattleHistory().Select(CustomBossTip.Words).OfType<string>(), (row, words) =>
            row.m_textContent.Set(words)
        );
}

/// <summary>How hard it was.</summary>
public sealed partial class CustomBossResultUI : BattleResultUI
{
    protected override void OnInit(CSFinChapterRes resData)
    {
        m_textCurNandu.Set(resData.CustomBossHardPoint);
        m_textTodayMax.Set(resData.CustomBossBestHardPoint);
    }
}
