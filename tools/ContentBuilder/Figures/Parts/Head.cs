using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What grows or sits on a head.</summary>
static class Head
{
    /// <summary>Styles: topknot, buns, flowing, plain.</summary>
    [Keyword("hair")]
    public static void Hair(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            tip = a.Color("tip", "color"),
            ribbon = a.Color("ribbon", "3f8cff"),
            pin = a.Color("pin", "f2b63c");
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            volume = a.Number("volume", 1.09f);
        string style = a.Word("style", "plain");
        var c = f.HeadCenter;

        Cap(f, color, volume);
        if (a.Count("fringe", 1) == 1)
            Fringe(f, color, tip, volume);
        float Sway(Vector3 p) => Step(r * 1.2f, -r * 2.4f, p.Y);
        switch (style)
        {
            case "topknot":
                var knot = c + r * V(0, 1.12f, -0.28f);
                f.On("head", Stuff.Hair).Ball(knot, r * V(0.27f, 0.25f, 0.27f), color, 9, 6);
                f.On("head", Stuff.Metal).Ring(knot - V(0, r * 0.13f, 0), r * 0.24f, r * 0.07f, pin, 10);
                f.Shape.Limb(knot + r * V(-0.42f, -0.03f, 0.02f), knot + r * V(0.42f, 0.05f, 0.02f), r * 0.035f, r * 0.045f, pin, null, 5);
                f.On("head", Stuff.Hair, 1, Sway)
                    .Tube(
                        [
                            knot,
                            knot + r * V(0, 0.22f, -0.42f),
                            c + r * V(0, 0.1f, -1.5f),
                            c + r * V(0.05f, -0.8f * length, -1.62f),
                            c + r * V(-0.04f, -1.6f * length, -1.4f),
                        ],
                        t => r * 0.27f * Swell(MathF.Min(1, 0.12f + t * 0.88f), 0.7f),
                        t => Vector3.Lerp(color, tip, t),
                        8,
                        9,
                        0.7f
                    );
                foreach (var (_, s) in Sides)
                    f.On("head", Stuff.Cloth, 0.8f, Sway)
                        .Tube(
                            [
                                knot + r * V(0, -0.1f, -0.2f),
                                knot + r * V(s * 0.35f, 0.05f, -0.6f),
                                c + r * V(s * 0.7f, -0.2f, -1.5f),
                                c + r * V(s * 0.85f, -1.3f * length, -1.6f),
                            ],
                            _ => r * 0.1f,
                            _ => ribbon,
                            5,
                            7,
                            0.25f
                        );
                break;
            case "buns":
                Curtain(f, color, tip, length, Sway);
                foreach (var (_, s) in Sides)
                {
                    var bun = c + r * V(s * 0.72f, 0.86f, -0.1f);
                    f.On("head", Stuff.Hair).Ball(bun, r * V(0.36f, 0.34f, 0.36f), color, 10, 7);
                    f.On("head").Ring(bun - r * V(s * 0.12f, 0.2f, 0), r * 0.28f, r * 0.07f, ribbon, 10);
                    f.On("head", Stuff.Cloth, 0.8f, Sway)
                        .Tube(
                            [
                                bun,
                                bun + r * V(s * 0.45f, -0.2f, -0.2f),
                                bun + r * V(s * 0.55f, -1.2f, -0.3f),
                                bun + r * V(s * 0.45f, -2, -0.35f),
                            ],
                            _ => r * 0.085f,
                            _ => ribbon,
                            5,
                            6,
                            0.25f
                        );
                    f.On("head", Stuff.Metal, 0.6f).Ball(bun + r * V(s * 0.1f, 0.05f, 0.36f), r * V(0.11f, 0.11f, 0.08f), pin, 6, 4);
                }
                break;
            case "flowing":
                Curtain(f, color, tip, length, Sway);
                break;
            case "plain":
                break;
            default:
                throw a.Fault($"no hair is called '{style}'");
        }
    }

