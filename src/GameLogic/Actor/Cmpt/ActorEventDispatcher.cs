namespace GameLogic;

/// <summary>What the parts of an actor, and the windows that show it, tell each other.</summary>
public enum ActorEventType
{
    BuffImpactInvsible = 0,
    BuffImpactRimEffect = 1,
    AnimImpactEnd = 2,
    ModelDestroy = 3,
    ModelCreated = 4,
    ModelShow = 5,
    ModelLoadStateChg = 6,
    RefreshRender = 7,
    ShaderReady = 8,
    AnimRun = 9,
}

/// <summary>Events of one actor. Each handler has an owner, with whom all its handlers go.</summary>
public sealed class ActorEventDispatcher
{
    sealed class Entry
    {
        public readonly List<(Delegate? Call, object Owner)> Handlers = [];
        public int Running;
        public bool Gaps;
    }

    readonly Dictionary<int, Entry> m_dictAllEventListener = [];

    public void AddEventListener(int eventId, Action callback, object owner) => Add(eventId, callback, owner);
    public void AddEventListener<T>(int eventId, Action<T> callback, object owner) => Add(eventId, callback, owner);

    void Add(int eventId, Delegate callback, object owner)
    {
        if (!m_dictAllEventListener.TryGetValue(eventId, out var entry)) m_dictAllEventListener.Add(eventId, entry = new());
        if (entry.Handlers.Exists(handler => callback.Equals(handler.Call))) DLogger.EditorFatal("AddEvent hashId repeated: {0}", eventId);
        else entry.Handlers.Add((callback, owner));
    }

    public void SendEvent(int eventId) => Send(eventId, 0, static (call, _) => ((Action)call)());
    public void SendEvent<T>(int eventId, T data) => Send(eventId, data, static (call, value) => ((Action<T>)call)(value));

    /// <summary>Who joins meanwhile hears the next one; who leaves hears no more.</summary>
    void Send<T>(int eventId, T data, Action<Delegate, T> call)
    {
        if (!m_dictAllEventListener.TryGetValue(eventId, out var entry)) return;
        entry.Running++;
        try
        {
            for (int i = 0, count = entry.Handlers.Count; i < count && i < entry.Handlers.Count; i++)
                if (entry.Handlers[i].Call is { } handler) call(handler, data);
        }
        finally
        {
            if (--entry.Running == 0 && entry.Gaps)
            {
                entry.Handlers.RemoveAll(static handler => handler.Call == null);
                entry.Gaps = false;
            }
        }
    }

    public void RemoveAllListenerByOwner(object owner)
    {
        foreach (var entry in m_dictAllEventListener.Values)
            for (int i = entry.Handlers.Count - 1; i >= 0; i--)
            {
                if (!ReferenceEquals(entry.Handlers[i].Owner, owner)) continue;
                if (entry.Running == 0) entry.Handlers.RemoveAt(i);
                else (entry.Handlers[i], entry.Gaps) = ((null, owner), true);
            }
    }

    public void DestroyAllEventListener()
    {
        foreach (var entry in m_dictAllEventListener.Values) entry.Handlers.Clear();
    }
}

public static class ActorEventHelper
{
    static void Send(GameActor actor, ActorEventType type) => actor.Event.SendEvent((int)type);
    static void Send<T>(GameActor actor, ActorEventType type, T data) => actor.Event.SendEvent((int)type, data);

    public static void SendEnterBuffInvisible(GameActor actor, bool enter) => Send(actor, ActorEventType.BuffImpactInvsible, enter);
    public static void SendBuffRimEffect(GameActor actor, BuffVisualHighLightData? effect) => Send(actor, ActorEventType.BuffImpactRimEffect, effect);
    public static void SendAnimImpactEnd(GameActor actor) => Send(actor, ActorEventType.AnimImpactEnd);
    public static void SendAnimRun(GameActor actor) => Send(actor, ActorEventType.AnimRun);
    public static void SendModelDestroy(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelDestroy, type);
    public static void SendModelCreated(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelCreated, type);
    public static void SendModelShow(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelShow, type);
    public static void SendShaderReady(GameActor actor, ModelType type) => Send(actor, ActorEventType.ShaderReady, type);
}
