using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Shapes that many things are made of.</summary>
static class Forms
{
    /// <summary>A smooth way round and back to its start; a point that stands twice makes a corner.</summary>
    public static Vector3 Loop(Vector3[] points, float t)
    {
        float place = t * points.Length;
        int i = (int)place % points.Length;
        Vector3 At(int k) => points[(k + points.Length) % points.Length];
        return Curve.At([At(i - 1), At(i), At(i + 1), At(i + 2)], (1 + place - MathF.Floor(place)) / 3);
    }

    /// <summary>A thin pane within a rim: insects' wings, paper, shards.</summary>
    /// <param name="color">By the way round and by the way from the middle to the rim.</param>
    /// <param name="bend">Moves what was made in the plane of x and y.</param>
    public static void Pane(
        this Sculptor shape,
        Func<float, Vector3> rim,
        Vector3 middle,
        float thick,
        Func<float, float, Vector3> color,
        int count = 30,
        int rings = 6,
        Func<Vector3, Vector3>? bend = null
    ) =>
        shape.Grid(
            count,
            rings * 2,
            (u, v) =>
            {
                float k = 1 - MathF.Abs(v * 2 - 1);
                var p = Vector3.Lerp(middle, rim(u), k) + V(0, 0, (v < 0.5f ? thick : -thick) * (1 - MathF.Pow(k, 6)));
                return bend?.Invoke(p) ?? p;
            },
            (u, v) => color(u, 1 - MathF.Abs(v * 2 - 1)),
            fixedU: true,
            fixedV: true
        );

    /// <summary>A feather or blade from a point along a way; "curl" lifts its end.</summary>
    public static void Blade(
        this Sculptor shape,
        Vector3 at,
        Vector3 way,
        float length,
        float wide,
        Vector3 from,
        Vector3 to,
        Vector3 curl = default,
        float flat = 0.2f,
        float blunt = 0.6f,
        int steps = 8,
        float turn = 0.35f
    ) =>
        shape.Tube(
            [at, at + way * length * 0.5f - curl * 0.3f, at + way * length + curl],
            x => wide * Curve.Swell(MathF.Pow(x, 0.9f) * 0.84f + 0.14f, blunt),
            x => Vector3.Lerp(from, to, Step(turn, 1, x)),
            6,
            steps,
            flat,
            V(-way.Y, way.X, 0)
        );

    /// <summary>Flat discs on each other, smaller and smaller, to be seen from both sides.</summary>
    public static void Discs(this Sculptor shape, Vector3 center, float thick, params (float Radius, Vector3 Color)[] discs)
    {
        for (int i = 0; i < discs.Length; i++)
        {
            var (radius, color) = discs[i];
            float high = thick * (1 + 0.45f * i);
            shape.Grid(
                16,
                5,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float r = radius * MathF.Sin(v * MathF.PI);
                    return center + V(cos * r, sin * r, high * MathF.Cos(v * MathF.PI));
                },
                (_, _) => color,
                fixedU: true,
                fixedV: true
            );
        }
    }

    /// <summary>A stroke of a wide brush: wet and whole at first, then its hairs part and run dry.</summary>
    public static void Stroke(
        this Sculptor shape,
        Vector3 at,
        Vector3 way,
        Vector3 across,
        float length,
        float wide,
        float curl,
        Vector3 ink,
        Vector3 wash,
        int seed = 0,
        int hairs = 5
    )
    {
        for (int i = 0; i < hairs; i++)
        {
            float k = i - (hairs - 1) / 2f,
                part = k * wide * 0.7f,
                far = length * (1 - 0.07f * MathF.Abs(k) - 0.06f * ((i + seed) % 3));
            shape.Tube(
                [
                    at + across * part * 0.4f,
                    at + way * far * 0.4f + across * (part - curl * 0.3f),
                    at + way * far * 0.75f + across * (part * 1.2f - curl * 0.1f),
                    at + way * far + across * (part * 1.9f + curl),
                ],
                x => wide * MathF.Min(1, 0.7f + x * 2) * Curve.Taper(MathF.Pow(x, 2), 0.9f),
                x => Vector3.Lerp(ink, wash, Step(0.45f, 1, x) * (i % 2 == 0 ? 0.3f : 1)),
                5,
                10,
                0.45f,
                across
            );
        }
    }
}
