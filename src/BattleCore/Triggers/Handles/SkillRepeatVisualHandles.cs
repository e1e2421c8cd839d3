namespace BattleCore;

/// <summary>An armed element that only the presentation plays.</summary>
public abstract class SkillRepeatVisualProxyHandle<TElemType>(TElemType elemData) : SkillTemplateRepeatHandle<TElemType>(elemData)
    where TElemType : SkillElemData
{
    protected SkillRepeatVisualInterface Visual => m_repeatMgr.VisualInter;

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        if (Visual.OnShootTarget == null)
            return;
        for (int i = 0; i < shootData.m_listTarget.Count; i++)
            if (CanTrigger(shootData.m_listTarget[i]))
                HostCall.Guard(
                    "[Exception]SkillRepeatVisualInterface.OnShootTarget. skillId:{0}.",
                    m_skillId,
                    Visual.OnShootTarget,
                    m_handleGID,
                    m_skillId,
                    shootData.m_listTarget[i]
                );
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData) =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnHitScene. skillId:{0}.",
            m_skillId,
            Visual.OnHitScene,
            m_handleGID,
            m_skillId,
            triggerData
        );

    public override void OnTranslateStart(ActorEntity caster, int transId) =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnTranslateStart. skillId:{0}.",
            m_skillId,
            Visual.OnTranslateStart,
            m_handleGID,
            m_skillId
        );

    public override void OnTranslateFinish(ActorEntity caster, int transId) =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnTranslateFinish. skillId:{0}.",
            m_skillId,
            Visual.OnTranslateFinish,
            m_handleGID,
            m_skillId
        );

    public override void OnSelfTrigger(ActorEntity caster) =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnSelfTrigger. skillId:{0}.",
            m_skillId,
            Visual.OnSelfTrigger,
            m_handleGID,
            m_skillId
        );

    public override void OnRuleRandomEventTrigger(ActorEntity caster) =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnRuleRandomEventTrigger. skillId:{0}.",
            m_skillId,
            Visual.OnRuleRandomEventTrigger,
            m_handleGID,
            m_skillId
        );

    public override void OnDestroy() =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnDestroyHandle. skillId:{0}.",
            m_skillId,
            Visual.OnDestroyHandle,
            m_handleGID,
            m_skillId
        );
}

public class SkillRepeatEffectHandle(SkillElemEffect elemData) : SkillRepeatVisualProxyHandle<SkillElemEffect>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnCreateEffectHandle. skillId:{0}.",
            m_skillId,
            Visual.OnCreateEffectHandle,
            m_handleGID,
            m_skillId,
            m_elemData
        );
}

public class SkillRepeatHideObjHandle(SkillElemHideObj elemData) : SkillRepeatVisualProxyHandle<SkillElemHideObj>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnCreateHideObjHandle. skillId:{0}.",
            m_skillId,
            Visual.OnCreateHideObjHandle,
            m_handleGID,
            m_skillId,
            m_elemData
        );
}

public class SkillRepeatSoundHandle(SkillElemSound elemData) : SkillRepeatVisualProxyHandle<SkillElemSound>(elemData)
{
    public override void OnInit() =>
        HostCall.Guard(
            "[Exception]SkillRepeatVisualInterface.OnCreateSoundHandle. skillId:{0}.",
            m_skillId,
            Visual.OnCreateSoundHandle,
            m_handleGID,
            m_skillId,
            m_elemData
        );
}
