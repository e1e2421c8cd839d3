using System.Diagnostics;

namespace Engine;

/// <summary>The clocks: `Now` is scaled, `Real` is not and stands still within a frame, `Live` is read at this moment.</summary>
public static class Time
{
    const float LongestDelta = 0.34f;
    const int MostSteps = 20;

    static readonly Stopwatch watch = new();
    static double watchedFrom,
        owed,
        fixedNow;

    public static double Now { get; private set; }
    public static double Real { get; private set; }
    public static double Live => watch.IsRunning ? watchedFrom + watch.Elapsed.TotalSeconds : Real;
    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }
    public static float Scale { get; set; } = 1;
    public static float FixedStep { get; set; } = 0.016666668f;
    public static long Frame { get; private set; }

    internal static void Reset(bool watched)
    {
        Now = 0;
        Real = 0;
        owed = 0;
        fixedNow = 0;
        Delta = 0;
        RealDelta = 0;
        Frame = 0;
        (Scale, FixedStep) = (1, 0.016666668f);
        watch.Reset();
        watchedFrom = 0;
        if (watched)
            watch.Start();
    }

    internal static void Skip(double seconds) => watchedFrom += seconds;

    /// <summary>A new frame, after what the watch says or, without one, after the seconds given.</summary>
    internal static void Advance(float seconds)
    {
        var real = watch.IsRunning ? Live : Real + seconds;
        RealDelta = (float)(real - Real);
        Real = real;
        Delta = MathF.Min(RealDelta, LongestDelta) * MathF.Max(0, Scale);
        Now += Delta;
        Frame++;
    }

    internal static void RunFixedSteps()
    {
        if (Delta <= 0 || FixedStep <= 0)
            return;
        var (now, delta) = (Now, Delta);
        owed += delta;
        for (var i = 0; i < MostSteps && owed >= FixedStep * 0.9999; i++)
        {
            owed -= FixedStep;
            fixedNow = now - Math.Max(0, owed);
            (Now, Delta) = (fixedNow, FixedStep);
            Pass.Run(PassKind.Fixed);
        }
        if (owed > FixedStep)
            owed %= FixedStep;
        (Now, Delta) = (now, delta);
    }
}
