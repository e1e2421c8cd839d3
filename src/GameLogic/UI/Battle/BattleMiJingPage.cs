namespace GameLogic;

/// <summary>Waves without end: which one it is, when the next comes, how many live, and what it has been worth.</summary>
public sealed partial class BattleMiJingPage : UIWindowWidget
{
    const int ReportEach = 10;
    const float UntilNextStage = 3;

    GameTimer? m_cdTimer,
        m_curGameTimer,
        m_leftGameTimer;

    static BattleSys Battle => BattleSys.Instance;
    static GameTimerMgr Timers => GameTimerMgr.Instance;

    protected override void RegisterEvent()
    {
        On(IBattleLogic_Event.ShowMonsterWaveInfo, ShowMonsterWaveInfo);
        On(IMiJingUI_Event.ShowMiJingScoreChange, score => m_textScore.Set(score));
        On(IMiJingUI_Event.ShowRemainMonsterCnt, left => m_textRemainMonster.Set(left));
        On(IMiJingUI_Event.ShowTipsChange, SetMiJIngTips);
        On(IMiJingUI_Event.EnterNextStage, EnterNextStage);
    }

    protected override void OnDestroy()
    {
        Timers.DestroyTimer(m_cdTimer);
        Timers.DestroyTimer(m_curGameTimer);
        Timers.DestroyTimer(m_leftGameTimer);
    }

    void ShowMonsterWaveInfo(LevelMonsterWaveParam wave)
    {
        if (!Battle.Has(ModeTraits.EndlessWaves))
            return;
        Timers.DestroyTimer(m_cdTimer);
        m_goWaveNode.Show(wave.waveCount > 0);
        if (wave.curWave > 0 && wave.curWave % ReportEach == 0 && Battle.IsMiJing)
            MiJingNetMgr.Instance.MiJingReportBattle();
        m_textWaveCount.Set(ID_LABEL_MIJING_WAVE_NUM, wave.curWave);
        bool special = wave.isBoss || wave.isElite;
        m_textBossCome.Show(special);
        m_goCountDownTitle.Show(!special && wave.refreshTime > FP.Zero);
        if (special)
        {
            m_textBossCome.Set(wave.isBoss ? ID_LABEL_MIJING_BOSS_COME : ID_LABEL_MIJING_WAVE_ELITE);
            return;
        }
        float left = wave.refreshTime.AsFloat();
        void ShowLeft() =>
            m_textCountDown.Set(left.ToString("0.#", System.Globalization.CultureInfo.InvariantCulture) + Ui.GetText(ID_LABEL_COMM_SECOND));
        ShowLeft();
        if (left <= 0)
            return;
        m_cdTimer = Timers.CreateLoopTimer("MiJing Monster Refresh CountDown", 1, () =>
        {
            left = Math.Max(0, left - 1);
            ShowLeft();
            if (left == 0)
                Timers.DestroyTimer(m_cdTimer);
        });
    }

    void SetMiJIngTips(MiJingTipsType type)
    {
        m_textTips.Set(
            type switch
            {
                MiJingTipsType.ShowEliteTipsType => ID_LABEL_MIJING_SHOW_ELITE,
                MiJingTipsType.ShowBossFuriousTipsType => ID_LABEL_MIJING_SHOW_BOSS_FURIOUS,
                MiJingTipsType.ShowZhaoShiTipsType => ID_LABEL_MIJING_SHOW_ZHAOSHI,
                MiJingTipsType.ShowCollectItemTipsType => ID_LABEL_MIJING_SHOW_COLLECT_ITEM,
                _ => ID_LABEL_MIJING_SHOW_BOSS,
            }
        );
        m_goTips.Show(true);
        UiMotion.Rise(m_goTips);
        Timers.DestroyTimer(m_curGameTimer);
        m_curGameTimer = Timers.CreateUnscaleOnceTimer(
            nameof(BattleMiJingPage),
            MiJingConfigMgr.Instance.GetMiJingParam(
                type == MiJingTipsType.ShowBossTipsType ? MiJingFuncID.BossTipsShowTime : MiJingFuncID.OtherTipsShowTime
            ),
            () => m_goTips.Show(false)
        );
    }

    void EnterNextStage()
    {
        if (Battle.HaveFinishAllLevel())
            return; // the server's answer ends the run
        Ui.Close<ChooseRandomSkillTipUI>(); // the last skill has just been chosen, and they share a place
        GameEvent.Get<IBattleUI>().OnEnterStageLeftTime((uint)UntilNextStage, false);
        Timers.DestroyTimer(m_leftGameTimer);
        m_leftGameTimer = Timers.CreateOnceTimer(nameof(BattleMiJingPage), UntilNextStage, () =>
            Battle.GetLevelMgr().OpenNextStage(HellLevelType.HELL_LEVEL_TYPE_NONE)
        );
    }
}
