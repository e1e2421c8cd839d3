using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Clothes with more cloth in them. They are wide enough to go over a robe.</summary>
static class Wear
{
    /// <summary>Heights and radii of a skirt, below its node.</summary>
    static (float, float)[] Skirt(Figure f, float flare, float hem)
    {
        float end = -(f.Leg + 0.12f * f.Tall) + hem;
        return
        [
            (0.03f, 0.152f * f.Wide),
            (-0.06f, 0.185f * f.Wide),
            (end * 0.42f, 0.225f * f.Wide + flare * 0.13f),
            (end * 0.82f, flare * 0.93f),
            (end, flare),
        ];
    }

    [Keyword("gown")]
    public static void Gown(Figure f, FigureLine a)
    {
        Vector3 main = a.Color("main", "f6f8ff"),
            low = a.Color("low", "main"),
            trim = a.Color("trim", "3a74d8"),
            sash = a.Color("sash", "24457f"),
            inner = a.Color("inner", "ffffff"),
            knot = a.Color("knot", "f2b63c");
        float t = f.Tall,
            thick = a.Number("thick", 1),
            w = f.Wide * thick,
            hem = a.Number("hem", 0.15f),
            flare = a.Number("flare", 0.36f),
            neck = 0.36f * t,
            end = -(f.Leg + 0.12f * t) + hem;
        int folds = a.Count("folds", 8);
        f.On("chest")
            .Turned(
                [
                    (-0.09f * t, 0.152f * w),
                    (0.02f * t, 0.166f * w),
                    (0.14f * t, 0.203f * w),
                    (0.26f * t, 0.2f * w),
                    (neck - 0.02f, 0.115f * w),
                    (neck + 0.035f, 0.086f * w),
                ],
                v => Vector3.Lerp(low, main, Step(0, 0.3f, v)),
                14,
                1,
                0.84f
            );
        f.Shape.Tube(
            [V(0, neck, 0.07f * w), V(0, 0.24f * t, 0.17f * w), V(0, 0.14f * t, 0.172f * w)],
            x => 0.05f * w * (1 - 0.5f * x),
            _ => inner,
            6,
            5,
            0.3f
        );
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [
                    V(s * 0.06f * w, neck + 0.045f, -0.05f * w),
                    V(s * 0.1f * w, neck, 0.06f * w),
                    V(s * 0.035f * w, 0.21f * t, 0.18f * w),
                    V(-s * 0.05f * w, 0.1f * t, 0.178f * w),
                    V(-s * 0.1f * w, 0, 0.14f * w),
                ],
                _ => 0.036f * w,
                _ => s > 0 ? trim : Vector3.Lerp(trim, Vector3.One, 0.18f),
                6,
                9,
                0.32f
            );

        (float Height, float Radius)[] skirt = [.. Skirt(f, flare, hem).Select((p, i) => i < 3 ? (p.Item1, p.Item2 * thick) : p)];
        f.On("skirt", Stuff.Cloth, 1, p => Step(-0.1f, end, p.Y) * 0.9f)
            .Grid(
                folds * (f.Shape.Coarse ? 2 : 4),
                12,
                (u, v) =>
                {
                    var (y, r) = At(skirt, MathF.Min(1, v * 1.1f));
                    if (v > 0.95f)
                        (y, r) = (y + 0.035f, r * 0.78f);
                    float angle = u * MathF.Tau;
                    r *= 1 + 0.07f * v * v * MathF.Cos(angle * folds);
                    return V(r * MathF.Cos(angle), y, r * MathF.Sin(angle) * 0.9f);
                },
                (u, v) =>
                    v switch
                    {
                        > 0.95f => Dark,
                        > 0.79f => trim,
                        _ => Vector3.Lerp(main, low, Step(0.1f, 0.7f, v))
                            * Mix(1, 0.88f, v * (0.5f - 0.5f * MathF.Cos(u * MathF.Tau * folds))),
                    },
                fixedU: true,
                fixedV: true
            );
        f.Shape.Tube(
            [V(0.01f, 0, 0.155f * w), V(0.02f, end * 0.45f, 0.215f * w + flare * 0.12f), V(0.02f, end * 0.86f, flare * 0.92f)],
            x => (0.05f + 0.03f * x) * w,
            x => x > 0.8f ? trim : inner,
            6,
            6,
            0.28f
        );

