using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Caps, hoods, and what else tells faces apart.</summary>
static class Headwear
{
    /// <summary>Styles: scholar, merchant, courier, night, crown, leaf.</summary>
    [Keyword("cap")]
    public static void Cap(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2c3350"),
            trim = a.Color("trim", "f2b63c"),
            tip = a.Color("tip", "trim");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head", Stuff.Cloth);
        switch (a.Word("style", "merchant"))
        {
            case "scholar":
                f.Shape.Turned(
                    [
                        (r * 1.5f, 0),
                        (r * 1.48f, r * 0.62f),
                        (r * 0.95f, r * 0.74f),
                        (r * 0.9f, r * 1.02f),
                        (r * 0.42f, r * 1.13f),
                        (r * 0.36f, r * 1.02f),
                    ],
                    v => v > 0.78f ? trim : color,
                    16,
                    2,
                    1,
                    0,
                    0,
                    V(0, c.Y, -r * 0.08f)
                );
                foreach (var (_, s) in Sides)
                {
                    f.Shape.Tube(
                        [c + r * V(s * 0.8f, 0.75f, -0.6f), c + r * V(s * 1.4f, 0.82f, -0.62f), c + r * V(s * 2.05f, 0.74f, -0.55f)],
                        x => r * 0.26f * Swell(x * 0.66f + 0.24f, 0.7f),
                        x => Vector3.Lerp(color, tip, Step(0.6f, 1, x)),
                        8,
                        9,
                        0.16f,
                        Vector3.UnitY
                    );
                }
                f.On("head", Stuff.Metal, 0.7f).Ball(c + r * V(0, 0.74f, 0.98f), r * V(0.15f, 0.2f, 0.08f), trim, 9, 6);
                break;
            case "merchant":
                f.Shape.Turned(
                    [
                        (r * 1.42f, 0),
                        (r * 1.36f, r * 0.35f),
                        (r * 1.05f, r * 0.9f),
                        (r * 0.6f, r * 1.19f),
                        (r * 0.4f, r * 1.23f),
                        (r * 0.36f, r * 1.08f),
                    ],
                    v => v > 0.72f ? trim : color,
                    18,
                    2,
                    1,
                    6,
                    0.04f,
                    V(0, c.Y, -r * 0.1f)
                );
                f.On("head", Stuff.Metal).Ball(c + r * V(0, 1.5f, -0.1f), r * V(0.16f, 0.16f, 0.16f), tip, 9, 6);
                break;
            case "courier":
                f.Shape.Turned(
                    [(r * 1.55f, 0), (r * 1.5f, r * 0.5f), (r * 1.1f, r * 0.9f), (r * 0.6f, r * 1.1f), (r * 0.46f, r * 1.14f)],
                    _ => color,
                    16,
                    2,
                    1,
                    0,
                    0,
                    V(0, c.Y, -r * 0.05f)
                );
                f.Shape.Turned(
                    [(r * 0.42f, r * 1.08f), (r * 0.34f, r * 1.3f), (r * 0.62f, r * 1.52f), (r * 0.66f, r * 1.5f), (r * 0.5f, r * 1.12f)],
                    v => v > 0.5f ? trim : color,
                    18,
                    2,
                    1,
                    0,
                    0,
                    V(0, c.Y, -r * 0.05f)
                );
                foreach (var (_, s) in Sides)
                    for (int i = 0; i < 3; i++)
                        f.On("head", Stuff.Hair, 0.9f, _ => 0.3f)
                            .Tube(
                                [
                                    c + r * V(s * 1.2f, 0.75f, -0.1f - 0.16f * i),
                                    c + r * V(s * (1.6f - 0.1f * i), 1.25f - 0.2f * i, -0.4f),
                                    c + r * V(s * (1.9f - 0.22f * i), 2f - 0.42f * i, -0.95f),
                                ],
                                x => r * 0.17f * Swell(x * 0.84f + 0.14f, 0.6f),
                                x => Vector3.Lerp(Vector3.One, tip, Step(0.4f, 1, x)),
                                6,
                                7,
                                0.3f,
                                V(0, 0.4f, 1)
                            );
                break;
            case "night":
                f.On("head", Stuff.Cloth, 1, p => Step(r * 1.6f, r * 2.8f, p.Y) * 0.6f);
                f.Shape.Tube(
                    [
                        c + r * V(0, 0.2f, -0.12f),
                        c + r * V(0, 0.95f, -0.16f),
                        c + r * V(-0.1f, 1.75f, -0.3f),
                        c + r * V(-0.85f, 2.05f, -0.5f),
                        c + r * V(-1.5f, 1.3f, -0.45f),
                    ],
                    x => r * (x < 0.22f ? 1.16f : 1.16f * MathF.Pow(1 - (x - 0.22f) / 0.78f, 0.85f) + 0.05f),
                    x => ((int)(x * 11) & 1) == 0 ? color : tip,
                    16,
                    24
                );
                f.Shape.Ring(c + r * V(0, 0.42f, -0.1f), r * 1.06f, r * 0.17f, trim, 20, 7, 1.1f);
                f.Shape.Ball(c + r * V(-1.52f, 1.16f, -0.45f), new(r * 0.24f), trim, 10, 7);
                break;
            case "crown":
                f.On("head", Stuff.Metal).Ring(c + r * V(0, 0.66f, 0.02f), r * 0.97f, r * 0.075f, color, 22, 6, 1.3f);
                for (int i = -3; i < 4; i++)
                {
                    float angle = i * 0.3f,
                        high = 0.62f - 0.12f * MathF.Abs(i);
                    f.Shape.Tube(
                        [
                            c + r * V(MathF.Sin(angle) * 0.97f, 0.66f, MathF.Cos(angle) * 0.97f),
                            c + r * V(MathF.Sin(angle) * 1.08f, 0.66f + high * 0.6f, MathF.Cos(angle) * 1.04f),
                            c + r * V(MathF.Sin(angle) * 1.12f, 0.7f + high, MathF.Cos(angle) * 0.96f),
                        ],
                        x => r * 0.13f * Taper(x, 0.8f),
                        _ => color,
                        6,
                        5,
                        0.5f
                    );
                }
                f.On("head", Stuff.Glow, 0.7f).Ball(c + r * V(0, 0.82f, 1.06f), r * V(0.13f, 0.17f, 0.09f), tip, 9, 6);
                break;
            case "leaf":
                f.On("head", Stuff.Hair)
                    .Grid(
                        28,
                        7,
                        (u, v) =>
                        {
                            float angle = u * MathF.Tau,
                                k = v < 0.6f ? v / 0.6f : 1 - (v - 0.6f) / 0.4f * 0.96f,
                                wave = 1 + 0.09f * k * MathF.Cos(angle * 5),
                                lift = v < 0.6f ? 0 : -0.06f;
                            return c
                                + r
                                    * V(
                                        MathF.Sin(angle) * 1.72f * k * wave,
                                        1.38f - 0.62f * k * k + 0.17f * k * MathF.Cos(angle * 5) + lift,
                                        MathF.Cos(angle) * 1.6f * k * wave
                                    );
                        },
                        (u, v) =>
                            v >= 0.6f
                                ? tip * 0.7f
                                : Vector3.Lerp(Vector3.Lerp(color, Vector3.One, 0.25f), color, Step(0, 0.3f, v))
                                    * (0.9f + 0.1f * MathF.Cos(u * MathF.Tau * 10)),
                        fixedU: true,
                        fixedV: true
                    );
                f.Shape.Tube(
                    [c + r * V(0, 1.36f, 0), c + r * V(0.08f, 1.62f, 0), c + r * V(0.3f, 1.8f, 0.05f)],
                    _ => r * 0.06f,
                    _ => trim,
                    6,
                    6
                );
                break;
            default:
                throw a.Fault($"no cap is called '{a.Word("style")}'");
        }
    }

