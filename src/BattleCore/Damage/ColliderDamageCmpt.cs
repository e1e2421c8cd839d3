/*
 * Turns a touch reported by the base class into a damage calculation, with the touching actor as
 * source and the owner as target, and sends the result as an impact. The three records are reused
 * for each hit and hold only the latest.
 */
namespace BattleCore;

/// <summary>Hurts a player whom a monster touches.</summary>
public class ColliderDamageCmpt : ColliderBaseCmpt
{
    private readonly HitInfo m_hitInfo = new();
    private readonly DamageInfo m_dmgInfo = new();
    private readonly SkillImpactData m_impactData = new();

    public override void _OnAwake()
    {
        // Set once, as these values are the same for each touch.
        m_impactData.m_damageType = SkillHitDamageType.BodyCollider;
        m_impactData.m_ImpactType = SkillImpactType.NORMAL_HIT;
    }

    public override void OnColliderByActor(ActorEntity collider)
    {
        var row = collider.ConfigData.m_colliderDamageAttr;
        if (row == null)
            return;
        m_hitInfo.Set(0, collider, OwnActor, SkillHitDamageType.BodyCollider);
        Context.damageHelper.CalWeaponDamage(m_hitInfo, m_dmgInfo, FP.One, row, FP.One);
        // Misses and results of zero send no impact.
        if (m_dmgInfo.damage > 0)
            ActorEntityEventHelper.SendSkillImpacted(OwnActor, collider, m_dmgInfo, m_impactData, null);
    }
}
