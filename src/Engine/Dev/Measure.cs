using System.Collections;
using System.Diagnostics;

namespace Engine;

/// <summary>What a play script says about speed, in lines of the log that begin with "measured".</summary>
sealed class Measure
{
    double since = Time.Live - (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    /// <summary>Since the last one that was told, at first since the start of the program.</summary>
    public void Tell(string what)
    {
        if (what.Length > 0)
            Log.Info(FormattableString.Invariant($"measured {what}: {Time.Live - since:0.00} s"));
        since = Time.Live;
    }

    /// <summary>How long frames take when none waits for the next. On a busy machine the fastest tell most.</summary>
    public static IEnumerable Frames(float seconds, string what)
    {
        const int Most = 100_000;
        var (times, bytes) = (new List<double>(Most), new List<long>(Most));
        var (rate, end, hasty) = (App.FrameRate, Time.Live + seconds, Haste.On);
        Haste.On = false;
        App.FrameRate = Most;
        yield return null;
        while (Time.Live < end && times.Count < Most)
        {
            var (frame, memory) = (Time.Live, GC.GetAllocatedBytesForCurrentThread());
            yield return null;
            times.Add((Time.Live - frame) * 1000);
            bytes.Add(GC.GetAllocatedBytesForCurrentThread() - memory);
        }
        (App.FrameRate, Haste.On) = (rate, hasty);
        times.Sort();
        bytes.Sort();
        Log.Info(
            FormattableString.Invariant(
                $"measured {what}: {times[times.Count / 2]:0.0} ms a frame, 99 of 100 within {times[times.Count * 99 / 100]:0.0} ms, the fastest tenth within {times[times.Count / 10]:0.0} ms, {bytes[bytes.Count / 2]} bytes a frame, {bytes.Sum() / bytes.Count} with all that happened"
            )
        );
    }
}
