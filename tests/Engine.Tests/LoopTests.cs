namespace Engine.Tests;

public class LoopTests : EngineTest
{
    static readonly List<string> told = [];

    class Teller : Component
    {
        public string Word = "";
        public bool Fails,
            MakesOther;

        protected override void OnStart()
        {
            told.Add(Word + ".start");
            if (MakesOther)
                Node.Add<Teller>().Word = "B";
        }

        protected override void OnUpdate()
        {
            told.Add(Word + ".update");
            if (Fails)
                throw new InvalidOperationException("on purpose");
        }

        protected override void OnLate() => told.Add(Word + ".late");
    }

    class Counter : Component
    {
        public int Fixed;
        public double Last;

        protected override void OnFixed()
        {
            Fixed++;
            Assert.True(Time.Now > Last);
            Assert.Equal(Time.FixedStep, Time.Delta);
            Last = Time.Now;
        }
    }

    [Order(-100)]
    class Early : Component
    {
        protected override void OnUpdate() => told.Add("early");
    }

    public LoopTests() => told.Clear();

    [Fact]
    public void What_a_start_makes_starts_before_the_first_pass()
    {
        var a = new Node().Add<Teller>();
        (a.Word, a.MakesOther) = ("A", true);
        Dev.Step(2);
        Assert.Equal("A.start B.start A.update B.update A.late B.late A.update B.update A.late B.late", string.Join(' ', told));
    }

    [Fact]
    public void A_fault_ends_one_call_and_nothing_else()
    {
        var a = new Node().Add<Teller>();
        (a.Word, a.Fails) = ("A", true);
        new Node().Add<Teller>().Word = "B";
        new Node().Add<Early>();
        Dev.Step();
        Assert.Single(Dev.Faults);
        Assert.Equal("early", told[2]);
        Dev.Step();
        Assert.Equal(2, told.Count(t => t == "B.update"));
        Assert.Equal(2, told.Count(t => t == "A.update"));
    }

    [Fact]
    public void The_scaled_clock_stands_and_a_stall_is_lost_to_it()
    {
        var counter = new Node().Add<Counter>();
        Time.Scale = 0;
        Dev.Step(10);
        Assert.Equal(0, Time.Now);
        Assert.Equal(0, counter.Fixed);
        Assert.Equal(0.167, Time.Real, 3);
        Time.Scale = 1;
        Dev.Step(1, 1);
        Assert.Equal(0.34, Time.Now, 3);
        Assert.Equal(20, counter.Fixed);
        Assert.Empty(Dev.Faults);
    }

    [Fact]
    public void Posted_work_and_requests_arrive_in_a_later_frame()
    {
        var ran = 0;
        var worker = new Thread(() => App.Post(() => ran++));
        worker.Start();
        worker.Join();
        Assert.Equal(0, ran);
        var request = Assets.LoadAsync<string>("nowhere");
        request.Finished.Add(r => ran += r.Error is null ? 100 : 10);
        Assert.False(request.Done);
        Assert.True(Dev.Until(() => request.Done));
        Assert.Equal(11, ran);
        var cancelled = Assets.LoadAsync<string>("nowhere");
        cancelled.Finished.Add(_ => ran = -1);
        cancelled.Cancel();
        Assert.True(cancelled.Done);
        Dev.Step(3);
        Assert.Equal(11, ran);
    }

    [Fact]
    public void A_fault_of_every_frame_does_not_fill_the_log()
    {
        var a = new Node().Add<Teller>();
        a.Fails = true;
        Dev.Step(50);
        Assert.Equal(10, Said.Count(text => text.Contains("on purpose")));
    }

    [Fact]
    public void Listeners_run_as_they_stood_when_the_raise_began()
    {
        var signal = new Signal<int>();
        var order = "";
        Action<int> third = _ => order += "c";
        signal.Add(_ =>
        {
            order += "a";
            signal.Remove(third);
            signal.Add(_ => order += "d");
        });
        signal.Add(_ => throw new InvalidOperationException());
        signal.Add(third);
        signal.Raise(1);
        Assert.Equal("a", order);
        signal.Raise(1);
        Assert.Equal("aad", order);
    }

    /// <summary>The clock stands still, so that no frame is ever due.</summary>
    [Fact]
    public async Task An_answer_does_not_wait_for_the_next_frame()
    {
        var pace = new Pace();
        var waiting = Task.Run(() => pace.Wait(30));
        pace.Hurry();
        await waiting.WaitAsync(TimeSpan.FromSeconds(60));
    }

    [Fact]
    public void A_wait_is_not_rounded_up_to_frames()
    {
        const int waits = 100;
        const double length = 0.01,
            rounding = 1e-9;
        var pace = new Pace();
        Time.Reset(watched: true);
        for (var i = 0; i < waits; i++)
        {
            Time.Advance(0);
            var end = Time.Real + length;
            pace.At(end);
            pace.Skip(rate: 1);
            Assert.True(Time.Live >= end - rounding);
        }
        Assert.True(Time.Live < waits / 2);
    }
}
