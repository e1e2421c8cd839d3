/*
 * Passes each trigger, whether a shot, a wall hit, a self trigger or a finished translation, to
 * one shared SkillClearComm with the caster, ignoring targets and hit data.
 */
namespace BattleCore;

public class SkillRepeatClearHandle(SkillElemClear elemData) : SkillTemplateRepeatHandle<SkillElemClear>(elemData)
{
    private readonly SkillClearComm m_comm = new(elemData);

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData) => m_comm.Trigger(caster);

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData) => m_comm.Trigger(caster);

    public override void OnSelfTrigger(ActorEntity caster) => m_comm.Trigger(caster);

    public override void OnTranslateFinish(ActorEntity caster, int transId) => OnSelfTrigger(caster);
}
