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

/// <summary>
/// Events of one actor. Each listener has an owner, with whom all his listeners go. Who is removed while his event is
/// being sent still hears this one; who joins meanwhile hears the next.
/// </summary>
public sealed class ActorEventDispatcher
{
    sealed class EventRegInfo(Delegate callback, object owner)
    {
        public readonly Delegate Callback = callback;
        public readonly object Owner = owner;
        public bool Deleted;
    }

    sealed class EventListEntry
    {
        public readonly List<EventRegInfo> Listeners = [];
        public int Sending;
        public bool HasDeleted;

        /// <summary>The last listener takes the place of a removed one.</summary>
        public void Remove(Predicate<EventRegInfo> goes)
        {
            for (int i = 0; i < Listeners.Count; )
            {
                if (!goes(Listeners[i]))
                {
                    i++;
                    continue;
                }
                Listeners[i] = Listeners[^1];
                Listeners.RemoveAt(Listeners.Count - 1);
            }
        }
    }

    readonly Dictionary<int, EventListEntry> m_dictAllEventListener = [];

    public void AddEventListener(int eventId, Action callback, object owner) => AddEventListenerImp(eventId, callback, owner);

    public void AddEventListener<T>(int eventId, Action<T> callback, object owner) => AddEventListenerImp(eventId, callback, owner);

    void AddEventListenerImp(int eventId, Delegate callback, object owner)
    {
        if (!m_dictAllEventListener.TryGetValue(eventId, out var entry))
            m_dictAllEventListener.Add(eventId, entry = new());
        switch (entry.Listeners.Find(known => known.Callback.Equals(callback)))
        {
            case null:
                entry.Listeners.Add(new(callback, owner));
                break;
            case { Deleted: true } gone:
                gone.Deleted = false;
                DLogger.EditorWarning("AddEvent hashId deleted, repeat add: {0}", eventId);
                break;
            default:
                DLogger.EditorFatal("AddEvent hashId repeated: {0}", eventId);
                break;
        }
    }

    public void SendEvent(int eventId) => Send(eventId, 0, static (call, _) =>
        {
            if (call is not Action action)
                return false;
            action();
            return true;
        });

    public void SendEvent<T>(int eventId, T data) => Send(eventId, data, static (call, value) =>
        {
            if (call is not Action<T> action)
                return false;
            action(value);
            return true;
        });

    void Send<T>(int eventId, T data, Func<Delegate, T, bool> call)
    {
        if (!m_dictAllEventListener.TryGetValue(eventId, out var entry))
            return;
        entry.Sending++;
        try
        {
            for (int i = 0, count = entry.Listeners.Count; i < count && i < entry.Listeners.Count; i++)
                if (!call(entry.Listeners[i].Callback, data))
                    DLogger.EditorFatal("Invalid event data type: {0}", eventId);
        }
        finally
        {
            if (--entry.Sending == 0 && entry.HasDeleted)
            {
                entry.HasDeleted = false;
                entry.Remove(static listener => listener.Deleted);
            }
        }
    }

    public void RemoveAllListenerByOwner(object owner)
    {
        foreach (var entry in m_dictAllEventListener.Values)
        {
            if (entry.Sending == 0)
            {
                entry.Remove(listener => ReferenceEquals(listener.Owner, owner));
                continue;
            }
            foreach (var listener in entry.Listeners)
                if (ReferenceEquals(listener.Owner, owner))
                    listener.Deleted = entry.HasDeleted = true;
        }
    }

    public void DestroyAllEventListener()
    {
        foreach (var entry in m_dictAllEventListener.Values)
            entry.Listeners.Clear();
    }
}

public static class ActorEventHelper
{
    static void Send(GameActor actor, ActorEventType type) => actor.Event.SendEvent((int)type);

    static void Send<T>(GameActor actor, ActorEventType type, T data) => actor.Event.SendEvent((int)type, data);

    public static void SendEnterBuffInvisible(GameActor actor, bool enter) => Send(actor, ActorEventType.BuffImpactInvsible, enter);

    public static void SendBuffRimEffect(GameActor actor, BuffVisualHighLightData? effect) =>
        Send(actor, ActorEventType.BuffImpactRimEffect, effect);

    public static void SendAnimImpactEnd(GameActor actor) => Send(actor, ActorEventType.AnimImpactEnd);

    public static void SendAnimRun(GameActor actor) => Send(actor, ActorEventType.AnimRun);

    public static void SendModelDestroy(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelDestroy, type);

    public static void SendModelCreated(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelCreated, type);

    public static void SendModelShow(GameActor actor, ModelType type) => Send(actor, ActorEventType.ModelShow, type);

    public static void SendShaderReady(GameActor actor, ModelType type) => Send(actor, ActorEventType.ShaderReady, type);
}
