/*
 * Computes the damage of hits and buff ticks and writes it into records that the caller owns.
 * CalWeaponDamage clears the DamageInfo and picks a formula by the AttrType of the damage row.
 * Weapon formulas run through DoCalcWeaponDamage, with its chance tests, defence and element
 * parts; percentage and pure element formulas end in SetDamage. CalcBuffDamage and AddBuff stand
 * outside this path. Random numbers come from the battle context, so moving, adding or dropping a
 * test shifts the numbers that later tests get.
 */
namespace BattleCore;

/// <summary>
/// The battle's damage formulas. The order of the chance tests is part of every recorded battle: each draws once, also
/// for a chance of nothing.
/// </summary>
public class SkillDamageHelper(BattleContext context)
{
    /// <summary>
    /// Handed out for each missing row, so callers must not write to it.
    /// </summary>
    private static readonly SkillAttrDamageData s_noDamage = new();

    /// <summary>
    /// Working record that each weapon calculation fills anew; a calculation started before another
    /// has finished would overwrite its values.
    /// </summary>
    private readonly ActorAttrData m_sourceAttrData = new();
    private readonly HashSet<(uint skillId, int index)> m_reportedRows = [];

    public BattleContext Context => context;

    /// <summary>The damage row an impact names. A skill without that row does no damage and says so once.</summary>
    public SkillAttrDamageData RowOf(SkillAttrDamageData[] rows, int index, uint skillId)
    {
        // The cast turns a negative index into a huge number, so one comparison covers both ends:
        // -1 becomes 4294967295.
        if ((uint)index < (uint)rows.Length)
            return rows[index];
        // Add returns false for a pair already seen, which keeps the warning from repeating.
        if (m_reportedRows.Add((skillId, index)))
            BLogger.Warning("skill[{0}] has no damage row {1}", skillId, index);
        return s_noDamage;
    }

    public void CalWeaponDamage(HitInfo hitInfo, DamageInfo info, FP ratio, SkillAttrDamageData damageAttr, FP fiveEleDamageRatio)
    {
        // Must come first: the element parts are added to what the record holds. It also means
        // that a hit without source or target ends with zero damage.
        info.Reset();
        var source = hitInfo.sourceActor;
        var target = hitInfo.targetActor;
        if (source == null || target == null)
            return;

        var attacker = source.ActorData.AttrData;
        info.magicType = damageAttr.MagicType;
        info.skillAttrDamageType = damageAttr.AttrType;
        if (damageAttr.MagicType != 0)
            ratio *= GetMagicRatio(attacker, damageAttr.MagicType);

        // Drops the fraction: 12.7 counts as 12.
        FP flat = (int)damageAttr.Param2;
        switch ((SkillAttrDamageType)damageAttr.AttrType)
        {
            case SkillAttrDamageType.ATTR_TYPE_DMG_WEAPON:
            // Shields play no part in this formula; the type travels on in
            // info.skillAttrDamageType.
            case SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD:
                DoCalcWeaponDamage(source, target, hitInfo, info, true, ratio * damageAttr.Param1, flat, fiveEleDamageRatio);
                break;
            case SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND_BY_CASTER:
            case SkillAttrDamageType.ATTR_TYPE_DMG_ATTACK_IGNORE_SHIELD_AND_DEFEND:
                DoCalcWeaponDamage(source, target, hitInfo, info, false, ratio * damageAttr.Param1, flat, fiveEleDamageRatio);
                break;
            // Param1 is not used here, unlike in the two cases above.
            case SkillAttrDamageType.ATTR_TYPE_DMG_NO_DEFEND:
                DoCalcWeaponDamage(source, target, hitInfo, info, false, ratio, flat, fiveEleDamageRatio);
                break;
            case SkillAttrDamageType.ATTR_TYPE_DMG_RATIO:
                DoCalcWeaponDamageWithPercent(source, target, hitInfo, info, false, ratio, flat);
                break;
            case SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_DEFEND:
            {
                var (atk, def, amount) = SelectFiveEle(attacker, target.ActorData.AttrData, damageAttr);
                // Must precede DoCalcWeaponDamage, which adds this amount to its total. Param2 is
                // already spent in it, so the flat part below is zero.
                SetFiveEleDamage(info, atk, (int)(amount - def));
                DoCalcWeaponDamage(source, target, hitInfo, info, true, ratio * damageAttr.Param1, FP.Zero, fiveEleDamageRatio);
                break;
            }
            case SkillAttrDamageType.ATTR_TYPE_FIVE_DMG_ATK:
            {
                var (atk, def, amount) = SelectFiveEle(attacker, target.ActorData.AttrData, damageAttr);
                // The element amount is the whole damage here: attack 100 with Param1 1.5, Param2
                // 20 and defence 30 gives 140.
                SetFiveEleDamage(info, atk, (int)(atk * damageAttr.Param1 + amount - def));
                DoCalcDamageWithFiveEle(source, target, hitInfo, info, false, ratio, flat, fiveEleDamageRatio);
                break;
            }
            case SkillAttrDamageType.ATTR_TYPE_DMG_CONVERT_TO_FIVE_DMG:
            {
                var (atk, def, amount) = SelectFiveEle(attacker, target.ActorData.AttrData, damageAttr);
                // Starts from the attacker's general Damage; the element attack only sets the
                // lower limit.
                SetFiveEleDamage(info, atk, attacker.Damage * damageAttr.Param1 + (BigNumber)amount - (BigNumber)def);
                DoCalcDamageWithFiveEle(source, target, hitInfo, info, false, ratio, flat, fiveEleDamageRatio);
                break;
            }
            case SkillAttrDamageType.ATTR_TYPE_FOUR_ELEMENT_DMG:
                CalcFourElement(source, target, hitInfo, info, damageAttr);
                break;
            // Unsupported types are reported and keep the zero from Reset.
            case SkillAttrDamageType.ATTR_TYPE_HP_AS_ATK:
            case SkillAttrDamageType.ATTR_TYPE_HP_RATIO:
            case SkillAttrDamageType.ATTR_SHIELD:
            case SkillAttrDamageType.ATTR_SHIELD_NEW:
                BLogger.EditorFatal("not support attr type: {0}", damageAttr.AttrType);
                break;
        }

        // Only whole multiples count: a ratio below 1 changes nothing.
        FP hurtAdd = target.ActorData.AttrData.HurtAddRatio;
        // A ratio of 1.5 gives 2.5, cut to 2, so 100 becomes 200.
        if (info.damage >= 1 && hurtAdd > FP.Zero)
            info.damage *= (long)(hurtAdd + FP.One);
    }

