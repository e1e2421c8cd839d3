namespace BattleCore;

public abstract class SkillBaseElemData : DDataPropertyBase;

/// <summary>An element that does something, with the events that start, stop or repeat it.</summary>
public abstract class SkillElemData : SkillBaseElemData
{
    /// <summary>0 or more marks an element that only previews a sub-skill.</summary>
    public int m_elemIndex = -1;
    public bool m_isMasterElement;
    public SkillElemTriggerType m_triggerType;
    public SkillTriggleParam m_triggleStart = new();
    public SkillTriggleParam m_triggleStop = new();
    public SkillRepeatTriggleParam m_triggleRepeat = new();
}

public enum SkillElemTriggerType
{
    TriggerTypeRange,
    TriggerTypeRepeat,
    TriggerGlobalRepeat,
}

/// <summary>An event on the time line of one cast.</summary>
public class SkillTriggleParam : DDataPropertyBase
{
    public SkillTriggleEvent m_eventType;
    public FP m_eventTime;
}

public enum SkillTriggleEvent
{
    NoneEvent,
    TimeEvent,
    AnimStopEvent,
}

/// <summary>An event that fires an armed element again and again.</summary>
public class SkillRepeatTriggleParam : DDataPropertyBase
{
    public SkillRepeatTriggleEvent m_eventType;
    public int m_shootId;
    public int m_triggerSelfId;
    public int m_triggerRandomId;
    public int m_translateId;
    public bool m_isMissTriggle = true;
    public bool m_isDeadTriggle = true;
    public int m_buffStateIdTrigger;
    public bool m_needAssignType;
    public bool m_isBoss;
    public bool m_maskWall = true;
    public bool m_maskGround = true;
    public bool m_maskItem = true;
    public FP m_startBattleDelayTime;
    public FP m_startBattleDurTime = 1;
    public bool m_addHpTriggle;
    public bool m_hittedMissTriggle;
    public bool m_useSkillTrigger;
}

public enum SkillRepeatTriggleEvent
{
    RepeatNoneEvent,
    ShootEvent,
    TranslateFinishEvent,
    HitSceneEvent,
    KillTarget,
    PlaySkill,
    KilledByOther,
    TriggerSelf,
    TriggerStartBattle,
    TriggerHitted,
    TranslateStartEvent,
    TriggerRandom,
    SkillShootEvent,
    SkillKillEvent,
}
