namespace BattleCore;

/// <summary>Free data objects without hooks: whoever takes one overwrites it.</summary>
public sealed class FDataPool<T> : FSingleton<FDataPool<T>>
    where T : class, new()
{
    private readonly List<T> m_objPool = [];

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
