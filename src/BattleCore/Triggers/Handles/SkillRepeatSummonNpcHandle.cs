/*
 * Summons NPCs when a skill triggers, choosing a position and direction for each event and leaving
 * the delayed summoning to SkillSummonNpcHandle.
 */
namespace BattleCore;

public class SkillRepeatSummonNpcHandle(SkillElemSummonNpc elemData) : SkillTemplateRepeatHandle<SkillElemSummonNpc>(elemData)
{
    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        // Shots with another shoot id are ignored; otherwise each struck target brings one summon.
        if (m_elemData.m_shootID != shootData.m_shootId)
            return;
        for (int i = 0; i < shootData.m_listTarget.Count; i++)
        {
            var struck = shootData.m_listTarget[i].m_target;
            if (struck == null)
                continue;
            // The place decides only the position: the struck actor is passed on even when the
            // summon appears at the caster.
            var position = m_elemData.m_position.m_type == SkillElemPositionType.FromCaster ? caster.Position : struck.Position;
            SkillSummonNpcHandle.DelaySummonNpc(m_context, position, TSVector.forward, m_elemData, struck);
        }
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData)
    {
        // Places other than the hit point fall back to the caster's position, while the direction
        // stays that of the incoming hit.
        var position = m_elemData.m_position.m_type == SkillElemPositionType.FromHitPoint ? triggerData.hitPos : caster.Position;
        SkillSummonNpcHandle.DelaySummonNpc(m_context, position, triggerData.hitInDir, m_elemData, caster);
    }

    public override void OnSelfTrigger(ActorEntity caster) =>
        SkillSummonNpcHandle.DelaySummonNpc(m_context, caster.Position, TSVector.forward, m_elemData, caster);
}
