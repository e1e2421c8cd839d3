namespace GameLogic;

/// <summary>Calls the handlers of an event at once, in the order in which they were added.</summary>
public sealed class DEventDispatcher
{
    readonly Dictionary<int, DEventDelegateData> m_eventTable = [];

    public int Listeners => m_eventTable.Values.Sum(e => e.Count);

    public bool IsHeard(int eventType) => m_eventTable.TryGetValue(eventType, out var entry) && entry.m_handler != null;

    public bool AddListener(int eventType, Delegate handler)
    {
        if (!m_eventTable.TryGetValue(eventType, out var entry))
            m_eventTable[eventType] = entry = new DEventDelegateData(eventType);
        return entry.AddHandler(handler);
    }

    public void RemoveListener(int eventType, Delegate handler) => m_eventTable.GetValueOrDefault(eventType)?.RmvHandler(handler);

    public void Send(int eventType)
    {
        if (Find<Action>(eventType) is { } handler)
            handler();
    }

    public void Send<A>(int eventType, A a)
    {
        if (Find<Action<A>>(eventType) is { } handler)
            handler(a);
    }

    public void Send<A, B>(int eventType, A a, B b)
    {
        if (Find<Action<A, B>>(eventType) is { } handler)
            handler(a, b);
    }

    public void Send<A, B, C>(int eventType, A a, B b, C c)
    {
        if (Find<Action<A, B, C>>(eventType) is { } handler)
            handler(a, b, c);
    }

    public void Send<A, B, C, D>(int eventType, A a, B b, C c, D d)
    {
        if (Find<Action<A, B, C, D>>(eventType) is { } handler)
            handler(a, b, c, d);
    }

    H? Find<H>(int eventType)
        where H : Delegate
    {
        if (!m_eventTable.TryGetValue(eventType, out var entry) || entry.m_handler == null)
            return null;
        if (entry.m_handler is H handler)
            return handler;
        DLogger.EditorFatal("[DEventDispatcher]Callback fatal. param not match. EventTypeName:{0}", StringId.HashToString(eventType));
        return null;
    }
}
