/*
 * Feeds an eased progress to set on each turn until its runs are used up, then calls then.
 * Progress comes from the clock and start, not from added-up steps, so uneven frames do not make
 * it drift. The constructor registers the tween at once; Ease, Repeat, Real and Then change it
 * afterwards and return it for chaining.
 */
namespace Engine;

/// <summary>Writes a value over time and ends with its owner. A newer one does not stop an older on the same value.</summary>
public sealed class Tween : IWait, IProcess
{
    static int last;

    readonly EngineObject owner;
    readonly float seconds;
    readonly Action<float> set;
    /// <summary>
    /// Turn waits until the count has moved past this, so settings chained after Run are in place
    /// before the first timed write.
    /// </summary>
    readonly long born = Processes.Turns;
    Action? then;
    Ease ease;
    double start = Time.Now;
    int runs = 1;
    bool pingPong,
        real,
        written;

    Tween(EngineObject owner, float seconds, Action<float> set)
    {
        (this.owner, this.seconds, this.set) = (owner, seconds, set);
        Id = ++last;
        // Without an owner the tween is born done: it is not registered, and neither set nor then
        // is called.
        if (owner == null)
        {
            Done = true;
            return;
        }
        Processes.Add(this, owner);
        if (seconds > 0)
            return;
        // With no length the end value is written now, but the tween finishes in a later turn, so
        // a Then chained after this still gets called.
        written = true;
        Write(1);
    }

    public int Id { get; }
    public bool Done { get; private set; }

    /// <summary>set gets 0..1, eased.</summary>
    public static Tween Run(EngineObject owner, float seconds, Action<float> set) => new(owner, seconds, set);

    /// <summary>
    /// At 1 it passes to itself, since the sum can round: from 1e8 to 1 it would end at 0.
    /// </summary>
    public static Tween Value(EngineObject owner, float from, float to, float seconds, Action<float> set) =>
        Run(owner, seconds, t => set(t == 1 ? to : from + (to - from) * t));

    public static Tween Move(Node n, Vector3 to, float seconds, bool world = false)
    {
        var from = world ? n.Position : n.LocalPosition;
        return Run(n, seconds, t =>
        {
            var at = Between(from, to, t);
            if (world)
                n.Position = at;
            else
                n.LocalPosition = at;
        });
    }

    public static Tween Scale(Node n, Vector3 to, float seconds)
    {
        var from = n.LocalScale;
        return Run(n, seconds, t => n.LocalScale = Between(from, to, t));
    }

    public static Tween Fade(Graphic g, float to, float seconds) => Value(g, g.Color.A, to, seconds, a => g.Color = g.Color with { A = a });

    public static Tween Fade(Group g, float to, float seconds) => Value(g, g.Alpha, to, seconds, a => g.Alpha = a);

    static Vector3 Between(Vector3 from, Vector3 to, float t) => t == 1 ? to : Vector3.Lerp(from, to, t);

    public Tween Ease(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>-1: for ever. With pingPong every second run goes back.</summary>
    public Tween Repeat(int times = -1, bool pingPong = false)
    {
        (runs, this.pingPong) = (times, pingPong);
        return this;
    }

    /// <summary>Goes on at time scale 0.</summary>
    public Tween Real()
    {
        if (real)
            return this;
        real = true;
        // Moves start to the other clock and keeps the time already passed: with Now 10 and Real
        // 25, a start of 10 becomes 25. A second shift would spoil this, hence the check above.
        start += Time.Real - Time.Now;
        return this;
    }

    public Tween Then(Action done)
    {
        then += done;
        return this;
    }

    /// <summary>
    /// Leaves the value where it is, and calls then only if asked to.
    /// </summary>
    public void Stop(bool runThen = false)
    {
        if (Done)
            return;
        Done = true;
        if (runThen)
            Finish();
    }

    public static void Stop(int id) => Processes.Stop(id);

    public static void StopAll(EngineObject owner, bool runThen = false)
    {
        if (owner?.Guests is not { } guests)
            return;
        // A copy, because a then action may start a tween on the same owner and change the list.
        foreach (var guest in guests.ToArray())
            if (guest is Tween tween)
                tween.Stop(runThen);
    }

    void IProcess.HostDied() => Done = true;

    void IProcess.Turn()
    {
        if (born >= Processes.Turns)
            return;
        if (written)
        {
            End();
            return;
        }
        // Counted in runs: 2.25 is a quarter into the third run.
        var passed = ((real ? Time.Real : Time.Now) - start) / seconds;
        var run = Math.Floor(passed);
        // A negative runs skips this and goes on for ever.
        if (runs >= 0 && run >= runs)
        {
            // An even number of runs there and back ends at the start, so 0; otherwise 1. Writing
            // it outright lands on the end even if the last frame came late.
            Write(pingPong && runs % 2 == 0 ? 0 : 1);
            End();
            return;
        }
        var t = (float)(passed - run);
        // Odd runs go backwards: 1.25 passed gives t = 0.25, used as 0.75.
        Write(Easing.Of(ease, pingPong && run % 2 == 1 ? 1 - t : t));
    }

    void End()
    {
        // If the last write threw, Done is already set and then is not called.
        if (Done)
            return;
        Done = true;
        Finish();
    }

    void Finish()
    {
        try
        {
            then?.Invoke();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"after a tween of {owner}");
        }
    }

    void Write(float t)
    {
        try
        {
            set(t);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"a tween of {owner}");
            Done = true;
        }
    }
}
