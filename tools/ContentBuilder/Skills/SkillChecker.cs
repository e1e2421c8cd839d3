using System.Reflection;
using BattleCore;
using ZylFixLib;

namespace ContentBuilder.Skills;

/// <summary>Finds what the battle would swallow in silence: elements that never start, never end or never hit.</summary>
sealed class SkillChecker(SkillSource source)
{
    const int FirstReservedShootId = 101;

    SkillDispData Data => source.Data;
    bool IsActive => Data.m_allElemAnimation.Length > 0;
    bool IsSubSkill => Data.m_allSubElemBullet.Length > 0;

    public void Check()
    {
        if (IsActive)
            CheckAnimations();
        foreach (var elem in All<SkillElemData>())
            CheckTrigger(elem);
        foreach (var elem in Data.m_allElemBullet)
            CheckBullet(elem);
        foreach (var elem in Data.m_allElemShootPoint)
            CheckArea(elem);
        foreach (var elem in Data.m_allElemLightChain)
        {
            CheckImpact(elem, elem.m_impactData, false);
            if (elem.m_chainData.m_seqTimeBulletNum > 0)
                NeedsStop(elem, "a sequence of chains");
        }
        foreach (var elem in Data.m_allElemEffect)
            CheckEffect(elem);
        foreach (var elem in Data.m_allElemLineEffect)
            NeedsStop(elem, "a line effect");
        foreach (var elem in Data.m_allRuleEvent.Where(IsTimed))
            NeedsStop(elem, "a rule with a clock of its own");
        foreach (var elem in Data.m_allElemRotate)
            NeedsStop(elem, "a turn");
        foreach (var elem in Data.m_allElemTranslate)
            CheckTranslate(elem);
        if (Data.m_allElemTranslate.Length > 1)
            source.Fault(Data.m_allElemTranslate[1], "a skill has one displacement at most");
        if (source.IsMainAttack || IsSubSkill)
            CheckCopies(Data, "");
    }

    IEnumerable<T> All<T>()
        where T : DDataPropertyBase =>
        DDataPropertyBase.FieldsOf(typeof(SkillDispData)).SelectMany(field => ((Array)field.GetValue(Data)!).OfType<T>());

    bool IsCast(SkillElemData elem) => elem.m_triggerType == SkillElemTriggerType.TriggerTypeRange;

    void CheckAnimations()
    {
        var first = Data.m_allElemAnimation[0];
        if (first.m_dispType != SkillDispType.SKILL_ACTIVE)
            source.Fault(first, "the first animation of an active skill must say SKILL_ACTIVE");
        if (!Data.m_allElemAnimation.Any(a => !a.m_prepareAnim && IsCast(a) && a.m_animatorTime?.m_durTime > FP.Zero))
            source.Fault(first, "an active skill needs a main animation with a duration above 0");
    }

    void CheckTrigger(SkillElemData elem)
    {
        if (!IsCast(elem))
        {
            CheckRepeat(elem);
            return;
        }
        if (elem is SkillElemHideObj)
            source.Fault(elem, "only a repeat trigger plays this element");
        // Attached skills start all their elements at once.
        if (IsActive && elem is not SkillElemAnimation && elem.m_triggleStart.m_eventType == SkillTriggleEvent.NoneEvent)
            source.Fault(elem, "the element never starts: it needs m_triggleStart");
    }

    void CheckRepeat(SkillElemData elem)
    {
        if (elem is SkillElemShakeCamera)
            source.Fault(elem, "the camera shakes with a cast, at its m_triggleStart");
        bool isGlobal = elem.m_triggerType == SkillElemTriggerType.TriggerGlobalRepeat;
        bool fires = elem.m_triggleRepeat.m_eventType switch
        {
            SkillRepeatTriggleEvent.ShootEvent or SkillRepeatTriggleEvent.KillTarget => true,
            SkillRepeatTriggleEvent.PlaySkill
            or SkillRepeatTriggleEvent.KilledByOther
            or SkillRepeatTriggleEvent.TriggerHitted
            or SkillRepeatTriggleEvent.SkillShootEvent
            or SkillRepeatTriggleEvent.SkillKillEvent => isGlobal,
            SkillRepeatTriggleEvent.RepeatNoneEvent => false,
            _ => !isGlobal,
        };
        if (!fires)
            source.Fault(elem, $"{elem.m_triggerType} never fires for {elem.m_triggleRepeat.m_eventType}");
        if (
            elem.m_triggleRepeat is
            { m_needAssignType: true, m_eventType: not (SkillRepeatTriggleEvent.KillTarget or SkillRepeatTriggleEvent.SkillKillEvent) }
        )
            source.Fault(elem, "only kills know m_needAssignType: m_sparesBosses leaves bosses out of what a hit brings");
    }

    void NeedsStop(SkillElemData elem, string what)
    {
        if (IsActive && IsCast(elem) && elem.m_triggleStop.m_eventType == SkillTriggleEvent.NoneEvent)
            source.Fault(elem, $"{what} ends in the next frame: it needs m_triggleStop");
    }

    static bool IsTimed(SkillElemRuleEvent elem) =>
        elem.m_eventType switch
        {
            SkillRuleEventType.RuleSelectRandomEnemy or SkillRuleEventType.RuleRangeSelectRandomEnemy => true,
            SkillRuleEventType.RuleSelfTrigger => elem.m_selfTriggerEvent.m_loopType == SkillSelfTriggerLoopType.Loop,
            SkillRuleEventType.RuleHitGroundEvnet => elem.m_triggerHitScene
                is { m_isUseTimeTriggerParam: true, m_timmTriggerParam.m_loopType: SkillSelfTriggerLoopType.Loop },
            _ => false,
        };

