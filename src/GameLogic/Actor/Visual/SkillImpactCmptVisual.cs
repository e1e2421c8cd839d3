using SkillImpactType = BattleCore.SkillImpactType;

namespace GameLogic;

/// <summary>A hit as the player sees it: number, flash, sparks, sound, recoil, and in the end the fading.</summary>
public sealed class SkillImpactCmptVisual : ActorCmpt
{
    const float FlashTime = 0.2f,
        InvisibleTime = 0.2f,
        HitEffectTime = 2,
        NoFade = 0.0001f;

    ImpactShaderEffect m_shaderEffect = null!;
    BuffVisualHighLightData? m_buffRimEffect;
    Vector3 m_hitHighLightColor,
        m_wolrdDir;
    ModelEffectConfig? m_soulOutEffect;
    HitScaleCurve? m_hitCurve;
    float m_hitHighLightBias,
        m_fadeOutDurTime,
        m_hitScaleTime,
        m_hitStartTime,
        m_hitModelOriScale = 1,
        m_flashLeft,
        m_fadeLeft,
        m_fadeTotal;
    int m_targetAudioMatId,
        m_recoverySteps;
    bool m_enableRecovery = true,
        m_flashing,
        m_fading,
        m_fadeOut,
        m_squashing;

    ModelConfig? Body => OwnActor.Display.DisplayInfo.BodyModelConfig;

    protected override void OnAttach()
    {
        m_shaderEffect = new(OwnActor);
        if (Body is { } body)
        {
            (m_hitHighLightColor, m_hitHighLightBias) = (
                new(body.HitFlashColorR, body.HitFlashColorG, body.HitFlashColorB),
                -body.HitFlashBias
            );
            m_targetAudioMatId = body.HitSoundMatId;
        }
        AddEventListener(ActorEventType.AnimImpactEnd, OnImpactAnimEnd);
        AddEventListener<bool>(ActorEventType.BuffImpactInvsible, enter =>
        {
            if (!OwnActor.BindEntity.IsDied)
                ShowFade(InvisibleTime, enter);
        });
        AddEventListener<BuffVisualHighLightData?>(ActorEventType.BuffImpactRimEffect, OnBuffRimEffectChanged);
        AddEntityEventListener(EntityVisualEvent.ACTOR_BIND_SKILLIMPACT, id =>
        {
            if (EventParam<BattleCore.EntityBindSkillImpactParam>(id)?.visualInter is { } inter)
                inter.OnSkillImpact = ProcessEntityImpact;
        });
    }

    public void InitPlayer() => m_enableRecovery = false;

    public void InitMonster(MonsterCfg cfgData)
    {
        m_enableRecovery = cfgData.NoRecover == 0;
        if (Body is { } body)
        {
            m_fadeOutDurTime = body.DeathFadeOutDurTime;
            m_soulOutEffect = string.IsNullOrEmpty(body.DeathEffect?.Path) ? null : body.DeathEffect;
        }
        if (ModelConfigMgr.Instance.GetModelConfig(cfgData.ModelID) is not { HitScaleCurve.Length: > 0 } row)
            return;
        (m_hitScaleTime, m_hitModelOriScale) = (row.HitScaleCurveTime, cfgData.ModelScale);
        m_hitCurve = HitScaleCurveMgr.Instance.GerHitScaleCurveData(row.HitScaleCurve);
    }

    // ---- the hit
    internal void ProcessEntityImpact(
        uint casterActorID,
        DamageInfo damageInfo,
        SkillImpactData impactData,
        BattleCore.SkillImpactSource? source
    )
    {
        if (damageInfo.addMP > 0)
        {
            DamageTips.CreateDamageTips(OwnActor, damageInfo, casterActorID);
            return;
        }
        if (!BattleSys.Instance.Has(ModeTraits.NoDamageNumbers))
            DamageTips.CreateDamageTips(OwnActor, damageInfo, casterActorID);
        GameEvent.Get<IActorLogicEvent>().OnActorDamage(OwnActor, damageInfo);
        PlayImpactAudio(impactData.m_impactAudio);
        if (damageInfo.damage > 0 || damageInfo.isDead)
            OwnActor.GetCmpt<ActorWeightVisual>()?.OnBlow(BattleCoreUtil.TsToVec(damageInfo.impactDir), damageInfo.isDead);
        if (damageInfo.isDead || damageInfo.damage < 1)
        {
            m_squashing = false;
            return;
        }
        DisplayHitEffect();
        if (damageInfo.sourceType == BattleCore.DamageSourceType.SourceBullet && m_hitCurve != null)
        {
            m_wolrdDir = BattleCoreUtil.TsToVec(damageInfo.impactDir);
            m_squashing = true;
        }
        if (impactData.m_ImpactType != SkillImpactType.HIT_NO_IMPACT)
        {
            if (!m_flashing)
                StartFlash();
            if (
                m_enableRecovery
                && m_recoverySteps == 0
                && impactData.m_ImpactType is SkillImpactType.HIT_RECOVERY or SkillImpactType.HIT_BACKOFF or SkillImpactType.HIT_MOVE
            )
            {
                OwnActor.Animator.SetInteger(AnimatorParamDefine.ImpactId, 1);
                m_recoverySteps = 2;
            }
        }
        RequestLoopUpdate();
    }

