namespace GameLogic;

/// <summary>All that is seen over a battle: gold, level, time, waves, the boss, skills, and the stick below them.</summary>
public sealed partial class BattleMainUI : UIWindow
{
    const uint LevelUpEffect = 13;
    const float CalmBeforeArrow = 1.2f;

    int m_level,
        m_levelTimeLimit,
        m_shownSeconds;
    bool m_goldDrity,
        m_timeOver,
        m_isGateOpen;
    float m_calmSince;
    GameTimer? m_cdTimer;
    Tween? m_expTween;

    /// <summary>A tide counts in the corner where the boss's picture would be.</summary>
    const float BesideCounters = 20,
        BelowCounters = -58;

    static BattleSys Battle => BattleSys.Instance;
    static BattleRunData? Run => Battle.GetRunData(0);

    public override bool IsFixedUI() => true;

    public override bool HoldsNews => true;

    protected override void RegisterEvent()
    {
        On(IBattleUI_Event.RefreshBattleUIGold, () => m_goldDrity = true);
        On(IBattleLogic_Event.OnStartLevel, _ => OnStartLevel());
        On(IBattleLogic_Event.OnOpenGate, open => m_isGateOpen = open);
        On(IBattleLogic_Event.ShowMonsterWaveInfo, ShowMonsterWaveInfo);
        On(IBattleUI_Event.OnInsideExpChange, OnGetInsideExp);
        On(IBattleUI_Event.MainPlayerMPChg, RefreshSkillInfo);
        On(IBattleUI_Event.MainPlayerZhaoShiChg, RefreshSkillInfo);
        On(IBattleUI_Event.BuffDataChange, _ => UpdateBuffShow());
        On(IBattleUI_Event.OnPlayLongHunSkill, m_longHun.UpdateItem);
        On(IBattleUI_Event.OnPlayerSummon, m_summonPet.UpdateItem);
        On(IBianShenUI_Event.BianShenStart, OnBianShenStart);
        On(IBianShenUI_Event.BianShenEnd, _ => OnBianShenEnd());
        On(IBianShenUI_Event.BianShenLeftCountChange, RefreshBianShenInfo);
        RegisterBossEvents();
    }

    protected override void OnCreate()
    {
        ShowOwnLevel();
        m_goldDrity = true;
        m_rectGold.Show(Battle.Has(ModeTraits.Gold) && !Battle.CheckNotShowAward());
        RefreshPauseBtn();
        m_goSkillNode.Show(Battle.Has(ModeTraits.Moves));
        m_leftSkill.Show(MayHaveMoves);
        m_rightSkill.Show(MayHaveMoves);
        m_goMpNode.Show(HasMana);
        m_tide.Show(Battle.IsYiJieShouChao);
        if (Battle.IsYiJieShouChao)
            m_goBossHpNode.MoveTo(BesideCounters, BelowCounters);
        m_emoji.Show(
            TeamSys.Instance.IsInTeam() && LevelEmojiDataMgr.Instance is { bHide: false } faces && faces.GetEquipedEmojiCount() > 0
        );
        ShowBossOrHeroLvNode(false);
        m_timeOver = true;
        UiMotion.Breathe(m_goWay);
        LeaveTheStickFree();
        m_goFace.Need<ClipArea>();
        if (GameRuntime.IsDeveloper)
            FilmMode.Apply();
    }

    /// <summary>A finger that comes down on what is only to be read has meant the stick below it.</summary>
    void LeaveTheStickFree()
    {
        foreach (
            var read in (ReadOnlySpan<EngineObject>)
                [
                    m_rectGold,
                    m_ping.Root,
                    m_goHeroLvNode,
                    m_goTime,
                    m_goWorldBossAtk,
                    m_goWay,
                    m_hell.Root,
                    m_goMonsterWaveNode,
                    m_realm.Root,
                    m_island.Root,
                    m_guard.Root,
                    m_totems.Root,
                    m_slingshot.Root,
                    m_goBossHpNode,
                    m_goSuperArmorTip,
                    m_goEntrance,
                    m_tide.Root,
                    m_goMpNode,
                    m_goBuffs,
                ]
        )
            read.LetTouchesThrough();
    }

    protected override void OnDestroy() => GameTimerMgr.Instance.DestroyTimer(m_cdTimer);

