using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Of snow, orchards, reeds and the sea.</summary>
static class Shores
{
    static void Fruit(Figure f, Vector3 at, float r, Vector3 color, Vector3 blush)
    {
        f.Shape.Grid(
            16,
            12,
            (u, v) =>
            {
                float angle = u * MathF.Tau,
                    polar = v * MathF.PI,
                    s = MathF.Sin(polar),
                    cleft = 1 - 0.13f * MathF.Pow(MathF.Max(0, MathF.Cos(angle)), 14) * s;
                return at
                    + r
                        * cleft
                        * V(
                            s * MathF.Sin(angle),
                            MathF.Cos(polar) * 0.95f + 0.28f * MathF.Pow(MathF.Max(0, MathF.Cos(polar)), 7),
                            s * MathF.Cos(angle)
                        );
            },
            (u, v) => Vector3.Lerp(blush, color, Step(0.15f, 0.75f, v + 0.12f * MathF.Sin(u * MathF.Tau)))
        );
    }

    static void Leaves(Figure f, Vector3 at, float r, Vector3 leaf)
    {
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [at, at + r * V(s * 0.5f, 0.35f, 0.1f), at + r * V(s * 1.15f, 0.2f, 0.12f)],
                x => r * 0.27f * Swell(x * 0.95f + 0.03f, 0.8f),
                x => Vector3.Lerp(leaf, Vector3.One, 0.25f * x),
                7,
                7,
                0.3f,
                V(0, 0.4f, 1)
            );
        f.Shape.Limb(at - V(0, 0.02f, 0), at + r * V(0.05f, 0.35f, 0), r * 0.07f, r * 0.06f, Wood, null, 5);
    }

    /// <summary>A peach as a body's leaves, or one too large to carry, held over the head on the node "load".</summary>
    [Keyword("peach")]
    public static void Peach(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffd0a8"),
            blush = a.Color("blush", "ff5a7a"),
            leaf = a.Color("leaf", "4fae5a");
        if (!f.Has("head"))
        {
            f.On("hip", Stuff.Cloth, 1, p => 0.2f);
            Leaves(f, V(0, f.Tall * (1 + a.Number("up", 0)), -f.Wide * 0.1f), f.Wide * 1.05f, leaf);
            return;
        }
        float r = a.Number("size", 0.36f);
        f.AddNode("load", "head", 0, f.HeadRadius * 1.86f + r * 0.8f, 0.02f);
        f.On("load", Stuff.Skin);
        Fruit(f, default, r, color, blush);
        f.On("load", Stuff.Cloth, 1, p => 0.25f);
        Leaves(f, V(0, r * 1.12f, 0), r, leaf);
    }

    /// <summary>Snow that lies on whatever is below.</summary>
    [Keyword("snowcap")]
    public static void SnowCap(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "b8d4ff");
        bool head = f.Has("head");
        float r = head ? f.HeadRadius : f.Wide * 0.86f,
            high = a.Number("high", 1);
        var c = head ? f.HeadCenter + V(0, r * high, 0) : V(0, f.Tall * (0.84f + 0.1f * high), 0);
        f.On(head ? "head" : "hip", Stuff.Skin)
            .Grid(
                18,
                6,
                (u, v) =>
                {
                    float angle = u * MathF.Tau,
                        drop = 0.5f + 0.5f * MathF.Sin(angle * 5 + 0.6f),
                        polar = v * (1.35f + 0.35f * drop);
                    var (sin, cos) = MathF.SinCos(polar);
                    float k = v >= 1 ? 0.86f : 1;
                    return c + r * V(sin * MathF.Sin(angle) * 1.1f * k, cos * 0.42f - 0.18f, sin * MathF.Cos(angle) * 1.1f * k);
                },
                (_, v) => Vector3.Lerp(color, low, Step(0.6f, 1, v)),
                fixedU: true
            );
    }

    /// <summary>Points of ice around the brow, with blossoms frozen in.</summary>
    [Keyword("icecrown")]
    public static void IceCrown(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8faff"),
            low = a.Color("low", "6ab8ff"),
            petal = a.Color("petal", "ff8ab0");
        float r = f.HeadRadius,
            size = a.Number("size", 1);
        var c = f.HeadCenter;
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            float tall = size * (i % 2 == 0 ? 0.62f : 0.38f);
            var foot = c + r * V(sin * 0.86f, 0.68f, cos * 0.86f);
            f.On("head", Stuff.Metal)
                .Tube(
                    [foot, foot + r * V(sin * 0.16f, tall * 0.6f, cos * 0.16f), foot + r * V(sin * 0.3f, tall * 1.2f, cos * 0.3f)],
                    x => r * 0.17f * Taper(x, 0.5f),
                    x => Vector3.Lerp(low, color, x * 1.6f),
                    5,
                    4,
                    1,
                    null,
                    true
                );
            if (i % 2 == 1 && cos > -0.4f)
                for (int k = 0; k < 5; k++)
                {
                    var (ps, pc) = MathF.SinCos(k * MathF.Tau / 5);
                    f.On("head", Stuff.Cloth, 0.5f)
                        .Ball(
                            foot + r * V(sin * 0.14f, 0.02f, cos * 0.14f) + r * 0.1f * V(ps * cos, pc, -ps * sin),
                            r * V(0.08f, 0.08f, 0.08f),
                            k == 0 ? Vector3.Lerp(petal, Vector3.One, 0.4f) : petal,
                            6,
                            5
                        );
                }
        }
    }

    /// <summary>Belly and hips of packed snow, coal buttons, a scarf.</summary>
    [Keyword("snowballs")]
    public static void SnowBalls(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "a8c8ff"),
            scarf = a.Color("scarf", "e2402f"),
            end = a.Color("end", "ffce3a");
        float w = f.Wide,
            t = f.Tall;
        f.On("hip", Stuff.Skin).Ball(V(0, -f.Leg + 0.3f * w, 0), w * V(0.35f, 0.33f, 0.34f), color, 16, 11, low);
        f.On("chest", Stuff.Skin).Ball(V(0, 0.09f * t, 0), w * V(0.23f, 0.23f, 0.22f), color, 14, 10, low);
        for (int i = 0; i < 3; i++)
            f.On("chest", Stuff.Metal, 0.7f)
                .Ball(V(0.01f * i, (0.2f - 0.11f * i) * t, (0.2f + 0.015f * i) * w), new(0.036f * w), Dark, 7, 5);
        f.On("chest").Ring(V(0, 0.33f * t, 0), 0.165f * w, 0.07f * w, scarf, 16, 6, 0.9f);
        f.On("chest", Stuff.Cloth, 1, p => Step(0.3f, -0.4f, p.Y))
            .Tube(
                [V(0.1f * w, 0.3f * t, 0.19f * w), V(0.13f * w, 0.1f * t, 0.27f * w), V(0.12f * w, -0.14f * t, 0.33f * w)],
                _ => 0.065f * w,
                x => x > 0.75f ? end : scarf,
                6,
                6,
                0.35f
            );
    }

    /// <summary>Bare branches instead of arms.</summary>
    [Keyword("boughs")]
    public static void Boughs(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "7a4a3a"),
            bud = a.Color("bud", "ff8ab0");
        float t = f.Tall,
            k = a.Number("thick", 0.05f) * f.Wide;
        foreach (var (side, s) in Sides)
        {
            f.On("arm" + side).Limb(V(-s * 0.06f, 0.02f, 0), V(0, -0.21f * t, 0), k * 1.4f, k * 1.1f, color);
            f.On("fore" + side).Limb(V(0, 0, 0), V(0, -0.2f * t, 0), k * 1.1f, k * 0.95f, color);
            f.Shape.Limb(V(0, -0.08f * t, 0), V(s * 0.14f * t, -0.16f * t, 0.02f), k * 0.6f, k * 0.35f, color, null, 6);
            f.Shape.Ball(V(s * 0.15f * t, -0.165f * t, 0.02f), new(k * 0.85f), bud, 7, 5);
            for (int i = 0; i < 4; i++)
            {
                float x = (i - 1.5f) * k * 1.15f;
                f.On("hand" + side)
                    .Tube(
                        [default, V(x, -k * 2.2f, k * 0.4f), V(x * 1.9f, -k * 4, k * 1.3f)],
                        y => k * 0.62f * Taper(y, 0.5f) + 0.004f,
                        _ => color,
                        5,
                        5
                    );
            }
        }
    }

    /// <summary>A pail worn upside down, and a chilli for a nose.</summary>
    [Keyword("pail")]
    public static void Pail(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c8793a"),
            hoop = a.Color("hoop", "f2b63c"),
            nose = a.Color("nose", "ff3a2a");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head")
            .Turned(
                [
                    (r * 0.62f, r * 0.8f),
                    (r * 0.6f, r * 1.02f),
                    (r * 0.74f, r * 1.02f),
                    (r * 0.78f, r * 0.96f),
                    (r * 1.4f, r * 0.8f),
                    (r * 1.44f, r * 0.84f),
                    (r * 1.56f, r * 0.8f),
                    (r * 1.58f, 0),
                ],
                v => v is > 0.2f and < 0.45f or > 0.68f and < 0.88f ? hoop : color,
                16,
                1,
                1,
                0,
                0,
                c + V(r * 0.05f, 0, -r * 0.06f)
            );
        f.On("head", Stuff.Metal, 0.8f)
            .Tube([c + r * V(1, 0.7f, 0), c + r * V(1.25f, 0.1f, 0.35f), c + r * V(0.9f, -0.25f, 0.6f)], _ => r * 0.04f, _ => hoop, 5, 8);
        f.On("head", Stuff.Metal)
            .Tube(
                [c + r * V(0, -0.05f, 0.9f), c + r * V(0.02f, -0.04f, 1.35f), c + r * V(0.12f, 0.06f, 1.7f), c + r * V(0.2f, 0.2f, 1.85f)],
                x => r * 0.16f * Taper(x, 0.6f),
                x => x < 0.12f ? Rgb(0x4fae5a) : nose,
                8,
                9
            );
    }

    /// <summary>A thin moon that sleeps on its back; the blob below it is bare.</summary>
    [Keyword("crescent")]
    public static void Crescent(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "fff0a8"),
            tip = a.Color("tip", "ffb83a"),
            cap = a.Color("cap", "5a6af0"),
            star = a.Color("star", "ffffff");
        float r = f.Wide * 1.25f;
        var c = V(0, f.Tall * 0.62f, 0);
        Vector3 At(float t)
        {
            var (sin, cos) = MathF.SinCos(Mix(-2.35f, 2.35f, t) - 0.35f);
            return c + V(sin * r, -cos * r * 0.95f, 0);
        }
        Vector3[] way = [.. Enumerable.Range(0, 11).Select(i => At(i / 10f))];
        f.On("hip", Stuff.Skin)
            .Tube(
                way,
                x => r * 0.5f * Swell(x, 0.75f),
                x => Vector3.Lerp(color, tip, MathF.Pow(MathF.Abs(x * 2 - 1), 2.5f)),
                10,
                22,
                0.8f,
                V(0, 0.05f, 1)
            );
        f.Shape.Place = Matrix4x4.CreateRotationZ(-0.35f) * Matrix4x4.CreateTranslation(At(0.5f) + V(0, r * 0.05f, r * 0.485f));
        foreach (var (_, s) in Sides)
        {
            f.On("hip", Stuff.Cloth, 0)
                .Tube(
                    [r * V(s * 0.13f, 0.1f, 0), r * V(s * 0.28f, -0.03f, 0), r * V(s * 0.43f, 0.13f, -0.05f)],
                    _ => r * 0.055f,
                    _ => Dark,
                    6,
                    12
                );
            f.Shape.Ball(r * V(s * 0.48f, -0.12f, -0.05f), r * V(0.12f, 0.08f, 0.05f), Rgb(0xff8a7a), 8, 5);
        }
        f.Shape.Ball(r * V(0, -0.15f, 0), r * V(0.08f, 0.1f, 0.05f), Rgb(0xc84a3a), 8, 5);
        f.Shape.Place = Matrix4x4.Identity;
        // a nightcap on the upper horn
        var top = At(0.97f);
        f.On("hip", Stuff.Cloth, 1, p => Step(c.Y + r, c.Y + r * 1.8f, p.Y))
            .Tube(
                [top - V(0, r * 0.14f, 0), top + r * V(0.02f, 0.3f, 0), top + r * V(0.3f, 0.62f, 0), top + r * V(0.66f, 0.4f, 0)],
                x => r * 0.3f * Taper(x, 0.7f) + r * 0.03f,
                x => ((int)(x * 7) & 1) == 0 ? cap : Vector3.Lerp(cap, Vector3.One, 0.75f),
                9,
                14
            );
        f.On("hip", Stuff.Glow, 0.8f, _ => 0.9f).Ball(top + r * V(0.68f, 0.34f, 0), new(r * 0.14f), star, 8, 6);
    }

    /// <summary>Wet strands over head and shoulders, and somebody who lives in them.</summary>
    [Keyword("weed")]
    public static void Weed(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2f8a5a"),
            tip = a.Color("tip", "9fe06a"),
            fish = a.Color("fish", "ff7a3a");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        for (int i = 0; i < 13; i++)
        {
            float azimuth = i * MathF.Tau / 13 + 0.24f,
                front = MathF.Cos(azimuth),
                l = front > 0.6f ? (i == 0 ? 0.9f : 0.5f) : 1.5f + 0.5f * MathF.Sin(i * 2.4f);
            var way = V(MathF.Sin(azimuth), 0, front);
            f.On("head", Stuff.Hair, 1, p => Step(r, -r, p.Y) * 0.8f)
                .Tube(
                    [
                        c + r * V(way.X * 0.2f, 1.06f, way.Z * 0.2f),
                        c + r * (way * 0.85f + V(0, 0.78f, 0)),
                        c + r * (way * 1.16f + V(0, 0.72f - l * 0.5f, 0)),
                        c + r * (way * 1.24f + V(0.08f * (i % 3 - 1), 0.72f - l, 0)),
                    ],
                    x => r * (0.2f + 0.04f * MathF.Sin(x * 20)) * Swell(x * 0.86f + 0.12f, 0.5f),
                    x => Vector3.Lerp(color, tip, Step(0.4f, 1, x)),
                    6,
                    10,
                    0.35f,
                    V(front, 0, -way.X)
                );
        }
        f.AddNode("fish", "head", c.X - r * 0.45f, c.Y + r * 1.05f, c.Z + r * 0.25f);
        f.On("fish", Stuff.Metal).Ball(V(0, r * 0.22f, 0), r * V(0.2f, 0.32f, 0.24f), fish, 10, 7, Vector3.Lerp(fish, Vector3.One, 0.5f));
        foreach (var (_, s) in Sides)
        {
            f.On("fish", Stuff.Cloth, 0).Ball(V(s * r * 0.15f, r * 0.34f, r * 0.13f), new(r * 0.085f), Vector3.One, 7, 5);
            f.Shape.Ball(V(s * r * 0.18f, r * 0.35f, r * 0.19f), new(r * 0.045f), Dark, 6, 4);
            f.On("fish", Stuff.Cloth, 0.6f)
                .Tube(
                    [V(s * r * 0.17f, r * 0.16f, 0), V(s * r * 0.44f, r * 0.26f, 0)],
                    x => r * 0.13f * (0.4f + x) * (x > 0.95f ? 0.4f : 1),
                    _ => Vector3.Lerp(fish, Vector3.One, 0.4f),
                    5,
                    4,
                    0.25f
                );
        }
    }

    /// <summary>Half an oar: the end is splinters.</summary>
    [Keyword("brokenoar")]
    public static void BrokenOar(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "d8a05a"),
            core = a.Color("core", "fff0c8"),
            paint = a.Color("paint", "e2402f");
        float l = a.Number("long", 1.3f);
        f.On("handR").Limb(V(0, -0.04f, -l * 0.5f), V(0, -0.04f, l * 0.5f), 0.042f, 0.046f, color, null, 7);
        f.Shape.Tube(
            [V(0, -0.04f, l * 0.42f), V(0, -0.04f, l * 0.7f), V(0, -0.04f, l * 0.92f)],
            x => 0.06f + 0.15f * Step(0.05f, 0.4f, x),
            x => x is > 0.45f and < 0.7f ? paint : color,
            8,
            9,
            0.24f
        );
        for (int i = 0; i < 5; i++)
            f.Shape.Tube(
                [V((i - 2) * 0.075f, -0.04f, l * 0.86f), V((i - 2) * 0.085f, -0.04f, l * (0.93f + 0.05f * (i * 7 % 4)))],
                x => 0.062f * Taper(x, 0.7f),
                _ => core,
                5,
                4,
                0.5f
            );
    }

    /// <summary>A boat turned over, worn like a shell.</summary>
    [Keyword("wreck")]
    public static void Hull(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("color", "d8894a"),
            dark = a.Color("low", "9a4a3a"),
            paint = a.Color("paint", "2f9ad8"),
            shell = a.Color("shell", "fff4e8"),
            weed = a.Color("weed", "4fae6a");
        float w = f.Wide * 1.25f,
            h = f.Tall,
            l = f.Wide * 2.1f;
        f.Shape.Place = Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateTranslation(0, h * 0.1f, 0);
        f.On("hip")
            .Grid(
                14,
                12,
                (u, v) =>
                {
                    // from rim to rim over the keel; pointed at bow and stern
                    float along = v * 2 - 1,
                        across = (u * 2 - 1) * 1.5f * 1.047f,
                        close = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(along), 2.6f)));
                    bool inner = u <= 0 || u >= 1;
                    return V(
                        MathF.Sin(across) * w * close * (inner ? 0.8f : 1),
                        h * (0.5f + 0.68f * MathF.Cos(across) * (0.35f + 0.65f * close) - 0.16f * along * along),
                        along * l * 0.62f
                    );
                },
                (u, v) =>
                {
                    float side = MathF.Abs(u * 2 - 1);
                    return ((int)MathF.Round(side * 7) & 1) == 0 ? wood : Vector3.Lerp(wood, dark, 0.7f);
                },
                facets: false,
                fixedU: true,
                fixedV: true
            );
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [
                    .. Enumerable
                        .Range(0, 11)
                        .Select(k =>
                        {
                            float along = k / 5f - 1,
                                close = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(MathF.Abs(along), 2.6f)));
                            return V(s * w * close, h * (0.5f - 0.16f * along * along), along * l * 0.62f);
                        }),
                ],
                _ => w * 0.085f,
                _ => paint,
                6,
                18
            );
        f.Shape.Tube(
            [
                V(0, h * 0.5f, l * 0.64f),
                V(0, h * 1.04f, l * 0.4f),
                V(0, h * 1.19f, 0),
                V(0, h * 1.04f, -l * 0.4f),
                V(0, h * 0.5f, -l * 0.64f),
            ],
            _ => w * 0.1f,
            _ => dark,
            6,
            14
        );
        for (int i = 0; i < 7; i++)
        {
            float x = MathF.Sin(i * 2.4f) * w * 0.62f,
                z = (i / 6f - 0.45f) * l * 0.85f,
                y = h * (1.14f - 0.42f * x * x / (w * w) - 0.3f * z * z / (l * l * 0.38f));
            f.On("hip", Stuff.Metal, 0.8f)
                .Turned(
                    [(0, w * 0.15f), (w * 0.12f, w * 0.08f), (w * 0.1f, 0)],
                    v => v > 0.6f ? Dark : shell,
                    8,
                    1,
                    1,
                    0,
                    0,
                    V(x, y - 0.02f, z)
                );
        }
        foreach (float s in (float[])[-0.6f, 0.1f, 0.7f])
            f.On("hip", Stuff.Hair, 1, p => Step(h * 0.6f, 0, p.Y))
                .Tube(
                    [V(s * w, h * 0.75f, l * 0.3f), V(s * w * 1.25f, h * 0.5f, l * 0.44f), V(s * w * 1.3f, h * 0.2f, l * 0.5f)],
                    x => w * 0.11f * Swell(x * 0.85f + 0.14f, 0.6f),
                    _ => weed,
                    6,
                    7,
                    0.35f
                );
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>A wading bird on a bare blob: one leg down, one tucked away, a head that other parts can dress.</summary>
    [Keyword("heron")]
    public static void Heron(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "6a7ae0"),
            breast = a.Color("breast", "f4f4ff"),
            beak = a.Color("beak", "ffb83a"),
            crest = a.Color("crest", "2a2a5a"),
            leg = a.Color("leg", "ff8a4a");
        float w = f.Wide,
            l = a.Number("legs", 0.6f),
            neck = a.Number("neck", 0.62f);
        f.HeadRadius = w * 0.84f;
        float r = f.HeadRadius;
        f.AddNode("legR", "bob", 0.03f, l, 0);
        f.AddNode("neck", "hip", 0, l + w * 1.1f, w * 0.55f);
        f.AddNode("head", "neck", 0, neck, w * 0.35f);
        f.On("legR", Stuff.Skin).Limb(V(0, 0.05f, 0), V(0, -l * 0.48f, -0.02f), 0.05f, 0.035f, leg);
        f.Shape.Limb(V(0, -l * 0.48f, -0.02f), V(0, -l * 0.95f, 0.02f), 0.045f, 0.035f, leg);
        for (int i = -1; i < 2; i++)
            f.Shape.Limb(V(0, -l * 0.97f, 0), V(i * 0.13f, -l * 0.98f, 0.2f), 0.034f, 0.022f, leg, null, 5);
        f.On("hip", Stuff.Hair)
            .Grid(
                16,
                10,
                (u, v) =>
                {
                    var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                    var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                    return V(0, l + w * 0.75f, 0) + w * V(sinB * cosA, cosB * 0.95f, sinB * sinA * (sinA < 0 ? 1.9f : 0.95f));
                },
                (u, v) => MathF.Sin(u * MathF.Tau) > 0.35f ? breast : color
            );
        foreach (var (_, s) in Sides)
            for (int i = 0; i < 3; i++)
                f.Shape.Tube(
                    [
                        V(s * w * 0.8f, l + w * (1.15f - 0.3f * i), w * 0.2f),
                        V(s * w * 1.08f, l + w * (0.95f - 0.36f * i), -w * 0.7f),
                        V(s * w * 0.5f, l + w * (0.6f - 0.3f * i), -w * 2.1f),
                    ],
                    x => w * 0.32f * Swell(x * 0.86f + 0.13f, 0.7f),
                    x => Vector3.Lerp(color, crest, x),
                    6,
                    7,
                    0.35f,
                    V(0, 1, 0)
                );
        f.On("neck", Stuff.Hair)
            .Tube(
                [V(0, -w * 0.3f, -w * 0.2f), V(0, neck * 0.35f, w * 0.3f), V(0, neck * 0.7f, -w * 0.1f), V(0, neck * 1.1f, w * 0.35f)],
                x => w * (0.44f - 0.2f * x),
                _ => breast,
                9,
                10
            );
        var c = f.HeadCenter;
        f.On("head", Stuff.Hair).Ball(c, r * V(0.95f, 0.9f, 1.1f), breast, 12, 9);
        f.Shape.Tube(
            [c + r * V(0, 0.75f, 0.5f), c + r * V(0, 1, -0.3f), c + r * V(0, 0.7f, -1.4f), c + r * V(0, 0.2f, -2.2f)],
            x => r * 0.5f * Swell(x * 0.75f + 0.22f, 0.7f),
            _ => crest,
            8,
            9,
            0.7f
        );
        f.On("head", Stuff.Metal)
            .Tube(
                [c + r * V(0, -0.05f, 0.8f), c + r * V(0, -0.2f, 1.8f), c + r * V(0, -0.45f, 3)],
                x => r * 0.32f * Taper(x, 0.75f),
                _ => beak,
                8,
                7
            );
        // a reed it would not lend
        f.On("head").Limb(c + r * V(-1.3f, -0.5f, 1.9f), c + r * V(1.2f, -0.3f, 1.9f), r * 0.06f, r * 0.06f, Rgb(0x7fae4a), null, 5);
        f.Shape.Limb(c + r * V(1.1f, -0.3f, 1.9f), c + r * V(1.7f, -0.25f, 1.9f), r * 0.16f, r * 0.16f, Rgb(0x9a5a34), null, 8);
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Cloth, 0.5f).Ball(c + r * V(s * 0.62f, 0.18f, 0.62f), r * V(0.24f, 0.29f, 0.3f), Rgb(0xffe06a), 10, 7);
            f.On("head", Stuff.Cloth, 0).Ball(c + r * V(s * 0.72f, 0.18f, 0.76f), r * V(0.16f, 0.19f, 0.2f), Dark, 8, 6);
        }
    }
}