    /// <summary>From the crown down to a hairline that is high over the face and low at the nape.</summary>
    static void Cap(Figure f, Vector3 color, float volume)
    {
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head", Stuff.Hair)
            .Grid(
                18,
                7,
                (u, v) =>
                {
                    float azimuth = (u * 2 - 1) * MathF.PI,
                        front = MathF.Cos(azimuth);
                    float edge = MathF.PI * (front > 0 ? Mix(0.52f, 0.30f, MathF.Pow(front, 1.3f)) : Mix(0.52f, 0.72f, -front));
                    float k = MathF.Min(1, v * 7 / 6),
                        out1 = v >= 1 ? 0.97f : volume + 0.025f * MathF.Cos(azimuth * 9) * k;
                    var (sin, cos) = MathF.SinCos(edge * k);
                    return c + r * V(sin * MathF.Sin(azimuth) * out1, cos * out1 + 0.01f, sin * front * out1 * 0.98f);
                },
                (u, v) => color * Mix(1, 0.78f, v) * (1 - 0.22f * v * (0.5f - 0.5f * MathF.Cos(u * MathF.Tau * 9))),
                fixedU: true
            );
    }

    static void Fringe(Figure f, Vector3 color, Vector3 tip, float volume)
    {
        (float Azimuth, float Top, float End, float Width, float Curl)[] locks =
        [
            (0.13f, 0.7f, 1.22f, 0.17f, 0.10f),
            (-0.28f, 0.7f, 1.30f, 0.2f, -0.1f),
            (0.58f, 0.75f, 1.32f, 0.2f, 0.08f),
            (-0.80f, 0.8f, 1.52f, 0.18f, -0.08f),
            (1.02f, 0.85f, 1.7f, 0.17f, 0),
            (-1.28f, 1.0f, 2.35f, 0.16f, 0),
            (1.36f, 1.0f, 2.35f, 0.16f, 0),
        ];
        float r = f.HeadRadius;
        f.On("head", Stuff.Hair);
        foreach (var (azimuth, top, end, width, curl) in locks)
            f.Shape.Tube(
                [
                    Round(f, azimuth * 0.55f, top * 0.55f, 1.04f),
                    Round(f, azimuth * 0.9f, top, volume + 0.06f),
                    Round(f, azimuth, (top + end) / 2, 1.14f),
                    Round(f, azimuth + curl, end, 1.1f),
                ],
                t => r * width * Swell(MathF.Pow(t, 0.75f) * 0.96f + 0.02f, 0.8f),
                t => Vector3.Lerp(color, tip, Step(0.5f, 1, t)),
                5,
                5,
                0.45f,
                V(MathF.Cos(azimuth), 0.1f, -MathF.Sin(azimuth))
            );
    }

    /// <summary>A point around the head: azimuth from the front, polar angle from the crown.</summary>
    static Vector3 Round(Figure f, float azimuth, float polar, float radius) =>
        f.HeadCenter
        + f.HeadRadius * radius * V(MathF.Sin(polar) * MathF.Sin(azimuth), MathF.Cos(polar), MathF.Sin(polar) * MathF.Cos(azimuth));

    static void Curtain(Figure f, Vector3 color, Vector3 tip, float length, Func<Vector3, float> sway)
    {
        const float w = 0.78f;
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        foreach (float x in (float[])[-1, 1, 0])
        {
            float reach = x == 0 ? 1 : 0.88f;
            f.On("head", Stuff.Hair, 1, sway)
                .Tube(
                    [
                        c + r * V(x * 0.2f, 0.45f, -0.72f),
                        c + r * V(x * 0.3f * w, 0, -1),
                        c + r * V(x * 0.45f * w, -0.9f, -1),
                        c + r * V(x * 0.5f * w, (-1.5f * length - 0.3f) * reach, x == 0 ? -1.08f : -0.98f),
                        c + r * V(x * 0.42f * w, (-2 * length - 0.6f) * reach, -0.8f),
                    ],
                    t =>
                        r
                        * w
                        * 0.62f
                        * (t < 0.55f ? Mix(0.7f, 1, t / 0.55f) : MathF.Pow(MathF.Max(0, 1 - MathF.Pow((t - 0.55f) / 0.45f, 1.7f)), 0.8f)),
                    t => Vector3.Lerp(color, tip, t * t),
                    8,
                    8,
                    0.42f
                );
        }
    }

