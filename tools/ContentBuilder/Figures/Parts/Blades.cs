using System.Globalization;
using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Blades along +z of the hand, and what one holds them by.</summary>
static class Blades
{
    /// <summary>Its outline stands in the text: "shape=.5,1,.8,0" are widths from the guard to the point.</summary>
    [Keyword("edge")]
    public static void Edge(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "d8f2ff"),
            tip = a.Color("tip", "color"),
            spine = a.Color("spine", "ffffff");
        float length = a.Number("long", 1),
            wide = a.Number("wide", 0.06f),
            bend = a.Number("bend", 0),
            from = a.Number("from", 0.1f),
            x = a.Number("x", 0),
            lean = a.Number("lean", 0),
            flat = a.Number("flat", 0.3f);
        float[] shape = [.. a.Word("shape", "1,1,1,0").Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
        Vector3 At(float t) => V(x + lean * t * length + bend * t * t * length, -0.03f, from + t * length);
        float Width(float t)
        {
            float place = t * (shape.Length - 1);
            int i = Math.Min((int)place, shape.Length - 2);
            return wide * MathF.Max(0.01f, Mix(shape[i], shape[i + 1], Step(0, 1, place - i) * 0.5f + (place - i) * 0.5f));
        }
        f.On(
                "handR",
                a.Word("of", "metal") switch
                {
                    "glow" => Stuff.Glow,
                    "hair" => Stuff.Hair,
                    "cloth" => Stuff.Cloth,
                    _ => Stuff.Metal,
                },
                a.Number("line", 1)
            )
            .Tube(
                [At(0), At(0.25f), At(0.5f), At(0.75f), At(1)],
                Width,
                t => Vector3.Lerp(color, tip, Step(0.2f, 1, t)),
                4,
                Math.Max(12, shape.Length * 3),
                flat,
                Vector3.UnitX,
                true
            );
        if (!a.Has("spine"))
            return;
        foreach (float side in (float[])[-1, 1])
            f.On("handR", Stuff.Glow, 0)
                .Tube(
                    [
                        At(0.02f) + V(0, side * wide * flat * 0.85f, 0),
                        At(0.45f) + V(0, side * wide * flat * 0.95f, 0),
                        At(0.86f) + V(0, side * wide * flat * 0.4f, 0),
                    ],
                    t => wide * 0.16f * Swell(t * 0.9f + 0.06f, 0.5f),
                    _ => spine,
                    5,
                    10
                );
    }

    /// <summary>Grip, pommel, tassel and a guard: bar, wings, dish, ring, kite.</summary>
    [Keyword("hilt")]
    public static void Hilt(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            grip = a.Color("grip", "2c3350"),
            gem = a.Color("gem", "color"),
            tassel = a.Color("tassel", "e2503f");
        float size = a.Number("size", 1),
            length = a.Number("long", 0.2f);
        f.On("handR")
            .Tube(
                [V(0, -0.03f, 0.09f - length), V(0, -0.03f, 0.09f)],
                x => ((int)(x * 9) & 1) == 0 ? 0.026f : 0.021f,
                x => ((int)(x * 9) & 1) == 0 ? grip : grip * 0.75f,
                8,
                18
            );
        var end = V(0, -0.03f, 0.07f - length);
        f.On("handR", Stuff.Metal).Ball(end, new Vector3(0.042f) * size, color, 9, 6);
        Vector3 At(float x, float z) => V(x * size, -0.03f, 0.09f + z * size);
        switch (a.Word("guard", "bar"))
        {
            case "bar":
                f.Shape.Tube(
                    [At(-0.14f, 0.035f), At(-0.07f, 0), At(0, -0.005f), At(0.07f, 0), At(0.14f, 0.035f)],
                    x => size * (0.022f + 0.016f * Swell(x)),
                    _ => color,
                    7,
                    12
                );
                break;
            case "wings":
                foreach (var (_, s) in Sides)
                    for (int i = 0; i < 3; i++)
                        f.Shape.Tube(
                            [At(0, 0), At(s * (0.1f + 0.03f * i), 0.02f - 0.03f * i), At(s * (0.2f - 0.02f * i), 0.13f - 0.07f * i)],
                            x => size * 0.034f * Taper(x, 0.6f),
                            x => Vector3.Lerp(color, gem, x * 0.6f),
                            6,
                            8,
                            0.6f
                        );
                break;
            case "dish":
                f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(At(0, 0));
                f.Shape.Turned(
                    [
                        (-0.02f * size, 0),
                        (-0.01f * size, 0.06f * size),
                        (0.02f * size, 0.12f * size),
                        (0.045f * size, 0.13f * size),
                        (0.03f * size, 0.1f * size),
                        (0.01f * size, 0),
                    ],
                    _ => color,
                    16,
                    2
                );
                f.Shape.Place = Matrix4x4.Identity;
                break;
            case "ring":
                f.Shape.Tube(
                    [
                        .. Enumerable
                            .Range(0, 17)
                            .Select(i =>
                            {
                                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
                                return At(sin * 0.13f, 0.08f + cos * 0.13f);
                            }),
                    ],
                    _ => 0.021f * size,
                    _ => color,
                    7,
                    32
                );
                break;
            case "kite":
                foreach (var (_, s) in Sides)
                    f.Shape.Tube(
                        [At(0, -0.03f), At(s * 0.17f, 0.05f)],
                        x => size * 0.06f * (1 - x) + 0.008f,
                        x => x > 0.5f ? gem : color,
                        4,
                        4,
                        0.4f,
                        Vector3.UnitZ,
                        true
                    );
                break;
            default:
                throw a.Fault($"no guard is called '{a.Word("guard")}'");
        }
        if (a.Has("gem"))
            f.On("handR", Stuff.Glow, 0.8f).Ball(At(0, 0.012f), V(0.036f, 0.044f, 0.04f) * size, gem, 9, 6);
        if (a.Has("tassel"))
        {
            f.On("handR", Stuff.Cloth, 0.8f, _ => 0.8f)
                .Tube([end, end + V(0.03f, -0.08f, -0.08f), end + V(0.01f, -0.2f, -0.1f)], _ => 0.011f, _ => tassel, 5, 7);
            f.Shape.Ball(end + V(0.01f, -0.21f, -0.1f), new(0.028f), color, 8, 5);
            f.Shape.Tube(
                [end + V(0.01f, -0.22f, -0.1f), end + V(0, -0.32f, -0.11f), end + V(0.02f, -0.44f, -0.1f)],
                x => 0.022f + 0.022f * x,
                _ => tassel,
                7,
                5
            );
        }
    }
}
