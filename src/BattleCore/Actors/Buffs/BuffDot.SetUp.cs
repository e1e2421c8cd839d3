namespace BattleCore;

// How much a tick is worth, kind by kind. Recorded battles hold every product as it stands here.
public sealed partial class BuffDot
{
    private static readonly ActorAttrData s_noAttr = new();

    private ActorAttrData CasterAttr => m_caster == null ? s_noAttr : m_caster.ActorData.AttrData;

    /// <summary>True when there is something to tick.</summary>
    public bool RefreshAttr(SkillAttrDamageData damageConfig, BuffDotTickConfig tickConfig, FP promoteVal)
    {
        m_impactData.m_ImpactType = SkillImpactType.IMPACT_NONE;
        m_dotVal = 0;
        m_skillAttrDamageType = SkillAttrDamageType.ATTR_TYPE_NONE;
        m_removeAfterDot = tickConfig.RemoveAfterDot == 1;
        m_damageInfo.Reset();

        var kind = (SkillAttrDamageType)damageConfig.AttrType;
        m_isHaveDefend =
            kind
                is SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON
                    or SkillAttrDamageType.ATTR_TYPE_HP_AS_ATK
                    or SkillAttrDamageType.ATTR_TYPE_HP_RATIO
                    or SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_DEFEND;

        ActorAttrData targetAttr = m_target!.ActorData.AttrData;
        BigNumber flat = (BigNumber)(damageConfig.Param2 + promoteVal);
        switch (kind)
        {
            case SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON:
            case SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND:
            case SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD:
            case SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD_AND_DEFEND:
                return Hit(m_caster == null ? flat : targetAttr.Damage * damageConfig.Param1 + flat);
            case SkillAttrDamageType.ATTR_TYPE_DMG_RATIO:
                return Hit(targetAttr.MaxHP * damageConfig.Param1 + flat);
            case SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND_BY_CASTER:
                return Hit(CasterAttr.Damage * damageConfig.Param1 + flat);
            case SkillAttrDamageType.ATTR_TYPE_HP_AS_ATK:
                return Heal(CasterAttr.Damage * damageConfig.Param1 + flat);
            case SkillAttrDamageType.ATTR_TYPE_HP_RATIO:
                return Heal(targetAttr.MaxHP * damageConfig.Param1 + flat);
            case SkillAttrDamageType.ATTR_TYPE_HP_RATIO_NO_ATTR_IMPACT:
                return Heal(-BigNumber.Min(targetAttr.MaxHP * damageConfig.Param1 + flat, targetAttr.MaxHP - m_target.ActorData.HP));
            case SkillAttrDamageType.ATTR_TYPE_MP_RATIO:
                m_impactData.m_ImpactType = SkillImpactType.ADD_MP;
                m_dotVal = (int)((FP)targetAttr.MaxMP * damageConfig.Param1 + damageConfig.Param2);
                return true;
            case SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_DEFEND:
            case SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_ATK:
            case SkillAttrDamageType.ATTR_TYPE_DMG_CONVERT_TO_FIVE_DMG:
                return SetFiveElement(kind, damageConfig, promoteVal);
            case SkillAttrDamageType.ATTR_TYPE_MAX_HP_NO_DEFEND:
                return SetMaxHpDamage(damageConfig, flat);
            case SkillAttrDamageType.ATTR_TYPE_SHIELD_NEW_RECOVER:
                return SetShieldRecover(damageConfig);
            case SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG:
                return SetFourElement(damageConfig);
            default:
                if (!m_fromRandomSkill)
                    ChangeProtection(kind, damageConfig);
                return false;
        }
    }

    private bool Hit(BigNumber val)
    {
        m_impactData.m_ImpactType = SkillImpactType.HIT_NO_IMPACT;
        m_dotVal = val;
        return true;
    }

    private bool Heal(BigNumber val)
    {
        m_impactData.m_ImpactType = SkillImpactType.ADD_HP;
        m_dotVal = val;
        return true;
    }

