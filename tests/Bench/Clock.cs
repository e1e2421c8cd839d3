using System.Diagnostics;

namespace Bench;

static class Clock
{
    /// <summary>Milliseconds of one run: the middle of several, after one to warm up.</summary>
    public static double Time(Action work, int runs = 9)
    {
        work();
        var times = new double[runs];
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return Middle(times);
    }

    public static double Middle(IEnumerable<double> times)
    {
        var sorted = times.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
