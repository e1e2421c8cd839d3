/*
 * Fires light chains when a skill triggers: one for each struck target that passes CanTrigger, or
 * one without a target for wall hits and self triggers. Each route goes through Fire, which hands
 * over to SkillLightChainHandle.
 */
namespace BattleCore;

public class SkillRepeatLightChainHandle(SkillElemLightChain elemData) : SkillTemplateRepeatHandle<SkillElemLightChain>(elemData)
{
    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        return CheckOwnShootId(m_elemData.m_impactData.m_shootId, false);
    }

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        for (int i = 0; i < shootData.m_listTarget.Count; i++)
            if (CanTrigger(shootData.m_listTarget[i]))
                Fire(caster, shootData.m_listTarget[i].m_target);
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData) => Fire(caster, null);

    public override void OnSelfTrigger(ActorEntity caster)
    {
        // Without a struck target only the caster can be the start, so other places fire nothing.
        if (m_elemData.m_chainData.m_position.m_type == SkillElemPositionType.FromCaster)
            Fire(caster, null);
    }

    public override void OnTranslateFinish(ActorEntity caster, int transId) => OnSelfTrigger(caster);

    private void Fire(ActorEntity caster, ActorEntity? target)
    {
        // This one check covers a null caster for each handler.
        if (caster == null)
            return;
        SkillLightChainHandle.CreateBullet(m_context, m_skillId, m_elemData, m_damageAttr, caster, target, TSVector.zero, target);
    }
}
