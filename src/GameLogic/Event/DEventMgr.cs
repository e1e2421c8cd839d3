namespace GameLogic;

/// <summary>The dispatcher, and the sender of each event interface.</summary>
public sealed class DEventMgr
{
    readonly DEventDispatcher m_dispatcher = new();
    readonly Dictionary<Type, object> m_entry = [];

    public DEventDispatcher GetDispatcher() => m_dispatcher;

    public void RegWrapInterface<T>(T callerWrap)
        where T : class
    {
        DLogger.Assert(!m_entry.ContainsKey(typeof(T)));
        m_entry.TryAdd(typeof(T), callerWrap);
    }

    public T? GetInterface<T>()
        where T : class => m_entry.GetValueOrDefault(typeof(T)) as T;
}
