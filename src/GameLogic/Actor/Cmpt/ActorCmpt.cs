namespace GameLogic;

/// <summary>
/// A piece of an actor's looks. It starts in the frame after it was added and is called each frame only if it asks for it.
/// </summary>
public abstract class ActorCmpt
{
    GameTimer? m_updateTimer,
        m_lateUpdateTimer;
    bool m_needLoopUpdate,
        m_needLoopLateUpdate,
        m_callStart,
        m_calledOnDestroy;
    GameActor? m_actor;

    internal bool m_destroy;

    /// <summary>Null once the actor has gone.</summary>
    public GameActor OwnActor => m_actor!;
    public string ActorName => m_actor?.GetActorName() ?? "";

    protected virtual void OnAttach() { }

    protected virtual void OnBegin() { }

    protected virtual void OnTick() { }

    protected virtual void OnLateTick() { }

    protected virtual void OnDetach() { }

    internal void Attach(GameActor actor)
    {
        m_actor = actor;
        OnAttach();
    }

    internal void CallStart()
    {
        OnBegin();
        m_callStart = true;
        if (m_destroy)
            return;
        if (m_needLoopUpdate)
            RequestLoopUpdate();
        if (m_needLoopLateUpdate)
            RequestLoopLateUpdate();
    }

    public void RequestLoopUpdate()
    {
        m_needLoopUpdate = true;
        if (m_callStart && GameTimer.IsNull(m_updateTimer))
            m_updateTimer = GameTimerMgr.Instance.CreateLoopFrameTimer(GetType().Name, OnTick);
    }

    public void RequestLoopLateUpdate()
    {
        m_needLoopLateUpdate = true;
        if (m_callStart && GameTimer.IsNull(m_lateUpdateTimer))
            m_lateUpdateTimer = GameTimerMgr.Instance.CreateLoopFrameLateTimer(GetType().Name, OnLateTick);
    }

    public void StopLoopUpdate()
    {
        m_needLoopUpdate = false;
        GameTimerMgr.Instance.DestroyTimer(m_updateTimer);
        m_updateTimer = null;
    }

    internal void BeforeDestroy()
    {
        if (m_calledOnDestroy)
            return;
        m_calledOnDestroy = true;
        if (m_actor != null)
            OnDetach();
    }

    internal void Free()
    {
        m_destroy = true;
        StopLoopUpdate();
        GameTimerMgr.Instance.DestroyTimer(m_lateUpdateTimer);
        m_lateUpdateTimer = null;
    }

    protected void AddEventListener(ActorEventType eventType, Action callback) =>
        OwnActor.Event.AddEventListener((int)eventType, callback, this);

    protected void AddEventListener<T>(ActorEventType eventType, Action<T> callback) =>
        OwnActor.Event.AddEventListener((int)eventType, callback, this);

    protected void AddEntityEventListener(EntityVisualEvent eventType, Action<int> callback) =>
        OwnActor.EntityEvent.AddEventListener((int)eventType, callback, this);

    /// <summary>What the event that is being heard carries; its sender uses the object again afterwards.</summary>
    protected T? EventParam<T>(int eventId)
        where T : class => OwnActor.BindEntity.EventParam.GetCurrentParam(eventId) as T;
}

/// <summary>Starts new components, newest first, once a frame.</summary>
public sealed class ActorCmptPool : BehaviourSingleton<ActorCmptPool>
{
    readonly Stack<ActorCmpt> m_listStart = [];

    /// <summary>Timers run before new components start, so these tick from the next frame on.</summary>
    public override void Awake() => _ = GameTimerMgr.Instance;

    public T AllocCmpt<T>()
        where T : ActorCmpt, new()
    {
        var cmpt = new T();
        m_listStart.Push(cmpt);
        return cmpt;
    }

    public override void Update()
    {
        while (m_listStart.TryPop(out var cmpt))
            if (!cmpt.m_destroy)
                Guard.Call(cmpt, static c => c.CallStart());
    }
}
