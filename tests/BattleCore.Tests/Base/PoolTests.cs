/*
 * Checks the object pools, which belong to a battle, and a list that walks several lists in turn.
 * FMemPool<T>.Instance answers from the pools last made current, so the pool calls below depend on
 * the MakeCurrent before them.
 */
using Xunit;

namespace BattleCore.Tests.Base;

public class PoolTests
{
    [Fact]
    public void TheLastFreedComesFirstAndBattlesShareNothing()
    {
        TestHost.Register();
        BattleContext one = BattleCoreMgr.CreateContext(30, 1, 0);
        BattleContext other = BattleCoreMgr.CreateContext(30, 1, 0);

        one.pools.MakeCurrent();
        Thing a = FMemPool<Thing>.Instance.Alloc();
        Thing b = FMemPool<Thing>.Instance.Alloc();
        FMemPool<Thing>.Instance.Free(a);
        FMemPool<Thing>.Instance.Free(b);
        // Null is accepted and must not end up on top of b, which has to come out first later.
        FMemPool<Thing>.Instance.Free(null);

        other.pools.MakeCurrent();
        Assert.NotSame(b, FMemPool<Thing>.Instance.Alloc());

        one.pools.MakeCurrent();
        Assert.Same(b, FMemPool<Thing>.Instance.Alloc());
        // Alloc calls InitFromPool on a new object too, hence two takes and one free. The clearing
        // below then drops a, which was still waiting.
        Assert.Equal((2, 1), (b.Taken, b.Freed));
        FMemPoolMgr.Instance.ClearAllPool();
        Assert.NotSame(a, FMemPool<Thing>.Instance.Alloc());
    }

    [Fact]
    public void SeveralListsWalkAsOne()
    {
        var all = new FMultiList<string>();
        // A walk that finds nothing does not end the list for good: lists added later are still
        // visited.
        Assert.False(all.MoveNext());
        all.AddList([]);
        all.AddList(["a", "b"]);
        all.AddList([]);
        all.AddList(["c"]);
        var seen = new List<string>();
        while (all.MoveNext())
            seen.Add(all.Current);
        Assert.Equal(["a", "b", "c"], seen);
        Assert.Null(all.Current);
        Assert.False(all.MoveNext());
        Assert.Equal(3, all.Count);
    }

    private sealed class Thing : FMemPoolObject
    {
        public int Taken;
        public int Freed;

        public void InitFromPool() => Taken++;

        public void Destroy() => Freed++;
    }
}
