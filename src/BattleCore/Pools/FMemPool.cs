using System.Diagnostics;

namespace BattleCore;

/// <summary>The free objects of one type within one battle; the last one freed is the next one handed out.</summary>
public sealed class FMemPool<T> : FMemPoolBase
    where T : class, FMemPoolObject, new()
{
    private static readonly int s_slot = FMemPoolMgr.NextSlot();

    private readonly List<T> m_objPool = [];

    /// <summary>The pool of the battle that is running.</summary>
    public static FMemPool<T> Instance => FMemPoolMgr.Instance.GetPool<T>(s_slot);

    public T Alloc()
    {
        T obj;
        int last = m_objPool.Count - 1;
        if (last < 0)
        {
            obj = new T();
        }
        else
        {
            obj = m_objPool[last];
            m_objPool.RemoveAt(last);
        }
        obj.InitFromPool();
        return obj;
    }

    public void Free(T? obj)
    {
        if (obj == null)
            return;
        CheckFreedOnce(obj);
        obj.Destroy();
        m_objPool.Add(obj);
    }

    public void ClearPool()
    {
        BLogger.Info("clear memory[{0}] count[{1}]", typeof(T).FullName ?? typeof(T).Name, m_objPool.Count);
        m_objPool.Clear();
    }

    [Conditional("DEBUG")]
    private void CheckFreedOnce(T obj)
    {
        foreach (T free in m_objPool)
            Debug.Assert(!ReferenceEquals(free, obj), "freed twice");
    }
}