    private void ChangeProtection(SkillAttrDamageType kind, SkillAttrDamageData config)
    {
        ActorData data = m_target!.ActorData;
        switch (kind)
        {
            case SkillAttrDamageType.ATTR_RELIVE_CNT:
                data.AutoReliveCnt = (int)config.Param1;
                if (config.Param2 != FP.Zero && config.Param2 > data.ReliveHpPercent)
                    data.ReliveHpPercent = config.Param2;
                break;
            case SkillAttrDamageType.ATTR_NODEATH_COUNT:
                data.NoDeathCount = (int)config.Param1;
                break;
            case SkillAttrDamageType.ATTR_SHIELD:
                data.Shield = (int)(data.AttrData.MaxHP * config.Param1);
                break;
            case SkillAttrDamageType.ATTR_SHIELD_NEW:
                data.ShieldNew += (int)((FP)IntAttr(data.AttrData, (int)config.Param1) * config.Param2 + config.Param3);
                break;
            case SkillAttrDamageType.ATTR_NODEATH_COUNT_NEW:
                data.NoDeathCountNew = (int)config.Param1;
                data.NeedLearnBuffID = (int)config.Param2;
                break;
            case SkillAttrDamageType.ATTR_LEARN_BUFF:
                LearnBuff((int)config.Param1);
                LearnBuff((int)config.Param2);
                LearnBuff((int)config.Param3);
                return;
            default:
                return;
        }
        data.MarkBaseImpactDirty();
    }

    private static int IntAttr(ActorAttrData attr, int type)
    {
        FP value = FP.Zero;
        BigNumber bigVal = 0;
        return attr.GetAttrValue((ActorAttrDataType)type, ref value, ref bigVal) ? (int)bigVal : (int)value;
    }

    private void LearnBuff(int buffId)
    {
        if (buffId > 0)
            m_target!.BuffMgr.AddBuff(buffId, m_caster, false, 0);
    }

    private bool SetFiveElement(SkillAttrDamageType kind, SkillAttrDamageData config, FP promoteVal)
    {
        int element = (int)config.Param3;
        FP def = FiveDefence(m_target!.ActorData.AttrData, element);
        FP atk = FiveAttack(CasterAttr, element);
        FP flat = element == (int)ActorAttrDataType.FiveEleDef ? config.Param2 * 5 : config.Param2;
        m_damageInfo.isHaveFiveEleDamage = true;
        if (kind == SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_DEFEND)
        {
            m_damageInfo.fiveEleDamage = SkillDamageHelper.GetFiveEleMiniDamage((BigNumber)atk, (int)(flat - def));
            return Hit(CasterAttr.Damage * config.Param1 + (BigNumber)(flat - def + promoteVal));
        }

        BigNumber check =
            kind == SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_ATK
                ? (BigNumber)(atk * config.Param1 + flat - def)
                : CasterAttr.Damage * config.Param1 + (BigNumber)flat - (BigNumber)def;
        m_dotVal = SkillDamageHelper.GetFiveEleMiniDamage((BigNumber)atk, check);
        m_damageInfo.fiveEleDamage = m_dotVal;
        return true;
    }

    private static FP FiveDefence(ActorAttrData attr, int element) =>
        (ActorAttrDataType)element switch
        {
            ActorAttrDataType.MetalDef => attr.MetalDef,
            ActorAttrDataType.WoodDef => attr.WoodDef,
            ActorAttrDataType.WaterDef => attr.WaterDef,
            ActorAttrDataType.FireDef => attr.FireDef,
            ActorAttrDataType.EarthDef => attr.EarthDef,
            ActorAttrDataType.FiveEleDef => attr.MetalDef + attr.WoodDef + attr.WaterDef + attr.FireDef + attr.EarthDef,
            _ => FP.Zero,
        };

