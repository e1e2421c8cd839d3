namespace GameLogic;

/// <summary>Health over the head, with what was just lost, shield, segments and toughness.</summary>
public sealed class HpBar : ActorCmpt
{
    internal const string OfEnemies = "EnemyHpBar";
    const float TrailSpeed = 4;
    const int MostToughnessKinds = 4;

    HeadView? m_view;
    Image? m_imgChg,
        m_imgHp,
        m_imgShield,
        m_imgNextHp,
        m_toughnessSlider;
    Text? m_textHp;
    Node? m_toughnessBg;
    ActorEntity m_entity = null!;
    bool m_isInvisible,
        m_isSummonPet,
        m_visible = true,
        m_showsNumber,
        m_hasFigure;
    long m_shownHp = -1,
        m_summonTime;
    float m_summonFightTime,
        m_summonCanShowTime;
    int m_shownSegment = int.MinValue;

    /// <summary>Neither death nor invisibility hides it.</summary>
    public bool m_alwaysVisible;

    protected override void OnAttach()
    {
        m_entity = OwnActor.BindEntity;
        m_isSummonPet = m_entity.ActorType == ActorEntityType.eSummonPet;
        bool isMate = m_entity is PlayerEntity && !ActorHelper.IsSelfRoleId(m_entity.CreateData.m_playerParam?.roleId ?? 0);
        string template = m_entity switch
        {
            PlayerEntity => isMate ? "TeamPlayerHpBar" : "PlayerHpBar",
            _ => m_isSummonPet ? "SummonHpBar" : OfEnemies,
        };
        if ((m_view = HeadView.Create(template, "HpBarRoot", false)) is not { } view)
            return;
        m_imgChg = view.Part<Image>("m_imgChg");
        m_imgHp = view.Part<Image>("m_imgHp");
        m_imgShield = view.Part<Image>("m_imgShield");
        m_imgNextHp = view.Part<Image>("m_imgNextHp");
        m_textHp = view.Part<Text>("m_textHp");
        m_toughnessBg = view.Part("m_imgToughnessBg");
        m_toughnessSlider = view.Part<Image>("m_imgToughnessSlider");
        m_showsNumber = !isMate && !m_isSummonPet;
        // on the totem line the number alone tells how many bumps are left
        if (BattleSys.Instance.IsPengPengTuTeng && view.Part<Text>("m_textPPTTHp") is { } bumps)
        {
            m_imgHp?.Node.Parent?.Show(false);
            m_textHp?.Show(false);
            (m_textHp, m_showsNumber) = (bumps, true);
        }
        m_textHp?.Show(m_showsNumber);
        m_toughnessBg?.Show(false);
        m_imgNextHp?.Show(false);
        m_imgShield?.Show(false);
        ShowMark(view.Part<Image>("m_imgSpec"));
        if (view.Part<Text>("m_textName") is { } name)
        {
            name.Show(isMate);
            if (isMate)
                name.Set(ActorName);
        }
        AddEntityEventListener(EntityVisualEvent.ACTOR_STATE_CHANGE, _ =>
        {
            if (m_entity.IsDied)
                RefreshVisible();
        });
        AddEventListener<bool>(ActorEventType.BuffImpactInvsible, invisible =>
        {
            m_isInvisible = invisible;
            RefreshVisible();
        });
        if (m_entity.ActorType == ActorEntityType.eMonster)
            AddEntityEventListener(EntityVisualEvent.LEVEL_TOUGHNESS_CHANGED, OnMonsterToughnessChanged);
        RequestLoopLateUpdate();
    }

    /// <summary>On the mountain watch some are worth more than the rest of their wave.</summary>
    void ShowMark(Image? mark)
    {
        const int Common = 1;
        if (
            mark == null
            || m_entity.Context.start.m_guardBlitzParam is not { } watch
            || m_entity.CreateData.m_monsterParam is not { } monster
        )
            return;
        var row = GuardBlitzConfigMgr.Instance.GetGuardBlitzMonsterCfg((uint)monster.m_wave, watch.Difficult) is { } wave
            ? GuardBlitzConfigMgr.Instance.GetGuardBlitzMonsterLibraryCfg(wave.MonsterLibraryID, (uint)monster.m_monsterID)
            : null;
        bool isSpecial = row != null && row.MonsterType != Common;
        mark.Show(isSpecial);
        if (isSpecial)
            mark.Set(row!.MonsterIcon);
    }

    protected override void OnBegin()
    {
        if (m_view == null)
            return;
        m_view.Show(false);
        m_view.Go.LocalScale = new(m_entity.transform.Scale.x.AsFloat());
        if (m_imgChg != null)
            m_imgChg.Fill = Ratio(out _, out _);
        InitToughness();
        UpdateHp();
    }

