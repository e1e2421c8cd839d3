using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What people put on for their work.</summary>
static class Outfit
{
    /// <summary>Before the skirt, with a bib and a pocket.</summary>
    [Keyword("apron")]
    public static void Apron(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8dcc0"),
            trim = a.Color("trim", "8a5a34"),
            pocket = a.Color("pocket", "trim");
        float t = f.Tall,
            w = f.Wide,
            flare = a.Number("flare", 0.36f),
            length = a.Number("long", 0.8f),
            end = -(f.Leg + 0.12f * t) * length;
        f.On("chest", Stuff.Cloth)
            .Tube(
                [V(0, 0.28f * t, 0.185f * w), V(0, 0.16f * t, 0.2f * w), V(0, -0.03f * t, 0.175f * w)],
                x => 0.13f * w * (0.75f + 0.35f * x),
                x => x < 0.12f ? trim : color,
                9,
                7,
                0.14f
            );
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [V(s * 0.09f * w, 0.27f * t, 0.18f * w), V(s * 0.11f * w, 0.37f * t, 0.05f * w), V(s * 0.07f * w, 0.36f * t, -0.1f * w)],
                _ => 0.022f * w,
                _ => trim,
                6,
                6,
                0.5f
            );
        f.On("skirt", Stuff.Cloth, 1, p => Step(-0.1f, end, p.Y) * 0.9f)
            .Grid(
                22,
                7,
                (u, v) =>
                {
                    float k = u <= 0.5f ? u * 2 : 2 - u * 2,
                        angle = (k * 2 - 1) * (0.95f - 0.12f * v),
                        r = Mix(0.185f * w, flare * 1.05f, MathF.Pow(v, 0.85f)) + (u <= 0.5f ? 0.026f : 0.004f) * (0.5f + v);
                    return V(
                        MathF.Sin(angle) * r,
                        Mix(0.02f, end, v) + 0.05f * v * (k * 2 - 1) * (k * 2 - 1),
                        MathF.Cos(angle) * r * 0.93f
                    );
                },
                (u, v) => v > 0.84f ? trim : color,
                fixedV: true
            );
        var at = V(0.07f, end * 0.42f, Mix(0.185f * w, flare * 1.05f, 0.48f) * 0.93f + 0.035f);
        f.Shape.Tube(
            [at + V(0, 0.075f, -0.02f), at, at - V(0, 0.08f, -0.015f)],
            _ => 0.085f * w,
            x => x < 0.3f ? Vector3.Lerp(pocket, Vector3.One, 0.25f) : pocket,
            7,
            5,
            0.16f
        );
        f.On("hip").Ring(V(0, 0.125f * t, 0), 0.168f * w, 0.035f * w, trim, 14, 6, 1.1f, 0.95f);
    }

    /// <summary>A monk's cloth over the left shoulder.</summary>
    [Keyword("kesa")]
    public static void Kesa(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e08a2a"),
            line = a.Color("seam", "f2c86a"),
            ring = a.Color("ring", "f2b63c");
        float t = f.Tall,
            w = f.Wide,
            flare = a.Number("flare", 0.36f);
        f.On("chest")
            .Tube(
                [
                    V(-0.17f * w, 0.31f * t, -0.06f * w),
                    V(-0.14f * w, 0.34f * t, 0.07f * w),
                    V(-0.02f, 0.2f * t, 0.2f * w),
                    V(0.13f * w, 0.03f * t, 0.165f * w),
                    V(0.2f * w, -0.02f * t, 0),
                ],
                _ => 0.095f * w,
                _ => color,
                8,
                12,
                0.18f,
                V(0.6f, 0.7f, 0)
            );
        f.Shape.Tube(
            [
                V(-0.2f * w, 0.3f * t, -0.08f * w),
                V(-0.08f * w, 0.14f * t, -0.2f * w),
                V(0.12f * w, 0, -0.18f * w),
                V(0.2f * w, -0.02f * t, 0),
            ],
            _ => 0.095f * w,
            _ => color,
            8,
            10,
            0.18f,
            V(0.6f, 0.7f, 0)
        );
        f.On("chest", Stuff.Cloth, 0)
            .Tube(
                [V(-0.14f * w, 0.35f * t, 0.085f * w), V(-0.02f, 0.21f * t, 0.222f * w), V(0.13f * w, 0.04f * t, 0.187f * w)],
                _ => 0.012f * w,
                _ => line,
                5,
                8
            );
        f.On("chest", Stuff.Metal, 0.8f)
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 11)
                        .Select(i =>
                        {
                            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
                            return V(-0.1f * w + sin * 0.045f * w, 0.27f * t + cos * 0.045f * w, 0.185f * w);
                        }),
                ],
                _ => 0.015f * w,
                _ => ring,
                6,
                18
            );
        float end = -(f.Leg + 0.12f * t) * 0.62f;
        f.On("skirt", Stuff.Cloth, 1, p => Step(-0.1f, end, p.Y) * 0.9f)
            .Tube(
                [
                    V(0.15f * w, 0.04f, 0.09f * w),
                    V(0.2f * w, end * 0.5f, 0.14f * w),
                    V(0.17f * w + flare * 0.2f, end, 0.1f * w + flare * 0.25f),
                ],
                x => 0.12f * w * (0.8f + 0.5f * x),
                x => x > 0.85f ? line : color,
                8,
                7,
                0.2f,
                V(0.6f, 0, -0.8f)
            );
    }

    /// <summary>A small boat worn round the hips, on two straps.</summary>
    [Keyword("hull")]
    public static void Hull(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "a8743e"),
            low = a.Color("low", "6b4128"),
            rim = a.Color("rim", "e8c88a"),
            strap = a.Color("strap", "c8402f");
        float t = f.Tall,
            w = f.Wide,
            length = a.Number("long", 0.72f),
            wide = a.Number("wide", 0.36f) * w,
            y = a.Number("y", -0.02f);
        f.On("hip", Stuff.Hair)
            .Grid(
                28,
                10,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    bool outer = v < 0.6f;
                    float k = outer ? v / 0.6f : 1 - (v - 0.6f) / 0.4f * 0.7f,
                        narrow = MathF.Pow(1 - cos * cos, 0.62f),
                        up = MathF.Pow(MathF.Abs(cos), 3) * 0.17f * k;
                    return V(
                        MathF.Sign(sin) * narrow * wide * MathF.Sqrt(k) * (outer ? 1 : 0.88f),
                        y + Mix(-0.2f, 0.07f, k) + up,
                        cos * length * MathF.Sqrt(k) * (outer ? 1 : 0.92f)
                    );
                },
                (_, v) =>
                    v is > 0.48f and < 0.7f ? rim
                    : v >= 0.7f ? low * 0.7f
                    : ((int)(v * 15) & 1) == 0 ? color
                    : Vector3.Lerp(color, low, 0.5f),
                fixedU: true,
                fixedV: true
            );
        foreach (var (_, s) in Sides)
        {
            f.On("chest")
                .Tube(
                    [
                        V(s * 0.12f * w, -0.1f * t, 0.24f * w),
                        V(s * 0.12f * w, 0.16f * t, 0.21f * w),
                        V(s * 0.12f * w, 0.35f * t, 0.02f),
                        V(s * 0.12f * w, 0.16f * t, -0.21f * w),
                        V(s * 0.12f * w, -0.1f * t, -0.24f * w),
                    ],
                    _ => 0.035f * w,
                    _ => strap,
                    6,
                    14,
                    0.35f
                );
            f.On("hip", Stuff.Cloth, 0).Ball(V(s * wide * 0.62f, y + 0.03f, length * 0.66f), V(0.03f, 0.04f, 0.04f), Vector3.One, 8, 5);
            f.Shape.Ball(V(s * (wide * 0.62f + 0.018f), y + 0.03f, length * 0.68f), V(0.02f, 0.024f, 0.024f), Dark, 7, 5);
        }
    }

    /// <summary>Many closed umbrellas in a rack on the back, and some open ones above.</summary>
    [Keyword("rack")]
    public static void Rack(Figure f, FigureLine a)
    {
        Vector3[] colors =
        [
            a.Color("color", "e2503f"),
            a.Color("second", "f2b63c"),
            a.Color("third", "3fae92"),
            a.Color("fourth", "5a8af0"),
            a.Color("fifth", "f08ab8"),
        ];
        int count = a.Count("n", 17);
        float w = f.Wide;
        f.On("back", Stuff.Cloth).Block(V(0, -0.22f, -0.14f * w), V(0.24f, 0.07f, 0.1f), Wood);
        f.Shape.Block(V(0, 0.06f, -0.13f * w), V(0.27f, 0.03f, 0.09f), Wood);
        for (int i = 0; i < count; i++)
        {
            float k = i / (count - 1f) * 2 - 1,
                lean = k * 1.15f,
                far = 0.62f + 0.1f * (i % 3);
            var way = V(MathF.Sin(lean), MathF.Cos(lean), -0.12f - 0.1f * (i % 2));
            var foot = V(k * 0.2f, -0.18f, -0.13f * w - 0.05f * (i % 2));
            f.On("back", Stuff.Cloth, 0.9f)
                .Tube(
                    [foot, foot + way * far * 0.5f, foot + way * far],
                    x => x < 0.25f ? 0.014f : 0.05f * MathF.Pow(1 - (x - 0.25f) / 0.75f, 0.6f) + 0.012f,
                    x =>
                        x switch
                        {
                            < 0.25f => Wood,
                            > 0.32f and < 0.42f => Vector3.One,
                            _ => colors[i % 5],
                        },
                    7,
                    12
                );
            f.On("back", Stuff.Metal, 0).Ball(foot + way * far * 1.02f, new(0.016f), Gold, 6, 4);
        }
    }
}
