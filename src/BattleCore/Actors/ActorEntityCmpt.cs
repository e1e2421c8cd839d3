/*
 * Gives a component its life cycle and links it to its actor. ActorEntity drives it:
 * BeforeAddToActor runs Awake, CallFixedUpdate runs Start once and then FixedUpdate, and Destroy
 * runs OnDestroy at most once. Subclasses put their behaviour into these virtual hooks.
 */
namespace BattleCore;

/// <summary>A part of an actor's behaviour; it lives as long as its actor.</summary>
public class ActorEntityCmpt
{
    protected ActorEntity m_actor = null!;
    internal bool m_callStart;
    private bool m_calledOnDestroy;
    /// <summary>
    /// Only a mark: CallFixedUpdate does not look at it.
    /// </summary>
    internal bool m_destroy;

    public ActorEntity OwnActor => m_actor;
    public virtual BattleContext Context => m_actor.Context;

    public virtual void Awake() { }

    /// <summary>Right before the first <see cref="FixedUpdate"/>.</summary>
    public virtual void Start() { }

    public virtual void FixedUpdate(FP deltaTime) { }

    public virtual void OnDestroy() { }

    public virtual void OnDrawGizmos() { }

    /// <summary>When the host had its chance to make a visual, made or not.</summary>
    public virtual void OnVisualReady() { }

    /// <summary>
    /// The actor is set before Awake, which may use it; but the component is not in the actor's
    /// list yet, so GetCmpt does not find it there.
    /// </summary>
    public bool BeforeAddToActor(ActorEntity actor)
    {
        m_actor = actor;
        m_callStart = false;
        Awake();
        return true;
    }

    public void CallStart()
    {
        Start();
        m_callStart = true;
    }

    public void CallFixedUpdate(FP deltaTime)
    {
        if (!m_callStart)
            CallStart();
        FixedUpdate(deltaTime);
    }

    public void Destroy()
    {
        if (m_calledOnDestroy)
            return;
        m_calledOnDestroy = true;
        // Without an actor the component was never attached, so there is nothing to clean up.
        if (m_actor != null)
            OnDestroy();
    }

    /// <summary>
    /// Registers the component itself as the owner of the callback.
    /// </summary>
    public void AddEventListener(ActorEntityEventType eventType, Action callback) =>
        m_actor.Event.AddEventListener(eventType, callback, this);

    public void AddEventListener<T>(ActorEntityEventType eventType, Action<T> callback) =>
        m_actor.Event.AddEventListener(eventType, callback, this);

    public void AddEventListener<T1, T2>(ActorEntityEventType eventType, Action<T1, T2> callback) =>
        m_actor.Event.AddEventListener(eventType, callback, this);

    public void AddEventListener<T1, T2, T3, T4>(ActorEntityEventType eventType, Action<T1, T2, T3, T4> callback) =>
        m_actor.Event.AddEventListener(eventType, callback, this);
}
