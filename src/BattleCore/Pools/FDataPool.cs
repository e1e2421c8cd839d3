namespace BattleCore;

/// <summary>Free data objects without hooks: whoever takes one overwrites it. Each thread has its own.</summary>
public sealed class FDataPool<T>
    where T : class, new()
{
    [ThreadStatic]
    private static FDataPool<T>? t_instance;

    private readonly List<T> m_objPool = [];

    public static FDataPool<T> Instance => t_instance ??= new();

    public T Alloc()
    {
        int last = m_objPool.Count - 1;
        if (last < 0)
            return new T();
        T obj = m_objPool[last];
        m_objPool.RemoveAt(last);
        return obj;
    }

    public void Free(T? obj)
    {
        if (obj != null)
            m_objPool.Add(obj);
    }
}
