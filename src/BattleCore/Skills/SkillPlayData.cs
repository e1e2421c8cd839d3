/*
 * Holds the state of one skill cast, from its setup through aiming, front and back phases to its
 * return to the pool. InitFromPool brings the object to its starting values; after that a caster,
 * the display data and a handle list have to be assigned before elements are added or the status
 * reaches PlayingBack. Element handles enter through AddElementHandle, and the presentation is
 * told of the cast by CreateVisualObject and DestroyVisualObject. Destroy ends the handles, hands
 * their list back to the caster and drops the references.
 */
namespace BattleCore;

public enum SkillPlayStatus
{
    PlayInit,

    /// <summary>Turning toward the destination.</summary>
    PlayingAim,

    /// <summary>The cast proper, which occupies the actor.</summary>
    PlayingFront,

    /// <summary>The rest runs on while the actor is free again.</summary>
    PlayingBack,
    PlayingToFree,
}

/// <summary>One cast of a skill.</summary>
public class SkillPlayData : FMemPoolObject
{
    /// <summary>
    /// Identifies this one cast, while m_skillId names the skill; both go out with the visual
    /// events.
    /// </summary>
    public uint m_skillGID;
    public uint m_skillId;
    public int m_skillDispId;
    public uint m_skillLevel;
    public FP m_skillSpeedScale;
    public ActorEntity? m_targetActor;
    public SkillType m_skillType;
    public bool m_needFireAimToTarget;

    /// <summary>An element wants the skill to end.</summary>
    public bool m_requestStop;
    private SkillPlayStatus m_status;
    public bool m_hasVisualPlayData;
    public SkillDispData m_dispData = null!;
    public SkillBaseConfg m_baseConfig = null!;
    public FP m_startTime;
    /// <summary>
    /// Set by the Status setter on entering PlayingBack; zero until then.
    /// </summary>
    public FP m_startBackTime;
    public SkillAnimationHandle? m_animHandle;

    /// <summary>Lent by the caster, who keeps the handles of ended casts for the next ones.</summary>
    public List<SkillElementHandle> m_handleList = null!;
    public int m_killNum;
    public ActorEntity? m_casterActor;
    /// <summary>
    /// Follows m_casterActor and is written only by the CasterActor setter, so assigning the public
    /// field directly leaves the two out of step.
    /// </summary>
    private SkillCaster? m_skillCaster;
    private bool m_haveLockTargetPos;
    private TSVector m_lockTargetPos;
    private bool m_hasDestPos;
    private TSVector m_destPos;

    public SkillPlayVisualInterface VisualInterface { get; } = new();

    /// <summary>
    /// Needs a caster; reading it before one is set or after Destroy throws.
    /// </summary>
    public BattleContext Context => m_casterActor!.Context;
    public SkillCaster? SkillCaster => m_skillCaster;
    public uint CasterId => m_casterActor == null ? 0 : m_casterActor.ActorID;
    /// <summary>
    /// Aiming counts as front but not as running, PlayingBack counts as running but not as front,
    /// and PlayInit and PlayingToFree are neither.
    /// </summary>
    public bool IsFrontStatus => m_status is SkillPlayStatus.PlayingAim or SkillPlayStatus.PlayingFront;
    public bool IsRunningStatus => m_status is SkillPlayStatus.PlayingFront or SkillPlayStatus.PlayingBack;

    /// <summary>
    /// True only if a destination was set as well; the flag alone is not enough.
    /// </summary>
    public bool IsNeedShootRot() => m_hasDestPos && m_needFireAimToTarget;

    public ActorEntity? CasterActor
    {
        get => m_casterActor;
        set
        {
            m_casterActor = value;
            m_skillCaster = value?.SkillCaster;
        }
    }

    public SkillPlayStatus Status
    {
        get => m_status;
        set
        {
            // Setting the same status again must not restart the back phase, so m_startBackTime
            // keeps the time of the first entry.
            if (m_status == value)
                return;
            m_status = value;
            if (value == SkillPlayStatus.PlayingBack)
                m_startBackTime = Context.time;
        }
    }

