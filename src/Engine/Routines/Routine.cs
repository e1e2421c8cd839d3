/*
 * Drives an iterator, with a stack for the iterators it yields. Start runs the first Step at once;
 * after that Turn checks the frame, the wait and the delay before each Step, while waits for the
 * end of the frame go on through EndOfFrame. A stop, an exception or an empty stack leads to End,
 * which disposes what is left.
 */
using System.Collections;

namespace Engine;

/// <summary>Steps that wait. The first runs inside `Start`; it ends with its host, not when that is hidden.</summary>
public sealed class Routine : IWait, IProcess
{
    readonly Stack<IEnumerator> steps = new();
    readonly EngineObject? host;
    IWait? wait;
    Later.Delay? delay;
    double wake;
    long frame;
    bool stepping,
        stopped,
        atEndOfFrame;

    Routine(EngineObject? host) => this.host = host;

    public bool Done { get; private set; }

    public static Routine Start(EngineObject? host, IEnumerator steps)
    {
        var routine = new Routine(host);
        if (host is { Alive: false })
        {
            routine.Done = true;
            return routine;
        }
        routine.steps.Push(steps);
        Processes.Add(routine, host);
        routine.Step();
        return routine;
    }

    public void Stop()
    {
        if (Done)
            return;
        // Called from within its own step, it only sets the flag; Step calls End once MoveNext has
        // returned, so a running iterator is not disposed.
        if (stepping)
            stopped = true;
        else
            End();
    }

    void IProcess.HostDied() => Stop();

    void IProcess.Turn()
    {
        // The frame check keeps a routine that has already stepped in this frame from stepping
        // again.
        if (atEndOfFrame || frame >= Time.Frame || wait is { Done: false })
            return;
        if (delay is not null && (delay.Real ? Time.Real : Time.Now) < wake)
            return;
        Step();
    }

    internal void EndOfFrame()
    {
        atEndOfFrame = false;
        // It may have been stopped since it was listed.
        if (!Done)
            Step();
    }

    void Step()
    {
        (wait, delay, frame) = (null, null, Time.Frame);
        stepping = true;
        while (!stopped && steps.Count > 0)
        {
            // False means that an inner iterator finished, and the outer one goes on in the same
            // frame, or that a fault set stopped, which ends the loop.
            if (!Next(out var yielded))
                continue;
            // An inner iterator starts without losing a frame, and a wait that is already done is
            // passed over. Other values, null included, wait for a later frame.
            if (yielded is IEnumerator inner)
                steps.Push(inner);
            else if (yielded is not IWait { Done: true })
            {
                WaitFor(yielded);
                break;
            }
        }
        stepping = false;
        if (stopped || steps.Count == 0)
            End();
    }

    bool Next(out object? yielded)
    {
        yielded = null;
        try
        {
            var top = steps.Peek();
            if (top.MoveNext())
            {
                yielded = top.Current;
                return true;
            }
            // Popped before Dispose, so that End does not dispose it a second time if that throws.
            steps.Pop();
            (top as IDisposable)?.Dispose();
        }
        catch (Exception e)
        {
            Log.Fault(e, "a routine" + (host is null ? "" : $" of {host}"));
            stopped = true;
        }
        return false;
    }

    void WaitFor(object? yielded)
    {
        wait = yielded as IWait;
        delay = yielded as Later.Delay;
        if (delay is not null)
            wake = (delay.Real ? Time.Real : Time.Now) + delay.Span;
        if (!ReferenceEquals(yielded, Later.EndOfFrame))
            return;
        atEndOfFrame = true;
        Processes.AtEndOfFrame(this);
    }

    /// <summary>The inner steps first, so that every `finally` runs as if the steps had returned.</summary>
    void End()
    {
        if (Done)
            return;
        // Set first, so a finally that calls Stop on this routine does not enter End again.
        Done = true;
        while (steps.TryPop(out var step))
        {
            try
            {
                (step as IDisposable)?.Dispose();
            }
            catch (Exception e)
            {
                Log.Fault(e, "the end of a routine");
            }
        }
    }
}
