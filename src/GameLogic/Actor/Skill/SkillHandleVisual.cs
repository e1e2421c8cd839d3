using SkillEffectPosMode = BattleCore.SkillEffectPosMode;
using SkillElemEffect = BattleCore.SkillElemEffect;
using SkillElemLineEffect = BattleCore.SkillElemLineEffect;
using SkillElemSound = BattleCore.SkillElemSound;

namespace GameLogic;

/// <summary>One element of a running skill. It starts once and stops once.</summary>
public abstract class SkillHandleVisual(uint handleGID)
{
    enum SkillHandleVisualStatus
    {
        ELEM_STATUS_INIT,
        ELEM_STATUS_RUN,
        ELEM_STATUS_STOP,
    }

    SkillHandleVisualStatus m_status;
    uint m_skillId;

    public uint HandleGID => handleGID;
    protected GameActor CasterActor { get; private set; } = null!;
    protected bool IsMasked => SkillEffectHandleComm.MaskEffect(m_skillId, CasterActor.GetActorType() == ActorType.eMonster);

    protected abstract void OnStart();

    protected virtual void OnStop() { }

    public void Init(GameActor caster, uint skillId) => (CasterActor, m_skillId) = (caster, skillId);

    public void Start()
    {
        if (m_status != SkillHandleVisualStatus.ELEM_STATUS_INIT)
            return;
        m_status = SkillHandleVisualStatus.ELEM_STATUS_RUN;
        OnStart();
    }

    public void Stop()
    {
        bool running = m_status == SkillHandleVisualStatus.ELEM_STATUS_RUN;
        m_status = SkillHandleVisualStatus.ELEM_STATUS_STOP;
        if (running)
            OnStop();
    }
}

public sealed class SkillEffectHandleVisual(uint handleGID, SkillElemEffect elemData) : SkillHandleVisual(handleGID)
{
    readonly SkillEffectHandleComm m_comm = new(elemData, 0);
    ulong m_effect;

    protected override void OnStart()
    {
        if (IsMasked)
            return;
        var mode = elemData.m_position.m_posMode;
        switch (mode)
        {
            case SkillEffectPosMode.SKILL_EFFECT_CASTER_POS:
                m_effect = m_comm.CreateCasterWorldEffect(CasterActor);
                break;
            case SkillEffectPosMode.SKILL_EFFECT_FOLLOW_CASTER:
                m_effect = m_comm.CreateCasterFollowEffect(CasterActor);
                break;
            case SkillEffectPosMode.SKILL_EFFECT_CASTER_CENTER_POS:
                m_effect = m_comm.CreateCasterCenterEffect(CasterActor);
                break;
            case SkillEffectPosMode.SKILL_EFFECT_MAP_CENTER_POS:
                m_effect = m_comm.CreateMapCenterEffect(CasterActor);
                break;
            case SkillEffectPosMode.SKILL_EFFECT_TRANSLATE_POS:
                m_effect = m_comm.CreateTranslatePosEffect(CasterActor);
                break;
            default:
                DLogger.Warning("invalid pos mode: {0}", (int)mode);
                break;
        }
    }

    protected override void OnStop() => EffectSys.Instance.End(ref m_effect);
}

public sealed class SkillLineEffectHandleVisual(uint handleGID, SkillElemLineEffect elemData) : SkillHandleVisual(handleGID)
{
    ulong m_lineEffectId;

    protected override void OnStart()
    {
        if (IsMasked)
            return;
        var info = elemData.m_effectInfo;
        int mask = elemData.m_checkRaycast ? ActorLayer.GetSceneColliderLayerMask(elemData.m_raycastMask) : 0;
        m_lineEffectId = EffectSys.Instance.CreateLineRenderEffect(
            info.m_prefabPath,
            new EffectPos().Init(CasterActor, elemData.m_dummyParam),
            Calc.FromEuler(new(0, elemData.m_rotateDegree.AsFloat(), 0)),
            info.m_scale.AsFloat(),
            info.m_lifeTime.AsFloat(),
            info.m_delayDestroyTime.AsFloat(),
            true,
            mask,
            elemData.m_maxCheckReflectCount,
            elemData.m_maxDistance.AsFloat(),
            new(EffectNumLimitType.SkillEffect)
        );
    }

    protected override void OnStop() => EffectSys.Instance.End(ref m_lineEffectId);
}

/// <summary>Sounds play to their end.</summary>
public sealed class SkillSoundHandleVisual(uint handleGID, SkillElemSound elemData) : SkillHandleVisual(handleGID)
{
    protected override void OnStart() =>
        AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, elemData.m_audioConfig.m_soundResId, maker: CasterActor.GoModel);
}
