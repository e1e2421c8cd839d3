namespace BattleCore;

/// <summary>The parameter of the event that an entity's visual is hearing, and the free parameter objects of each event.</summary>
public sealed class EntityVisualEventParam
{
    [ThreadStatic]
    private static Dictionary<int, Stack<object>>? t_dictPoolCache;

    private object? m_currEventParam;

    /// <summary>An object with the values of its last use; what is sent with this event comes back here afterwards.</summary>
    public static T CreateEventParam<T>(EntityVisualEvent eventId)
        where T : class, new()
    {
        t_dictPoolCache ??= [];
        if (!t_dictPoolCache.TryGetValue((int)eventId, out Stack<object>? free))
            t_dictPoolCache.Add((int)eventId, free = new Stack<object>());
        return free.Count == 0 ? new T() : (T)free.Pop();
    }

    public static void FreeEventParam(int eventId, object eventParam)
    {
        if (t_dictPoolCache != null && t_dictPoolCache.TryGetValue(eventId, out Stack<object>? free))
            free.Push(eventParam);
    }

    public object? GetCurrentParam(int eventId) => m_currEventParam;

    public void BeginDispatchEvent(int eventId, object? eventParam)
    {
        m_currEventParam = eventParam;
    }

    public void EndDispatchEvent()
    {
        m_currEventParam = null;
    }
}