    /// <summary>
    /// The tests run in the order dodge, four elements, head shot, critical hit, block. An early
    /// return skips the later ones, and with them their random numbers.
    /// </summary>
    public void DoCalcWeaponDamage(
        ActorEntity sourceActor,
        ActorEntity targetActor,
        HitInfo hitInfo,
        DamageInfo info,
        bool hasDefend,
        FP damageRatio,
        FP damageAdditive,
        FP fiveEleDamageRatio
    )
    {
        // Stands before the first test, so a hit on an immune target uses no random number.
        if (!CanBeDamaged(targetActor))
        {
            info.damage = 0;
            return;
        }
        var ownAttr = sourceActor.ActorData.AttrData;
        // In this mode the attacker's plain Damage is the result, without tests, elements or
        // defence.
        if (context.IsPengPengTuTeng)
        {
            info.damage = ownAttr.Damage;
            return;
        }

        var s = m_sourceAttrData;
        // Set goes before the refresh, so that the special move's effects apply to this attacker's
        // values.
        s.Set(ownAttr);
        GetActorZhaoShiImpactMgr(sourceActor, hitInfo.skillID)?.RefreshFinalAttr(s);
        var t = targetActor.ActorData.AttrData;

        // Dodge 0.3 against hit 0.1 leaves a chance of 0.2 to miss. A hit ratio equal to or above
        // the dodge ratio cannot miss.
        if (TestRate(t.DodgeRatio - s.HitRatio))
        {
            info.isMiss = true;
            return;
        }

        FP world = context.IsYiJieShouChao ? FP.One + s.DiffWorldAtkAddRatio : FP.One;
        // Walks the enum by value, so its members must stay consecutive from Sky to Chaos and in
        // this order.
        for (var element = ElementType.ElemTypeSky; element <= ElementType.ElemTypeChaos; element++)
            HitWithElement(info, Element.Of(s, t, element), element, world);

        // A boss takes no random number here, but an elite does, since the elite test stands
        // behind the draw. Swapping the conditions would shift later results.
        if (!targetActor.IsBoss() && TestRate(s.HeadShotRatio) && !(context.IsYiJieShouChao && targetActor.IsElite()))
        {
            info.isHeadShot = true;
            info.isDead = true;
            info.damage = AllHitPoints(targetActor);
            return;
        }

        BigNumber atk = s.Damage + sourceActor.BuffMgr.ProcessAtkVal(targetActor);
        // Looks at the attacker's own value and not at atk, so a buff bonus does not lift a
        // negative attack out of this case.
        if (ownAttr.Damage < 0)
        {
            info.isShowZero = true;
            info.damage = 0;
            return;
        }
        // The buffs may raise the chance against this target. A CritAtkMulti of 0.5 turns an
        // attack of 100 into 150.
        if (TestRate(s.CritAtkRatio + sourceActor.BuffMgr.ProcessCritRatio(targetActor)))
        {
            atk *= FP.One + s.CritAtkMulti;
            info.isCrit = true;
        }

        // Ratio and skill bonus scale the attack only. Attack 100, ratio 1.2, bonus 1.1, flat 10
        // and weapon 5 give 132 + 15 = 147.
        BigNumber damage =
            atk * damageRatio * SkillBonus(hitInfo.skillID, s) + (BigNumber)damageAdditive + WeaponBonus(hitInfo.sourceActor, s);
        // Bullets and body contact each have their own bonus and reductions; other kinds of hit
        // have none.
        var (add, reduce, reduceRatio) = hitInfo.hitType switch
        {
            SkillHitDamageType.Bullet => (s.BulletDamageAdd, t.BulletDamageReduce, t.BulletDamageReduceRatio),
            SkillHitDamageType.BodyCollider => (s.CollisionDamageAdd, t.CollisionDamageReduce, t.CollisionDamageReduceRatio),
            _ => (FP.Zero, FP.Zero, FP.Zero),
        };
        damage += (BigNumber)add;
        // Taken before defence, as a share of the full damage: with a rate of 0.1, a hit of 200
        // keeps at least 20.
        BigNumber minimum = damage * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.DamageMiniCheckRate);
        if (hasDefend)
        {
            // Penetration weakens the reductions but cannot turn them into a bonus. Damage 200,
            // ratio 0.3 less 0.1, reduction 50 less 20 and pressure 5 give 200 * 0.8 - 30 + 5 =
            // 135.
            FP leftRatio = TSMath.Max(reduceRatio - s.HurtThroughRatio, FP.Zero);
            BigNumber leftReduce = BigNumber.Max((BigNumber)reduce - (BigNumber)s.HurtThrough, 0);
            FP pressure = TSMath.Max(s.LevelPressure - t.LevelPressure, FP.Zero);
            damage = damage * (FP.One - leftRatio) - leftReduce + (BigNumber)pressure;
        }
        damage = BigNumber.Max(damage, minimum);

