namespace GameLogic;

public interface DMemPoolBase
{
    void ClearPool();
}

/// <summary>Knows all pools, so that they can be emptied together.</summary>
public sealed class DMemPoolMgr : Singleton<DMemPoolMgr>
{
    readonly List<DMemPoolBase> m_listPool = [];

    public void RegMemPool(DMemPoolBase pool)
    {
        BLogger.Assert(!m_listPool.Contains(pool));
        m_listPool.Add(pool);
    }

    public void ClearAllPool()
    {
        foreach (var pool in m_listPool)
            pool.ClearPool();
    }
}
