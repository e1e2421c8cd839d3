namespace BattleCore;

public sealed class EventRegInfo : FMemPoolObject
{
    public Delegate? callback;
    public object? owner;
    public bool deleted;

    public void Init(Delegate listener, object? listenerOwner)
    {
        callback = listener;
        owner = listenerOwner;
        deleted = false;
    }

    public void InitFromPool()
    {
        callback = null;
        owner = null;
        deleted = false;
    }

    public void Destroy() { }
}

/// <summary>
/// Tells an actor's parts what happens to it, within the call that sends. Taking a listener away puts the last one into its
/// place: recorded battles depend on that order.
/// </summary>
public sealed class ActorEntityEventDispatcher
{
    private readonly List<EventRegInfo>?[] m_allEventListener = new List<EventRegInfo>?[(int)ActorEntityEventType.Count];
    private readonly List<int> m_processEevent = [];
    private readonly List<int> m_delayDeleteEvent = [];

    public void AddEventListener(ActorEntityEventType eventId, Action callback, object? owner) =>
        AddEventListenerImp(eventId, callback, owner);

    public void AddEventListener<T>(ActorEntityEventType eventId, Action<T> callback, object? owner) =>
        AddEventListenerImp(eventId, callback, owner);

    public void AddEventListener<T1, T2>(ActorEntityEventType eventId, Action<T1, T2> callback, object? owner) =>
        AddEventListenerImp(eventId, callback, owner);

    public void AddEventListener<T1, T2, T3, T4>(ActorEntityEventType eventId, Action<T1, T2, T3, T4> callback, object? owner) =>
        AddEventListenerImp(eventId, callback, owner);

    public void RemoveEventListener(ActorEntityEventType eventId, Action callback) => RemoveEventListenerImp(eventId, callback);

    public void RemoveEventListener<T1, T2>(ActorEntityEventType eventId, Action<T1, T2> callback) =>
        RemoveEventListenerImp(eventId, callback);

    public void RemoveEventListener<T1, T2, T3, T4>(ActorEntityEventType eventId, Action<T1, T2, T3, T4> callback) =>
        RemoveEventListenerImp(eventId, callback);

    public void SendEvent(ActorEntityEventType eventId)
    {
        foreach (Delegate? listener in BeginSend((int)eventId))
        {
            if (listener is Action callback)
                callback();
            else
                ReportShape(eventId);
        }
    }

    public void SendEvent<T>(ActorEntityEventType eventId, T arg)
    {
        foreach (Delegate? listener in BeginSend((int)eventId))
        {
            if (listener is Action<T> callback)
                callback(arg);
            else
                ReportShape(eventId);
        }
    }

    public void SendEvent<T1, T2>(ActorEntityEventType eventId, T1 arg1, T2 arg2)
    {
        foreach (Delegate? listener in BeginSend((int)eventId))
        {
            if (listener is Action<T1, T2> callback)
                callback(arg1, arg2);
            else
                ReportShape(eventId);
        }
    }

    public void SendEvent<T1, T2, T3, T4>(ActorEntityEventType eventId, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        foreach (Delegate? listener in BeginSend((int)eventId))
        {
            if (listener is Action<T1, T2, T3, T4> callback)
                callback(arg1, arg2, arg3, arg4);
            else
                ReportShape(eventId);
        }
    }

    public void DestroyAllEventListener()
    {
        foreach (List<EventRegInfo>? listeners in m_allEventListener)
        {
            if (listeners == null)
                continue;
            foreach (EventRegInfo info in listeners)
                FMemPool<EventRegInfo>.Instance.Free(info);
            listeners.Clear();
        }
        m_processEevent.Clear();
        m_delayDeleteEvent.Clear();
    }

    private static void ReportShape(ActorEntityEventType eventId) => BLogger.EditorFatal("Invalid event data type: {0}", eventId);

    private static int IndexOf(List<EventRegInfo> listeners, Delegate listener)
    {
        for (int i = 0; i < listeners.Count; i++)
        {
            if (listener.Equals(listeners[i].callback))
                return i;
        }
        return -1;
    }

    private static void RemoveAt(List<EventRegInfo> listeners, int index)
    {
        FMemPool<EventRegInfo>.Instance.Free(listeners[index]);
        int last = listeners.Count - 1;
        listeners[index] = listeners[last];
        listeners.RemoveAt(last);
    }

    private void AddEventListenerImp(ActorEntityEventType eventId, Delegate listener, object? owner)
    {
        List<EventRegInfo> listeners = m_allEventListener[(int)eventId] ??= [];
        int index = IndexOf(listeners, listener);
        if (index < 0)
        {
            EventRegInfo info = FMemPool<EventRegInfo>.Instance.Alloc();
            info.Init(listener, owner);
            listeners.Add(info);
        }
        else if (listeners[index].deleted)
        {
            listeners[index].deleted = false;
            BLogger.EditorWarning("AddEvent hashId deleted, repeat add: {0}", eventId);
        }
        else
        {
            BLogger.EditorFatal("AddEvent hashId repeated: {0}", eventId);
        }
    }

    private void RemoveEventListenerImp(ActorEntityEventType eventId, Delegate listener)
    {
        List<EventRegInfo>? listeners = m_allEventListener[(int)eventId];
        int index = listeners == null ? -1 : IndexOf(listeners, listener);
        if (index < 0)
            return;
        if (!m_processEevent.Contains((int)eventId))
        {
            RemoveAt(listeners!, index);
            return;
        }
        listeners![index].deleted = true;
        if (!m_delayDeleteEvent.Contains((int)eventId))
            m_delayDeleteEvent.Add((int)eventId);
    }

    private Sending BeginSend(int eventId)
    {
        if (m_allEventListener[eventId] is not { Count: > 0 } listeners)
            return default;
        m_processEevent.Add(eventId);
        return new Sending(this, eventId, listeners);
    }

    private void EndSend(int eventId, List<EventRegInfo> listeners)
    {
        if (m_processEevent.Count > 0)
            m_processEevent.RemoveAt(m_processEevent.Count - 1);
        if (m_delayDeleteEvent.Count == 0 || m_processEevent.Contains(eventId) || !m_delayDeleteEvent.Remove(eventId))
            return;
        for (int i = 0; i < listeners.Count; )
        {
            if (listeners[i].deleted)
                RemoveAt(listeners, i);
            else
                i++;
        }
    }

    /// <summary>Walks the listeners that were there when the event was sent; taking one away waits until the walk is over.</summary>
    private ref struct Sending(ActorEntityEventDispatcher dispatcher, int eventId, List<EventRegInfo> listeners)
    {
        private readonly int m_count = listeners.Count;
        private int m_next;

        public Delegate? Current { get; private set; }

        public readonly Sending GetEnumerator() => this;

        public bool MoveNext()
        {
            if (m_next >= m_count)
                return false;
            Current = listeners[m_next++].callback;
            return true;
        }

        public readonly void Dispose()
        {
            if (m_count > 0)
                dispatcher.EndSend(eventId, listeners);
        }
    }
}
