/*
 * Gives armed elements a shared life cycle and empty answers to battle events, so a concrete
 * handle overrides just the events it cares for. The owning play data asks for the configuration
 * check and the trigger settings first, then calls Init, and in the end Destroy. In between, the
 * play data and the manager call the On methods. The start of a battle takes a longer path, a
 * chain of one-shot timers in which each shot arms the next.
 */
namespace BattleCore;

/// <summary>An armed element: it answers battle events long after the cast that brought it.</summary>
public abstract class SkillElementRepeatHandle
{
    /// <summary>
    /// One counter serves the handles of all battles in the process, hence the interlocked step;
    /// the first handle gets 1.
    /// </summary>
    private static uint s_lastHandleGID;

    protected BattleContext m_context = null!;
    protected SkillRepeatPlayData? m_ownPlayData;
    protected SkillRepeatMgr m_repeatMgr = null!;
    protected uint m_skillId;
    protected SkillAttrDamageData[] m_damageAttr = [];
    protected uint m_handleGID;
    private int m_maxStartBattleCount;
    private int m_currStartBattleCount;
    private FTimer? m_currStartBattleTimer;

    public virtual BattleContext Context => m_context;
    public uint SkillId => m_skillId;
    public bool IsDestroyed { get; private set; }

    public virtual SkillElemTriggerType GetTriggerType() => SkillElemTriggerType.TriggerTypeRepeat;

    /// <summary>
    /// Asked before Init to sort the handle into an event list, and again at destruction to take it
    /// out. It must therefore work without m_context and keep naming the same event.
    /// </summary>
    public abstract SkillRepeatTriggleParam GetRepeatTriggleParam();

    /// <summary>An error text when the element cannot be used.</summary>
    public virtual string? CheckElementConfig(out string? errField)
    {
        errField = null;
        return null;
    }

    public virtual void OnInit() { }

    public virtual void OnDestroy() { }

    public virtual void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData) { }

    public virtual void OnKillTarget(ActorEntity caster, ActorEntity? target) { }

    public virtual void OnKilled(ActorEntity target) { }

    public virtual void OnTranslateStart(ActorEntity caster, int transId) { }

    public virtual void OnTranslateFinish(ActorEntity caster, int transId) { }

    public virtual void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData) { }

    public virtual void OnSelfTrigger(ActorEntity caster) { }

    public virtual void OnRuleRandomEventTrigger(ActorEntity caster) { }

    public virtual void OnPlaySkill(ActorEntity caster, SkillPlayData playData) { }

    public virtual void OnHitted(ActorEntity caster) { }

    public virtual FP GetStartBattleDelayTime() => FP.Zero;

    public virtual FP GetStartBattleDurTime() => FP.Zero;

    public virtual void OnStartBattle(ActorEntity caster) { }

    public void Init(BattleContext context, SkillRepeatPlayData playData, SkillBaseConfg baseConfig)
    {
        m_handleGID = Interlocked.Increment(ref s_lastHandleGID);
        m_context = context;
        m_skillId = playData.m_skillId;
        m_damageAttr = baseConfig.AttrDamageData;
        m_ownPlayData = playData;
        m_repeatMgr = playData.m_repeatMgr;
        // Runs last, so that an override finds the context, skill id, damage data and play data in
        // place.
        OnInit();
    }

    public void Destroy()
    {
        if (IsDestroyed)
            return;
        // Set before the rest, so that a second call, even one out of OnDestroy, returns at once.
        IsDestroyed = true;
        m_context.timerMgr.DestroyTimer(ref m_currStartBattleTimer);
        m_currStartBattleCount = 0;
        // From here on IsInGCD answers false, and an OnDestroy override finds no play data.
        m_ownPlayData = null;
        OnDestroy();
    }

    public bool IsInGCD() => m_ownPlayData?.IsInGCD() ?? false;

    /// <summary>Skills fire one delay after each other, and once for each of their stacks.</summary>
    public void TriggerStartBattle(ActorEntity caster, int maxTriggerCount, int hasTriggerSkillCount)
    {
        m_maxStartBattleCount = maxTriggerCount;
        // The first skill passes 0 and waits one delay, the third passes 2 and waits three: with a
        // delay of 2 they start at 2 and 6.
        ArmStartBattle(caster, GetStartBattleDelayTime() * (hasTriggerSkillCount + 1));
    }

    private void OnTimerTriggerStartBattle(ActorEntity caster)
    {
        m_currStartBattleTimer = null;
        m_currStartBattleCount++;
        OnStartBattle(caster);
        // The count is tested after the shot, so one shot comes even with a maximum of 0. With a
        // maximum of 3, delay 2 and duration 1, shots come at 2, 3 and 4. OnStartBattle may
        // destroy the handle, and a timer armed after that would escape Destroy, which has already
        // run.
        if (m_currStartBattleCount < m_maxStartBattleCount && !IsDestroyed)
            ArmStartBattle(caster, GetStartBattleDurTime());
    }

    private void ArmStartBattle(ActorEntity caster, FP delay) =>
        m_currStartBattleTimer = m_context.timerMgr.CreateOnceTimer("RepeatStartBattle", delay, () => OnTimerTriggerStartBattle(caster));
}

public abstract class SkillTemplateRepeatHandle<TElemType>(TElemType elemData) : SkillElementRepeatHandle
    where TElemType : SkillElemData
{
    protected const string SameShootIdError = "无效的shootid, 触发的shootid和产生的shootid不能一样";

    protected readonly TElemType m_elemData = elemData;

    public TElemType ElemData => m_elemData;

    public override SkillElemTriggerType GetTriggerType() => m_elemData.m_triggerType;

    public override SkillRepeatTriggleParam GetRepeatTriggleParam() => m_elemData.m_triggleRepeat;

    public override FP GetStartBattleDelayTime() => m_elemData.m_triggleRepeat.m_startBattleDelayTime;

    public override FP GetStartBattleDurTime() => m_elemData.m_triggleRepeat.m_startBattleDurTime;

    protected bool CanTrigger(SkillShootTargetData target) => m_context.shootUtil.CanTriggerTarget(m_elemData.m_triggleRepeat, target);

    /// <summary>An element must not answer the very hits that it makes.</summary>
    protected string? CheckOwnShootId(int ownShootId, bool hitsScene)
    {
        var repeat = m_elemData.m_triggleRepeat;
        // An element that waits for shoot id 5 and makes hits with id 5 would raise itself again
        // and again; with id 6 it passes. Struck walls count only for callers that say their hits
        // reach the scene.
        bool byHit =
            repeat.m_eventType is SkillRepeatTriggleEvent.ShootEvent or SkillRepeatTriggleEvent.KillTarget
            || hitsScene && repeat.m_eventType == SkillRepeatTriggleEvent.HitSceneEvent;
        return byHit && repeat.m_shootId == ownShootId ? SameShootIdError : null;
    }
}
