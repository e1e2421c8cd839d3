namespace Engine;

/// <summary>The clocks: `Now` is scaled, `Real` is not and stands still within a frame, `Live` is read at this moment.</summary>
public static class Time
{
    public static double Now { get; internal set; }
    public static double Real { get; internal set; }
    public static double Live => Real;
    public static float Delta { get; internal set; }
    public static float RealDelta { get; internal set; }
    public static float Scale { get; set; } = 1;
    public static float FixedStep { get; set; } = 0.016666668f;
    public static long Frame { get; internal set; }
}
