/*
 * Gives the buff's owner another buff when something happens to him: an impact, low hit points,
 * standing, a mana range or broken shields. OnCreate reads the buff id and the limits from the
 * parameters and registers a listener on the owner's events, which OnDestroy takes off again. Two
 * of the functions add their buff from a loop timer, which OnDestroy has to stop as well. Ending a
 * function stops further adds but does not itself remove the buff already given.
 */
namespace BattleCore;

/// <summary>A buff for every impact but heals.</summary>
public sealed class BuffHittedAddBuffFunc() : BuffImpactFunc(ActorEntityEventType.SkillImpacted)
{
    private uint m_buffID;

    public override void OnCreate()
    {
        // Read before the base registers the listener, so that the first impact finds the id
        // ready.
        m_buffID = Param(0);
        base.OnCreate();
    }

    protected override void OnImpact(ActorEntity? caster, DamageInfo record, SkillImpactData impactData, SkillImpactSource? source)
    {
        if (!ActorEntityHelper.IsDied(m_owner) && impactData.m_ImpactType != SkillImpactType.ADD_HP)
            AddOwnerBuff((int)m_buffID);
    }
}

/// <summary>A buff again and again while the actor has few hit points.</summary>
public sealed class BuffHpBelowTriggeAddBuffFunc : BuffBaseFunc
{
    private FP m_hpPercent;
    private FP m_interval;
    private uint m_buffID;
    private FTimer? m_tickTimer;
    /// <summary>
    /// Kept when the timer stops, so that hit points going up and down across the limit do not
    /// shorten the interval.
    /// </summary>
    private FP m_nextAddBuffTime;

    public override void OnCreate()
    {
        m_hpPercent = Share(0);
        m_interval = Seconds(1);
        m_buffID = Param(2);
        m_owner.Event.AddEventListener<FP, bool>(ActorEntityEventType.ActorHpChg, OnHpChg, this);
    }

    public override void OnDestroy()
    {
        m_owner.Event.RemoveEventListener<FP, bool>(ActorEntityEventType.ActorHpChg, OnHpChg);
        StopTimer();
    }

    private void OnHpChg(FP hpPercent, bool isDecrease)
    {
        // Exactly the limit still counts as low. A timer that runs already is left alone, since
        // restarting it with each change of hit points could put off its tick again and again.
        if (hpPercent > m_hpPercent)
            StopTimer();
        else if (FTimer.IsNull(m_tickTimer))
            m_tickTimer = Context.timerMgr.CreateLoopTimer("add buff func tick", FP.One, Tick);
    }

    private void Tick()
    {
        // The timer steps by one and this check stretches the steps to m_interval. With an
        // interval of 3 and an add at 10, ticks at exactly 11, 12 and 13 do nothing and the one at
        // 14 adds.
        if (m_nextAddBuffTime >= Context.time)
            return;
        AddOwnerBuff((int)m_buffID);
        m_nextAddBuffTime = Context.time + m_interval;
    }

    private void StopTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_tickTimer);
    }
}

/// <summary>
/// A buff again and again while the actor stands or casts; it goes when he does something else, or when the battle is over.
/// </summary>
public sealed class BuffIdleAddBuff : BuffBaseFunc
{
    private FP m_interval;
    private int m_buffID;
    private FTimer? m_tickTimer;

    public override void OnCreate()
    {
        m_interval = Seconds(0);
        m_buffID = (int)Param(1);
        m_owner.Event.AddEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnStateChanged, this);
        // An actor who stands already sends no change of state, so the timer has to be started
        // here.
        if (Stands(m_owner.CurrState))
            StartTimer();
    }

    public override void OnDestroy()
    {
        m_owner.Event.RemoveEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnStateChanged);
        StopTimer();
    }

    private static bool Stands(ActorStateID state) => state is ActorStateID.Idle or ActorStateID.Skill;

    private void OnStateChanged(ActorStateID old, ActorStateID newVal)
    {
        // Going from Idle to Skill or back keeps the timer and its rhythm, because StartTimer does
        // nothing while one runs.
        if (Stands(newVal))
        {
            StartTimer();
        }
        else if (Stands(old))
        {
            // Reached only on leaving Idle or Skill, so a change between two other states does not
            // touch the buff.
            StopTimer();
            m_owner.BuffMgr.RmvBuff(m_buffID);
        }
    }

    private void StartTimer()
    {
        if (FTimer.IsNull(m_tickTimer))
            m_tickTimer = Context.timerMgr.CreateLoopTimer("add buff func tick", m_interval, Tick);
    }

    private void Tick()
    {
        if (!Context.IsBattleFinish)
        {
            AddOwnerBuff(m_buffID);
            return;
        }
        // After the battle the loop ends itself at its next tick. A later change to Idle or Skill
        // may start it again, and its first tick then stops it.
        StopTimer();
        m_owner.BuffMgr.RmvBuff(m_buffID);
    }

    private void StopTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_tickTimer);
    }
}

/// <summary>A buff while the actor's mana is in a range. The share is one of whole numbers: 0 until mana is full.</summary>
public sealed class BuffMpRangeActiveBuffFunc : BuffBaseFunc
{
    private FP m_startPercent;
    private FP m_endPercent;
    private int m_buffID;
    /// <summary>
    /// What the last check found. Only crossing a border of the range adds or removes the buff, not
    /// each change of mana.
    /// </summary>
    private bool m_added;

    public override void OnCreate()
    {
        m_startPercent = Share(0);
        m_endPercent = Share(1);
        m_buffID = (int)Param(2);
        m_owner.Event.AddEventListener(ActorEntityEventType.ActorMpChg, OnMpCfg, this);
        // Checks the present mana at once, as the event tells only of later changes.
        OnMpCfg();
    }

    public override void OnDestroy() => m_owner.Event.RemoveEventListener(ActorEntityEventType.ActorMpChg, OnMpCfg);

    private void OnMpCfg()
    {
        int maxMp = m_owner.ActorData.AttrData.MaxMP;
        // An actor without any mana counts as 0 instead of dividing by zero. Both ends of the
        // range belong to it.
        FP share = maxMp == 0 ? 0 : m_owner.ActorData.MP / maxMp;
        bool inRange = m_startPercent <= share && share <= m_endPercent;
        if (inRange == m_added)
            return;
        m_added = inRange;
        if (inRange)
            AddOwnerBuff(m_buffID);
        else
            m_owner.BuffMgr.RmvBuff(m_buffID);
    }
}

/// <summary>A buff once the actor's shields are broken. What gave them goes, and may come again.</summary>
public sealed class BuffShieldBrokenAddBuffFunc : BuffBaseFunc
{
    public override void OnCreate() =>
        m_owner.Event.AddEventListener<int, int>(ActorEntityEventType.ActorShiledChanged, OnShieldChanged, this);

    public override void OnDestroy() =>
        m_owner.Event.RemoveEventListener<int, int>(ActorEntityEventType.ActorShiledChanged, OnShieldChanged);

    private void OnShieldChanged(int old, int left)
    {
        if (left > 0 || ActorEntityHelper.IsDied(m_owner))
            return;
        AddOwnerBuff((int)Param(0));
        // The removal waits for the timers, so this function and its listener are not destroyed
        // while the event is still being handled.
        m_buffItem.MarkToFree();
    }
}
