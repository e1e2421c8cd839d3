namespace GameLogic;

/// <summary>The boss: health in layers, what was just lost, and its toughness.</summary>
public sealed partial class BattleMainUI
{
    const float TrailSpeed = 4;
    const uint LowHealthEffect = 118;

    readonly Dictionary<uint, (int Type, float Left)> m_actorChangeParam = [];
    const float EntranceSeconds = 2.2f,
        EntranceFade = 0.35f,
        BesideBar = -274,
        AboveFace = 82,
        BelowFace = -66;

    uint m_showActorID;
    float m_entrance,
        m_toughness = 1;
    bool m_isNamed;
    bool m_showBossHp,
        m_isSecondHalf;
    ActorEntity? m_boss;
    (int, long) m_drawn;

    void RegisterBossEvents()
    {
        On(IBattleLogic_Event.ShowBossHpBar, ShowBossOrHeroLvNode);
        On(IActorLogicEvent_Event.OnActorDamage, (actor, _) => ShowBossHpBar(actor));
        On(IBattleUI_Event.OnBossSuperArmorChg, m_goSuperArmorTip.Show);
        On(IBattleUI_Event.OnBossToughnessChanged, OnBossToughnessChanged);
        On(IBattleLogic_Event.OnKillAny, () =>
        {
            if (Battle.GetLevelMgr().IsBossLevel())
                ShowBossOrHeroLvNode(false);
        });
    }

    void ShowBossOrHeroLvNode(bool isShowBossHpBar) => ShowBossOrHeroLvNode(isShowBossHpBar, false);