        if (TestRate(t.BlockDamageRatio))
        {
            info.isBlockDamage = true;
            // Comes after the minimum, so a block may push the damage below it, down to zero.
            damage = BigNumber.Max(damage - damage * t.BlockDamage, 0);
        }

        // Each difference stops at zero on its own, so a strong defence in one element does not
        // offset the attack in another.
        FP fiveEle =
            (
                Over(s.MetalAtk, t.MetalDef)
                + Over(s.WoodAtk, t.WoodDef)
                + Over(s.FireAtk, t.FireDef)
                + Over(s.WaterAtk, t.WaterDef)
                + Over(s.EarthAtk, t.EarthDef)
            ) * fiveEleDamageRatio;
        if (fiveEle > FP.Zero)
        {
            info.isHaveFiveEleDamage = true;
            // Adds to the amount that CalWeaponDamage may have set before.
            info.fiveEleDamage += (int)fiveEle;
        }

        // The element amounts were multiplied by world in HitWithElement, so they stay outside the
        // brackets here.
        BigNumber total =
            (damage + info.fiveEleDamage) * world + (info.elemDamage[0] + info.elemDamage[1] + info.elemDamage[2] + info.elemDamage[3]);
        // Stored before the buffs are asked, since ProcessCauseDeath receives this record.
        info.damage = total;
        if (sourceActor.BuffMgr.ProcessCauseDeath(targetActor, info))
        {
            info.isDead = true;
            info.damage = AllHitPoints(targetActor);
            info.isCauseDeath = true;
            return;
        }
        info.isDead = Kills(targetActor, total);
    }

    /// <summary>A share of the target's maximum hit points, which nothing reduces.</summary>
    public void DoCalcWeaponDamageWithPercent(
        ActorEntity sourceActor,
        ActorEntity targetActor,
        HitInfo hitInfo,
        DamageInfo info,
        bool hasDefend,
        FP damageRatio,
        FP damageAdditive
    ) => SetDamage(targetActor, info, targetActor.ActorData.AttrData.MaxHP * damageRatio + (BigNumber)damageAdditive);

    /// <summary>Only the whole part of the ratio counts.</summary>
    public void DoCalcDamageWithFiveEle(
        ActorEntity sourceActor,
        ActorEntity targetActor,
        HitInfo hitInfo,
        DamageInfo info,
        bool hasDefend,
        FP damageRatio,
        FP damageAdditive,
        FP fiveEleDamageRatio
    ) => SetDamage(targetActor, info, info.fiveEleDamage * (long)fiveEleDamageRatio);

    /// <summary>
    /// CalcFourElement must have filled the slot of this element; the other slots do not count.
    /// </summary>
    public void DoCalcDamageWithFourEle(
        ActorEntity sourceActor,
        ActorEntity targetActor,
        HitInfo hitInfo,
        DamageInfo info,
        ElementType type
    ) => SetDamage(targetActor, info, info.elemDamage[(int)type]);

    /// <summary>Adjusts a buff's tick by the target's attributes; a heal comes back as negative damage.</summary>
    public void CalcBuffDamage(ActorEntity target, SkillImpactType impactType, ref long resultDamage)
    {
        var attr = target.ActorData.AttrData;
        BigNumber amount = resultDamage;
        if (impactType == SkillImpactType.ADD_HP)
        {
            if (attr.RecoveryHpPercent > FP.Zero)
                amount += amount * attr.RecoveryHpPercent;
            amount += (BigNumber)attr.RecoveryHpVal;
            // A heal is capped by the missing hit points: 100 with 0.2 and 10 on top is 130, but
            // if only 50 are missing the result is -50.
            resultDamage = -BigNumber.Min(amount, attr.MaxHP - target.ActorData.HP);
            return;
        }
        // Other impacts use the bullet reductions: 100 with ratio 0.2 and reduction 30 gives 50.
        // The result does not fall below zero, so it cannot turn into a heal.
        resultDamage = BigNumber.Max(amount * (FP.One - attr.BulletDamageReduceRatio) - (BigNumber)attr.BulletDamageReduce, 0);
    }

    /// <summary>
    /// The comparison is strict and the draw starts at zero, so a chance of zero or less fails.
    /// </summary>
    public bool TestRate(FP val) => context.random.Next(FP.Zero, FP.One) < val;

    public FP GetMagicRatio(ActorAttrData attrData, int magicType) =>
        magicType switch
        {
            1 => attrData.MagicPoisonRatio,
            2 => attrData.MagicThunderRatio,
            3 => attrData.MagicFireRatio,
            4 => attrData.MagicIceRatio,
            _ => FP.One,
        };

    /// <summary>
    /// Keeps a share of the attack when defence eats the rest: attack 200 with a rate of 0.05 gives
    /// at least 10, even if the computed damage is -30.
    /// </summary>
    public static BigNumber GetFiveEleMiniDamage(BigNumber curFiveEleDamage, BigNumber checkFiveEleDamage) =>
        BigNumber.Max(checkFiveEleDamage, curFiveEleDamage * ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.FiveElemDamageMiniCheckRate));

    /// <summary>What a player's special move adds to the attributes of its own skill.</summary>
    public ActorAttrImpactMgr? GetActorZhaoShiImpactMgr(ActorEntity? sourceActor, uint skillId)
    {
        // Null means no additions: for actors that are not players, without player data, or when
        // no move has this skill.
        if (sourceActor == null || sourceActor.ActorType != ActorEntityType.eGamePlayer)
            return null;
        var param = sourceActor.CreateData.m_playerParam;
        if (param == null)
            return null;
        foreach (var move in param.m_zhaoShiList)
            if (move != null && move.m_skillID == skillId)
                return param.m_baseAttrData.GetZhaoShiSkillImpactMgr(move.m_id);
        return null;
    }

    public void AddBuff(ActorEntity? target, ActorEntity? caster, int buffID, uint skillId, int stackCount)
    {
        if (buffID == 0)
        {
            BLogger.EditorWarning("find buff failed, SKillID: {0}", skillId);
            return;
        }
        if (target?.BuffMgr == null)
            return;
        // Stays zero unless the caster's special move has a promotion; only the first such effect
        // counts.
        FP promote = FP.Zero;
        var impacts = GetActorZhaoShiImpactMgr(caster, skillId);
        if (impacts != null)
            foreach (var effect in impacts.listEffect)
            {
                if (effect.m_dataType != ActorAttrDataType.BuffAttrPromote)
                    continue;
                promote = effect.Value;
                break;
            }
        target.BuffMgr.AddBuff(buffID, caster, false, stackCount, promote);
    }

    /// <summary>
    /// Depends on the enum keeping the attack types together between MetalAtk and EarthAtk.
    /// </summary>
    public bool CheckFiveAtkAttr(ActorAttrDataType dataType) => dataType is >= ActorAttrDataType.MetalAtk and <= ActorAttrDataType.EarthAtk;

    /// <summary>
    /// A target without a buff manager can be damaged.
    /// </summary>
    private static bool CanBeDamaged(ActorEntity target) => target.BuffMgr?.CanBeDamaged() ?? true;

    private static FP Over(FP atk, FP def) => TSMath.Max(atk - def, FP.Zero);

    /// <summary>
    /// Damage equal to the hit points kills. A target already below 1 is not killed again.
    /// </summary>
    private static bool Kills(ActorEntity target, BigNumber damage) => target.ActorData.HP >= 1 && target.ActorData.HP <= damage;

    /// <summary>
    /// The current bar plus the full bars behind it: 30 left, maximum 100 and HpCount 3 give 230. A
    /// count of 0 or 1 leaves just the 30.
    /// </summary>
    private static BigNumber AllHitPoints(ActorEntity target) =>
        target.ActorData.HP + target.ActorData.AttrData.MaxHP * Math.Max(target.ActorData.HpCount - 1, 0);

    /// <summary>
    /// Common end of the formulas without a dodge test. An immune target gets zero and no kill
    /// flag.
    /// </summary>
    private static void SetDamage(ActorEntity target, DamageInfo info, BigNumber damage)
    {
        if (!CanBeDamaged(target))
        {
            info.damage = 0;
            return;
        }
        info.damage = damage;
        info.isDead = Kills(target, damage);
    }

    private static void SetFiveEleDamage(DamageInfo info, FP atk, BigNumber damage)
    {
        info.isHaveFiveEleDamage = true;
        // The attack goes in only as the base of the lower limit.
        info.fiveEleDamage = GetFiveEleMiniDamage((BigNumber)atk, damage);
    }

    /// <summary>
    /// Param3 names a defence, which selects the matching attack. FiveEleDef sums all five, so
    /// Param2 counts five times. Any other value leaves only Param2, with attack and defence zero.
    /// </summary>
    private static (FP atk, FP def, FP amount) SelectFiveEle(ActorAttrData s, ActorAttrData t, SkillAttrDamageData row) =>
        (ActorAttrDataType)(int)row.Param3 switch
        {
            ActorAttrDataType.MetalDef => (s.MetalAtk, t.MetalDef, row.Param2),
            ActorAttrDataType.WoodDef => (s.WoodAtk, t.WoodDef, row.Param2),
            ActorAttrDataType.WaterDef => (s.WaterAtk, t.WaterDef, row.Param2),
            ActorAttrDataType.FireDef => (s.FireAtk, t.FireDef, row.Param2),
            ActorAttrDataType.EarthDef => (s.EarthAtk, t.EarthDef, row.Param2),
            ActorAttrDataType.FiveEleDef => (
                s.MetalAtk + s.WoodAtk + s.WaterAtk + s.FireAtk + s.EarthAtk,
                t.MetalDef + t.WoodDef + t.WaterDef + t.FireDef + t.EarthDef,
                row.Param2 * 5
            ),
            _ => (FP.Zero, FP.Zero, row.Param2),
        };

    private void CalcFourElement(ActorEntity source, ActorEntity target, HitInfo hitInfo, DamageInfo info, SkillAttrDamageData row)
    {
        var type = (ActorAttrDataType)(int)row.Param3 switch
        {
            ActorAttrDataType.SkyAtk => ElementType.ElemTypeSky,
            ActorAttrDataType.TerraAtk => ElementType.ElemTypeTerra,
            ActorAttrDataType.OceanAtk => ElementType.ElemTypeOcean,
            ActorAttrDataType.ChaosAtk => ElementType.ElemTypeChaos,
            _ => (ElementType)(-1),
        };
        // An unknown type gets zero attack and a neutral AddRatio of 1, which leaves just Param2
        // as damage.
        var element =
            type < 0
                ? new Element(FP.Zero, FP.Zero, FP.Zero, FP.Zero, FP.Zero, FP.One)
                : Element.Of(source.ActorData.AttrData, target.ActorData.AttrData, type);
        // Only after the lookup above, or the Sky values would be used. It gives the arrays below
        // a valid index.
        if (type < 0)
            type = ElementType.ElemTypeSky;

        BigNumber atk = (BigNumber)element.Atk;
        if (TestRate(element.CritRatio))
            atk *= FP.One + element.CritMulti;
        info.isHaveElemDamage = true;
        info.isHaveElemDamageType[(int)type] = true;
        // Defence is taken off before AddRatio, and Param2 is added untouched: attack 100, Param1
        // 1.5, defence 30, AddRatio 1.2 and Param2 10 give 120 * 1.2 + 10 = 154.
        info.elemDamage[(int)type] = BigNumber.Max(atk * row.Param1 - (BigNumber)element.Def, 0) * element.AddRatio + (BigNumber)row.Param2;
        DoCalcDamageWithFourEle(source, target, hitInfo, info, type);
    }

    private void HitWithElement(DamageInfo info, in Element element, ElementType type, FP world)
    {
        // A failed hit test returns before the critical test, so it takes one random number
        // instead of two.
        if (!TestRate(element.HitRatio))
            return;
        BigNumber atk = (BigNumber)element.Atk;
        if (TestRate(element.CritRatio))
            atk *= FP.One + element.CritMulti;
        BigNumber damage = BigNumber.Max(atk - (BigNumber)element.Def, 0) * element.AddRatio;
        // An element that defence stops completely leaves its flags unset.
        if (damage <= 0)
            return;
        info.isHaveElemDamage = true;
        info.isHaveElemDamageType[(int)type] = true;
        info.elemDamage[(int)type] += damage * world;
    }

    private static FP SkillBonus(uint skillId, ActorAttrData s)
    {
        if (s.SkillDamageAdd <= FP.Zero)
            return FP.One;
        var row = SkillConfigMgr.Instance.GetSkillBaseConfig(skillId);
        // Only a known skill that costs MP gets the bonus; otherwise the factor stays 1.
        return row != null && row.CostMP != 0 ? FP.One + s.SkillDamageAdd : FP.One;
    }

    private static BigNumber WeaponBonus(ActorEntity? source, ActorAttrData s)
    {
        // Only players have a weapon bonus, and only for the weapon type they carry.
        if (source is not PlayerEntity player)
            return 0;
        return (BigNumber)(
            player.m_weaponType switch
            {
                WeaponType.WeaponJian => s.JianDamage,
                WeaponType.WeaponNu => s.NuDamage,
                WeaponType.WeaponShan => s.ShanDamage,
                WeaponType.WeaponFeiDao => s.FeiDaoDamage,
                _ => FP.Zero,
            }
        );
    }

    /// <summary>One element's side of a fight: the attacker's values and the target's defence.</summary>
    private readonly record struct Element(FP HitRatio, FP Atk, FP Def, FP CritRatio, FP CritMulti, FP AddRatio)
    {
        /// <summary>
        /// Any value outside the first three counts as Chaos, so invalid types must be sorted out
        /// before, as CalcFourElement does. Terra takes its critical values from the Ground
        /// attributes.
        /// </summary>
        public static Element Of(ActorAttrData s, ActorAttrData t, ElementType type) =>
            type switch
            {
                ElementType.ElemTypeSky => new(s.SkyHitRatio, s.SkyAtk, t.SkyDef, s.SkyCritAtkRatio, s.SkyCritAtkMulti, s.SkyAddRatio),
                ElementType.ElemTypeTerra => new(
                    s.TerraHitRatio,
                    s.TerraAtk,
                    t.TerraDef,
                    s.GroundCritAtkRatio,
                    s.GroundCritAtkMulti,
                    s.TerraAddRatio
                ),
                ElementType.ElemTypeOcean => new(
                    s.OceanHitRatio,
                    s.OceanAtk,
                    t.OceanDef,
                    s.OceanCritAtkRatio,
                    s.OceanCritAtkMulti,
                    s.OceanAddRatio
                ),
                _ => new(s.ChaosHitRatio, s.ChaosAtk, t.ChaosDef, s.ChaosCritAtkRatio, s.ChaosCritAtkMulti, s.ChaosAddRatio),
            };
    }
}
