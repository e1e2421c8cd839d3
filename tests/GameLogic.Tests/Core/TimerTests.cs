using GameLogic;
using Xunit;

[Collection("log")]
public class TimerTests
{
    readonly GameTimerMgr m_timers = new();
    readonly List<string> m_heard = [];

    Action Say(string word) => () => m_heard.Add(word);

    string Frame(float seconds = 0.02f)
    {
        m_heard.Clear();
        Clock.Pass(seconds);
        m_timers.Update();
        m_timers.LateUpdate();
        return string.Join(" ", m_heard);
    }

    [Fact]
    public void What_is_due_comes_by_time_and_the_youngest_first_among_equals()
    {
        m_timers.CreateOnceTimer("", 0.2f, Say("late"));
        m_timers.CreateOnceTimer("", 0.1f, Say("a"));
        m_timers.CreateOnceTimer("", 0.1f, Say("b"));
        m_timers.CreateOnceTimer("", 0.05f, Say("first"));
        Assert.Equal("", Frame());
        Assert.Equal("first b a late", Frame(0.3f));
        Assert.Equal("", Frame(0.3f));
    }

    [Fact]
    public void Timers_made_in_a_call_wait_for_the_next_frame_unless_they_belong_to_each_frame()
    {
        m_timers.CreateOnceTimer("", 0, () => m_timers.CreateOnceTimer("", 0, Say("zero")));
        m_timers.CreateOnceFrameTimer("", () => m_timers.CreateOnceFrameTimer("", Say("once")));
        GameTimer? frames = null;
        frames = m_timers.CreateLoopFrameTimer("", () =>
        {
            m_timers.CreateLoopFrameTimer("", Say("each"));
            m_timers.DestroyTimer(frames);
        });
        Assert.Equal("each", Frame());
        Assert.Equal("zero each once", Frame());
        Assert.Equal("each", Frame());
    }

    [Fact]
    public void A_timer_can_end_itself_and_others_from_inside_any_call()
    {
        foreach (
            var make in (Func<Action, GameTimer>[])
                [
                    a => m_timers.CreateLoopTimer("", 0.01f, a),
                    a => m_timers.CreateUnscaleLoopTimer("", 0.01f, a),
                    a => m_timers.CreateLoopFrameTimer("", a),
                    a => m_timers.CreateLoopFrameLateTimer("", a),
                    a => m_timers.CreateOnceFrameTimer("", a),
                ]
        )
        {
            var all = new GameTimer[3];
            for (int i = 0; i < 3; i++)
                all[i] = make(() =>
                {
                    m_heard.Add("one");
                    foreach (var timer in all)
                        m_timers.DestroyTimer(timer);
                });
            Assert.Equal("one", Frame());
            Assert.All(all, timer => Assert.True(GameTimer.IsNull(timer)));
            Assert.Equal("", Frame());
            m_timers.DestroyTimer(all[0]);
            var after = make(Say("after"));
            Assert.Equal("after", Frame());
            m_timers.DestroyTimer(after);
        }
    }

    [Fact]
    public void A_standing_clock_holds_back_scaled_timers_only()
    {
        m_timers.CreateOnceTimer("", 0.1f, Say("scaled"));
        m_timers.CreateUnscaleOnceTimer("", 0.1f, Say("real"));
        Engine.Time.Scale = 0;
        try
        {
            Assert.Equal("real", Frame(0.2f));
        }
        finally
        {
            Engine.Time.Scale = 1;
        }
        Assert.Equal("scaled", Frame(0.2f));
    }

    [Fact]
    public void A_call_that_raises_costs_nobody_else_anything()
    {
        Action broken = () => throw new InvalidOperationException("on purpose");
        m_timers.CreateLoopTimer("", 0.01f, Say("timed"));
        m_timers.CreateLoopTimer("", 0.01f, broken);
        m_timers.CreateLoopFrameTimer("", broken);
        m_timers.CreateLoopFrameTimer("", Say("framed"));
        m_timers.CreateOnceFrameTimer("", broken);
        m_timers.CreateOnceFrameTimer("", Say("once"));
        Assert.Equal("timed framed once", Frame());
        Assert.Equal("timed framed", Frame());
    }
}
