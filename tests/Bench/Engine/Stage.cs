using System.Collections;
using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>Shows one scene after the other and takes the time and the memory of their frames.</summary>
sealed class Stage
{
    const int WarmUp = 40,
        Frames = 100;

    readonly double[] times = new double[Frames];

    public double Milliseconds { get; private set; }
    public double Bytes { get; private set; }

    public IEnumerator Play(Func<Node> build, Action? draw = null)
    {
        var scene = build();
        for (var i = 0; i < WarmUp; i++)
        {
            yield return Later.EndOfFrame;
            draw?.Invoke();
        }
        var memory = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            yield return Later.EndOfFrame;
            draw?.Invoke();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Bytes = (GC.GetAllocatedBytesForCurrentThread() - memory) / (double)Frames;
        Milliseconds = Clock.Middle(times);
        EngineObject.Destroy(scene);
    }
}