    /// <summary>Round the face, open in front; its point falls back. "ears" makes it a beast's.</summary>
    [Keyword("hood")]
    public static void Hood(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2c2438"),
            low = a.Color("low", "color"),
            trim = a.Color("trim", "f2b63c");
        float r = f.HeadRadius,
            point = a.Number("point", 0.5f),
            wide = a.Number("wide", 1);
        var c = f.HeadCenter;
        f.On("head", Stuff.Cloth)
            .Grid(
                40,
                10,
                (u, v) =>
                {
                    // from the rim of the face over the head to its point
                    bool outer = v > 0.08f;
                    float angle = u * MathF.Tau,
                        k = outer ? (v - 0.08f) / 0.92f : 0,
                        polar = Mix(1.02f, MathF.PI, k),
                        out1 = (outer ? 1.2f : 1.08f) * wide;
                    var (sin, cos) = MathF.SinCos(polar);
                    var at = V(MathF.Sin(angle) * sin * out1, MathF.Cos(angle) * sin * out1, cos * out1);
                    if (at.Y < 0)
                        at.Y *= 1.02f;
                    float tail = MathF.Pow(k, 4) * point;
                    return c + r * (at + V(0, tail * 0.25f, -tail));
                },
                (_, v) => v < 0.2f ? trim : Vector3.Lerp(color, low, v),
                fixedU: true,
                fixedV: true
            );
        f.On("chest").Ring(V(0, 0.35f * f.Tall, 0), 0.13f * f.Wide, 0.07f * f.Wide, low, 16, 7, 0.9f);
    }

