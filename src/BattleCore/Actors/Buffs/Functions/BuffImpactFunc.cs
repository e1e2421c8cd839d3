namespace BattleCore;

/// <summary>Has a part in every impact on the buff's owner, before the hit points go or afterwards.</summary>
public abstract class BuffImpactFunc(ActorEntityEventType eventId) : BuffBaseFunc
{
    public override void OnCreate() =>
        m_owner.Event.AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(eventId, OnImpact, this);

    public override void OnDestroy() =>
        m_owner.Event.RemoveEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(eventId, OnImpact);

    protected abstract void OnImpact(ActorEntity? caster, DamageInfo record, SkillImpactData impactData, SkillImpactSource? source);
}
