/*
 * Holds the life cycle that skill elements share: Init, Start, Stop, Destroy. These public methods
 * guard the order through Status and call the virtual On... hooks, where subclasses do their work.
 * Init has to come first, because the caster, and with it Context, is null until then.
 * SkillTemplateHandle adds the typed element data and reads the start and stop triggers from it.
 */
namespace BattleCore;

public enum SkillElementStatus
{
    ELEM_STATUS_INIT,
    ELEM_STATUS_RUN,
    ELEM_STATUS_STOP,
}

/// <summary>Turns one element of a cast into actions. The caster starts and stops it; it lives as long as the cast.</summary>
public abstract class SkillElementHandle
{
    /// <summary>
    /// Shared by all battles in the process, hence the interlocked increment; the first handle gets
    /// 1.
    /// </summary>
    private static uint s_lastHandleGID;

    public uint m_handleGID;
    public ActorEntity CasterActor = null!;
    public uint m_skillId;
    public SkillAttrDamageData[] m_damageAttr = [];
    public SkillPlayData m_playData = null!;

    public SkillElementStatus Status { get; private set; }
    public virtual BattleContext Context => CasterActor.Context;

    public virtual SkillTriggleParam? GetStartTriggleParam() => null;

    public virtual SkillTriggleParam? GetStopTriggleParam() => null;

    /// <summary>An error text when the element cannot be used.</summary>
    public virtual string? CheckElementConfig(out string? errField)
    {
        errField = null;
        return null;
    }

    public virtual void OnInit() { }

    public virtual void OnDestroy() { }

    public virtual void OnStart(SkillPlayData playData, SkillTriggleEvent eventType) { }

    public virtual void OnStop() { }

    public void Init(SkillPlayData playData, SkillAttrDamageData[] damageAttr)
    {
        m_handleGID = Interlocked.Increment(ref s_lastHandleGID);
        CasterActor = playData.CasterActor!;
        m_skillId = playData.m_skillId;
        m_damageAttr = damageAttr;
        m_playData = playData;
        Status = SkillElementStatus.ELEM_STATUS_INIT;
        // Runs last, so the hook can already use the caster, the play data and Context.
        OnInit();
    }

    public void Start(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        if (Status != SkillElementStatus.ELEM_STATUS_INIT)
            return;
        Status = SkillElementStatus.ELEM_STATUS_RUN;
        OnStart(playData, eventType);
    }

    /// <summary>
    /// Stopping a handle that has not started skips OnStop but still marks it stopped, so a later
    /// Start does nothing until Init runs again.
    /// </summary>
    public void Stop()
    {
        if (Status == SkillElementStatus.ELEM_STATUS_STOP)
            return;
        bool wasRunning = Status == SkillElementStatus.ELEM_STATUS_RUN;
        Status = SkillElementStatus.ELEM_STATUS_STOP;
        if (wasRunning)
            OnStop();
    }

    /// <summary>
    /// A running handle gets OnStop and then OnDestroy; one that is stopped or was not started gets
    /// just OnDestroy. Cleanup in OnDestroy must therefore cope with work that is already undone or
    /// was not begun.
    /// </summary>
    public void Destroy()
    {
        if (Status == SkillElementStatus.ELEM_STATUS_RUN)
            Stop();
        OnDestroy();
    }

    public SkillRepeatMgr? GetRepeatTrigger() => CasterActor.SkillCaster?.RepeatTriggerMgr;
}

public abstract class SkillTemplateHandle<TElemType>(TElemType elemData) : SkillElementHandle
    where TElemType : SkillElemData
{
    protected readonly TElemType m_elemData = elemData;

    public TElemType ElemData => m_elemData;

    public override SkillTriggleParam? GetStartTriggleParam() => m_elemData.m_triggleStart;

    public override SkillTriggleParam? GetStopTriggleParam() => m_elemData.m_triggleStop;
}

/// <summary>The base of the elements that make bullets, areas and summons.</summary>
public abstract class SkillShootBaseHandle<T>(T elemData) : SkillTemplateHandle<T>(elemData)
    where T : SkillElemData;