    /// <summary>Refuses an element that its handle finds faulty; the rest of the skill plays.</summary>
    public bool AddElementHandle(SkillElementHandle handle)
    {
        // A null or empty text means that the element is accepted.
        string? error = handle.CheckElementConfig(out _);
        if (!string.IsNullOrEmpty(error))
        {
            BLogger.Warning("skill elemnet config[{0}] error: {1}, RandomSkillLibraryId[{2}]", handle.GetType().Name, error, m_skillId);
            return false;
        }
        m_handleList.Add(handle);
        return true;
    }

    public void SetLockTarget(ActorEntity? target)
    {
        // The position is a snapshot: if the target moves on after the lock, TryGetFireTargetPos
        // still gives the old spot. A null target clears the lock.
        m_targetActor = target;
        m_haveLockTargetPos = target != null;
        m_lockTargetPos = target != null ? target.Position : TSVector.zero;
    }

    /// <summary>Where the locked target stood when it was locked.</summary>
    public bool TryGetFireTargetPos(out TSVector pos)
    {
        pos = m_lockTargetPos;
        return m_haveLockTargetPos;
    }

    public void SetDestPosition(TSVector pos)
    {
        m_hasDestPos = true;
        m_destPos = pos;
    }

    public bool TryGetDestPosition(out TSVector pos)
    {
        // Without a destination this gives the zero vector, so callers have to check the result
        // before using pos.
        pos = m_destPos;
        return m_hasDestPos;
    }

    public void CreateVisualObject()
    {
        // With no caster or no visual the flag stays false, and DestroyVisualObject will then send
        // nothing.
        if (m_casterActor?.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityVisualSkillPlayParam>(EntityVisualEvent.ACTOR_SKILL_PLAY);
        param.m_skillGID = m_skillGID;
        param.m_skillId = m_skillId;
        param.m_skillDispId = m_skillDispId;
        param.m_dispData = m_dispData;
        param.m_entityPlayData = this;
        m_casterActor.SendVisualEvent(EntityVisualEvent.ACTOR_SKILL_PLAY, param, false, true);
        m_hasVisualPlayData = true;
    }

    public void DestroyVisualObject()
    {
        if (!m_hasVisualPlayData)
            return;
        // Cleared before the visual is checked, so a second call does nothing even if the visual
        // has gone in the meantime.
        m_hasVisualPlayData = false;
        if (m_casterActor?.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityVisualSkillDestroyParam>(EntityVisualEvent.ACTOR_SKILL_DESTROY);
        param.m_skillId = m_skillId;
        param.m_skillGID = m_skillGID;
        m_casterActor.SendVisualEvent(EntityVisualEvent.ACTOR_SKILL_DESTROY, param, false, true);
    }

    public void InitFromPool()
    {
        m_hasVisualPlayData = false;
        m_skillGID = 0;
        m_skillId = 0;
        m_skillLevel = 1;
        m_dispData = null!;
        m_baseConfig = null!;
        // Written to the field, not through Status, whose setter has side effects meant for a
        // running cast.
        m_status = SkillPlayStatus.PlayInit;
        m_startTime = FP.Zero;
        m_startBackTime = FP.Zero;
        m_skillSpeedScale = FP.One;
        m_handleList = null!;
        m_killNum = 0;
        m_targetActor = null;
        m_haveLockTargetPos = false;
        m_lockTargetPos = TSVector.zero;
        m_hasDestPos = false;
        m_destPos = TSVector.zero;
        m_requestStop = false;
        m_animHandle = null;
        CasterActor = null;
    }

    /// <summary>
    /// Must run while the caster, the ids and the handle list are still set. The destroy event
    /// carries m_skillGID, and KeepHandles needs m_skillCaster, which goes away with CasterActor.
    /// </summary>
    public void Destroy()
    {
        foreach (var handle in m_handleList)
            handle.Destroy();
        DestroyVisualObject();
        m_skillCaster?.KeepHandles(m_skillDispId, m_dispData, m_handleList);
        // The caster has the list now, so this object must let go of it before a later cast reuses
        // it.
        m_handleList = null!;
        m_skillGID = 0;
        m_targetActor = null;
        m_animHandle = null;
        CasterActor = null;
        VisualInterface.Clear();
    }
}