    void PlayImpactAudio(BattleCore.SkillImpactAudioData audio)
    {
        int skillMat = audio.m_audioMatType switch
        {
            BattleCore.SkillImpactAudioMatType.AudioMatNone => 0,
            BattleCore.SkillImpactAudioMatType.AudioMatNormal => 1,
            BattleCore.SkillImpactAudioMatType.AudioMatShan => 2,
            BattleCore.SkillImpactAudioMatType.AudioMatFeiDao => 3,
            BattleCore.SkillImpactAudioMatType.AudioMatJian => 4,
            BattleCore.SkillImpactAudioMatType.AudioMatNu => 5,
            _ => audio.m_customAudioMatId,
        };
        if (m_targetAudioMatId > 0 && skillMat > 0)
            AudioSys.GameMgr.PlayWorldSoundEffect(
                GameAudioMixType.Skill,
                AudioConfigMgr.Instance.GetHitSoundId(skillMat, m_targetAudioMatId),
                OwnActor.Position
            );
    }

    void DisplayHitEffect()
    {
        if (
            Body is { HitEffect.Length: > 0 } body
            && EffectUtil.GetDummyPointTransform(OwnActor, DummyPoint.DM_ACTOR_S_BREAST) is { } breast
        )
            EffectSys.Instance.CreateWorldPosEffect(
                body.HitEffect,
                breast.Position,
                breast.Forward,
                1,
                HitEffectTime,
                0,
                0,
                new(EffectNumLimitType.HitEffect)
            );
    }

    void StartFlash()
    {
        (m_flashing, m_flashLeft) = (true, FlashTime);
        m_shaderEffect.HighLightColor = m_hitHighLightColor + (m_buffRimEffect?.m_color ?? default);
        m_shaderEffect.HighLightBias = m_buffRimEffect == null ? m_hitHighLightBias : Math.Min(m_hitHighLightBias, m_buffRimEffect.m_bias);
        m_shaderEffect.HighLightOn = true;
    }

    /// <summary>What stays when no flash runs: the light of a buff, or none.</summary>
    void ShowRim()
    {
        if (m_buffRimEffect != null)
            (m_shaderEffect.HighLightColor, m_shaderEffect.HighLightBias) = (m_buffRimEffect.m_color, m_buffRimEffect.m_bias);
        m_shaderEffect.HighLightOn = m_buffRimEffect != null;
    }

    void OnBuffRimEffectChanged(BuffVisualHighLightData? rim)
    {
        m_buffRimEffect = rim;
        if (rim != null || !m_flashing)
            ShowRim();
    }

    public void ShowFade(float durTime, bool invisible)
    {
        m_fading = true;
        m_fadeOut = invisible;
        m_fadeTotal = durTime;
        m_fadeLeft = durTime;
        RequestLoopUpdate();
    }

    void OnImpactAnimEnd()
    {
        OwnActor.Animator.SetInteger(AnimatorParamDefine.ImpactId, 0);
        if (!OwnActor.BindEntity.IsDied)
            return;
        if (m_soulOutEffect is { } soul)
            EffectSys.Instance.CreateWorldPosEffect(
                soul.Path,
                EffectUtil.GetDummyPointPosition(OwnActor, soul.Dummy),
                Vector3.UnitZ,
                soul.Scale,
                soul.DurTime
            );
        if (m_fadeOutDurTime > NoFade)
            ShowFade(m_fadeOutDurTime, true);
    }

    // ---- what goes on after it
    protected override void OnTick()
    {
        if (m_flashing && (m_flashLeft -= GameTime.deltaTime) < 0)
        {
            m_flashing = false;
            ShowRim();
        }
        if (m_fading)
            Fade();
        if (m_recoverySteps > 0 && --m_recoverySteps == 0)
            OwnActor.Animator.SetInteger(AnimatorParamDefine.ImpactId, 0);
        if (m_squashing)
            Squash();
        if (!m_flashing && !m_fading && m_recoverySteps == 0 && !m_squashing)
            StopLoopUpdate();
    }

    void Fade()
    {
        float ratio = m_fadeTotal <= 0 ? 0 : Math.Max(0, m_fadeLeft / m_fadeTotal);
        m_fadeLeft -= GameTime.deltaTime;
        m_fading = ratio > 0;
        if (m_fading || m_fadeOut)
            m_shaderEffect.SetAlpha(true, m_fadeOut ? ratio : 1 - ratio);
        else
            m_shaderEffect.SetAlpha(false, 1);
    }

    /// <summary>The figure gives way along the hit; further hits turn the squash but do not begin it anew.</summary>
    void Squash()
    {
        var go = OwnActor.GoModel;
        if (m_hitStartTime > m_hitScaleTime || m_hitCurve == null)
        {
            (m_squashing, m_hitStartTime) = (false, 0);
            go.LocalScale = new(m_hitModelOriScale);
            return;
        }
        float bend = m_hitCurve.At(m_hitScaleTime <= 0 ? 1 : m_hitStartTime / m_hitScaleTime);
        m_hitStartTime += GameTime.deltaTime;
        var way = go.DirToLocal(m_wolrdDir);
        go.LocalScale = new(m_hitModelOriScale + Math.Abs(way.X * bend), m_hitModelOriScale, m_hitModelOriScale + Math.Abs(way.Z * bend));
    }
}