    /// <summary>Who learns to fight has nowhere to go back to, but need not learn.</summary>
    void RefreshPauseBtn()
    {
        bool ownWay = Battle.Has(ModeTraits.BackButton);
        m_btnPause.Show(!ownWay && !Battle.IsCurGuideChapter);
        m_btnBack.Show(ownWay);
        m_guide.Show(Battle.IsCurGuideChapter);
    }

    void OnStartLevel()
    {
        ShowOwnLevel(); // from the first lesson on into the first chapter this window stays
        RefreshPauseBtn();
        AudioSys.GameMgr.PlayWantedBgm(PlayBgm());
        m_isSecondHalf = false;
        m_actorChangeParam.Clear(); // actors are numbered anew
        m_goldDrity = true;
        RefreshSkillInfo();
        UpdateBuffShow();
        m_longHun.UpdateItem();
        m_summonPet.UpdateItem();
        OnBianShenEnd(); // nobody goes through a gate as somebody else
        RefreshBianShenInfo();
        m_levelTimeLimit = Battle.GetCurLevelBaseCfg()?.TimeLimit ?? ParamConfigMgr.Instance.GetIntParam(FuncIdDef.LevelShowTimerTime);
        (m_timeOver, m_shownSeconds) = (false, -1);
        m_goTime.Show(false);
        m_goWorldBossAtk.Show(Battle.Has(ModeTraits.CountsDamage));
        m_shownDamage = -1;
        m_goMonsterWaveNode.Show(false);
        m_realm.Show(Battle.Has(ModeTraits.EndlessWaves));
        m_island.Show(Battle.IsIslandAdventure);
        if (Battle.IsIslandAdventure)
            m_island.PlayAudio();
        m_duel.Show(Battle.IsPvp);
        m_guard.Show(Battle.IsGuardBlitz);
        m_totems.Show(Battle.IsPengPengTuTeng);
        m_slingshot.Show(Battle.IsTanShe);
        m_touch.OnPointUpAction = Battle.IsTanShe ? BattleTanShePage.Shoot : null;
    }

    static SysMusicID PlayBgm()
    {
        if (Battle.Has(ModeTraits.TrialMusic))
            return SysMusicID.Trial;
        if (Battle.IsWorldBoss || Battle.GetLevelMgr().IsBossLevel())
            return SysMusicID.Boss;
        if (Battle.IsYiJieShouChao)
            return SysMusicID.BeastTide;
        return OfLand(Battle.CurrChapter);
    }

    /// <summary>Six lands by day and, from the seventh chapter on, by night.</summary>
    static SysMusicID OfLand(int chapter) =>
        chapter switch
        {
            1 or 4 => SysMusicID.Water,
            2 or 6 => SysMusicID.Bronze,
            5 or 9 or 11 => SysMusicID.Heights,
            7 or 8 or 10 or 12 => SysMusicID.Ink,
            _ => SysMusicID.Battle,
        };

    float m_forgotten,
        m_pingTime;
    bool m_isDeserted;

    protected override void OnUpdate()
    {
        if (m_goldDrity && Run is { } run)
            m_textGold.Set(run.Gold);
        m_goldDrity = false;
        RefreshLeftTime();
        RefreshDamage();
        UpdateBossBar();
        ShowWay();
        ShowPing();
        LeadHome();
        WaitForPlayer();
    }

    /// <summary>Who turns to another window, be it before the fight has come up, finds it as he left it.</summary>
    void WaitForPlayer()
    {
        // where others fight along, or on the islands of the arena, nothing would wait behind the window
        bool canWait = m_btnPause.Node.Active && !Battle.IsMulti() && !Battle.IsMHZB && !UISys.Mgr.CheckWindowValid<LoadingUI>(false);
        bool deserted = Engine.Input.Away && canWait;
        if (deserted && !m_isDeserted && !Ui.BattlePaused)
            OnClickPauseBtn();
        m_isDeserted = deserted;
    }