    /// <summary>Styles: bamboo (wide and pointed), helm.</summary>
    [Keyword("hat")]
    public static void Hat(Figure f, FigureLine a)
    {
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        Vector3 color = a.Color("color", "e0b76a"),
            low = a.Color("low", "b07f3e"),
            moss = a.Color("moss", "6f9a4a");
        f.Shape.Place =
            Matrix4x4.CreateTranslation(-c)
            * Matrix4x4.CreateRotationX(-a.Number("back", 0) * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(c);
        if (a.Word("style", "bamboo") == "helm")
        {
            f.On("head", Stuff.Metal)
                .Turned(
                    [
                        (r * 1.42f, 0),
                        (r * 1.36f, r * 0.4f),
                        (r * 0.95f, r * 1.0f),
                        (r * 0.5f, r * 1.12f),
                        (r * 0.42f, r * 1.26f),
                        (r * 0.36f, r * 1.0f),
                    ],
                    v => v > 0.55f ? low : color,
                    14,
                    1,
                    1,
                    0,
                    0,
                    V(0, c.Y - r * 0.1f, 0)
                );
            f.Shape.Tube(
                [c + r * V(0, 1.25f, 0), c + r * V(0, 1.75f, -0.1f), c + r * V(0, 1.9f, -0.6f), c + r * V(0, 1.5f, -1.1f)],
                x => r * 0.2f * Swell(x * 0.9f + 0.08f, 0.6f),
                _ => low,
                6,
                6,
                0.5f
            );
            f.Shape.Place = Matrix4x4.Identity;
            return;
        }
        f.On("head")
            .Turned(
                [
                    (r * 1.62f, 0),
                    (r * 1.5f, r * 0.16f),
                    (r * 1.05f, r * 0.9f),
                    (r * 0.55f, r * 1.75f),
                    (r * 0.5f, r * 1.76f),
                    (r * 0.75f, r * 1.1f),
                    (r * 0.9f, 0.01f),
                ],
                v =>
                    v switch
                    {
                        > 0.55f => Dark,
                        > 0.46f => low,
                        _ => Vector3.Lerp(Vector3.Lerp(color, Vector3.One, 0.3f), color, Step(0, 0.3f, v)),
                    },
                16,
                2,
                1,
                8,
                0.02f,
                V(0, c.Y - r * 0.28f, -0.02f)
            );
        f.On("head", Stuff.Metal).Ball(c + V(0, r * 1.36f, -0.02f), V(0.03f, 0.04f, 0.03f), Gold, 6, 4);
        for (int i = 0; a.Has("moss") && i < 9; i++)
        {
            float angle = i * 2.4f,
                away = r * (0.4f + 0.13f * i);
            f.On("head", Stuff.Hair)
                .Ball(
                    c + V(MathF.Sin(angle) * away, r * 1.34f - away * 0.72f, MathF.Cos(angle) * away),
                    r * V(0.3f, 0.12f, 0.3f),
                    moss * (0.85f + 0.05f * (i % 4)),
                    8,
                    5
                );
        }
        f.Shape.Place = Matrix4x4.Identity;
    }

    [Keyword("beard")]
    public static void Beard(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        var c = f.HeadCenter;
        Vector3 color = a.Color("color", "e8e4f0"),
            tip = a.Color("tip", "color");
        f.On("head", Stuff.Hair, 1, p => Step(0, -r * 1.6f, p.Y) * 0.5f);
        for (int i = -2; i < 3; i++)
            f.Shape.Tube(
                [
                    c + r * V(i * 0.24f, -0.42f, 0.82f - 0.06f * i * i),
                    c + r * V(i * 0.26f, -0.95f, 0.98f - 0.05f * i * i),
                    c + r * V(i * 0.15f, (-1.75f + 0.2f * Math.Abs(i)) * length, 0.9f),
                ],
                x => r * 0.2f * Swell(x * 0.8f + 0.15f, 0.7f),
                x => Vector3.Lerp(color, tip, x),
                6,
                5
            );
    }

    [Keyword("horns")]
    public static void Horns(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            thick = a.Number("thick", 0.2f);
        var c = f.HeadCenter;
        Vector3 color = a.Color("color", "fff0d0"),
            tip = a.Color("tip", "5a3a2a");
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Metal)
                .Tube(
                    [
                        c + r * V(s * 0.42f, 0.8f, 0.3f),
                        c + r * V(s * 0.6f, 1.1f + 0.3f * length, 0.35f),
                        c + r * V(s * 0.85f, 1.2f + 0.9f * length, 0),
                        c + r * V(s * 0.7f, 1.2f + 1.5f * length, -0.4f),
                    ],
                    x => r * thick * Taper(x, 0.55f),
                    x => Vector3.Lerp(color, tip, Step(0.3f, 0.7f, x)),
                    7,
                    8
                );
    }