    void CheckBullet(SkillElemBullet elem)
    {
        var data = elem.m_bulletData;
        if (data.m_initMoveSpeed <= FP.Zero)
            source.Fault(elem, "a bullet without speed ends at once");
        if (data.m_bulletType == SkillBulletType.RayBullet)
            NeedsStop(elem, "a ray");
        if (data.m_seqTimeBulletNum > 0 || data.m_fireGroup.m_needSeqFire)
            NeedsStop(elem, "a sequence of volleys");
        if (data.m_fireGroup.m_fixedDir.Contains(SkillFixedBulletDir.DirMax))
            source.Fault(elem, "DirMax is no direction");
        CheckImpact(elem, elem.m_impactData, true);
    }

    void CheckArea(SkillElemShootPoint elem)
    {
        if (elem.m_shootPointLife.m_lifeType == SkillShootPointLifeType.LifeBindWithSkill && elem.m_rotateParamLifes.Length == 0)
            NeedsStop(elem, "an area bound to the skill");
        else if (elem.m_rotateParamLifes.Length == 0 && elem.m_shootPointLife.m_lifeTime <= FP.Zero)
            source.Fault(elem, "the area has no life time");
        if (elem.m_rotateParamLifes.Length > elem.m_position.m_rotateParmas.Length)
            source.Fault(elem, "m_rotateParamLifes has more entries than m_rotateParmas");
        if (elem.m_impactData.m_damageRatio != FP.One)
            source.Fault(elem.m_impactData, "an area knows no m_damageRatio: m_damageIndex 1 takes the skill's second damage row");
        CheckImpact(elem, elem.m_impactData, false);
    }

    void CheckImpact(SkillElemData elem, SkillImpactData impact, bool hitsScene)
    {
        if (impact.m_damageIndex is not (0 or 1))
            source.Fault(impact, "a skill has the damage rows 0 and 1");
        if (impact.m_shootId is < 0 or >= FirstReservedShootId)
            source.Fault(impact, "hit ids go from 0 to 100");
        if (elem.m_triggerType != SkillElemTriggerType.TriggerTypeRepeat || elem.m_triggleRepeat.m_shootId != impact.m_shootId)
            return;
        if (
            elem.m_triggleRepeat.m_eventType is SkillRepeatTriggleEvent.ShootEvent or SkillRepeatTriggleEvent.KillTarget
            || hitsScene && elem.m_triggleRepeat.m_eventType == SkillRepeatTriggleEvent.HitSceneEvent
        )
            source.Fault(elem, "the element answers its own hits: give it another m_shootId");
    }

    void CheckEffect(SkillElemEffect elem)
    {
        var mode = elem.m_position.m_posMode;
        bool onTarget =
            mode
            is SkillEffectPosMode.SKILL_EFFECT_TARGET_POS
                or SkillEffectPosMode.SKILL_EFFECT_FOLLOW_TARGET
                or SkillEffectPosMode.SKILL_EFFECT_HIT_POS;
        if (mode <= SkillEffectPosMode.SKILL_EFFECT_HIT_POS && elem.m_position.m_dummyParam == null)
            source.Fault(elem, "the effect needs m_position.m_dummyParam");
        if (onTarget && IsCast(elem))
            source.Fault(elem, "only a repeated effect knows a target");
        if (elem.m_effectInfo.m_prefabPath == "")
            source.Fault(elem, "the effect has no path");
        NeedsStop(elem, "an effect");
    }

    void CheckTranslate(SkillElemTranslate elem)
    {
        if (!IsCast(elem))
            return;
        bool isJump = elem.m_transParam.m_destType is SkillMoveDestType.SKILL_JUMP_TO_POS or SkillMoveDestType.SKILL_MOVE_SELF_RANDE;
        if (!isJump)
            NeedsStop(elem, "a displacement");
        else if (
            elem.m_triggleStart.m_eventType != SkillTriggleEvent.TimeEvent
            || elem.m_triggleStop.m_eventType != SkillTriggleEvent.TimeEvent
            || elem.m_triggleStop.m_eventTime - elem.m_triggleStart.m_eventTime <= FP.EN3
        )
            source.Fault(elem, "a jump needs a start and a later stop by time");
    }

    /// <summary>Weapons and sub-skills play a copy of the skill, and a copy leaves some fields behind.</summary>
    void CheckCopies(DDataPropertyBase record, string path)
    {
        var defaults = (DDataPropertyBase)Activator.CreateInstance(record.GetType())!;
        foreach (var field in DDataPropertyBase.FieldsOf(record.GetType()))
        {
            object? value = field.GetValue(record);
            if (field.GetCustomAttribute<CopiedAttribute>()?.Rule == CopyRule.Skip && record is not SkillBulletGroup)
            {
                if (!IsSame(value, field.GetValue(defaults)))
                    source.Fault(record, $"{path}{field.Name} is lost when a weapon or sub-skill changes the skill");
            }
            else if (value is SkillSubElemBullet[])
                continue;
            else if (value is DDataPropertyBase nested)
                CheckCopies(nested, $"{field.Name}.");
            else if (value is DDataPropertyBase[] list)
                foreach (var entry in list)
                    CheckCopies(entry, "");
        }
    }

    static bool IsSame(object? value, object? standard) =>
        value is DDataPropertyBase record && standard is DDataPropertyBase other
            ? DDataPropertyBase.FieldsOf(record.GetType()).All(field => IsSame(field.GetValue(record), field.GetValue(other)))
            : Equals(value, standard);
}
