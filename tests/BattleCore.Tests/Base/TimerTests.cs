/*
 * Pins down the order in which FTimerMgr fires timers and what a callback may do to timers during
 * a pass. RunAt stands for a frame: it sets the battle's time and calls FixedUpdate once. Delays
 * count from the time at which the timer is made, and callbacks add to m_fired, whose content and
 * order the tests compare.
 */
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Base;

public class TimerTests
{
    private readonly BattleContext m_context;
    private readonly FTimerMgr m_timers = new();
    private readonly List<string> m_fired = [];

    public TimerTests()
    {
        TestHost.Register();
        m_context = BattleCoreMgr.CreateContext(30, 1, 0);
        m_timers.Init(new Battle(m_context));
    }

    [Fact]
    public void OfTwoWithTheSameDelayTheLastMadeFiresFirst()
    {
        Once("a", 1);
        Once("b", 1);
        Once("early", FP.Half);
        RunAt(1);
        Assert.Equal(["early", "b", "a"], m_fired);
    }

    [Fact]
    public void ADelayOfNothingInsideATimerWaitsForTheNextFrame()
    {
        // Both are due at 0, but the inner one has to wait, or a callback that makes such timers
        // again and again would keep the pass from ending. FromRaw(1) is the smallest step
        // forward.
        m_timers.CreateOnceTimer("outer", 0, () => Once("inner", 0));
        RunAt(0);
        Assert.Empty(m_fired);
        RunAt(FP.FromRaw(1));
        Assert.Equal(["inner"], m_fired);
    }

    [Fact]
    public void ATimerDestroyedEarlierInThePassDoesNotFire()
    {
        FTimer victim = Once("victim", 1);
        // Made last, this killer runs before the victim due at the same time. Frame timers run in
        // the order they were made, so there the killer is made first.
        m_timers.CreateOnceTimer("killer", 1, () => m_timers.DestroyTimer(victim));
        FTimer? frameVictim = null;
        m_timers.CreateOnceFrameTimer("killer", () => m_timers.DestroyTimer(frameVictim));
        frameVictim = m_timers.CreateOnceFrameTimer("victim", () => m_fired.Add("frame victim"));
        RunAt(2);
        RunAt(3);
        Assert.Empty(m_fired);
        Assert.True(FTimer.IsNull(victim));
    }

    [Fact]
    public void OneThatThrowsDoesNotLoseTheOthers()
    {
        Once("a", 1);
        Once("b", 1);
        m_timers.CreateOnceTimer("bad", 1, () => throw new InvalidOperationException());
        m_timers.CreateOnceFrameTimer("bad", () => throw new InvalidOperationException());
        m_timers.CreateOnceFrameTimer("good", () => m_fired.Add("frame"));
        // The first pass ends at the bad timer. The second fires b and a, then ends at the bad
        // frame timer, and the third reaches the good one. A timer that threw does not run again.
        Assert.Throws<InvalidOperationException>(() => RunAt(1));
        Assert.Throws<InvalidOperationException>(() => RunAt(2));
        RunAt(3);
        Assert.Equal(["b", "a", "frame"], m_fired);
    }

    [Fact]
    public void LoopsCountFromTheFrameInWhichTheyRan()
    {
        FTimer loop = m_timers.CreateLoopTimer("loop", 1, () => m_fired.Add("loop"));
        // It runs at 1.5, so it is next due at 2.5 and not at 2.
        RunAt(FP.One + FP.Half);
        RunAt(2);
        Assert.Single(m_fired);
        RunAt(2 + FP.Half);
        Assert.Equal(2, m_fired.Count);
        m_timers.DestroyTimer(loop);
        RunAt(10);
        Assert.Equal(2, m_fired.Count);
    }

    [Fact]
    public void EveryFrameTimersMadeInAPassJoinIt()
    {
        m_timers.CreateOnceFrameTimer("x", () => m_timers.CreateOnceFrameTimer("next", () => m_fired.Add("next frame")));
        FTimer? first = null;
        // The second loop still runs in the pass that made it, while a one-time frame timer made
        // in a pass waits for the next.
        first = m_timers.CreateLoopFrameTimer("first", () =>
        {
            m_timers.DestroyTimer(first);
            m_timers.CreateLoopFrameTimer("second", () => m_fired.Add("second"));
        });
        RunAt(0);
        Assert.Equal(["second"], m_fired);
        RunAt(0);
        Assert.Equal(["second", "second", "next frame"], m_fired);
    }

    [Fact]
    public void AReturnedHandleServesAgainOnlyAfterItsTurn()
    {
        FTimer? victim = Once("victim", 1);
        FTimer? self = null;
        FTimer duringTurn = null!;
        self = m_timers.CreateLoopTimer("self", 1, () =>
        {
            m_timers.DestroyTimer(ref self);
            m_timers.DestroyTimer(ref victim);
            duringTurn = Once("during", 1);
        });
        // Destroying by ref sets the variable to null, so the handles are copied before the run.
        FTimer handle = self,
            victimHandle = victim;
        RunAt(1);
        Assert.Null(self);
        Assert.NotSame(handle, duringTurn);

        // Once the pass is over, a and b take the two freed handles. At time 1, both a and
        // "during" are due at 2, and a fires first because it was made later.
        FTimer[] later = [Once("a", 1), Once("b", 2), Once("c", 3)];
        Assert.Equal([victimHandle, handle], later[..2]);
        Assert.NotSame(later[2], duringTurn);
        RunAt(5);
        Assert.Equal(["a", "during", "b", "c"], m_fired);
    }

    private FTimer Once(string name, FP delay) => m_timers.CreateOnceTimer(name, delay, () => m_fired.Add(name));

    private void RunAt(FP time)
    {
        m_context.time = time;
        m_timers.FixedUpdate();
    }
}