    /// <summary>Two feathered feelers of a moth.</summary>
    [Keyword("feelers")]
    public static void Feelers(Figure f, FigureLine a)
    {
        float w = f.Wide,
            h = f.Tall;
        Vector3 color = a.Color("color", "ffce5a"),
            tip = a.Color("tip", "e2503f");
        foreach (var (_, s) in Sides)
            f.On("hip", Stuff.Hair, 0.9f, p => Step(h, h * 1.8f, p.Y) * 0.8f)
                .Tube(
                    [
                        V(s * w * 0.2f, h * 0.92f, w * 0.3f),
                        V(s * w * 0.5f, h * 1.35f, w * 0.5f),
                        V(s * w * 1.1f, h * 1.55f, w * 0.5f),
                        V(s * w * 1.5f, h * 1.4f, w * 0.4f),
                    ],
                    x => w * 0.17f * Swell(x * 0.9f + 0.06f, 0.6f),
                    x => ((int)(x * 10) & 1) == 0 ? color : Vector3.Lerp(color, tip, 0.8f),
                    6,
                    10,
                    0.3f
                );
    }

    /// <summary>A tuft of reeds with brown heads instead of hair.</summary>
    [Keyword("reeds")]
    public static void Reeds(Figure f, FigureLine a)
    {
        float r = f.HeadRadius;
        int count = a.Count("n", 9);
        var c = f.HeadCenter;
        Vector3 leaf = a.Color("color", "7fae4a"),
            dark = a.Color("low", "4d7a3a"),
            head = a.Color("head", "8a5a34");
        for (int i = 0; i < count; i++)
        {
            float angle = i * 2.4f,
                lean = 0.25f + 0.75f * MathF.Sqrt(i / (float)count);
            var way = V(MathF.Sin(angle) * lean, 0, MathF.Cos(angle) * lean - 0.15f);
            float tall = 1.5f - 0.55f * lean;
            Vector3[] stalk =
            [
                c + r * (way * 0.6f + V(0, 0.8f, 0)),
                c + r * (way * 0.9f + V(0, 1.1f + tall * 0.4f, 0)),
                c + r * (way * 1.5f + V(0, 1 + tall, 0)),
            ];
            f.On("head", Stuff.Hair, 1, p => Step(r, r * 2.6f, p.Y) * 0.9f)
                .Tube(stalk, x => r * 0.17f * Taper(x, 0.8f), x => Vector3.Lerp(dark, leaf, x), 5, 5, 0.4f);
            if (i % 3 == 0)
                f.Shape.Limb(stalk[2] - r * V(0, 0.12f, 0), stalk[2] + r * V(way.X * 0.2f, 0.28f, 0), r * 0.1f, r * 0.1f, head, null, 6);
        }
        for (int i = 0; i < 7; i++)
        {
            float azimuth = (i - 3) * 0.42f;
            f.On("head", Stuff.Hair)
                .Tube(
                    [
                        Round(f, azimuth, 0.35f, 1.03f),
                        Round(f, azimuth, 0.8f, 1.12f),
                        Round(f, azimuth * 1.1f, 1.18f + 0.1f * (i % 2), 1.1f),
                    ],
                    x => r * 0.2f * Swell(x * 0.8f + 0.18f, 0.8f),
                    x => Vector3.Lerp(dark, leaf, x),
                    5,
                    5,
                    0.4f,
                    V(MathF.Cos(azimuth), 0, -MathF.Sin(azimuth))
                );
        }
        f.On("head", Stuff.Hair).Ball(c + r * V(0, 0.25f, -0.2f), r * V(1.02f, 0.86f, 0.92f), dark, 12, 8);
    }

