/*
 * Adds a configured buff when a skill trigger fires. On a shot the object type chooses who
 * receives it: the caster, the struck targets, the caster's owner, or caster and owner. Wall hits,
 * self triggers and finished translations go to the caster, even a dead one. Every path ends in
 * AddBuff, which works out the buff id and stack count and passes them to the damage helper.
 */
namespace BattleCore;

public class SkillRepeatBuffHandle(SkillElemBuff elemData) : SkillTemplateRepeatHandle<SkillElemBuff>(elemData)
{
    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        var owner = caster.GetOwnerEntity();
        switch (m_elemData.m_objectType)
        {
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER:
                AddBuff(caster, caster);
                break;
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_TARGET:
                for (int i = 0; i < shootData.m_listTarget.Count; i++)
                    AddBuff(shootData.m_listTarget[i].m_target, caster);
                break;
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER_OWNER:
                AddBuff(owner, caster);
                break;
            case SkillBufferObjetType.SKILL_BUFF_OBJECT_CASTER_AND_OWNER:
                AddBuff(caster, caster);
                // The owner can be the caster itself, which must not get the buff twice.
                if (owner != caster)
                    AddBuff(owner, caster);
                break;
        }
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData) => AddBuff(caster, caster, true);

    public override void OnSelfTrigger(ActorEntity caster) => AddBuff(caster, caster, true);

    public override void OnTranslateFinish(ActorEntity caster, int transId) => OnSelfTrigger(caster);

    private void AddBuff(ActorEntity? target, ActorEntity caster, bool evenDead = false)
    {
        if (!evenDead && ActorEntityHelper.IsDied(target))
            return;
        int buffId = SkillBuffHandle.GetBuffId(m_elemData.m_buffIdSourceType, m_elemData.m_buffId, m_elemData.m_buffIndex, m_skillId);
        // Passes 0 if the element allows repeated stacking or there is no play data; otherwise the
        // play data's stack count goes along.
        int stacks = m_elemData.m_canRepeatAddStack ? 0 : m_ownPlayData?.m_stackCount ?? 0;
        m_context.damageHelper.AddBuff(target, caster, buffId, m_skillId, stacks);
    }
}