    /// <summary>A cloth bound round the head, knotted behind or in front.</summary>
    [Keyword("kerchief")]
    public static void Kerchief(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c8402f"),
            dots = a.Color("dots", "color"),
            trim = a.Color("trim", "color");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head", Stuff.Cloth)
            .Grid(
                24,
                8,
                (u, v) =>
                {
                    float azimuth = (u * 2 - 1) * MathF.PI,
                        front = MathF.Cos(azimuth),
                        edge = MathF.PI * (front > 0 ? Mix(0.5f, 0.27f, MathF.Pow(front, 1.2f)) : Mix(0.5f, 0.66f, -front));
                    float out1 = v >= 1 ? 1.02f : 1.15f;
                    var (sin, cos) = MathF.SinCos(edge * MathF.Min(1, v * 8 / 7));
                    return c + r * V(sin * MathF.Sin(azimuth) * out1, cos * out1 + 0.02f, sin * front * out1);
                },
                (_, v) => v > 0.8f ? trim : color,
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; a.Has("dots") && i < 16; i++)
        {
            float azimuth = i * 2.4f,
                polar = 0.3f + 0.075f * i;
            if (MathF.Cos(azimuth) > 0.3f && polar > 0.72f)
                continue;
            f.On("head", Stuff.Cloth, 0)
                .Ball(
                    c + r * 1.15f * V(MathF.Sin(polar) * MathF.Sin(azimuth), MathF.Cos(polar), MathF.Sin(polar) * MathF.Cos(azimuth)),
                    new(r * 0.08f),
                    dots,
                    6,
                    4
                );
        }
        var knot = a.Word("knot", "back") == "back" ? c + r * V(0, -0.42f, -1.1f) : c + r * V(0.1f, 0.95f, 0.72f);
        float z = knot.Z < c.Z ? -1 : 0.6f,
            up = knot.Z < c.Z ? -1 : 1;
        f.On("head", Stuff.Cloth, 1, _ => 0.35f).Ball(knot, new(r * 0.17f), trim, 9, 6);
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [knot, knot + r * V(s * 0.32f, up * 0.2f, z * 0.2f), knot + r * V(s * 0.5f, up * 0.62f, z * 0.3f)],
                x => r * 0.2f * Swell(x * 0.72f + 0.12f, 0.8f),
                _ => color,
                7,
                6,
                0.35f
            );
    }

    [Keyword("headband")]
    public static void Headband(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c8402f"),
            gem = a.Color("gem", "f2b63c");
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        var c = f.HeadCenter;
        f.On("head", Stuff.Cloth, 0.8f)
            .Tube(
                [
                    .. Enumerable
                        .Range(0, 17)
                        .Select(i =>
                        {
                            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 16);
                            return c + r * V(sin * 1.04f, 0.5f - 0.22f * (1 - cos) * 0.5f, cos * 1.06f);
                        }),
                ],
                _ => r * 0.085f,
                _ => color,
                6,
                32,
                0.5f,
                Vector3.UnitY
            );
        if (a.Has("gem"))
            f.On("head", Stuff.Glow, 0.8f).Ball(c + r * V(0, 0.52f, 1.09f), r * V(0.13f, 0.16f, 0.08f), gem, 9, 6);
        if (length <= 0)
            return;
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Cloth, 0.9f, p => Step(r, -r * 2, p.Y) * 1.2f)
                .Tube(
                    [
                        c + r * V(0, 0.28f, -1.08f),
                        c + r * V(s * 0.25f, 0, -1.5f),
                        c + r * V(s * 0.4f, -0.8f * length, -1.75f),
                        c + r * V(s * 0.6f, -1.6f * length, -1.7f),
                    ],
                    x => r * 0.11f,
                    _ => color,
                    5,
                    9,
                    0.3f
                );
    }

    /// <summary>Wide hat with gauze all round but in front.</summary>
    [Keyword("veil")]
    public static void Veil(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8cf94"),
            gauze = a.Color("gauze", "fff8e8"),
            band = a.Color("band", "f08aa8");
        float r = f.HeadRadius,
            length = a.Number("long", 1.35f);
        var c = f.HeadCenter;
        f.On("head", Stuff.Hair)
            .Turned(
                [
                    (r * 1.62f, 0),
                    (r * 1.58f, r * 0.42f),
                    (r * 1.2f, r * 0.66f),
                    (r * 0.98f, r * 0.78f),
                    (r * 0.9f, r * 1.5f),
                    (r * 0.8f, r * 1.66f),
                    (r * 0.78f, r * 1.4f),
                    (r * 0.84f, r * 0.7f),
                ],
                v =>
                    v switch
                    {
                        > 0.3f and < 0.46f => band,
                        > 0.72f => color * 0.7f,
                        _ => color,
                    },
                20,
                2,
                1,
                0,
                0,
                V(0, c.Y, 0)
            );
        f.On("head", Stuff.Cloth, 1, p => Step(r, -r, p.Y) * 0.7f)
            .Grid(
                72,
                8,
                (u, v) =>
                {
                    bool outer = u < 0.5f;
                    float k = outer ? u * 2 : 2 - u * 2,
                        open = Mix(0.72f, 0.95f, v),
                        angle = open + (MathF.Tau - 2 * open) * k;
                    float out1 = 1.52f + 0.1f * v + 0.055f * (0.4f + v) * MathF.Cos(angle * 16) - (outer ? 0 : 0.03f);
                    return c + r * V(MathF.Sin(angle) * out1, 0.64f - length * v, MathF.Cos(angle) * out1);
                },
                (u, v) => v > 0.9f ? band : Vector3.Lerp(gauze, gauze * 0.94f, v) * (u < 0.5f ? 1 : 0.9f),
                fixedU: true,
                fixedV: true
            );
    }

    /// <summary>
    /// A nose, ears, glasses, a moustache or a cloth before the mouth:
    /// nose=SIZE, lobes=SIZE, glasses, moustache=brush|strands, mask=COLOUR.
    /// </summary>
    [Keyword("features")]
    public static void Features(Figure f, FigureLine a)
    {
        Vector3 skin = a.Color("skin", "ffe2cf"),
            nose = a.Color("tint", "skin"),
            hair = a.Color("hair", "2b2640"),
            rim = a.Color("rim", "f2b63c");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        if (a.Has("nose"))
            f.On("head", Stuff.Skin, 0.7f)
                .Ball(c + r * V(0, -0.2f, 0.98f), r * 0.12f * a.Number("nose", 1) * V(1.1f, 0.9f, 1), nose, 10, 7);
        if (a.Has("lobes"))
            foreach (var (_, s) in Sides)
            {
                float k = a.Number("lobes", 1);
                f.On("head", Stuff.Skin).Ball(c + r * V(s * 1.0f, -0.02f, 0), r * V(0.13f, 0.24f, 0.18f) * k, skin, 10, 7);
                f.Shape.Ball(c + r * V(s * 1.02f, -0.02f - 0.24f * k, 0.03f), r * V(0.1f, 0.15f, 0.12f) * k, skin, 8, 6);
            }
        if (a.Has("glasses"))
            foreach (var (_, s) in Sides)
            {
                var d = V(MathF.Sin(0.43f * s), 0, MathF.Cos(0.43f));
                var across = V(d.Z, 0, -d.X);
                f.On("head", Stuff.Metal, 0.6f)
                    .Tube(
                        [
                            .. Enumerable
                                .Range(0, 13)
                                .Select(i =>
                                {
                                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
                                    return c + r * (d * 1.08f + across * sin * 0.3f + V(0, cos * 0.3f + 0.03f, 0));
                                }),
                        ],
                        _ => r * 0.035f,
                        _ => rim,
                        5,
                        24
                    );
                f.Shape.Tube([c + r * V(0, 0.08f, 1.1f), c + r * V(s * 0.14f, 0.06f, 1.08f)], _ => r * 0.03f, _ => rim, 5, 2);
                f.Shape.Tube([c + r * V(s * 0.7f, 0.06f, 0.84f), c + r * V(s * 1.03f, 0.08f, 0.25f)], _ => r * 0.028f, _ => rim, 5, 2);
            }
        if (a.Has("mask"))
        {
            var mask = a.Color("mask", "rim");
            f.On("head", Stuff.Cloth)
                .Grid(
                    28,
                    6,
                    (u, v) =>
                    {
                        float k = u <= 0.5f ? u * 2 : 2 - u * 2,
                            azimuth = (k * 2 - 1) * 1.7f,
                            polar = Mix(1.74f + 0.16f * (1 - MathF.Abs(k * 2 - 1)), 2.75f, v),
                            out1 = u <= 0.5f ? 1.07f : 1.0f;
                        return c
                            + r * out1 * V(MathF.Sin(polar) * MathF.Sin(azimuth), MathF.Cos(polar), MathF.Sin(polar) * MathF.Cos(azimuth));
                    },
                    (_, v) => v < 0.15f ? rim : mask,
                    fixedU: true,
                    fixedV: true
                );
        }
        if (!a.Has("moustache"))
            return;
        bool brush = a.Word("moustache") == "brush";
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Hair, 0.8f, _ => 0.15f)
                .Tube(
                    brush
                        ? [c + r * V(0, -0.32f, 1), c + r * V(s * 0.25f, -0.36f, 1.06f), c + r * V(s * 0.55f, -0.5f, 0.9f)]
                        :
                        [
                            c + r * V(s * 0.06f, -0.36f, 0.98f),
                            c + r * V(s * 0.34f, -0.42f, 1.02f),
                            c + r * V(s * 0.5f, -0.9f, 0.94f),
                            c + r * V(s * 0.56f, -1.35f, 0.92f),
                        ],
                    x => r * (brush ? 0.15f * Swell(x * 0.8f + 0.18f, 0.7f) : 0.075f * Taper(x, 0.6f)),
                    _ => hair,
                    7,
                    9
                );
    }

    /// <summary>The upper half of a festival lion, worn over the brow.</summary>
    [Keyword("lion")]
    public static void Lion(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e23f34"),
            fur = a.Color("fur", "fff6dc"),
            gold = a.Color("gold", "f2b63c"),
            gem = a.Color("gem", "3fae92");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        Vector3 P(float x, float y, float z) => c + r * V(x, y, z);
        f.On("head", Stuff.Cloth)
            .Turned(
                [
                    (r * 1.56f, 0),
                    (r * 1.5f, r * 0.5f),
                    (r * 1.12f, r * 1.1f),
                    (r * 0.62f, r * 1.3f),
                    (r * 0.42f, r * 1.34f),
                    (r * 0.4f, r * 1.12f),
                ],
                v => v > 0.75f ? gold : color,
                20,
                2,
                1,
                0,
                0,
                V(0, c.Y, 0)
            );
        f.Shape.Ball(P(0, 0.72f, 1.22f), r * V(0.3f, 0.2f, 0.2f), gold, 11, 8);
        f.Shape.Tube([P(-0.85f, 0.42f, 0.98f), P(0, 0.5f, 1.44f), P(0.85f, 0.42f, 0.98f)], x => r * 0.15f, _ => gold, 8, 12);
        for (int i = -3; i < 4; i++)
            f.On("head", Stuff.Metal, 0.6f).Ball(P(i * 0.24f, 0.3f, 1.36f - 0.04f * i * i), r * V(0.09f, 0.12f, 0.06f), Vector3.One, 7, 5);
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Cloth, 0.8f).Ball(P(s * 0.5f, 1.06f, 0.92f), r * V(0.3f, 0.3f, 0.22f), Vector3.One, 12, 8);
            f.Shape.Ball(P(s * 0.52f, 1.06f, 1.1f), r * V(0.15f, 0.17f, 0.08f), Dark, 9, 6);
            f.On("head", Stuff.Glow, 0).Ball(P(s * 0.46f, 1.13f, 1.17f), r * V(0.05f, 0.05f, 0.03f), Vector3.One, 6, 4);
            for (int i = 0; i < 4; i++)
                f.On("head", Stuff.Hair, 0.8f)
                    .Tube(
                        [
                            P(s * (0.2f + 0.2f * i), 1.32f - 0.03f * i * i, 0.9f),
                            P(s * (0.28f + 0.24f * i), 1.56f - 0.05f * i * i, 0.96f),
                            P(s * (0.42f + 0.28f * i), 1.68f - 0.08f * i * i, 0.8f),
                        ],
                        x => r * 0.14f * Swell(x * 0.8f + 0.17f),
                        _ => fur,
                        6,
                        5
                    );
            f.On("head", Stuff.Cloth)
                .Tube(
                    [P(s * 0.95f, 1, 0.1f), P(s * 1.35f, 1.2f, 0.1f), P(s * 1.75f, 0.98f, 0.15f)],
                    x => r * 0.26f * Swell(x * 0.84f + 0.15f),
                    x => x > 0.6f ? gold : color,
                    8,
                    7,
                    0.45f,
                    Vector3.UnitZ
                );
            f.On("head", Stuff.Hair, 1, _ => 0.5f).Ball(P(s * 1.32f, 0.3f, 0.5f), new(r * 0.2f), gem, 9, 7);
        }
        f.On("head", Stuff.Metal)
            .Tube([P(0, 1.5f, 0.35f), P(0, 1.85f, 0.3f), P(0, 2.1f, 0)], x => r * 0.18f * Taper(x, 0.7f), _ => gem, 8, 6);
        for (int i = 0; i < 6; i++)
        {
            // a crest of fur down the back, between golden spots
            float polar = 0.3f + 0.2f * i,
                y = MathF.Cos(polar) * 1.5f,
                z = -MathF.Sin(polar) * 1.3f;
            f.On("head", Stuff.Hair, 0.9f, _ => 0.25f)
                .Tube(
                    [P(0, y, z), P(0, y + 0.22f, z - 0.12f), P(0, y + 0.26f, z - 0.42f)],
                    x => r * 0.2f * Swell(x * 0.82f + 0.16f, 0.7f),
                    x => Vector3.Lerp(fur, gold, x * 0.7f),
                    7,
                    6
                );
            foreach (var (_, s) in Sides)
                f.On("head", Stuff.Cloth, 0)
                    .Ball(
                        P(s * (0.42f + 0.1f * (i % 2)), y * 0.98f - 0.03f, z * 0.96f),
                        r * V(0.1f, 0.1f, 0.1f),
                        i % 2 == 0 ? gold : gem,
                        8,
                        5
                    );
        }
        for (int i = 0; i < 13; i++)
        {
            float angle = 0.9f + (MathF.Tau - 1.8f) * i / 12;
            var d = V(MathF.Sin(angle), 0, MathF.Cos(angle));
            f.On("head", Stuff.Hair, 1, _ => 0.35f)
                .Tube(
                    [
                        c + r * (d * 1.2f + V(0, 0.5f, 0)),
                        c + r * (d * 1.55f + V(0, 0.3f, 0)),
                        c + r * (d * 1.5f - V(0, 0.35f + 0.12f * (i % 2), 0)),
                    ],
                    x => r * 0.3f * Swell(x * 0.82f + 0.16f, 0.7f),
                    x => Vector3.Lerp(fur, gold, x * 0.6f),
                    7,
                    6,
                    0.7f
                );
        }
    }

    /// <summary>Small things strewn over the hair.</summary>
    [Keyword("strewn")]
    public static void Strewn(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffd24a"),
            other = a.Color("other", "color");
        float r = f.HeadRadius,
            size = a.Number("size", 0.14f),
            far = a.Number("far", 1.14f);
        int count = a.Count("n", 9);
        bool glows = a.Has("glow");
        for (int i = 0; i < count; i++)
        {
            float azimuth = i * 2.4f + a.Number("turn", 0.7f),
                polar = 0.35f + 1.1f * i / count;
            if (MathF.Cos(azimuth) > 0.35f && polar > 0.8f)
                continue;
            var d = V(MathF.Sin(polar) * MathF.Sin(azimuth), MathF.Cos(polar), MathF.Sin(polar) * MathF.Cos(azimuth));
            f.On("head", glows ? Stuff.Glow : Stuff.Hair, 0.7f)
                .Tube(
                    [
                        f.HeadCenter + r * d * far,
                        f.HeadCenter + r * (d * (far + size * 0.9f) + V(size * 0.5f, size * 0.4f, 0)),
                        f.HeadCenter + r * (d * (far + size) + V(size * 1.5f, size * 0.6f, 0)),
                    ],
                    x => r * size * 0.62f * Swell(x * 0.9f + 0.07f, 0.8f),
                    _ => i % 2 == 0 ? color : other,
                    6,
                    5,
                    0.4f
                );
        }
    }
}
