using System.Numerics;

namespace ContentBuilder.Figures;

/// <summary>Smooth ways through given points, and small helpers for shapes.</summary>
static class Curve
{
    public static Vector3 At(ReadOnlySpan<Vector3> points, float t)
    {
        float place = t * (points.Length - 1);
        int i = Math.Min((int)place, points.Length - 2);
        float f = place - i;
        Vector3 a = points[Math.Max(i - 1, 0)],
            b = points[i],
            c = points[i + 1],
            d = points[Math.Min(i + 2, points.Length - 1)];
        return 0.5f * (2 * b + (c - a) * f + (2 * a - 5 * b + 4 * c - d) * f * f + (3 * b - a - 3 * c + d) * f * f * f);
    }

    /// <summary>A profile: height and radius.</summary>
    public static (float Height, float Radius) At((float Height, float Radius)[] profile, float t)
    {
        Span<Vector3> points = stackalloc Vector3[profile.Length];
        for (int i = 0; i < points.Length; i++)
            points[i] = new(profile[i].Radius, profile[i].Height, 0);
        var at = At(points, t);
        return (at.Y, MathF.Max(0, at.X));
    }

    /// <summary>Rises from nothing and falls back to nothing.</summary>
    public static float Swell(float t, float power = 1) => MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * t)), power);

    /// <summary>Ends in a point.</summary>
    public static float Taper(float t, float power = 1) => MathF.Pow(MathF.Max(0, 1 - t), power) + 0.001f;
}