    /// <summary>Only where others fight along, and only when it can be felt.</summary>
    void ShowPing()
    {
        const float often = 5;
        if (!Battle.IsMulti() || GameTime.unscaledTime < m_pingTime + often)
            return;
        m_pingTime = GameTime.unscaledTime;
        int ping = BattleCoreSys.Instance.BattlePing;
        m_ping.Show(ping > ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ShowPingMinVal));
        m_ping.SetValue(ping, GameClient.GetNetworkType() == CSNetworkType.CSNETWORK_WIFI);
    }

    /// <summary>The results lead home. Where a new login has closed them, nothing else would.</summary>
    void LeadHome()
    {
        const float patience = 3;
        bool waits =
            Battle.GetLevelMgr().Status == LevelStatus.StatusWaitExitHome
            && !UISys.Mgr.GetAllWindowList().Any(window => window is BattleResultUI or PvpBattleResultUI);
        m_forgotten = waits ? m_forgotten + Engine.Time.RealDelta : 0;
        if (m_forgotten > patience)
            Battle.LeaveBattle(true, null);
    }

    /// <summary>With nobody left to fight the way leads on, to the next ones or to the gate beyond the screen's edge.</summary>
    void ShowWay()
    {
        var level = Battle.GetLevelMgr();
        bool isOver = BattleCoreSys.Instance.IsCurrBattleFinish && !m_isGateOpen;
        if (!Battle.Has(ModeTraits.Marches) && !m_isGateOpen || !level.IsLoadedStatus || isOver || EnemyLives())
            m_calmSince = GameTime.time;
        m_goWay.Show(GameTime.time - m_calmSince > CalmBeforeArrow && !(m_isGateOpen && Battle.IsHellLevel));
    }

    static bool EnemyLives()
    {
        if (BattleCoreUtil.CurrBattle?.Context.actorMgr.GetAllActors() is not { } actors)
            return false;
        foreach (var actor in actors)
            if (actor.ActorEntitySide == BattleCore.ActorEntitySide.SideDef && !actor.IsDied)
                return true;
        return false;
    }

    /// <summary>From this second on the end is counted in large numbers.</summary>
    static int EndCountdown =>
        Battle.CurChapterType switch
        {
            ChapterType.CHAPTER_TYPE_PVP => PvpConfigMgr.Instance.GetPvpIntParam(PvpFuncID.PvpBattleEndCountdown),
            ChapterType.CHAPTER_TYPE_MIJING => (int)MiJingConfigMgr.Instance.GetMiJingParam(MiJingFuncID.MiJingBattleEndCountdown),
            ChapterType.CHAPTER_TYPE_BEAST_TIDE => (int)BeastTideConfigMgr.Instance.GetBeastTideParam(BeastTideParam.PREPARE_TIME),
            ChapterType.CHAPTER_TYPE_FOREVER => (int)ForeverConfigMgr.Instance.GetParam(ForeverFuncID.ForeverBattleEndCountdown),
            _ => 0,
        };

    /// <summary>Where one fights for a rank, every second counts.</summary>
    static bool IsTimed => Battle.Has(ModeTraits.Countdown);

    /// <summary>Elsewhere it is shown only when it becomes short. At its end the stage is lost.</summary>
    void RefreshLeftTime()
    {
        if (m_timeOver || m_levelTimeLimit <= 0 || !Battle.GetLevelMgr().IsLoadedStatus || BattleCoreSys.Instance.IsCurrBattleFinish)
            return;
        int left = (int)MathF.Ceiling(m_levelTimeLimit - Battle.GetBattleTime());
        if (left == m_shownSeconds)
            return;
        m_shownSeconds = left;
        if (Battle.IsYiJieShouChao)
            m_tide.RefreshLeftTime(TimeUtil.GetFormatTimeAuto(Math.Max(0, left), " : "));
        if (left > ParamConfigMgr.Instance.GetIntParam(FuncIdDef.LevelShowTimerTime) && !IsTimed)
            return;
        m_goTime.Show(!Battle.Has(ModeTraits.OwnCountdown));
        m_textTime.Set(TimeUtil.GetFormatTimeAuto(Math.Max(0, left), " : "));
        if (left > 0 && left == EndCountdown)
            GameEvent.Get<IBattleUI>().OnEnterStageLeftTime((uint)left, true);
        if (left > 0)
            return;
        m_timeOver = true;
        if (!Battle.IsPvp)
            Battle.StopBattle(true);
    }

    long m_shownDamage;

    void RefreshDamage()
    {
        if (!m_goWorldBossAtk.Active || Battle.GetMainPlayerEntity() is not { } player)
            return;
        long damage =
            player.RealTotalDamage + (long)player.RealTotalDamageCnt * ParamConfigMgr.Instance.GetIntParam(FuncIdDef.RecordMaxDamage);
        if (damage == m_shownDamage)
            return;
        m_shownDamage = damage;
        m_textWorldBossAtk.Set(damage);
    }

    // ---- waves
    void ShowMonsterWaveInfo(LevelMonsterWaveParam param)
    {
        GameTimerMgr.Instance.DestroyTimer(m_cdTimer);
        bool more = param.waveCount >= 2 && param.waveCount != param.curWave && !Battle.Has(ModeTraits.OneMap);
        m_goMonsterWaveNode.Show(more);
        if (!more)
            return;
        m_textWaveCount.Set(UiCaptions.Translate($"第{param.curWave}/{param.waveCount}波|Wave {param.curWave}/{param.waveCount}"));
        float countDown = param.refreshTime.AsFloat();
        void ShowCountDown() =>
            m_textCountDown.Set(
                UiCaptions.Translate("下一波 |Next in ")
                    + countDown.ToString("0.#", System.Globalization.CultureInfo.InvariantCulture)
                    + Ui.GetText(ID_LABEL_COMM_SECOND)
            );
        ShowCountDown();
        if (countDown <= 0)
            return;
        m_cdTimer = GameTimerMgr.Instance.CreateLoopTimer("Monster Refresh CountDown", 1, () =>
        {
            countDown = Math.Max(0, countDown - 1);
            ShowCountDown();
            if (countDown == 0)
                GameTimerMgr.Instance.DestroyTimer(m_cdTimer);
        });
    }

    // ---- experience
    /// <summary>Null at the top.</summary>
    static int? ExpOf(int level) =>
        Battle switch
        {
            { IsMiJing: true } => BattleCore.MiJingConfigMgr.Instance.GetMiJingLevelUpCfg(level)?.Score,
            { IsPvp: true } => PvpConfigMgr.Instance.GetPvpLevelUpCfg(level)?.Exp,
            { IsForever: true } => BattleCore.ForeverConfigMgr.Instance.GetForeverLevelUpCfg(level)?.Score,
            { IsGuardBlitz: true } => BattleCore
                .GuardBlitzConfigMgr.Instance.GetGuardBlitzLevelUpCfg(ShouWeiShanJiDataMgr.Instance.Difficult, level)
                ?.Score,
            { IsPengPengTuTeng: true } => BattleCore.PengPengTuTengCfgMgr.Instance.GetPPTTLevelUpCfg(level)?.Score,
            _ => LevelCfgMgr.Instance.GetBattleLvUpConfig(level)?.Exp,
        };

    void ShowOwnLevel()
    {
        if (Run is not { } run)
            return;
        m_expTween?.Stop();
        m_level = run.m_heroLv;
        InitExp(m_level, (int)run.m_exp);
    }

    void InitExp(int level, int exp)
    {
        int? next = ExpOf(level);
        m_imgExp.Fill = next is { } need ? Ui.Ratio(exp, need) : 1;
        m_textLevel.Set(next == null ? "Lv.Max" : $"Lv.{level}");
    }

    void OnGetInsideExp(AddExpParam param)
    {
        const float Seconds = 0.2f;
        int level = param.OldLv + param.Count;
        m_expTween?.Stop();
        InitExp(param.OldLv, param.BeginVal);
        if (param.Count < 0)
            InitExp(level, param.TargetVal);
        else if (param.Count > 0)
        {
            m_expTween = Tween
                .Value(Root, m_imgExp.Fill, 1, Seconds, fill => m_imgExp.Fill = fill)
                .Then(() => InitExp(level, param.TargetVal));
            m_textLevel.Set($"Lv.{level}");
        }
        else if (param.TargetVal != param.BeginVal && ExpOf(level) is { } need)
            m_expTween = Tween.Value(Root, m_imgExp.Fill, Ui.Ratio(param.TargetVal, need), Seconds, fill => m_imgExp.Fill = fill);
        if (level > m_level)
            OnUILevelUp();
        m_level = level;
    }

    static void OnUILevelUp()
    {
        Battle.CameraMgr.Shake(CameraShakeType.eUnderAtk);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundInsideLvUp);
        if (ActorManager.Instance.CtrlActor is { } hero)
            EffectSys.Instance.PlayCommonEffect(LevelUpEffect, hero, DummyPoint.DM_ACTOR_S_ROOT);
    }

    // ---- skills and buffs
    /// <summary>Empty places say something only to who has a move to put there, or may find one.</summary>
    static bool MayHaveMoves =>
        Battle.Has(ModeTraits.FoundMoves)
        || (Battle.IsPvp || Game.IsOpen(FuncType.FUNC_TYPE_BATTLE_SKILL))
            && Game.Me?.WuXueData.GetWuXueInfosByWuXueType(WuXueConfigType.ZhaoShi, false) is { Count: > 0 };

    static bool HasMana => Battle.Has(ModeTraits.Mana) && MayHaveMoves;

    void RefreshSkillInfo()
    {
        if (Battle.GetMainPlayerEntity() is not { } hero || !m_goSkillNode.Active)
            return;
        int mp = hero.ActorData.MP,
            most = hero.ActorData.AttrData.MaxMP;
        m_imgMp.Fill = Ui.Ratio(mp, most);
        m_textMp.Set($"{mp}/{most}");
        var moves = Battle.Has(ModeTraits.FoundMoves) ? Found(hero) : hero.CreateData.m_playerParam?.m_zhaoShiList;
        m_leftSkill.RefreshState(moves?[0]?.m_skillID ?? 0, mp);
        m_rightSkill.RefreshState(moves?[1]?.m_skillID ?? 0, mp);
        // force that nothing spends is no news
        m_goMpNode.Need<Group>().Alpha = m_leftSkill.HasMove || m_rightSkill.HasMove ? 1 : BattleSkillItem.Idle;
    }

    /// <summary>What lies about in such places is held until it is used.</summary>
    static BattleCore.ZhaoShiEntry[]? Found(ActorEntity hero) =>
        (
            hero.Context.logic?.GetBattleLogicData().GetRecord(hero.CreateData.m_playerParam!.roleId) as BattleCore.GatherRecord
        )?.CurEquipZhaoShi;

    void UpdateBuffShow()
    {
        var shown = Battle
            .GetMainPlayerEntity()
            ?.BuffMgr?.GetBuffList()
            .Where(buff => buff is { BuffID: not 0 } && BuffConfigMgr.Instance.GetBuffConfig(buff.BuffID)?.buffConfig.IsShowBuffIcon == 1);
        m_buffs.Fill(shown, (item, buff) =>
        {
            var row = BuffConfigMgr.Instance.GetBuffConfig(buff.BuffID)!.buffConfig;
            item.m_imgBuffIcon.Set(row.BuffIcon);
            item.m_imgBuffIconQua.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)row.BuffIconQuality));
            item.m_textTier.SetOrHide(buff.BuffStackNum > 1 ? buff.BuffStackNum.ToString() : null);
        });
    }

    // ---- other forms
    void RefreshBianShenInfo()
    {
        m_bianShen.Show(Battle.Has(ModeTraits.Forms) && Game.IsOpen(FuncType.FUNC_TYPE_BIANSHEN));
        m_bianShen.RefreshUI();
    }

    /// <summary>Another form needs no mana. That of a mate changes nothing here.</summary>
    void OnBianShenStart(uint bianShenType, uint actorId)
    {
        if (!ActorHelper.IsCtrlActor(actorId))
            return;
        m_goMpNode.Show(false);
        m_bianShen.BianShenStart(bianShenType);
    }

    void OnBianShenEnd()
    {
        m_goMpNode.Show(HasMana);
        m_bianShen.BianShenEnd();
        m_bianShen.RefreshUI();
    }

    // ---- buttons
    static bool IsDead => Battle.GetMainPlayerEntity() is { IsDied: true };

    void OnClickPauseBtn()
    {
        if (!IsDead)
            GameEvent.Get<IBattleUI>().ShowPauseUI(Battle.CurChapterType);
    }

    public override bool Back()
    {
        if (m_btnPause.Node.Active)
            OnClickPauseBtn();
        else if (m_btnBack.Node.Active)
            OnClickBackBtn();
        else if (m_guide.Root.Active)
            Ui.Confirm(UiCaptions.Translate("跳过教学？|Skip the lesson?"), m_guide.Skip);
        else
            return false;
        return true;
    }

    void OnClickBackBtn()
    {
        if (!IsDead)
            Ui.Confirm(PauseUI.Loss ?? UiCaptions.Translate("离开战斗？|Leave the battle?"), () => Battle.StopBattle(true));
    }
}
