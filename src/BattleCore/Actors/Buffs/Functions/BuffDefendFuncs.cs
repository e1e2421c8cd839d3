/*
 * Steps in on the owner's ProcessDamage event, which BuffImpactFunc registers. The shield and the
 * no-death function lower record.damage in place and note the blocked amount in m_runtimeOption,
 * so each listener sees the damage as the earlier ones left it. The third leaves the record alone
 * and answers a dodged bullet with an impact of its own on the caster.
 */
namespace BattleCore;

/// <summary>Lets the actor's shields take the damage, the newer one first.</summary>
public sealed class BuffShieldDamageFunc() : BuffImpactFunc(ActorEntityEventType.ProcessDamage)
{
    protected override void OnImpact(ActorEntity? caster, DamageInfo record, SkillImpactData impactData, SkillImpactSource? source)
    {
        ActorData data = m_owner.ActorData;
        int shield = data.Shield;
        int shieldNew = data.ShieldNew;
        // Damage below 1 must not go further: a negative amount would make Absorb enlarge the
        // shield.
        if ((shield < 1 && shieldNew < 1) || ActorEntityHelper.IsDied(m_owner) || record.damage < 1 || IgnoresShield(record))
            return;

        long damage = record.damage;
        long left = damage;
        // With 30 in ShieldNew, 50 in Shield and a damage of 100, the first takes 30 and the
        // second 50; 20 go through and m_hitShield grows by 80.
        data.ShieldNew = Absorb(shieldNew, ref left);
        if (left > 0)
            data.Shield = Absorb(shield, ref left);
        record.damage = left;
        record.m_runtimeOption.m_hitShield += damage - left;
    }

    private static bool IgnoresShield(DamageInfo record) =>
        (SkillAttrDamageType)record.skillAttrDamageType
            is SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD
                or SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD_AND_DEFEND
                or SkillAttrDamageType.ATTR_TYPE_SHIELD_NEW_RECOVER;

    private static int Absorb(int shield, ref long damage)
    {
        // Damage equal to the shield takes the lower path and leaves both at 0. The cast loses
        // nothing, as the damage is smaller than an int here.
        if (damage < shield)
        {
            shield -= (int)damage;
            damage = 0;
            return shield;
        }
        damage -= shield;
        return 0;
    }
}

/// <summary>Leaves the actor one hit point as often as he may.</summary>
public sealed class BuffKeepNoDeathFunc() : BuffImpactFunc(ActorEntityEventType.ProcessDamage)
{
    protected override void OnImpact(ActorEntity? caster, DamageInfo record, SkillImpactData impactData, SkillImpactSource? source)
    {
        ActorData data = m_owner.ActorData;
        // Only a hit that would take the last hit point uses up a charge; damage one below HP
        // passes unchanged.
        if (data.NoDeathCount + data.NoDeathCountNew < 1 || ActorEntityHelper.IsDied(m_owner) || data.HP < 1 || record.damage < data.HP)
            return;

        // Has to be noted before the damage is overwritten. With 100 hit points and a damage of
        // 250, 151 are blocked and 99 go through.
        record.m_runtimeOption.m_noDeathBlock += record.damage - (data.HP - 1);
        record.damage = data.HP - 1;
        // Charges of NoDeathCountNew go first, and only they bring the extra buff and the visual
        // event.
        if (data.NoDeathCountNew >= 1)
        {
            data.NoDeathCountNew--;
            m_owner.BuffMgr.AddBuff(data.NeedLearnBuffID, caster, false, 0);
            Context.logic?.SendVisualEvent(
                EntityVisualEvent.LEVEL_SACRED_BEAST_REALM_TRIGGER,
                new SacredBeastRealmParam { Type = 3 },
                false,
                true
            );
        }
        else
        {
            data.NoDeathCount--;
        }
        if (Context.IsMiJingBattle)
            Context.logic?.RecordMiJingNoDeathUseCount(1);
        m_buffItem.TriggerEffect();
        BLogger.Info(
            "no death block: {0}, left count:{1}, left NoDeathCountNew count:{2}",
            record.m_runtimeOption.m_noDeathBlock,
            data.NoDeathCount,
            data.NoDeathCountNew
        );
    }
}

/// <summary>Strikes back, after each cool-down once, when a bullet is dodged.</summary>
public sealed class BuffMissAntiJuryFunc() : BuffImpactFunc(ActorEntityEventType.ProcessDamage)
{
    /// <summary>
    /// This and the next two objects are reused for every strike back; only the damage is written
    /// anew.
    /// </summary>
    private readonly DamageInfo m_damageInfo = new() { sourceType = DamageSourceType.SourceBullet };
    private readonly SkillImpactData m_impactData = new() { m_ImpactType = SkillImpactType.HIT_NO_IMPACT };
    private readonly SkillImpactSource m_source = new();
    private FP m_atkRatio;
    private FP m_atkAdd;
    private FP m_coolTime;
    /// <summary>
    /// Starts at 0, so the first strike also waits until the battle time has reached the cool-down.
    /// </summary>
    private FP m_lastTriggerTime;

    public override void OnCreate()
    {
        m_atkRatio = Share(0);
        m_atkAdd = (FP)(long)Param(1);
        m_coolTime = Seconds(2);
        m_source.m_buffId = m_buffItem.BuffID;
        base.OnCreate();
    }

    protected override void OnImpact(ActorEntity? caster, DamageInfo record, SkillImpactData impactData, SkillImpactSource? source)
    {
        // The cool-down is over at its exact end: after a strike at 10 with a cool-down of 5, a
        // dodge at 15 strikes again.
        if (
            !record.isMiss
            || record.sourceType != DamageSourceType.SourceBullet
            || ActorEntityHelper.IsDied(m_owner)
            || ActorEntityHelper.IsDied(caster)
            || m_lastTriggerTime + m_coolTime > Context.time
        )
            return;
        // Set before the impact is sent, so that whatever the strike sets off finds the cool-down
        // already running.
        m_lastTriggerTime = Context.time;
        long damage = m_owner.ActorData.AttrData.Damage * m_atkRatio + (BigNumber)m_atkAdd;
        Context.damageHelper.CalcBuffDamage(caster, SkillImpactType.HIT_NO_IMPACT, ref damage);
        m_damageInfo.damage = damage;
        // The roles are turned round: the one who shot is hit, and the owner is the source.
        ActorEntityEventHelper.SendSkillImpacted(caster, m_owner, m_damageInfo, m_impactData, m_source);
    }
}
