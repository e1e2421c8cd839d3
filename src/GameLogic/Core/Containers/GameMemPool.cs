/*
 * Keeps freed objects on a stack, one pool for each T, and reuses them before making new ones. The
 * constructor registers the pool with DMemPoolMgr, which can then empty it.
 */
namespace GameLogic;

/// <summary>Objects that live shortly and come often.</summary>
public class GameMemPool<T> : Singleton<GameMemPool<T>>, DMemPoolBase
    where T : class, IMemPoolObject, new()
{
    readonly Stack<T> m_objPool = [];

    public GameMemPool() => DMemPoolMgr.Instance.RegMemPool(this);

    public T Alloc()
    {
        if (!m_objPool.TryPop(out var obj))
            obj = new T();
        // Runs for new and reused objects alike.
        obj.InitFromPool();
        return obj;
    }

    public void Free(T? obj)
    {
        if (obj == null)
            return;
        obj.Destroy();
        // Free an object only once, or two callers would share it.
        m_objPool.Push(obj);
    }

    public virtual void ClearPool()
    {
        BLogger.Info("clear memory[{0}] count[{1}]", typeof(T).FullName, m_objPool.Count);
        m_objPool.Clear();
    }

    public virtual int GetPoolCount() => m_objPool.Count;
}
