using System.Collections;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Finds the frames in which the game stumbles, and what it did there. Work is counted, not the clock, so that a busy machine tells the same as a quiet one.</summary>
static partial class Hitches
{
    const double Most = 33,
        Noted = 12;
    const int Cores = 8,
        Shown = 6;

    /// <param name="Work">Milliseconds of the main thread.</param>
    /// <param name="Drawn">Milliseconds of all others, which draw.</param>
    readonly record struct Frame(double At, double Work, double Drawn, double Compiled, double Collected, long Bytes, string Loaded)
    {
        /// <summary>With all cores to itself.</summary>
        public double Length => Work + Drawn / Cores;
    }

    public static IEnumerable Watch(float seconds, string what)
    {
        var noted = new List<Frame>(1 << 12);
        var loaded = new List<string>();
        var (began, frames, sum) = (Time.Live, 0, 0.0);
        Assets.Made += loaded.Add;
        while (Time.Live < began + seconds)
        {
            var all = All;
            var work = Work;
            var compiled = JitInfo.GetCompilationTime(currentThread: true);
            var collected = GC.GetTotalPauseDuration();
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            loaded.Clear();
            yield return null;
            frames++;
            work = Work - work;
            var frame = new Frame(
                Time.Live - began,
                work,
                Math.Max(0, All - all - work),
                (JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds,
                (GC.GetTotalPauseDuration() - collected).TotalMilliseconds,
                GC.GetAllocatedBytesForCurrentThread() - bytes,
                ""
            );
            sum += frame.Length;
            if (frame.Length > Noted || loaded.Count > 0)
                noted.Add(frame with { Loaded = string.Join(' ', loaded) });
        }
        Assets.Made -= loaded.Add;
        Log.Info(
            FormattableString.Invariant(
                $"measured {what}: {noted.Count(frame => frame.Length > Most)} of {frames} frames longer than {Most} ms, {sum / frames:0.0} ms the mean, {noted.Count(frame => frame.Loaded != "")} load something"
            )
        );
        foreach (var frame in noted.OrderByDescending(frame => frame.Length).Take(Shown))
            Log.Info(
                FormattableString.Invariant(
                    $"measured   after {frame.At:0.0} s {frame.Length:0} ms: {frame.Work:0} working, of them {frame.Compiled:0} compiling and {frame.Collected:0} collecting, {frame.Drawn:0} drawing, {frame.Bytes / 1024} KB {frame.Loaded}"
                )
            );
    }

    static double All => Environment.CpuUsage.TotalTime.TotalMilliseconds;

    /// <summary>Elsewhere than on Linux the time that has passed.</summary>
    static double Work =>
        OperatingSystem.IsLinux() && Clock(ThreadTime, out var time) == 0
            ? time.Seconds * 1000.0 + time.Nanoseconds / 1e6
            : Time.Live * 1000;

    const int ThreadTime = 3;

    struct Moment
    {
        public nint Seconds,
            Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Clock(int which, out Moment time);
}
