namespace BattleCore;

/// <summary>A buff's damage, healing or mana over time, which arrives like any hit; or its one change to the actor's protections.</summary>
public sealed partial class BuffDot
{
    private readonly Action m_dot;
    private readonly DamageInfo m_damageInfo = new() { sourceType = DamageSourceType.SourceBuffer };
    private readonly SkillImpactData m_impactData = new();
    private readonly SkillImpactSource m_source = new();
    private BigNumber m_dotVal;
    private bool m_isHaveDefend;
    private FTimer? m_dotTimer;
    private ActorEntity? m_caster;
    private ActorEntity? m_target;
    private bool m_fromRandomSkill;
    private BufferItem m_buff = null!;
    private bool m_removeAfterDot;
    private SkillAttrDamageType m_skillAttrDamageType;

    /// <summary>Stays when a pooled buff is used again.</summary>
    public int DotTimes;

    public BuffDot() => m_dot = Dot;

    public BattleContext? Context => m_target?.Context;

    public void Init(
        BufferItem buff,
        ActorEntity target,
        ActorEntity? caster,
        int buffId,
        SkillAttrDamageData damageConfig,
        BuffDotTickConfig tickConfig,
        bool fromRandomSkill,
        FP promoteVal
    )
    {
        m_buff = buff;
        m_caster = caster;
        m_target = target;
        m_source.m_buffId = buffId;
        m_fromRandomSkill = fromRandomSkill;
        if (!RefreshAttr(damageConfig, tickConfig, promoteVal))
            return;

        if (m_impactData.m_ImpactType == SkillImpactType.ADD_MP)
        {
            m_damageInfo.addMP = (int)m_dotVal;
        }
        else
        {
            m_damageInfo.magicType = damageConfig.MagicType;
            if (damageConfig.MagicType != 0 && m_caster != null)
                m_dotVal *= target.Context.damageHelper.GetMagicRatio(m_caster.ActorData.AttrData, damageConfig.MagicType);
            m_damageInfo.damage = m_dotVal;
        }
        if (tickConfig.TickWhenAdd != 0)
        {
            Dot();
            DotTimes = 1;
        }
        m_dotTimer = target.Context.timerMgr.CreateLoopTimer("BuffDot", tickConfig.TickTime, m_dot);
    }

    public void Dot()
    {
        ActorEntity target = m_target!;
        if (m_fromRandomSkill || (m_caster != null && m_caster.IsDied))
            return;
        if (!ActorEntityHelper.IsDied(target))
        {
            DotTimes++;
            if (m_skillAttrDamageType is SkillAttrDamageType.ATTR_TYPE_MAX_HP_NO_DEFEND or SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG)
                m_damageInfo.damage = m_dotVal;
            if (m_isHaveDefend && m_impactData.m_ImpactType != SkillImpactType.ADD_MP)
            {
                long damage = m_dotVal;
                target.Context.damageHelper.CalcBuffDamage(target, m_impactData.m_ImpactType, ref damage);
                m_damageInfo.damage = damage;
            }
            if (target.BuffMgr.m_muteDamage && m_damageInfo.damage > 0)
                return;
            if (m_impactData.m_ImpactType == SkillImpactType.ADD_MP)
                m_damageInfo.addMP = (int)m_dotVal;
            SendImpact(target);
        }
        if (m_removeAfterDot)
            m_buff.MarkToFree();
    }

    /// <summary>Pays at once what a heal by share of hit points had still to give when the battle ends.</summary>
    public void CalcBattleEndBuffAttr()
    {
        ActorEntity? target = m_target;
        if (m_fromRandomSkill || target == null || target.IsDied)
            return;
        BuffAttrConfig level = m_buff.m_attrConfig;
        int times = (int)((FP)((int)level.DurTime - DotTimes) / level.DotTickConfig.TickTime);
        if (times < 1)
            return;
        StopTimer();

        long total = 0;
        if (m_isHaveDefend && m_impactData.m_ImpactType == SkillImpactType.ADD_HP)
        {
            ActorAttrData attr = target.ActorData.AttrData;
            BigNumber heal = m_dotVal;
            if (attr.RecoveryHpPercent > FP.Zero)
                heal += heal * (FP)(int)attr.RecoveryHpPercent;
            heal += (BigNumber)attr.RecoveryHpVal;
            total = -times * Math.Min((long)heal, (long)attr.MaxHP - target.ActorData.HP);
        }
        m_damageInfo.damage = total;
        if (!target.BuffMgr.m_muteDamage && total <= 0)
            SendImpact(target);
    }

    public void Destroy()
    {
        StopTimer();
        m_fromRandomSkill = false;
    }

    private void SendImpact(ActorEntity target) =>
        ActorEntityEventHelper.SendSkillImpacted(target, m_caster == null ? null : m_caster, m_damageInfo, m_impactData, m_source);

    private void StopTimer()
    {
        if (m_dotTimer != null)
            m_buff.Context.timerMgr.DestroyTimer(ref m_dotTimer);
    }
}
