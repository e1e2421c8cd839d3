namespace BattleCore;

/// <summary>A rule that picks targets or raises hits; it does no work of its own.</summary>
public class SkillElemRuleEvent : SkillElemData
{
    public SkillRuleEventType m_eventType;
    public SkillRuleEventTriggerShoot m_triggerShootEvent = new();
    public SkillRuleRandomEventTrigger[] m_triggerRandomEvent = [];
    public SkillRuleEventTriggerHitScene m_triggerHitScene = new();
    public SkillRuleEventHitRandomTriggerHit m_hitRandomTriggerHit = new();
    public SkillRuleEventSelectRandomEnemy m_selectRandomEnemy = new();
    public SkillRuleEventSelectRandomEnemy m_rangeSelectRandomEnemy = new();

    [Copied(CopyRule.Share)]
    public SkillRuleRandomSelectTarget m_randomSelectTarget = new();
    public SkillRuleEventSelfTrigger m_selfTriggerEvent = new();
    public bool m_isAddFaBaoTriggerRatio;
    public int m_triggerNeedCount;

    [Copied(CopyRule.Share)]
    public SkillRuleRelayOnBuffTrigger m_relayOnBufftrigger = new();
}

public enum SkillRuleEventType
{
    RuleEventNone,
    RuleLockTargetHitEvent,
    RuleHitGroundEvnet,
    RuleHitRandomTriggerHit,
    RuleSelectRandomEnemy,
    RuleSelfTrigger,
    RuleHitCasterRandomTriggerHit,
    RuleRangeSelectRandomEnemy,
    RuleRandomTriggerEvent,
    RuleRandomSelectTargetSide,
    RuleHitRandomTriggerSkillPlay,
    RuleRelayOnBuffTrigger,
}

public class SkillRuleEventTriggerShoot : DDataPropertyBase
{
    public byte m_shootId;
}

public class SkillRuleRandomEventTrigger : DDataPropertyBase
{
    public FP m_random = FP.EN1;
    public byte m_shootId;
}

public class SkillRuleEventHitRandomTriggerHit : DDataPropertyBase
{
    public FP m_random = FP.EN1;
    public byte m_shootId;

    /// <summary>What follows does not reach the boss of any mode.</summary>
    public bool m_sparesBosses;
}

public class SkillRuleEventTriggerHitScene : DDataPropertyBase
{
    public byte m_shootId;
    public SkillElemRulePositionType m_type;
    public TSVector m_posOffset;
    public FP m_range = 1;
    public FP m_randomDeltaOffset;
    public FP m_triggerCount = 1;
    public FP m_degreeDeltaMin;
    public FP m_degreeDeltaMax;
    public bool m_isUseTimeTriggerParam;

    [Copied(CopyRule.Share)]
    public TimmTriggerParam m_timmTriggerParam = new();
}

public enum SkillElemRulePositionType
{
    FromCaster,
    FromTarget,
    FromLockTargetPos,
    FromHitPoint,
}

public class TimmTriggerParam : DDataPropertyBase
{
    public SkillSelfTriggerLoopType m_loopType = SkillSelfTriggerLoopType.Loop;
    public int m_tickCount = -1;
    public bool m_runWhenTrigger;
    public FP m_delayStartTime;
    public FP m_intervalTime = 1;
    public FP m_coolTime;
    public FP m_randomRate = 1;
}

public class SkillRuleEventSelfTrigger : DDataPropertyBase
{
    public SkillSelfTriggerLoopType m_loopType;
    public int m_tickCount = -1;
    public bool m_runWhenTrigger;

    [Copied(CopyRule.Skip)]
    public FP m_delayStartTime;
    public FP m_intervalTime = 1;

    [Copied(CopyRule.Skip)]
    public FP m_coolTime;
    public FP m_randomRate = 1;
    public int m_triggerSelfId;
}

public enum SkillSelfTriggerLoopType
{
    Once,
    Loop,
}

public class SkillRuleEventSelectRandomEnemy : DDataPropertyBase
{
    public byte m_shootId;
    public FP m_durTime = 1;
    public FP m_randomRate = 1;
    public FP m_distance = -1;
    public bool m_isTriggerImmediately;
}

public class SkillRuleRandomSelectTarget : DDataPropertyBase
{
    public CampType m_campType;
    public byte m_shootId;
    public FP m_durTime = 1;
    public FP m_randomRate = 1;
    public FP m_distance = -1;
    public bool m_isTriggerImmediately;
    public int m_minValue = 1;
    public int m_maxValue = 1;
}

public enum CampType
{
    SideNone,
    SidePlayer,
    SideMonster,
}

public class SkillRuleRelayOnBuffTrigger : DDataPropertyBase
{
    public CheckEntityType m_checkType;
    public SKillBuffIdSourceType m_buffIdSourceType;
    public int m_buffId;
    public int m_buffIndex;
    public int m_buffMaxStackNum;
    public TriggerCntType m_triggerCnt;
    public FP m_triggerInternal = 1;
    public int m_isClearBuff;
    public byte m_shootId;
}

public enum CheckEntityType
{
    AllEnemy,
    Self,
    TeamMate,
    RandomOneEnemy,
}

public enum TriggerCntType
{
    Single,
    Multiple,
}