    void ShowBossOrHeroLvNode(bool isShowBossHpBar, bool isNeedShowBossAnim)
    {
        if (isNeedShowBossAnim && isShowBossHpBar && !m_showBossHp)
        {
            UiMotion.Rise(m_goBossHpNode);
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBossEnters);
        }
        if (Battle.IsYiJieShouChao && m_showBossHp != isShowBossHpBar)
            AudioSys.GameMgr.PlayWantedBgm(isShowBossHpBar ? SysMusicID.BeastTideBoss : PlayBgm());
        m_showBossHp = isShowBossHpBar;
        m_goBossHpNode.Show(isShowBossHpBar);
        // the clock beside his bar, not on his face
        m_goTime.MoveTo(isShowBossHpBar ? BesideBar : 0, isShowBossHpBar ? AboveFace : 0);
        m_realm.m_goWaveNode.MoveTo(0, isShowBossHpBar ? BelowFace : 0);
        m_goEntrance.Show(false);
        m_goHeroLvNode.Show(!isShowBossHpBar && Battle.Has(ModeTraits.HeroLevel) && !Battle.IsHellLevel);
        if (!isShowBossHpBar)
            return;
        (m_showActorID, m_imgBossHp.Fill, m_imgBossHpChg.Fill) = (0, 1, 1);
        (m_isNamed, m_boss, m_entrance) = (false, null, isNeedShowBossAnim ? EntranceSeconds : 0);
        m_textBossName.Set("");
        HasToughness(false);
        m_goSuperArmorTip.Show(false);
        SetEffect(m_tfBossHpBarEffect, 0u);
    }

    /// <summary>Its element then stands in place of the face.</summary>
    void HasToughness(bool shown)
    {
        m_imgToughnessBg.Show(shown);
        m_imgToughnessIcon.Show(shown);
        m_goFace.Show(!shown);
    }

    void ShowBossHpBar(GameActor actor)
    {
        if (!actor.IsBoss() && !actor.IsWorldBoss() && !actor.IsMHZBBoss())
            return;
        // with two bosses the first one's end leaves the bar to the other
        if (!m_showBossHp && !actor.BindEntity.IsDied)
            ShowBossOrHeroLvNode(true);
        DrawHealth(actor.BindEntity.ActorData);
        bool nearlyEmpty =
            actor.BindEntity.ActorData.HpCount <= 1
            && m_imgBossHp.Fill <= ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.HellBossHpMinLimitToShowHpBarEffect);
        if (Battle.IsHellLevel)
            SetEffect(m_tfBossHpBarEffect, nearlyEmpty ? LowHealthEffect : 0);
        if (m_showActorID != actor.ActorID)
        {
            m_showActorID = actor.ActorID;
            Name(actor.BindEntity);
            HasToughness(m_actorChangeParam.TryGetValue(m_showActorID, out var known));
            if (m_imgToughnessBg.Node.Active)
                ShowToughness(known.Type, known.Left);
        }
        if (actor.BindEntity.IsDied && !AnotherBossLives(actor))
            ShowBossOrHeroLvNode(false);
    }

    void DrawHealth(BattleCore.ActorData data)
    {
        m_drawn = (data.HpCount, data.HP);
        int most = data.AttrData.MaxHpCount,
            left = data.HpCount;
        m_imgBossHp.Set(UICommonCfg.GetBosssHpImgSpriteName(most - left));
        if (left > 1)
            m_imgBossHpNext.Set(UICommonCfg.GetBosssHpImgSpriteName(most - left + 1));
        if (!m_isSecondHalf && most > 1 && left > 0 && left <= most / 2)
        {
            m_isSecondHalf = true;
            AudioSys.GameMgr.PlayWantedBgm(SysMusicID.BossSecondForm);
            AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundBossChanges);
        }
        m_imgBossHpNext.Show(left > 1);
        m_textBossHpCount.SetOrHide(left > 1 ? $"x{left - 1}" : null);
        m_imgBossHp.Fill = Ui.Ratio(data.HP, (long)data.AttrData.MaxHP);
    }

    static BossShowConfig? ShowOf(ActorEntity boss) =>
        ModelConfigMgr.Instance.GetBossShowConfig(MonsterCfgMgr.Instance.GetMonsterCfg(boss.CreateData.m_monsterID)?.ModelID ?? 0);

    /// <summary>Whoever has a window of his own goes by the name that it gives him, whoever he looks like.</summary>
    static string NameOf(ActorEntity boss) =>
        Battle.CurChapterType switch
        {
            ChapterType.CHAPTER_TYPE_WORLD_BOSS => WorldBossCfgMgr.Instance.GetBossCfg(Battle.CurWorldBossID)?.BossName,
            ChapterType.CHAPTER_TYPE_LEAGUE_BOSS when LeagueDataMgr.Instance.Boss is { } trial => LeagueConfigMgr
                .Instance.GetBossConfig((uint)trial.BossID)
                ?.BossName,
            _ => null,
        }
        ?? ShowOf(boss)?.Name
        ?? "";

    void Name(ActorEntity boss)
    {
        (m_isNamed, m_boss) = (true, boss);
        m_textBossName.Set(NameOf(boss));
        if (ActorManager.Instance.GetActorByEntity(boss) is { } actor)
            Portray(actor);
    }

    /// <summary>So large that his head fills the frame.</summary>
    void Portray(GameActor boss)
    {
        const float tall = 100,
            frame = 46,
            depth = 300;
        float height = Math.Max(1, boss.Display.GetHpBarHeight());
        m_face.UpdateMonsterModel(boss.Display.DisplayInfo.BodyModelConfig?.ModelID ?? 0);
        m_face.ChangeScale(tall / height);
        m_face.ChangeLocalPos(new(0, frame - tall, depth));
    }

    /// <summary>His name crosses the field as soon as he stands there.</summary>
    void UpdateEntrance()
    {
        if (!m_isNamed && BattleCoreUtil.CurrBattle?.Context.actorMgr.GetAllActors() is { } actors)
            foreach (var actor in actors)
                if (!m_isNamed && actor.IsBoss() && !actor.IsDied)
                {
                    Name(actor);
                    if (m_entrance <= 0 || ShowOf(actor) is not { } show)
                        continue;
                    m_textEntrance.Set(NameOf(actor));
                    m_textSaying.Set(show.Saying);
                    m_goEntrance.Show(true);
                }
        if (!m_goEntrance.Active)
            return;
        m_entrance -= GameTime.deltaTime;
        m_goEntrance.Show(m_entrance > 0);
        m_goEntrance.Need<Group>().Alpha = Math.Clamp(Math.Min(m_entrance, EntranceSeconds - m_entrance) / EntranceFade, 0, 1);
    }

    static bool AnotherBossLives(GameActor dead) =>
        BattleCoreUtil
            .CurrBattle?.Context.actorMgr.GetAllActors()
            .Exists(actor => actor.IsBoss() && !actor.IsDied && actor.ActorID != dead.ActorID) == true;

    void OnBossToughnessChanged(uint actorId, int cfgTotal, int damage, int type)
    {
        if (!m_goBossHpNode.Active)
            return;
        float left = Ui.Ratio(cfgTotal - damage, cfgTotal);
        m_actorChangeParam[actorId] = (type, left);
        if (m_showActorID == 0 || m_showActorID == actorId)
            ShowToughness(type, left);
    }

    void ShowToughness(int type, float left)
    {
        if (ToughnessConfigMgr.Instance.GetToughnessCfgByType(type) is not { } row)
            return;
        if (row.UISetting?.HPSlider is [{ Length: > 0 } sprite, ..])
            m_imgToughness.Set(sprite);
        if (row.UISetting?.ElemIcon is { Length: > 0 } icon)
            m_imgToughnessIcon.Set(icon);
        HasToughness(true);
        m_toughness = left;
        if (left < 1)
            m_imgToughness.Fill = left;
    }

    void UpdateBossBar()
    {
        if (!m_showBossHp)
            return;
        UpdateEntrance();
        // others hit it, too
        if (Battle.IsWorldBoss && m_boss is { IsDied: false, ActorData: var health } && m_drawn != (health.HpCount, health.HP))
            DrawHealth(health);
        float step = Math.Min(1, GameTime.deltaTime * TrailSpeed);
        m_imgBossHpChg.Fill += (m_imgBossHp.Fill - m_imgBossHpChg.Fill) * step;
        // broken, it fills up again before one's eyes
        if (m_toughness > m_imgToughness.Fill)
            m_imgToughness.Fill += (m_toughness - m_imgToughness.Fill) * step;
        m_imgToughnessChg.Fill += (m_imgToughness.Fill - m_imgToughnessChg.Fill) * step;
    }
}
