using SkillEffectPosMode = BattleCore.SkillEffectPosMode;
using SkillSoundPosType = BattleCore.SkillSoundPosType;

namespace GameLogic;

/// <summary>Elements that skills leave on an actor and that answer whatever happens to it.</summary>
public sealed class SkillRepeatVisualMgr
{
    readonly Dictionary<uint, SkillRepeatHandleVisual> m_listHandle = [];
    readonly GameActor m_ownActor;

    public SkillRepeatVisualMgr(GameActor ownActor, BattleCore.SkillRepeatVisualInterface inter)
    {
        m_ownActor = ownActor;
        inter.OnCreateEffectHandle = (id, skill, elem) => m_listHandle[id] = new SkillRepeatEffectHandleVisual(skill, elem);
        inter.OnCreateSoundHandle = (id, _, elem) => m_listHandle[id] = new SkillRepeatSoundHandleVisual(elem);
        inter.OnCreateHideObjHandle = (id, _, elem) => m_listHandle[id] = new SkillRepeatHideObjHandleVisual(elem.m_hideInfo);
        inter.OnDestroyHandle = (id, skill) =>
        {
            FindHandle(id, skill)?.OnDispose();
            m_listHandle.Remove(id);
        };
        inter.OnSelfDestroy = () => DLogger.Assert(m_listHandle.Count == 0);
        inter.OnShootTarget = (id, skill, shoot) =>
        {
            if (ActorManager.Instance.GetActorByEntity(shoot.m_target) is { } target)
                FindHandle(id, skill)?.OnShootTarget(m_ownActor, target);
        };
        inter.OnHitScene = (id, skill, hit) =>
            FindHandle(id, skill)?.OnHitScene(m_ownActor, BattleCoreUtil.TsToVec(hit.hitPos), BattleCoreUtil.TsToVec(hit.hitNormal));
        inter.OnTranslateStart = (id, skill) => FindHandle(id, skill)?.OnTranslateStart(m_ownActor);
        inter.OnTranslateFinish = (id, skill) => FindHandle(id, skill)?.OnTranslateFinish(m_ownActor);
        inter.OnSelfTrigger = (id, skill) => FindHandle(id, skill)?.OnSelfTrigger(m_ownActor);
        inter.OnRuleRandomEventTrigger = (id, skill) => FindHandle(id, skill)?.OnRuleRandomEventTrigger(m_ownActor);
    }

    SkillRepeatHandleVisual? FindHandle(uint handleGID, uint skillId)
    {
        if (m_listHandle.TryGetValue(handleGID, out var handle))
            return handle;
        DLogger.EditorFatal("find repeat visual handle failed:{0}, SkillID[{1}]", handleGID, skillId);
        return null;
    }
}

public abstract class SkillRepeatHandleVisual
{
    public virtual void OnDispose() { }

    public virtual void OnShootTarget(GameActor caster, GameActor target) { }

    public virtual void OnHitScene(GameActor caster, Vector3 hitPos, Vector3 hitNormal) { }

    public virtual void OnTranslateStart(GameActor caster) { }

    public virtual void OnTranslateFinish(GameActor caster) { }

    public virtual void OnSelfTrigger(GameActor caster) { }

    public virtual void OnRuleRandomEventTrigger(GameActor caster) { }
}

/// <summary>These effects end by their own time.</summary>
public sealed class SkillRepeatEffectHandleVisual(uint skillId, BattleCore.SkillElemEffect elemData) : SkillRepeatHandleVisual
{
    const float UsualLife = 5;

    readonly SkillEffectHandleComm m_comm = new(elemData, UsualLife);

    SkillEffectPosMode Mode => elemData.m_position.m_posMode;

    bool HideSkillEffect(GameActor caster) =>
        SkillEffectHandleComm.MaskEffect(skillId, caster != null && caster.GetActorType() == ActorType.eMonster);

