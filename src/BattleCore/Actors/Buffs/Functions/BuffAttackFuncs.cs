/*
 * Changes what the owner's attacks do. Three of the functions hand a callback to the owner's
 * BuffMgr in OnCreate and take the same one back in OnDestroy; the callbacks judge the target and
 * return extra damage, a critical chance or a verdict of death, leaving target and record as they
 * are. The last function works once, at creation, by writing a timed attribute for the whole
 * battle.
 */
namespace BattleCore;

/// <summary>More damage, by chance, to targets with few hit points.</summary>
public sealed class BuffTargetHpBelowAddAtkPercentFunc : BuffBaseFunc
{
    private FP m_hpPercent;
    private FP m_rate;
    private FP m_addAtkPercent;
    private BigNumber m_addAtkVal;

    public override void OnCreate()
    {
        m_hpPercent = Share(0);
        m_rate = Share(1);
        m_addAtkPercent = Share(2);
        m_addAtkVal = Param(3);
        m_owner.BuffMgr.AddDamageAdjustFunc(ProcessDamage);
    }

    public override void OnDestroy() => m_owner.BuffMgr.RemoveDamageAdjustFunc(ProcessDamage);

    private BigNumber ProcessDamage(ActorEntity target)
    {
        // The random number is drawn only for a target at or below the limit; swapping the two
        // tests would change the sequence of draws for the rest of the battle.
        if (target.ActorData.HpPercent > m_hpPercent || Context.random.Next(FP.Zero, FP.One) >= m_rate)
            return 0;
        // With a Damage of 1000, a share of 0.2 and 50 on top this gives 250.
        return m_owner.ActorData.AttrData.Damage * m_addAtkPercent + m_addAtkVal;
    }
}

/// <summary>Certain critical hits on targets with few hit points.</summary>
public sealed class BuffTargetHpBelowAddCriptFunc : BuffBaseFunc
{
    private FP m_hpPercent;

    public override void OnCreate()
    {
        m_hpPercent = Share(0);
        m_owner.BuffMgr.AddCritAdjustFunc(ProcessCript);
    }

    public override void OnDestroy() => m_owner.BuffMgr.RemoveCritAdjustFunc(ProcessCript);

    private FP ProcessCript(ActorEntity target) => target.ActorData.HpPercent <= m_hpPercent ? FP.One : FP.Zero;
}

/// <summary>Kills who would be left with less than a share of all his hit points.</summary>
public sealed class BuffCauseDeathFunc : BuffBaseFunc
{
    private FP m_causeDeathRatio;

    /// <summary>Despite its name it stops every kill.</summary>
    private bool m_notKillBoss;

    public override void OnCreate()
    {
        m_causeDeathRatio = (FP)(long)Param(0) * FP.EN2;
        m_notKillBoss = Param(1) == 0;
        m_owner.BuffMgr.AddProcessCauseDeathFunc(ProcessCauseDeath);
    }

    public override void OnDestroy() => m_owner.BuffMgr.RemoveProcessCauseDeathFunc(ProcessCauseDeath);

    /// <summary>
    /// Works out what the hit would leave and compares it with the limit. Hit points come in bars:
    /// HP is what the current bar holds, and HpCount includes that bar.
    /// </summary>
    private bool ProcessCauseDeath(ActorEntity target, DamageInfo record)
    {
        if (m_notKillBoss || target.IsWorldBoss() || target.IsLeagueBoss())
            return false;
        BigNumber count = Math.Max(target.ActorData.HpCount, 1);
        int maxCount = Math.Max(target.ActorData.AttrData.MaxHpCount, 1);
        BigNumber hp = target.ActorData.HP;
        BigNumber maxHp = target.ActorData.AttrData.MaxHP;
        if (hp < 1)
            return true;

        // The bar in which the limit lies: with 10 bars and a ratio of 0.25 the limit is 2.5 bars,
        // so it is the third.
        BigNumber limitCount = (int)(maxCount * m_causeDeathRatio) + 1;
        int damage = (int)record.damage;
        if (hp > record.damage)
        {
            hp -= damage;
        }
        else
        {
            // Bars used up by the hit. With 30 left in a bar of 100, a damage of 250 takes (250 -
            // 30) / 100 + 1 = 3 bars and leaves 30 + 300 - 250 = 80 in the next. A maxHp of 0
            // counts as losing them all.
            long lost = maxHp == 0 ? long.MaxValue : (record.damage - (long)hp) / (long)maxHp + 1;
            if (lost > count)
            {
                count = 0;
                hp = 0;
            }
            else
            {
                hp = hp + lost * maxHp - damage;
                count -= lost;
            }
        }
        // Fewer bars than the limit's are surely below it and more are surely above; only in the
        // same bar do the exact hit points decide.
        if (count != limitCount)
            return count < limitCount;
        // With 10 bars of 100 and a ratio of 0.25, three bars with 40 in the current one make 240
        // against 250 and kill; with 60 they make 260 and do not.
        return hp + maxHp * (count - 1) <= maxHp * m_causeDeathRatio * (FP)maxCount;
    }
}

/// <summary>Slows bullets in the whole battle.</summary>
public sealed class BuffDecMonsterBulletFunc : BuffBaseFunc
{
    public override void OnCreate()
    {
        FP durTime = m_buffItem.m_attrConfig.DurTime;
        // The attribute ends by its own duration, as nothing here takes it back; a buff without
        // one is therefore refused.
        if (durTime <= FP.Zero)
        {
            BLogger.EditorFatal("invalid dec monster buff config");
            return;
        }
        FP slower = Share(0);
        Context.globalAttr.AddAttrData(BattleContextAttrType.ContextAttrBulletSpeed, slower, durTime);
        BLogger.Info("BuffID[{0}] add global dec bullet speed: {1}, durTime:{2}", m_buffItem.BuffID, slower, durTime);
    }
}