    [Keyword("beak")]
    public static void Beak(Figure f, FigureLine a)
    {
        float w = f.Wide,
            h = f.Tall,
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "f2b63c"),
            low = a.Color("low", "c8742a");
        f.On("hip", Stuff.Metal)
            .Tube(
                [V(0, h * 0.52f, w * 0.78f), V(0, h * 0.54f, w * (1 + 0.35f * length)), V(0, h * 0.4f, w * (1 + 0.75f * length))],
                x => w * 0.26f * Taper(x, 0.8f),
                _ => color,
                8,
                6,
                0.8f
            );
        f.Shape.Tube(
            [V(0, h * 0.44f, w * 0.8f), V(0, h * 0.4f, w * (1 + 0.4f * length))],
            x => w * 0.17f * Taper(x, 0.8f),
            _ => low,
            7,
            4,
            0.6f
        );
    }

    /// <summary>Peach blossoms in the hair.</summary>
    [Keyword("blossoms")]
    public static void Blossoms(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffb0c8"),
            heart = a.Color("heart", "ffe07a");
        float r = f.HeadRadius;
        (float Azimuth, float Polar, float Size)[] places =
        [
            (0.75f, 0.62f, 0.3f),
            (1.15f, 0.95f, 0.22f),
            (-0.95f, 0.7f, 0.22f),
            (0.3f, 0.4f, 0.18f),
        ];
        foreach (var (azimuth, polar, size) in places)
        {
            var at = Round(f, azimuth, polar, 1.16f);
            var way = Vector3.Normalize(at - f.HeadCenter);
            var side = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY));
            var up = Vector3.Cross(side, way);
            for (int i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                var petal = side * cos + up * sin;
                f.On("head", Stuff.Cloth, 0.7f)
                    .Tube(
                        [at, at + petal * r * size * 0.6f + way * r * 0.06f, at + petal * r * size],
                        x => r * size * 0.42f * Swell(x * 0.8f + 0.15f, 0.6f),
                        x => Vector3.Lerp(color * 0.9f, color, x),
                        5,
                        4,
                        0.35f,
                        Vector3.Cross(petal, way)
                    );
            }
            f.On("head", Stuff.Metal, 0).Ball(at + way * r * 0.07f, new(r * size * 0.25f), heart, 6, 4);
        }
    }

    /// <summary>The eyes of a toad: on top, apart, with slits.</summary>
    [Keyword("eyes")]
    public static void BulgingEyes(Figure f, FigureLine a)
    {
        float w = f.Wide,
            h = f.Tall;
        Vector3 lid = a.Color("lid", "5f9a4a"),
            iris = a.Color("iris", "ffce3a");
        foreach (var (_, s) in Sides)
        {
            var at = V(s * w * 0.52f, h * 0.95f, w * 0.36f);
            f.On("hip", Stuff.Skin).Ball(at, new(w * 0.27f), lid, 10, 7);
            f.On("hip", Stuff.Metal, 0.7f).Ball(at + V(s * 0.01f, 0.005f, w * 0.09f), new(w * 0.22f), iris, 10, 7);
            f.On("hip", Stuff.Cloth, 0).Ball(at + V(s * 0.012f, 0.005f, w * 0.285f), w * V(0.055f, 0.13f, 0.05f), Dark, 6, 5);
        }
    }
}