        f.On("hip").Ring(V(0, 0.125f * t, 0), 0.152f * w, 0.05f * w, sash, 14, 6, 1.5f, 0.88f);
        f.On("hip", Stuff.Cloth, 0.6f).Ring(V(0, 0.125f * t, 0), 0.17f * w, 0.036f * w, knot, 14, 5, 0.45f, 0.9f);
        f.On("hip", Stuff.Metal, 0.8f).Ball(V(-0.05f * w, 0.125f * t, 0.19f * w), V(0.045f, 0.045f, 0.03f), knot, 8, 6);
        f.On("skirt", Stuff.Cloth, 0.8f, p => Step(0, end, p.Y));
        foreach (float x in (float[])[-0.09f, -0.035f])
            f.Shape.Tube(
                [
                    V(-0.05f * w, 0, 0.18f * w),
                    V(x * w, end * 0.25f, 0.225f * w),
                    V(x * 1.3f * w, end * (0.62f - x), 0.24f * w + flare * 0.13f),
                ],
                k => 0.018f + 0.012f * k,
                k => k > 0.8f ? knot : sash,
                5,
                5,
                0.4f
            );
    }

    /// <summary>Sleeves that hang from the forearm like bags; with hands.</summary>
    [Keyword("drapes")]
    public static void Drapes(Figure f, FigureLine a)
    {
        Vector3 main = a.Color("main", "f6f8ff"),
            low = a.Color("low", "main"),
            cuff = a.Color("cuff", "3a74d8"),
            lining = a.Color("lining", "cuff");
        float t = f.Tall,
            w = f.Wide * a.Number("thick", 1),
            drop = a.Number("drop", 0.24f),
            wide = a.Number("wide", 0.105f) * w,
            tip = a.Number("tip", 0.05f);
        bool hands = f.Motion != ""; // clothes are worn by somebody who has his own
        foreach (var (side, s) in Sides)
        {
            f.On("arm" + side).Limb(V(0, 0.012f, 0), V(0, -0.21f * t, 0), 0.098f * w, 0.092f * w, main);
            f.On("fore" + side, Stuff.Cloth, 1, p => Step(0, -drop, p.Z) * 0.6f)
                .Grid(
                    14,
                    9,
                    (u, v) =>
                    {
                        // down the arm, round the mouth, and back up inside
                        float k = MathF.Min(1, v / 0.78f),
                            back = v > 0.78f ? (v - 0.78f) / 0.22f : 0;
                        float side1 = Mix(0.09f * w, wide, k) * (1 - 0.75f * back),
                            front = Mix(0.085f * w, 0.095f * w, k) * (1 - 0.6f * back),
                            behind = Mix(0.085f * w, drop, MathF.Pow(k, 1.6f)) * (1 - 0.45f * back);
                        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                        float z = cos > 0 ? cos * front : cos * behind;
                        return V(
                            sin * side1 * (1 - 0.45f * MathF.Max(0, -cos) * k),
                            Mix(0.05f, -0.165f * t, k) + back * 0.06f - tip * k * MathF.Max(0, -cos),
                            z
                        );
                    },
                    (_, v) =>
                        v switch
                        {
                            > 0.8f => lining * 0.62f,
                            > 0.6f => cuff,
                            _ => Vector3.Lerp(main, low, v * 1.6f),
                        },
                    fixedV: true
                );
            if (!hands)
                continue;
            f.On("hand" + side, Stuff.Skin).Ball(V(0, -0.04f, 0.01f), V(0.072f, 0.08f, 0.072f) * MathF.Sqrt(w), f.Skin, 10, 7);
            f.Shape.Ball(V(-s * 0.045f, -0.025f, 0.06f), V(0.026f, 0.042f, 0.03f) * MathF.Sqrt(w), f.Skin, 7, 5);
        }
    }

    /// <summary>What lies over the shoulders. Styles: cloud, fur, feather, point.</summary>
    [Keyword("mantle")]
    public static void Mantle(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            tip = a.Color("tip", "color"),
            rim = a.Color("rim", "tip");
        float t = f.Tall,
            w = f.Wide,
            size = a.Number("size", 1),
            gap = a.Number("gap", 0);
        string style = a.Word("style", "cloud");
        int count = a.Count("n", style == "fur" ? 13 : 8),
            rows = a.Count("rows", style == "feather" ? 2 : 1);
        for (int row = rows - 1; row >= 0; row--)
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.5f + row * 0.5f) * MathF.Tau / count;
            if (MathF.Abs(MathF.IEEERemainder(angle, MathF.Tau)) < gap)
                continue; // open in front
            var (sin, cos) = MathF.SinCos(angle);
            Vector3 At(float away, float y) => V(sin * away * w, y * t, cos * away * w * 0.86f);
            float far = size * (1 + 0.36f * row);
            f.On("chest", style == "fur" ? Stuff.Hair : Stuff.Cloth);
            if (style == "fur")
            {
                f.Shape.Tube(
                    [At(0.1f, 0.37f), At(0.2f * size, 0.36f + 0.03f * size), At(0.29f * size, 0.27f)],
                    x => 0.1f * w * size * Swell(x * 0.8f + 0.16f, 0.7f),
                    x => Vector3.Lerp(color, tip, x),
                    7,
                    6,
                    0.8f,
                    V(cos, 0, -sin)
                );
                continue;
            }
            Vector3[] way = [At(0.085f, 0.37f), At(0.17f * far, 0.345f), At(0.25f * far, 0.28f), At(0.29f * far, 0.2f - 0.03f * far)];
            float wide = 0.52f * 0.25f * far * MathF.Tau / count * w;
            Func<float, float> shape = style switch
            {
                "cloud" => x =>
                    wide * (x < 0.7f ? Mix(0.45f, 1.12f, x / 0.7f) : 1.12f * MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.7f) / 0.3f, 2)))),
                "feather" => x => wide * 1.15f * Swell(x * 0.86f + 0.12f, 0.6f),
                "point" => x => wide * (x < 0.55f ? Mix(0.5f, 1.15f, x / 0.55f) : 1.15f * (1 - x) / 0.45f),
                _ => throw a.Fault($"no mantle is called '{style}'"),
            };
            f.Shape.Tube(way, shape, x => x > 0.8f ? rim : Vector3.Lerp(color, tip, x), 6, 9, 0.16f, V(cos, 0, -sin));
        }
        if (style != "fur")
            f.On("chest").Ring(V(0, 0.375f * t, -0.01f), 0.092f * w, 0.03f * w, rim, 12, 5, 1.4f);
    }

    /// <summary>Pieces that hang over a skirt. Styles: petal, point, square, wave.</summary>
    [Keyword("panels")]
    public static void Panels(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            tip = a.Color("tip", "color"),
            rim = a.Color("rim", "tip"),
            other = a.Color("other", "color"),
            third = a.Color("third", "color"),
            fourth = a.Color("fourth", "other");
        float w = f.Wide,
            flare = a.Number("flare", 0.36f),
            hem = a.Number("hem", 0.15f),
            from = a.Number("from", 0.02f),
            to = a.Number("to", 0.7f),
            lift = a.Number("lift", 0.02f),
            fill = a.Number("fill", 1);
        int count = a.Count("n", 8),
            rows = a.Count("rows", 1);
        string style = a.Word("style", "petal");
        float end = -(f.Leg + 0.12f * f.Tall) + hem,
            gap = a.Number("gap", 0);
        var skirt = Skirt(f, flare, hem);
        f.On("skirt", Stuff.Cloth, a.Number("line", 1), p => Step(-0.1f, end, p.Y) * 0.9f);
        for (int row = rows - 1; row >= 0; row--)
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.5f * (row + 1)) * MathF.Tau / count;
            if (MathF.Abs(MathF.IEEERemainder(angle, MathF.Tau)) < gap)
                continue;
            var (sin, cos) = MathF.SinCos(angle);
            float top = Mix(from, to, row / (float)rows),
                bottom = Mix(from, to, (row + 1.25f) / (rows + 0.25f));
            Vector3 On(float v, float out1) =>
                At(skirt, MathF.Min(1, v)) is var (y, r)
                    ? V(sin * (r + out1), y - MathF.Max(0, v - 1) * 0.4f, cos * (r + out1) * 0.92f)
                    : default;
            Vector3[] way =
            [
                On(top, lift * 0.4f),
                On(Mix(top, bottom, 0.35f), lift),
                On(Mix(top, bottom, 0.7f), lift * 1.2f),
                On(bottom, lift * (style == "wave" ? 4 : 1.6f)),
            ];
            float wide = At(skirt, MathF.Min(1, (top + bottom) / 2)).Radius * MathF.PI / count * 1.12f * fill;
            var own = ((i + row * 2) % 4) switch
            {
                0 => color,
                1 => other,
                2 => third,
                _ => fourth,
            };
            f.Shape.Tube(
                way,
                x =>
                    wide
                    * style switch
                    {
                        "point" => x < 0.6f ? Mix(0.75f, 1.1f, x / 0.6f) : 1.1f * (1 - x) / 0.4f + 0.02f,
                        "square" => 1,
                        "wave" => x < 0.75f ? 1 : MathF.Sqrt(MathF.Max(0.02f, 1 - MathF.Pow((x - 0.75f) / 0.25f, 2))),
                        "petal" => Swell(MathF.Pow(x, 1.2f) * 0.86f + 0.13f, 0.5f) * 1.15f,
                        _ => throw a.Fault($"no panels are called '{style}'"),
                    },
                x =>
                    x > 0.82f ? rim
                    : a.Has("tip") ? Vector3.Lerp(own, tip, Step(0.3f, 1, x))
                    : own,
                5,
                7,
                0.14f,
                V(cos, 0, -sin)
            );
        }
    }

    /// <summary>Hangs from the shoulders down the back. The hem: round, ragged, swallow, wave.</summary>
    [Keyword("cloak")]
    public static void Cloak(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3f5a8a"),
            low = a.Color("low", "color"),
            trim = a.Color("trim", "f2b63c"),
            lining = a.Color("lining", "low");
        float t = f.Tall,
            w = f.Wide,
            length = a.Number("long", 0.75f) * t,
            wide = a.Number("wide", 1) * w,
            open = a.Number("open", 1.15f);
        string hem = a.Word("hem", "round");
        int folds = a.Count("folds", 6);
        f.On("chest", Stuff.Cloth, 1, p => Step(0.2f * t, 0.3f * t - length, p.Y) * 1.1f)
            .Grid(
                48,
                12,
                (u, v) =>
                {
                    bool outer = u < 0.5f;
                    float k = outer ? u * 2 : 2 - u * 2,
                        side = k * 2 - 1,
                        end = hem switch
                        {
                            "round" => 1 - 0.12f * side * side,
                            "ragged" => 0.86f + 0.14f * MathF.Abs(MathF.IEEERemainder(k * 7, 1)) * 2,
                            "swallow" => 0.62f + 0.5f * MathF.Pow(MathF.Abs(MathF.Sin(side * 2.2f)), 1.6f),
                            "wave" => 0.9f + 0.07f * MathF.Cos(k * MathF.Tau * 4),
                            _ => throw a.Fault($"no hem is called '{hem}'"),
                        };
                    float angle = Mix(open * 0.62f, open, v) + (MathF.Tau - 2 * Mix(open * 0.62f, open, v)) * k;
                    float down = v * end,
                        r = Mix(0.1f, 0.235f, MathF.Sqrt(MathF.Min(1, down * 5))) * wide + 0.16f * wide * down;
                    r *= 1 + 0.075f * v * MathF.Cos(angle * folds);
                    if (!outer)
                        r -= 0.014f;
                    return V(
                        r * MathF.Sin(angle),
                        0.37f * t - down * length - 0.02f * t * MathF.Min(1, down * 8),
                        r * MathF.Cos(angle) * 0.95f
                    );
                },
                (u, v) =>
                {
                    float k = u < 0.5f ? u * 2 : 2 - u * 2;
                    if (u >= 0.5f)
                        return lining * 0.8f;
                    if (v > 0.9f || k is < 0.04f or > 0.96f)
                        return trim;
                    return Vector3.Lerp(color, low, v);
                },
                fixedV: true
            );
    }

    /// <summary>Round the neck, with two tails in the wind.</summary>
    [Keyword("scarf")]
    public static void Scarf(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c8402f"),
            stripe = a.Color("stripe", "color"),
            end = a.Color("end", "stripe");
        float t = f.Tall,
            w = f.Wide,
            length = a.Number("long", 0.6f),
            thick = a.Number("thick", 0.06f) * w;
        f.On("chest").Ring(V(0, 0.345f * t, 0.005f), 0.125f * w, thick, color, 16, 7, 0.9f, 0.95f);
        f.Shape.Ring(V(0.01f, 0.395f * t, 0.02f), 0.105f * w, thick * 0.85f, Vector3.Lerp(color, stripe, 0.35f), 16, 7, 0.85f, 0.95f);
        f.On("chest", Stuff.Cloth, 1, p => Step(-0.1f, -length, p.Z) * 1.3f);
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [
                    V(s * 0.04f * w, 0.36f * t, -0.12f * w),
                    V(s * 0.09f * w, 0.33f * t, -0.12f * w - length * 0.3f),
                    V(s * 0.2f * w, 0.3f * t - length * 0.16f, -0.12f * w - length * 0.62f),
                    V(s * 0.26f * w, 0.3f * t - length * (s > 0 ? 0.2f : 0.45f), -0.12f * w - length * 0.95f),
                ],
                x => thick * Mix(0.7f, 1.25f, x),
                x =>
                    x > 0.88f ? end
                    : ((int)(x * 8) & 1) == 1 ? stripe
                    : color,
                6,
                17,
                0.22f,
                V(1, 0.25f * s, 0)
            );
    }

    /// <summary>Points of light on the skirt and down the back.</summary>
    [Keyword("motes")]
    public static void Motes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffe88a"),
            other = a.Color("other", "color");
        float flare = a.Number("flare", 0.36f),
            hem = a.Number("hem", 0.15f),
            size = a.Number("size", 0.02f),
            end = -(f.Leg + 0.12f * f.Tall) + hem;
        int count = a.Count("n", 22);
        var skirt = Skirt(f, flare, hem);
        f.On("skirt", Stuff.Glow, 0, p => Step(-0.1f, end, p.Y) * 0.9f);
        for (int i = 0; i < count; i++)
        {
            var (y, r) = At(skirt, 0.2f + 0.6f * (i * 0.618f % 1));
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            f.Shape.Ball(
                V(sin * (r + 0.012f), y, cos * (r + 0.012f) * 0.9f),
                new(size * (0.8f + 0.3f * (i % 3))),
                i % 2 == 0 ? color : other,
                7,
                5
            );
        }
    }

    /// <summary>A bow behind the shoulders on which trinkets hang or stand.</summary>
    [Keyword("arch")]
    public static void Arch(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            tip = a.Color("tip", "color"),
            rim = a.Color("rim", "tip"),
            bow = a.Color("bow", "f2b63c");
        float radius = a.Number("radius", 0.62f),
            y = a.Number("y", 0.1f),
            z = a.Number("z", -0.36f),
            spread = a.Number("spread", 1.5f),
            size = a.Number("size", 0.16f),
            thick = a.Number("thick", 0.016f);
        int count = a.Count("n", 7);
        string of = a.Word("of", "lamp");
        bool hangs = of == "lamp";
        Vector3 At(float k) => V(MathF.Sin(k * spread) * radius, y + MathF.Cos(k * spread) * radius * 0.92f, z - 0.08f * (1 - k * k));
        f.On("back", Stuff.Metal, 0.8f)
            .Tube([.. Enumerable.Range(0, 17).Select(i => At(i / 8f - 1))], x => thick * Mix(0.5f, 1, Swell(x)) + 0.004f, _ => bow, 6, 32);
        for (int i = 0; i < count; i++)
        {
            float k = (i + 0.5f) / count * 2 - 1;
            Trinkets.Put(f, "back", of, color, tip, rim, size * (1 - 0.2f * k * k), At(k), hangs ? 0 : -k * spread, hangs ? 0.3f : 0);
        }
    }

    /// <summary>A beast's tail under the sash: scales with a tuft, or one or more brushes of fur.</summary>
    [Keyword("train")]
    public static void Train(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3fae92"),
            tip = a.Color("tip", "f2b63c"),
            ridge = a.Color("ridge", "tip");
        float w = f.Wide,
            length = a.Number("long", 1),
            thick = a.Number("thick", 0.1f),
            high = a.Number("high", 0.5f);
        int count = a.Count("n", 1);
        bool isFur = a.Word("style", "fur") == "fur";
        for (int i = 0; i < count; i++)
        {
            float k = count == 1 ? 0.12f : i / (count - 1f) * 2 - 1,
                up = high * (1 - 0.45f * k * k);
            Vector3[] way = isFur
                ?
                [
                    V(k * 0.04f, 0, -0.13f * w),
                    V(k * 0.3f * length, -0.06f + 0.1f * up, -0.36f),
                    V(k * 0.62f * length, up * 0.7f * length, -0.5f),
                    V(k * 0.82f * length, up * 1.5f * length, -0.46f),
                ]
                :
                [
                    V(0, 0, -0.12f * w),
                    V(0.1f * length, -0.22f, -0.42f * length),
                    V(0.34f * length, -0.3f, -0.68f * length),
                    V(0.6f * length, -0.06f, -0.66f * length),
                    V(0.66f * length, 0.24f, -0.5f * length),
                ];
            f.On("hip", Stuff.Hair, 1, p => Step(-0.12f, -0.7f, p.Z) * 0.7f)
                .Tube(
                    way,
                    x => thick * (isFur ? Swell(MathF.Pow(x, 1.2f) * 0.86f + 0.1f, 0.7f) : 1.05f - 0.75f * x),
                    x => Vector3.Lerp(color, tip, Step(isFur ? 0.55f : 0.7f, isFur ? 0.72f : 1, x)),
                    9,
                    18
                );
            if (isFur)
                continue;
            for (int n = 1; n < 9; n++)
            {
                var at = Curve.At(way, n / 9.5f);
                f.On("hip", Stuff.Metal, 0.7f, p => Step(-0.12f, -0.7f, p.Z) * 0.7f)
                    .Tube([at, at + V(0, thick * 1.6f, -0.02f)], x => thick * 0.5f * Taper(x), _ => ridge, 6, 3, 0.6f);
            }
            for (int n = -2; n < 3; n++)
                f.On("hip", Stuff.Hair, 1, _ => 0.7f)
                    .Tube(
                        [way[^1], way[^1] + V(0.04f + n * 0.05f, 0.12f, 0), way[^1] + V(n * 0.13f, 0.26f - 0.03f * n * n, 0.04f)],
                        x => thick * 0.6f * Swell(x * 0.84f + 0.14f),
                        x => Vector3.Lerp(tip, ridge, x),
                        6,
                        6,
                        0.6f
                    );
        }
    }
}
