/*
 * Supplies the waits that a Routine understands, calls work after a delay, and gathers refreshes.
 * Once queues a refresh in next; RunOnce swaps the two lists and runs what was gathered.
 */
using System.Collections;

namespace Engine;

public static class Later
{
    internal sealed record Delay(float Span, bool Real);

    static readonly HashSet<(EngineObject, Action)> asked = [];
    static List<(EngineObject Host, Action Refresh)> next = [],
        running = [];

    /// <summary>For `yield return`.</summary>
    public static object Seconds(float s) => new Delay(s, false);

    public static object RealSeconds(float s) => new Delay(s, true);

    /// <summary>
    /// Routine knows this object by reference, so it has to stay one and the same.
    /// </summary>
    public static object EndOfFrame { get; } = new();

    public static Routine Call(EngineObject? host, float seconds, Action work, bool real = false)
    {
        return Routine.Start(host, Steps());

        IEnumerator Steps()
        {
            yield return new Delay(seconds, real);
            work();
        }
    }

    /// <summary>One run before the layout of this frame, however often asked.</summary>
    public static void Once(EngineObject host, Action refresh)
    {
        // Delegates are equal by target and method, so a second request for the same pair is
        // dropped until RunOnce clears the set.
        if (host != null && asked.Add((host, refresh)))
            next.Add((host, refresh));
    }

    internal static void RunOnce()
    {
        if (next.Count == 0)
            return;
        (next, running) = (running, next);
        // Cleared before the loop: a refresh asked for by a refresh goes to next and waits for the
        // following RunOnce.
        asked.Clear();
        foreach (var (host, refresh) in running)
        {
            if (!host.Alive)
                continue;
            try
            {
                refresh();
            }
            catch (Exception e)
            {
                Log.Fault(e, $"refreshing {host}");
            }
        }
        running.Clear();
    }

    internal static void Reset()
    {
        asked.Clear();
        next.Clear();
    }
}