    protected override void OnDetach() => m_view?.Destroy();

    /// <summary>A summoned pet shows how long it stays.</summary>
    public void UpdateSummon(uint canShowTime, uint fightTime) =>
        (m_summonCanShowTime, m_summonFightTime, m_summonTime) = (canShowTime, fightTime, TimeUtil.GetServerSeconds());

    float Ratio(out long hp, out long max)
    {
        (hp, max) = (m_entity.ActorData.HP, (long)m_entity.ActorData.AttrData.MaxHP);
        return Ui.Ratio(hp, max);
    }

    protected override void OnLateTick() => UpdateHp();

    void UpdateHp()
    {
        if (m_view is not { Alive: true } view || !m_visible)
            return;
        if (!m_hasFigure)
        {
            if (OwnActor.Display.GetModelGo(ModelType.MainModelType) == null)
                return;
            m_hasFigure = true;
            view.Show(true);
        }
        // totems are of all sizes
        view.Follow(OwnActor, BattleSys.Instance.IsPengPengTuTeng ? m_entity.transform.Scale.x.AsFloat() : 1);
        float ratio = Ratio(out long hp, out long max);
        if (m_isSummonPet)
        {
            if (BattleCoreSys.Instance.IsCurrBattleFinish)
                return;
            ratio = m_summonFightTime <= 0 ? 0 : (m_summonCanShowTime - (TimeUtil.GetServerSeconds() - m_summonTime)) / m_summonFightTime;
        }
        long shield = (long)m_entity.ActorData.Shield + m_entity.ActorData.ShieldNew;
        if (m_imgShield != null)
        {
            m_imgShield.Node.Active = shield > 0;
            if (shield > 0)
                (m_imgShield.Fill, ratio) = (Ui.Ratio(hp + shield, max + shield), Ui.Ratio(hp, max + shield));
        }
        if (m_imgHp != null)
            m_imgHp.Fill = ratio;
        if (m_imgChg != null)
            m_imgChg.Fill =
                m_entity is PlayerEntity || m_isSummonPet
                    ? ratio
                    : m_imgChg.Fill + (ratio - m_imgChg.Fill) * Math.Min(1, GameTime.deltaTime * TrailSpeed);
        if (OwnActor.GetActorType() == ActorType.eMonster)
            ShowSegments();
        if (!m_showsNumber || hp == m_shownHp)
            return;
        m_shownHp = hp;
        m_textHp?.Set(hp);
    }

    /// <summary>Each segment of the health has its own colour, the next one lies below.</summary>
    void ShowSegments()
    {
        int count = m_entity.ActorData.AttrData.MaxHpCount,
            left = m_entity.ActorData.HpCount;
        if (m_shownSegment == left || count <= 1)
            return;
        m_shownSegment = left;
        m_imgHp?.Set(UICommonCfg.GetHpBarImgSpriteName(count - left));
        m_imgNextHp?.Set(UICommonCfg.GetHpBarImgSpriteName(count - left + 1));
        m_imgNextHp?.Show(left > 1);
    }

    void RefreshVisible()
    {
        if (m_alwaysVisible || m_view == null)
            return;
        bool visible = !m_entity.IsDied && !m_isInvisible;
        if (visible == m_visible)
            return;
        m_visible = visible;
        m_view.Show(visible);
    }

    // ---- toughness
    void InitToughness()
    {
        if (
            m_entity is not MonsterEntity
            || MonsterCfgMgr.Instance.GetMonsterCfg(m_entity.CreateData.m_monsterID)?.ToughnessCfg
                is not { ID: > 0 and <= MostToughnessKinds } own
        )
            return;
        if (ToughnessConfigMgr.Instance.GetToughnessCfgById(own.ID) is not { } row)
            return;
        m_toughnessBg?.Show(true);
        ShowToughness(row, 1);
    }

    void OnMonsterToughnessChanged(int eventId)
    {
        if (
            EventParam<ToughnessChangeParam>(eventId) is { } change
            && ToughnessConfigMgr.Instance.GetToughnessCfgByType(change.m_toughnessType) is { } row
        )
            ShowToughness(row, Ui.Ratio(change.m_totalCfgDamage - change.m_toughnessDamage, change.m_totalCfgDamage));
    }

    void ShowToughness(ToughnessConfig row, float left)
    {
        if (m_toughnessSlider == null)
            return;
        if (row.UISetting?.HPSlider is [_, { Length: > 0 } sprite, ..])
            m_toughnessSlider.Set(sprite);
        m_toughnessSlider.Show(left > 0);
        m_toughnessSlider.Fill = left;
    }
}
