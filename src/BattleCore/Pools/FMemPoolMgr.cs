using System.Runtime.CompilerServices;

namespace BattleCore;

/// <summary>
/// The object pools of one battle. Battles that run side by side must not hand each other used objects, so each has its
/// own; the battle that is entered makes its pools the current ones of its thread.
/// </summary>
public sealed class FMemPoolMgr
{
    [ThreadStatic]
    private static FMemPoolMgr? t_current;

    private static int s_slotCount;

    private readonly List<FMemPoolBase> m_listPool = [];
    private FMemPoolBase?[] m_poolBySlot = new FMemPoolBase?[64];

    public static FMemPoolMgr Instance => t_current ??= new FMemPoolMgr();

    public void MakeCurrent() => t_current = this;

    public void RegMemPool(FMemPoolBase pool) => m_listPool.Add(pool);

    public void ClearAllPool()
    {
        foreach (FMemPoolBase pool in m_listPool)
            pool.ClearPool();
    }

    internal static int NextSlot() => Interlocked.Increment(ref s_slotCount) - 1;

    internal FMemPool<T> GetPool<T>(int slot)
        where T : class, FMemPoolObject, new()
    {
        FMemPoolBase?[] pools = m_poolBySlot;
        if ((uint)slot < (uint)pools.Length && pools[slot] is { } pool)
            return Unsafe.As<FMemPool<T>>(pool);
        return AddPool<T>(slot);
    }

    private FMemPool<T> AddPool<T>(int slot)
        where T : class, FMemPoolObject, new()
    {
        if (slot >= m_poolBySlot.Length)
            Array.Resize(ref m_poolBySlot, Math.Max(slot + 1, m_poolBySlot.Length * 2));
        var pool = new FMemPool<T>();
        m_poolBySlot[slot] = pool;
        RegMemPool(pool);
        return pool;
    }
}
