namespace BattleCore;

/// <summary>Applies a rule whenever its event happens, unless the skill's cooldown group is cooling.</summary>
public class SkillRepeatRuleEventHandle(SkillElemRuleEvent elemData) : SkillTemplateRepeatHandle<SkillElemRuleEvent>(elemData)
{
    private readonly SkillRuleEventHandleComm m_comm = new();
    private readonly SkillTriggleShootData m_shootData = new();
    private bool m_isRaising;

    public override void OnInit() => m_comm.Init(m_context, m_skillId);

    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        if (
            m_elemData.m_triggerType != SkillElemTriggerType.TriggerTypeRepeat
            || m_elemData.m_eventType != SkillRuleEventType.RuleHitRandomTriggerHit
        )
            return null;
        bool isSame = CheckOwnShootId(m_elemData.m_hitRandomTriggerHit.m_shootId, false) != null;
        return isSame ? $"TriggerShootId is same as generate shootId, SKillID[{m_skillId}]" : null;
    }

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        if (!IsReady(caster) || !CountsEnough(caster, shootData))
            return;
        bool applied = false;
        switch (m_elemData.m_eventType)
        {
            case SkillRuleEventType.RuleHitGroundEvnet:
                var first = shootData.IsHaveTargetData ? shootData.m_listTarget[0].m_target : null;
                if (first == null)
                    return;
                caster.Target = first;
                applied = m_comm.Trigger(caster, null, m_elemData);
                break;
            case SkillRuleEventType.RuleSelectRandomEnemy:
            case SkillRuleEventType.RuleSelfTrigger:
            case SkillRuleEventType.RuleRandomTriggerEvent:
            case SkillRuleEventType.RuleRandomSelectTargetSide:
                applied = m_comm.Trigger(caster, null, m_elemData);
                break;
            case SkillRuleEventType.RuleHitRandomTriggerHit:
            case SkillRuleEventType.RuleHitRandomTriggerSkillPlay:
                applied = OnHitRandmonHitEvent(caster, shootData);
                break;
        }
        Record(applied);
    }

    public override void OnKillTarget(ActorEntity caster, ActorEntity? target)
    {
        var param = m_elemData.m_triggleRepeat;
        if (!IsReady(caster) || !m_context.shootUtil.CanTriggerKillTarget(param, target))
            return;
        if (param.m_needAssignType && (target is not MonsterEntity monster || monster.IsAnyBoss() != param.m_isBoss))
            return;
        switch (m_elemData.m_eventType)
        {
            case SkillRuleEventType.RuleSelectRandomEnemy:
            case SkillRuleEventType.RuleSelfTrigger:
            case SkillRuleEventType.RuleRangeSelectRandomEnemy:
            case SkillRuleEventType.RuleRandomSelectTargetSide:
                Record(m_comm.Trigger(caster, null, m_elemData));
                break;
            case SkillRuleEventType.RuleHitRandomTriggerHit when target is not null:
                Record(OnHitRandmonHitEvent(caster, target));
                break;
        }
    }

    public override void OnPlaySkill(ActorEntity caster, SkillPlayData playData)
    {
        if (IsReady(caster))
            Record(m_comm.Trigger(caster, playData, m_elemData));
    }

    public override void OnKilled(ActorEntity target)
    {
        if (!IsInGCD())
            Record(m_comm.Trigger(target, null, m_elemData));
    }

    public override void OnTranslateFinish(ActorEntity caster, int transId)
    {
        if (IsReady(caster))
            Record(m_comm.Trigger(caster, null, m_elemData));
    }

    public override void OnStartBattle(ActorEntity caster) => TriggerUnlessCooling(caster);

    public override void OnHitted(ActorEntity caster) => TriggerUnlessCooling(caster);

    public override void OnRuleRandomEventTrigger(ActorEntity caster) => TriggerUnlessCooling(caster);

    public bool OnHitRandmonHitEvent(ActorEntity caster, SkillTriggleShootData incoming)
    {
        if (!PassesChance(caster))
            return false;
        var record = BeginRecord();
        bool sparesBosses = m_elemData.m_hitRandomTriggerHit.m_sparesBosses;
        foreach (var hit in incoming.m_listTarget)
            if (!sparesBosses || hit.m_target is not MonsterEntity monster || !monster.IsAnyBoss())
                record.AddTarget(hit.m_target, hit.m_isMiss, hit.m_isDead, hit.m_inDir, hit.m_damageRatio, hit.m_fiveEleDamageRatio);
        if (!sparesBosses || record.m_listTarget.Count > 0)
            Raise(caster, record);
        return true;
    }

    public bool OnHitRandmonHitEvent(ActorEntity caster, ActorEntity target)
    {
        if (!PassesChance(caster))
            return false;
        var record = BeginRecord();
        var dir = MoveUtil.GetXZForward(target.Position, caster.Position);
        if (dir.sqrMagnitude <= FP.EN5)
            dir = TSVector.forward;
        record.AddTarget(target, false, false, dir, FP.One, FP.One);
        Raise(caster, record);
        return true;
    }

    private bool IsReady(ActorEntity caster) => !ActorEntityHelper.IsDied(caster) && !IsInGCD();

    private void TriggerUnlessCooling(ActorEntity caster)
    {
        if (caster != null && !IsInGCD())
            Record(m_comm.Trigger(caster, null, m_elemData));
    }

    private void Record(bool applied)
    {
        if (applied)
            m_ownPlayData?.RecordGCD();
    }

    /// <summary>Elements that answer every n-th hit, or every n-th cast that hits.</summary>
    private bool CountsEnough(ActorEntity caster, SkillTriggleShootData shootData)
    {
        int need = m_elemData.m_triggerNeedCount;
        var counts = caster.SkillCaster?.PlayCntRecordData;
        if (need <= 1 || counts == null)
            return true;
        if (m_elemData.m_eventType == SkillRuleEventType.RuleHitRandomTriggerSkillPlay)
        {
            if (counts.IsContainSkillGID(shootData.m_skillGID, m_skillId))
                return false;
            counts.AddSkillGID(shootData.m_skillGID, m_skillId);
        }
        int count = counts.GetSkillPlayCnt(m_skillId) + 1;
        bool enough = count >= need;
        counts.RecordSkillPlayCnt(m_skillId, enough ? 0 : count);
        return enough;
    }

    private bool PassesChance(ActorEntity caster) =>
        !ActorEntityHelper.IsDied(caster)
        && m_context.random.Next01() <= SkillRuleEventHandleComm.ChanceOf(caster, m_elemData, m_elemData.m_hitRandomTriggerHit.m_random);

    private SkillTriggleShootData BeginRecord()
    {
        var record = m_isRaising ? new SkillTriggleShootData() : m_shootData;
        record.Reset(m_elemData.m_hitRandomTriggerHit.m_shootId);
        return record;
    }

    private void Raise(ActorEntity caster, SkillTriggleShootData record)
    {
        bool wasRaising = m_isRaising;
        m_isRaising = true;
        try
        {
            caster.SkillCaster?.RepeatTriggerMgr.TriggerShootEvent(m_skillId, record);
        }
        finally
        {
            m_isRaising = wasRaising;
        }
    }
}