    public override void OnShootTarget(GameActor caster, GameActor target)
    {
        if (Mode is SkillEffectPosMode.SKILL_EFFECT_FOLLOW_TARGET or SkillEffectPosMode.SKILL_EFFECT_TARGET_POS && !HideSkillEffect(caster))
            m_comm.CreateTargetEffect(caster, target, Mode == SkillEffectPosMode.SKILL_EFFECT_FOLLOW_TARGET);
    }

    public override void OnHitScene(GameActor caster, Vector3 hitPos, Vector3 hitNormal)
    {
        if (Mode == SkillEffectPosMode.SKILL_EFFECT_HIT_POS && !HideSkillEffect(caster))
            m_comm.CreateHitEffect(caster, hitPos, hitNormal);
    }

    public override void OnTranslateStart(GameActor caster) => OnSelfTrigger(caster);

    public override void OnTranslateFinish(GameActor caster) => OnSelfTrigger(caster);

    public override void OnRuleRandomEventTrigger(GameActor caster) => OnSelfTrigger(caster);

    public override void OnSelfTrigger(GameActor caster)
    {
        if (HideSkillEffect(caster))
            return;
        if (Mode == SkillEffectPosMode.SKILL_EFFECT_CASTER_POS)
            m_comm.CreateCasterWorldEffect(caster);
        else if (Mode == SkillEffectPosMode.SKILL_EFFECT_CASTER_CENTER_POS)
            m_comm.CreateCasterCenterEffect(caster);
        else if (Mode == SkillEffectPosMode.SKILL_EFFECT_MAP_CENTER_POS)
            m_comm.CreateMapCenterEffect(caster);
        else if (Mode == SkillEffectPosMode.SKILL_EFFECT_TRANSLATE_POS)
            m_comm.CreateTranslatePosEffect(caster);
    }
}

/// <summary>Hides the caster's treasures while they are on their way.</summary>
public sealed class SkillRepeatHideObjHandleVisual(BattleCore.SkillHideInfo hideInfo) : SkillRepeatHandleVisual
{
    const float ShortestHide = 0.001f;

    GameTimer? m_gameTimer;
    GameActor? m_caster;

    public override void OnShootTarget(GameActor caster, GameActor target)
    {
        float seconds = hideInfo.m_durationTime.AsFloat();
        if (seconds < ShortestHide)
            return;
        m_caster = caster;
        SetVisible(false);
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        m_gameTimer = GameTimerMgr.Instance.CreateOnceTimer(nameof(SkillRepeatHideObjHandleVisual), seconds, RecoveryVisible);
    }

    void SetVisible(bool visible)
    {
        m_caster!.Display.SetModelVisibleByType(visible, ModelType.FaBaoModelTypeLeft);
        m_caster.Display.SetModelVisibleByType(visible, ModelType.FaBaoModelTypeRight);
    }

    void RecoveryVisible()
    {
        if (m_caster != null)
            SetVisible(true);
        m_caster = null;
    }

    public override void OnDispose()
    {
        GameTimerMgr.Instance.DestroyTimer(m_gameTimer);
        RecoveryVisible();
    }
}

public sealed class SkillRepeatSoundHandleVisual(BattleCore.SkillElemSound elemData) : SkillRepeatHandleVisual
{
    void PlaySound(Vector3 at) => AudioSys.GameMgr.PlayWorldSoundEffect(GameAudioMixType.Skill, elemData.m_audioConfig.m_soundResId, at);

    public override void OnHitScene(GameActor caster, Vector3 hitPos, Vector3 hitNormal) => PlaySound(hitPos);

    public override void OnShootTarget(GameActor caster, GameActor target)
    {
        if ((elemData.m_audioConfig.m_posType == SkillSoundPosType.SoundTarget ? target : caster) is { } source)
            PlaySound(source.Position);
    }

    public override void OnSelfTrigger(GameActor caster)
    {
        if (caster != null)
            PlaySound(caster.Position);
    }

    public override void OnTranslateFinish(GameActor caster) => OnSelfTrigger(caster);
}
