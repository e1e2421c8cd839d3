/*
 * Pins down the order in which the event dispatcher calls its listeners when the list changes
 * during a send. Three listeners are registered in the order A, B, C; each logs its name and then
 * runs an optional action that may add, remove or send. Send returns the logged names as one
 * string.
 */
using Xunit;

namespace BattleCore.Tests.Actors;

public class ActorEventTests
{
    private const ActorEntityEventType Event = ActorEntityEventType.ActorMpChg;

    private readonly ActorEntityEventDispatcher m_events = new();
    private readonly List<string> m_calls = [];
    private readonly Listener m_a,
        m_b,
        m_c;

    public ActorEventTests()
    {
        m_a = new Listener(this, "A");
        m_b = new Listener(this, "B");
        m_c = new Listener(this, "C");
        foreach (Listener listener in new[] { m_a, m_b, m_c })
            m_events.AddEventListener(Event, listener.Call, null);
    }

    [Fact]
    public void TheLastListenerTakesThePlaceOfARemovedOne()
    {
        Assert.Equal("ABC", Send());
        // The method group makes a new delegate here, so removal depends on delegates being equal
        // by target and method.
        m_events.RemoveEventListener(Event, m_a.Call);
        Assert.Equal("CB", Send());
    }

    [Fact]
    public void WhoIsRemovedDuringASendIsStillCalledByIt()
    {
        m_a.Then = () =>
        {
            m_events.RemoveEventListener(Event, m_a.Call);
            m_events.RemoveEventListener(Event, m_c.Call);
        };
        Assert.Equal("ABC", Send());
        Assert.Equal("B", Send());
    }

    [Fact]
    public void WhoComesBackDuringASendKeepsHisPlace()
    {
        m_a.Then = () =>
        {
            m_events.RemoveEventListener(Event, m_a.Call);
            m_events.AddEventListener(Event, m_a.Call, null);
        };
        Send();
        Assert.Equal("ABC", Send());
    }

    /// <summary>
    /// The inner send calls A, B, C and the new D; then the outer one goes on with B and C but
    /// without D. Only afterwards is B dropped and D moved into its place.
    /// </summary>
    [Fact]
    public void RemovalsWaitForTheOutermostSendAndNewListenersForTheNext()
    {
        var late = new Listener(this, "D");
        m_a.Then = () =>
        {
            // Cleared first, or the inner send would recurse without end.
            m_a.Then = null;
            m_events.AddEventListener(Event, late.Call, null);
            m_events.RemoveEventListener(Event, m_b.Call);
            m_events.SendEvent(Event);
        };
        Assert.Equal("AABCDBC", Send());
        Assert.Equal("ADC", Send());
    }

    [Fact]
    public void AListenerThatThrowsLeavesNoTrace()
    {
        m_b.Then = () => throw new InvalidOperationException();
        Assert.Throws<InvalidOperationException>(() => m_events.SendEvent(Event));
        m_b.Then = null;
        m_events.RemoveEventListener(Event, m_a.Call);
        // A removal right after the exception takes effect at once, so the dispatcher no longer
        // counts a send as running.
        Assert.Equal("CB", Send());
    }

    private string Send()
    {
        m_calls.Clear();
        m_events.SendEvent(Event);
        return string.Concat(m_calls);
    }

    private sealed class Listener(ActorEventTests test, string name)
    {
        public Action? Then;

        public void Call()
        {
            // Logged before the action runs, so names from a nested send come after this one.
            test.m_calls.Add(name);
            Then?.Invoke();
        }
    }
}
