using System.Diagnostics;

namespace GameLogic;

/// <summary>What the plainest things cost on this machine: a developer compares two machines, or two runtimes.</summary>
public static class PerformBenchSys
{
    class ExternClssCall
    {
        public void Test() { }

        public virtual void TestVir() { }
    }

    sealed class ChildExternClssCall : ExternClssCall
    {
        public override void TestVir() { }
    }

    sealed class TestActor;

    static int m_testCount = 1000;

    /// <summary>Each with so many steps; a line for each.</summary>
    public static string Run(int count)
    {
        m_testCount = count;
        return $"curr: {count}\narrays: {Time(TestArrayLoop)}\nlists: {Time(TestListLoop)}\ncalls: "
            + $"{Time(TestExternCall)}\nlinks: {Time(TestArrayAndLink)}";
    }

    /// <summary>The first time only warms up.</summary>
    static string Time(Action test)
    {
        test();
        long began = Stopwatch.GetTimestamp();
        test();
        return $"{Stopwatch.GetElapsedTime(began).TotalMilliseconds:0.000} ms";
    }

    static void TestArrayLoop()
    {
        var actors = new GameActor?[m_testCount];
        for (int i = 0; i < actors.Length; i++)
            actors[i] = null;
    }

    static void TestListLoop()
    {
        var actors = new List<TestActor>();
        for (int i = 0; i < m_testCount; i++)
            actors.Add(new());
        for (int i = 0; i < actors.Count; i++)
            _ = actors[i];
    }

    static void TestExternCall()
    {
        ExternClssCall plain = new(),
            child = new ChildExternClssCall();
        Action<ExternClssCall> called = on => on.Test();
        for (int i = 0; i < m_testCount; i++)
        {
            plain.Test();
            child.TestVir();
            called(plain);
        }
    }

    static void TestArrayAndLink()
    {
        var timers = new GameTimerList();
        for (int i = 0; i < m_testCount; i++)
            timers.AddTail(new());
        for (var timer = timers.m_head; timer != null; timer = timer.m_next) { }
    }
}