    private static FP FiveAttack(ActorAttrData attr, int element) =>
        (ActorAttrDataType)element switch
        {
            ActorAttrDataType.MetalDef => attr.MetalAtk,
            ActorAttrDataType.WoodDef => attr.WoodAtk,
            ActorAttrDataType.WaterDef => attr.WaterAtk,
            ActorAttrDataType.FireDef => attr.FireAtk,
            ActorAttrDataType.EarthDef => attr.EarthAtk,
            ActorAttrDataType.FiveEleDef => attr.MetalAtk + attr.WoodAtk + attr.WaterAtk + attr.FireAtk + attr.EarthAtk,
            _ => FP.Zero,
        };

    private bool SetMaxHpDamage(SkillAttrDamageData config, BigNumber flat)
    {
        ActorAttrData attr = m_target!.ActorData.AttrData;
        BigNumber val = attr.MaxHP * config.Param1 * (FP)attr.MaxHpCount + flat;
        BigNumber limit = config.Param3 != FP.Zero ? CasterAttr.Damage * config.Param3 : int.MaxValue;
        m_skillAttrDamageType = SkillAttrDamageType.ATTR_TYPE_MAX_HP_NO_DEFEND;
        bool isCapped = val < 0 || (config.Param3 != FP.Zero && val > limit);
        return Hit(isCapped ? limit : val);
    }

    private bool SetShieldRecover(SkillAttrDamageData config)
    {
        ActorData data = m_target!.ActorData;
        BigNumber taken = data.AttrData.MaxHP * config.Param1 * (FP)Math.Max(data.HpCount, 1) + (int)config.Param2;
        if (data.HP <= 1)
            taken = 0;
        else if (data.HP <= taken)
            taken = data.HP - 1;
        BigNumber gain = taken * config.Param3;
        data.ShieldNew += (int)gain;
        m_dotVal = taken;
        m_damageInfo.skillAttrDamageType = (int)SkillAttrDamageType.ATTR_TYPE_SHIELD_NEW_RECOVER;
        m_impactData.m_ImpactType = SkillImpactType.HIT_NO_IMPACT;
        return gain > 0;
    }

    private bool SetFourElement(SkillAttrDamageData config)
    {
        ActorAttrData a = CasterAttr;
        ActorAttrData t = m_target!.ActorData.AttrData;
        // Chaos takes its chance for its multiplier too.
        (FP atk, FP def, FP addRatio, FP critRatio, FP critMulti, int slot) = (ActorAttrDataType)(int)config.Param3 switch
        {
            ActorAttrDataType.SkyAtk => (a.SkyAtk, t.SkyDef, a.SkyAddRatio, a.SkyCritAtkRatio, a.SkyCritAtkMulti, 0),
            ActorAttrDataType.TerraAtk => (a.TerraAtk, t.TerraDef, a.TerraAddRatio, a.GroundCritAtkRatio, a.GroundCritAtkMulti, 1),
            ActorAttrDataType.OceanAtk => (a.OceanAtk, t.OceanDef, a.OceanAddRatio, a.OceanCritAtkRatio, a.OceanCritAtkMulti, 2),
            ActorAttrDataType.ChaosAtk => (a.ChaosAtk, t.ChaosDef, a.ChaosAddRatio, a.ChaosCritAtkRatio, a.ChaosCritAtkRatio, 3),
            _ => (FP.Zero, FP.Zero, FP.One, FP.Zero, FP.Zero, 0),
        };
        // Draws even at chance 0.
        if (m_target.Context.damageHelper.TestRate(critRatio))
            atk *= FP.One + critMulti;
        int val = (int)(TSMath.Max(FP.Zero, atk * config.Param1 - def) * addRatio + config.Param2);
        m_damageInfo.isHaveElemDamage = true;
        m_damageInfo.isHaveElemDamageType[slot] = true;
        m_damageInfo.elemDamage[slot] = val;
        m_skillAttrDamageType = SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG;
        return Hit(val);
    }
}
