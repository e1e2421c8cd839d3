namespace ContentBuilder.Core;

/// <summary>Ways from one number to another.</summary>
static class Ease
{
    public static float Mix(float a, float b, float share) => a + (b - a) * share;

    /// <summary>0 up to "from", 1 behind "to", smooth between them.</summary>
    public static float Step(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }
}
