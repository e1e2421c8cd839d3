using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Treasures with a will of their own. What moves by itself hangs on nodes of its own.</summary>
static class Relics
{
    /// <summary>Its picture shows all of it, up to this height.</summary>
    static void Show(Figure f, float height) => f.HeadRadius = height * 0.58f;

    static void Drop(Sculptor shape, Vector3 at, float size, Vector3 color) =>
        shape.Tube(
            [at + V(0, size * 2.4f, 0), at + V(0, size, 0), at - V(0, size, 0)],
            x => size * (x < 0.6f ? MathF.Pow(x / 0.6f, 1.3f) : MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.6f) / 0.4f, 2)))),
            x => Vector3.Lerp(Vector3.Lerp(color, Vector3.One, 0.55f), color, x),
            9,
            12
        );

    static void Tassel(Figure f, string node, Vector3 at, float length, Vector3 color, Vector3 knot)
    {
        f.On(node, Stuff.Cloth, 0.7f, p => Step(at.Y, at.Y - length, p.Y))
            .Tube([at, at - V(0, length * 0.5f, 0)], _ => length * 0.03f, _ => color, 5, 3);
        f.Shape.Tube(
            [at - V(0, length * 0.42f, 0), at - V(0, length * 0.6f, 0), at - V(0, length, 0)],
            x => length * (0.07f + 0.07f * x),
            x => Vector3.Lerp(color, color * 0.7f, x),
            8,
            5
        );
        f.On(node, Stuff.Metal, 0.7f, p => Step(at.Y, at.Y - length, p.Y))
            .Ball(at - V(0, length * 0.4f, 0), new(length * 0.1f), knot, 8, 6);
    }

    /// <summary>A lamp on three feet; its flame wears a headband and will not bow to any wind.</summary>
    [Keyword("stubbornlamp")]
    public static void Lamp(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2f9f92"),
            gold = a.Color("gold", "f0b840"),
            oil = a.Color("oil", "ffb02e"),
            flame = a.Color("flame", "ffd84a"),
            tip = a.Color("tip", "f0562a"),
            band = a.Color("band", "d8304a"),
            wind = a.Color("wind", "d8f6ff");
        Show(f, 2.5f);
        f.AddNode("pot", "bob", 0, 0.1f, 0);
        f.On("pot", Stuff.Metal)
            .Turned(
                [
                    (0.18f, 0),
                    (0.2f, 0.26f),
                    (0.34f, 0.5f),
                    (0.54f, 0.56f),
                    (0.7f, 0.47f),
                    (0.76f, 0.45f),
                    (0.8f, 0.56f),
                    (0.87f, 0.58f),
                    (0.88f, 0.5f),
                    (0.78f, 0.42f),
                ],
                v =>
                    v switch
                    {
                        > 0.62f and < 0.95f => gold,
                        > 0.28f and < 0.36f => gold,
                        _ => Vector3.Lerp(color * 0.75f, color, Step(0, 0.5f, v)),
                    },
                22,
                3
            );
        f.On("pot", Stuff.Jelly, 0).Ball(V(0, 0.8f, 0), V(0.48f, 0.05f, 0.48f), oil, 18, 6);
        for (int i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3);
            f.On("pot", Stuff.Metal)
                .Tube(
                    [
                        V(sin * 0.34f, 0.36f, cos * 0.34f),
                        V(sin * 0.52f, 0.2f, cos * 0.52f),
                        V(sin * 0.46f, 0.05f, cos * 0.46f),
                        V(sin * 0.58f, -0.04f, cos * 0.58f),
                    ],
                    x => 0.12f - 0.03f * x,
                    x => Vector3.Lerp(color, gold, Step(0.5f, 0.8f, x)),
                    8,
                    9
                );
        }
        foreach (var (_, s) in Sides)
        {
            f.On("pot", Stuff.Metal)
                .Tube(
                    [V(s * 0.5f, 0.84f, 0), V(s * 0.7f, 0.94f, 0), V(s * 0.78f, 0.76f, 0), V(s * 0.56f, 0.52f, 0)],
                    _ => 0.055f,
                    _ => gold,
                    7,
                    10
                );
            f.Shape.Ball(V(s * 0.3f, 0.5f, 0.47f), V(0.05f, 0.05f, 0.04f), gold, 8, 6);
        }
        f.On("pot", Stuff.Metal).Ball(V(0, 0.48f, 0.56f), V(0.1f, 0.1f, 0.05f), gold, 12, 8);
        f.On("pot", Stuff.Cloth, 0.7f).Limb(V(0, 0.76f, 0), V(0, 0.94f, 0), 0.05f, 0.04f, V(0.95f, 0.9f, 0.8f), Dark, 7);

        f.AddNode("flame", "pot", 0, 0.86f, 0);
        f.AddNode("tongue", "flame", 0, 0.74f, 0);
        for (int i = 0; i < 7; i++)
        {
            float k = i / 6f * 2 - 1,
                high = 0.98f - 0.42f * MathF.Abs(k) + 0.1f * (i % 2);
            f.On("flame", Stuff.Glow, 0.9f, p => Step(0.2f, 1.3f, p.Y) * 0.7f)
                .Tube(
                    [
                        V(k * 0.16f, 0.04f, -0.17f),
                        V(k * 0.46f, high * 0.32f, -0.21f),
                        V(k * 0.4f, high * 0.72f, -0.23f),
                        V(k * 0.52f, high, -0.27f),
                    ],
                    x => 0.2f * Taper(x, 0.75f) * MathF.Min(1, 0.5f + x * 3),
                    x => Vector3.Lerp(Vector3.Lerp(flame, tip, 0.5f), tip, x),
                    7,
                    9
                );
        }
        f.On("flame", Stuff.Glow, 1);
        Body.FaceBall(
            f,
            V(0, 0.4f, 0),
            0.4f,
            p => V(p.X * (p.Y > 0 ? 1 - 0.3f * p.Y * p.Y : 1), p.Y * 0.98f, p.Z * 0.9f),
            Vector3.Lerp(flame, tip, 0.35f),
            flame
        );
        f.On("tongue", Stuff.Glow, 0.9f, p => Step(0, 0.6f, p.Y) * 0.8f)
            .Tube(
                [V(0, -0.14f, 0), V(0.02f, 0.14f, 0), V(-0.08f, 0.34f, 0), V(0.06f, 0.6f, 0)],
                x => 0.29f * Taper(x, 0.9f),
                x => Vector3.Lerp(Vector3.Lerp(flame, tip, 0.3f), tip, x),
                9,
                10
            );
        f.On("flame").Ring(V(0, 0.62f, 0), 0.35f, 0.045f, band, 20, 6, 1.3f, 0.9f);
        f.AddNode("band", "flame", 0.34f, 0.64f, -0.06f);
        f.On("band").Ball(V(0.02f, 0, 0), new(0.065f), band, 8, 6);
        foreach (float k in (float[])[-1, 1])
            f.On("band", Stuff.Cloth, 0.8f, p => p.X * 1.2f)
                .Tube(
                    [default, V(0.2f, 0.06f * k + 0.04f, -0.03f), V(0.4f, 0.1f * k - 0.02f, 0), V(0.6f, 0.13f * k + 0.04f, -0.04f)],
                    x => 0.045f + 0.02f * x,
                    _ => band,
                    5,
                    9,
                    0.3f,
                    V(0, 1, 0)
                );
        // it blows from the left, where the flame leans
        f.AddNode("wind", "bob", 0, 0, 0);
        for (int i = 0; i < 3; i++)
        {
            float y = 0.86f + 0.5f * i,
                z = i == 0 ? 0.62f : -0.62f,
                far = i == 1 ? 1.2f : 1;
            f.On("wind", Stuff.Glow, 0)
                .Tube(
                    [
                        V(-1.2f * far, y - 0.1f, z),
                        V(-0.4f, y + 0.06f, z),
                        V(0.5f, y - 0.04f, z),
                        V(1.02f * far, y + 0.1f, z),
                        V(0.92f * far, y + 0.3f, z),
                        V(0.74f * far, y + 0.16f, z),
                    ],
                    x => 0.032f * Swell(x * 0.94f + 0.03f, 0.6f),
                    _ => wind,
                    5,
                    26
                );
        }
    }

    /// <summary>A water clock: one pot drips into the other, and a frog keeps count.</summary>
    [Keyword("hourpot")]
    public static void Hourpot(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c9823a"),
            green = a.Color("green", "49b39c"),
            gold = a.Color("gold", "ffd268"),
            water = a.Color("water", "3aa8f4"),
            frog = a.Color("frog", "86cf3e"),
            cloth = a.Color("cloth", "e0443c");
        Show(f, 2.5f);
        f.AddNode("stand", "bob", 0, 0.08f, 0);
        // the lower basin and its post
        f.On("stand", Stuff.Metal)
            .Turned(
                [
                    (0, 0),
                    (0.02f, 0.42f),
                    (0.09f, 0.44f),
                    (0.15f, 0.34f),
                    (0.3f, 0.6f),
                    (0.52f, 0.76f),
                    (0.62f, 0.8f),
                    (0.69f, 0.8f),
                    (0.68f, 0.7f),
                    (0.52f, 0.64f),
                ],
                v => v is > 0.66f and < 0.94f || v < 0.24f ? gold : Vector3.Lerp(color, green, Step(0.62f, 0.3f, v) * 0.8f),
                26,
                3
            );
        f.On("stand", Stuff.Jelly, 0).Ball(V(0, 0.6f, 0), V(0.7f, 0.04f, 0.7f), water, 24, 6);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            f.On("stand", Stuff.Metal, 0.6f)
                .Ball(V(sin * 0.74f, 0.44f, cos * 0.74f), V(0.05f, i % 3 == 0 ? 0.09f : 0.05f, 0.05f), i % 3 == 0 ? cloth : gold, 7, 5);
        }
        f.On("stand", Stuff.Metal)
            .Tube(
                [V(-0.62f, 0.56f, -0.32f), V(-0.86f, 1.0f, -0.4f), V(-0.7f, 1.36f, -0.32f), V(-0.3f, 1.34f, -0.14f)],
                x => 0.085f,
                x => ((int)(x * 12) & 1) == 0 ? green : color,
                9,
                24
            );
        // the upper pot tips a little when a drop gets away
        f.AddNode("pot", "stand", -0.12f, 1.42f, -0.06f);
        f.On("pot", Stuff.Metal)
            .Turned(
                [
                    (-0.08f, 0),
                    (-0.06f, 0.3f),
                    (0.08f, 0.46f),
                    (0.34f, 0.52f),
                    (0.52f, 0.46f),
                    (0.56f, 0.5f),
                    (0.63f, 0.51f),
                    (0.63f, 0.42f),
                    (0.5f, 0.4f),
                ],
                v =>
                    v switch
                    {
                        > 0.6f and < 0.9f => gold,
                        > 0.28f and < 0.42f => green,
                        _ => Vector3.Lerp(color * 0.85f, color, v * 2),
                    },
                24,
                3
            );
        f.On("pot", Stuff.Jelly, 0).Ball(V(0, 0.55f, 0), V(0.43f, 0.04f, 0.43f), water, 18, 6);
        f.On("pot", Stuff.Metal)
            .Tube(
                [V(0.36f, 0.12f, 0.16f), V(0.6f, 0.16f, 0.26f), V(0.72f, 0.04f, 0.3f)],
                x => 0.11f - 0.045f * x,
                x => Vector3.Lerp(color, gold, x),
                9,
                7
            );
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [V(s * 0.46f, 0.5f, 0), V(s * 0.68f, 0.6f, 0), V(s * 0.66f, 0.34f, 0), V(s * 0.5f, 0.26f, 0)],
                _ => 0.042f,
                _ => gold,
                7,
                9
            );
        // where somebody tried to mend it
        f.On("pot", Stuff.Cloth, 0.8f)
            .Tube(
                [V(-0.42f, 0.42f, 0.28f), V(-0.16f, 0.3f, 0.5f), V(0.1f, 0.12f, 0.47f)],
                _ => 0.08f,
                _ => cloth,
                6,
                7,
                0.4f,
                V(0.4f, 0.9f, 0)
            );
        f.Shape.Tube(
            [V(-0.38f, 0.12f, 0.32f), V(-0.16f, 0.26f, 0.51f), V(0.08f, 0.42f, 0.48f)],
            _ => 0.08f,
            _ => cloth * 1.12f,
            6,
            7,
            0.4f,
            V(-0.4f, 0.9f, 0)
        );
        f.AddNode("drop", "stand", 0.6f, 1.36f, 0.24f);
        Drop(f.On("drop", Stuff.Jelly, 0.9f), default, 0.085f, water);
        f.AddNode("ripple", "stand", 0.36f, 0.655f, 0.24f);
        f.On("ripple", Stuff.Glow, 0).Ring(default, 0.24f, 0.022f, Vector3.Lerp(water, Vector3.One, 0.6f), 20, 4, 0.5f);
        // who counts
        f.AddNode("frog", "stand", -0.3f, 0.68f, 0.42f);
        f.On("frog", Stuff.Skin).Ball(V(0, 0.12f, 0), V(0.2f, 0.16f, 0.19f), frog, 14, 10, V(0.98f, 0.96f, 0.74f));
        foreach (var (_, s) in Sides)
        {
            f.On("frog", Stuff.Skin, 0.9f).Ball(V(s * 0.11f, 0.27f, 0.05f), new(0.075f), frog, 9, 7);
            f.On("frog", Stuff.Glow, 0).Ball(V(s * 0.115f, 0.285f, 0.08f), new(0.056f), Vector3.One, 9, 7);
            f.On("frog", Stuff.Cloth, 0).Ball(V(s * 0.108f, 0.3f, 0.125f), new(0.028f), Dark, 7, 5);
            f.On("frog", Stuff.Skin, 0.8f).Ball(V(s * 0.19f, 0.05f, 0.04f), V(0.08f, 0.06f, 0.14f), frog * 0.9f, 8, 6);
        }
        f.On("frog", Stuff.Cloth, 0)
            .Tube([V(-0.11f, 0.16f, 0.16f), V(0, 0.13f, 0.197f), V(0.11f, 0.16f, 0.16f)], _ => 0.011f, _ => Dark, 5, 8);
    }

    /// <summary>Half of a round mirror in bronze; the lost half still shows, as does the face in both.</summary>
    [Keyword("halfmirror")]
    public static void Mirror(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "c98a3e"),
            gold = a.Color("gold", "ffcf62"),
            glass = a.Color("glass", "a9dcf2"),
            deep = a.Color("deep", "3f74c0"),
            ghost = a.Color("ghost", "2fc8cc"),
            cord = a.Color("cord", "dc3540");
        const float r = 0.84f;
        Show(f, 2.35f);
        f.AddNode("disc", "bob", 0, 1.2f, 0);
        (float X, float Y)[] crack =
        [
            (0.16f, 1),
            (-0.1f, 0.62f),
            (0.13f, 0.3f),
            (-0.14f, 0.02f),
            (0.1f, -0.3f),
            (-0.12f, -0.64f),
            (0.06f, -1),
        ];
        foreach (var (side, s) in Sides)
        {
            bool real = s < 0;
            string node = real ? "real" : "ghost";
            f.AddNode(node, "disc", 0, 0, 0);
            // half a disc: along the crack, then back round the rim
            Vector3 Rim(float u)
            {
                if (u >= 0.5f)
                {
                    float angle = (u - 0.5f) * 2 * MathF.PI;
                    return V(s * MathF.Sin(angle), -MathF.Cos(angle), 0) * r * 0.94f;
                }
                float place = u * 2 * (crack.Length - 1);
                int i = Math.Min((int)place, crack.Length - 2);
                var (from, to) = (crack[i], crack[i + 1]);
                return V(Mix(from.X, to.X, place - i) + s * 0.035f, Mix(from.Y, to.Y, place - i) * 0.92f, 0) * r;
            }
            var middle = V(s * r * 0.42f, 0, 0);
            Vector3 Tone(Vector3 p) =>
                real
                    ? Vector3.Lerp(glass, deep, Step(0.5f, -0.9f, p.Y + p.X * 0.5f))
                    : Vector3.Lerp(ghost, deep, Step(0.3f, -1.2f, p.Y) * 0.5f);
            f.On(node, real ? Stuff.Metal : Stuff.Glow, 1)
                .Grid(
                    72,
                    12,
                    (u, v) =>
                    {
                        float k = 1 - MathF.Abs(v * 2 - 1);
                        return Vector3.Lerp(middle, Rim(u), k)
                            + V(0, 0, (v < 0.5f ? 1 : -1) * (real ? 0.06f : 0.03f) * (1 - MathF.Pow(k, 10)));
                    },
                    (u, v) => v > 0.55f && real ? color : Tone(Vector3.Lerp(middle, Rim(u), 1 - MathF.Abs(v * 2 - 1))),
                    (u, v) =>
                    {
                        if (v > 0.5f)
                            return default;
                        var p = Vector3.Lerp(middle, Rim(u), v * 2) / r;
                        return new(0.5f + p.X * 0.52f, 0.47f - p.Y * 0.52f);
                    },
                    fixedU: true,
                    fixedV: true
                );
            Vector3[] arc =
            [
                .. Enumerable
                    .Range(0, 13)
                    .Select(i =>
                    {
                        var (sin, cos) = MathF.SinCos((0.02f + i / 12f * 0.96f) * MathF.PI);
                        return V(s * sin, -cos, 0) * r;
                    }),
            ];
            f.On(node, real ? Stuff.Metal : Stuff.Glow, 1)
                .Tube(arc, _ => real ? 0.105f : 0.04f, x => real ? color : ghost, 9, 34, 1, Vector3.UnitZ);
            for (int i = 1; i < 12; i += 2)
                f.On(node, real ? Stuff.Metal : Stuff.Glow, real ? 0.7f : 0)
                    .Ball(arc[i] * 1.015f, V(0.07f, 0.07f, 0.13f) * (real ? 1 : 0.7f), real ? gold : Vector3.One, 9, 6);
        }
        // its back: a knob among clouds
        f.On("real", Stuff.Metal).Ball(V(-0.34f, 0, -0.08f), V(0.13f, 0.13f, 0.1f), gold, 10, 7);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(0.5f + i * 0.53f);
            f.On("real", Stuff.Metal, 0.8f).Ring(V(-sin * 0.56f, -cos * 0.56f, -0.07f), 0.07f, 0.026f, gold, 10, 5);
        }
        for (int i = 0; i < 5; i++)
        {
            f.AddNode($"shard{i + 1}", "disc", 0.06f * (i % 2 == 0 ? 1 : -1) + 0.02f, 0.78f - 0.38f * i, 0.16f + 0.05f * (i % 3));
            f.On($"shard{i + 1}", Stuff.Glow, 0.7f)
                .Tube(
                    [V(-0.03f, -0.08f, 0), V(0.01f, 0, 0), V(0.03f, 0.09f, 0)],
                    x => 0.055f * Swell(x * 0.96f + 0.02f, 0.8f),
                    _ => Vector3.Lerp(glass, ghost, i / 4f),
                    4,
                    4,
                    0.3f,
                    null,
                    true
                );
        }
        f.On("real", Stuff.Cloth, 0.9f)
            .Tube(
                [V(-0.16f, r + 0.06f, 0), V(-0.3f, r + 0.26f, 0), V(-0.12f, r + 0.36f, 0), V(-0.02f, r + 0.2f, 0), V(-0.16f, r + 0.08f, 0)],
                _ => 0.035f,
                _ => cord,
                6,
                18
            );
        Tassel(f, "real", V(-0.22f, -r - 0.05f, 0), 0.5f, cord, gold);
    }

    /// <summary>Lacquer without a sword; where the blade was there is light, and moths come to it.</summary>
    [Keyword("scabbard")]
    public static void Scabbard(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "b0222e"),
            dark = a.Color("dark", "33162e"),
            gold = a.Color("gold", "f4bf48"),
            light = a.Color("light", "7fe4ff"),
            pearl = a.Color("pearl", "d8f4ee"),
            cord = a.Color("cord", "3a66d8"),
            moth = a.Color("moth", "ffe9b0");
        Show(f, 2.75f);
        f.AddNode("sheath", "bob", 0.05f, 0.95f, 0);
        Vector3[] way = [V(0.3f, -0.98f, 0), V(0.1f, -0.5f, 0), V(0, 0.04f, 0), V(0.03f, 0.54f, 0)];
        f.On("sheath", Stuff.Metal).Tube(way, x => 0.2f + 0.035f * x, x => Vector3.Lerp(dark, color, Step(0, 0.42f, x)), 18, 20, 0.46f);
        foreach (var (t, r, h) in ((float, float, float)[])[(0.16f, 0.232f, 0.035f), (0.6f, 0.25f, 0.05f), (0.96f, 0.275f, 0.1f)])
        {
            var ahead = At(way, MathF.Min(1, t + 0.03f)) - At(way, t - 0.03f);
            f.On("sheath", Stuff.Metal).Place =
                Matrix4x4.CreateRotationZ(-MathF.Atan2(ahead.X, ahead.Y)) * Matrix4x4.CreateTranslation(At(way, t));
            f.Shape.Turned(
                [(-h, r * 0.88f), (-h, r), (-h * 0.5f, r * 1.05f), (h * 0.5f, r * 1.05f), (h, r * 1.02f), (h, r * 0.8f)],
                _ => gold,
                22,
                1,
                0.52f
            );
            f.Shape.Place = Matrix4x4.Identity;
        }
        f.On("sheath", Stuff.Metal)
            .Tube(
                [At(way, 0.16f), At(way, 0.08f), At(way, 0), At(way, 0) + V(0.1f, -0.22f, 0)],
                x => 0.222f * (x < 0.55f ? 1 : MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.55f) / 0.45f, 2)))),
                _ => gold,
                20,
                14,
                0.5f
            );
        // clouds and a moon of mother-of-pearl
        foreach (float z in (float[])[-1, 1])
        {
            f.On("sheath", Stuff.Glow, 0).Ball(V(0.02f, 0.31f, z * 0.105f), V(0.085f, 0.085f, 0.014f), pearl, 14, 5);
            foreach (
                var (x, y, size) in ((float, float, float)[])
                    [
                        (-0.08f, -0.06f, 1),
                        (0, -0.1f, 1.3f),
                        (0.09f, -0.07f, 1),
                        (0.06f, -0.42f, 0.9f),
                        (0.14f, -0.46f, 1.2f),
                        (0.22f, -0.43f, 0.8f),
                    ]
            )
                f.Shape.Ball(V(x, y, z * 0.098f), V(0.065f, 0.038f, 0.014f) * size, pearl, 10, 5);
        }
        foreach (float t in (float[])[0.76f, 0.72f, 0.68f])
        {
            f.On("sheath").Place = Matrix4x4.CreateRotationZ(0.08f) * Matrix4x4.CreateTranslation(At(way, t));
            f.Shape.Ring(default, 0.245f, 0.036f, t == 0.72f ? cord : cord * 0.8f, 20, 6, 1.1f, 0.52f);
            f.Shape.Place = Matrix4x4.Identity;
        }
        Tassel(f, "sheath", V(-0.26f, 0.14f, 0.08f), 0.85f, cord, gold);
        Tassel(f, "sheath", V(-0.2f, 0.12f, 0.15f), 0.66f, cord * 0.9f, gold);
        // what is left of the sword
        f.AddNode("light", "sheath", 0.03f, 0.56f, 0);
        Vector3[] edge = [V(0, -0.3f, 0), V(0, 0.3f, 0), V(0.04f, 0.85f, 0), V(0.15f, 1.5f, 0)];
        float Narrow(float x) => x < 0.82f ? 1 : MathF.Pow(MathF.Max(0, 1 - x) / 0.18f, 0.7f);
        f.On("light", Stuff.Glow, 0).Tube(edge, x => 0.1f * Narrow(x) + 0.001f, _ => Vector3.One, 6, 18, 0.4f);
        f.On("light", Stuff.Glow, 1.2f)
            .Tube(
                [.. edge.Select(p => p * V(1, 1.03f, 1) - V(0, 0, 0.03f))],
                x => 0.155f * Narrow(x) + 0.001f,
                x => Vector3.Lerp(light, cord, 0.45f * x),
                8,
                18,
                0.25f
            );
        foreach (
            var (x, y, tall) in ((float, float, float)[])
                [(-0.22f, 0.1f, 0.42f), (0.24f, 0.34f, 0.36f), (-0.16f, 0.74f, 0.3f), (0.32f, 0.95f, 0.26f)]
        )
            f.On("light", Stuff.Glow, 0)
                .Tube(
                    [V(x, y, -0.02f), V(x + 0.03f, y + tall * 0.5f, -0.02f), V(x + 0.06f, y + tall, -0.02f)],
                    k => 0.026f * Swell(k),
                    _ => light,
                    5,
                    6
                );
        for (int i = 0; i < 3; i++)
            Moth(
                f,
                $"moth{i + 1}",
                "light",
                V(0.42f - 0.42f * i, 0.5f + 0.26f * (i % 2) + 0.1f * i, 0.26f - 0.2f * i),
                1.25f - 0.18f * i,
                i == 1 ? Vector3.Lerp(moth, cord, 0.4f) : moth,
                gold
            );
    }

    /// <summary>A small moth on a node of its own; its wings are NAMER and NAMEL.</summary>
    static void Moth(Figure f, string name, string parent, Vector3 at, float size, Vector3 color, Vector3 spot)
    {
        f.AddNode(name, parent, at.X, at.Y, at.Z);
        f.On(name, Stuff.Hair, 0.7f)
            .Limb(V(0, -0.05f, 0) * size, V(0, 0.05f, 0) * size, 0.022f * size, 0.028f * size, color * 0.7f, null, 6);
        foreach (var (side, s) in Sides)
        {
            f.AddNode(name + side, name, 0, 0, 0);
            f.On(name + side, Stuff.Cloth, 0.8f)
                .Tube(
                    [default, V(s * 0.08f, 0.06f, 0) * size, V(s * 0.2f, 0.13f, 0) * size],
                    x => 0.085f * size * Swell(MathF.Pow(x, 0.8f) * 0.9f + 0.05f, 0.6f),
                    x => Vector3.Lerp(color, Vector3.One, x * 0.4f),
                    7,
                    6,
                    0.14f,
                    V(-0.5f * s, 1, 0)
                );
            f.Shape.Tube(
                [default, V(s * 0.06f, -0.05f, 0) * size, V(s * 0.13f, -0.12f, 0) * size],
                x => 0.06f * size * Swell(MathF.Pow(x, 0.8f) * 0.9f + 0.05f, 0.6f),
                _ => color * 0.92f,
                7,
                6,
                0.14f,
                V(0.5f * s, 1, 0)
            );
            f.On(name + side, Stuff.Cloth, 0).Ball(V(s * 0.12f, 0.08f, 0) * size, V(0.026f, 0.026f, 0.02f) * size, spot, 7, 5);
        }
    }

    /// <summary>An abacus that looks about for the answer. Its beads are "upN" and "lowN".</summary>
    [Keyword("abacus")]
    public static void Abacus(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("color", "8f3426"),
            gold = a.Color("gold", "f4bf48"),
            bead = a.Color("bead", "39b98f"),
            other = a.Color("other", "f28a2e"),
            paper = a.Color("paper", "fff3d8");
        const int rods = 7;
        const float w = 0.98f,
            h = 0.66f,
            beam = 0.22f;
        Show(f, 2.3f);
        f.AddNode("frame", "bob", 0, 1.12f, 0);
        f.On("frame", Stuff.Hair);
        foreach (float s in (float[])[-1, 1])
        {
            f.Shape.Block(V(0, s * h, 0), V(w + 0.08f, 0.075f, 0.13f), wood);
            f.Shape.Block(V(s * w, 0, 0), V(0.075f, h, 0.125f), wood);
        }
        f.Shape.Block(V(0, beam, 0), V(w, 0.04f, 0.1f), wood * 1.2f);
        foreach (float s in (float[])[-1, 1])
        foreach (float k in (float[])[-1, 1])
        {
            f.On("frame", Stuff.Metal).Block(V(s * w, k * h, 0), V(0.13f, 0.125f, 0.15f), gold);
            f.Shape.Ball(V(s * w, k * h, 0.15f), V(0.045f, 0.045f, 0.03f), wood, 7, 5);
        }
        void Bead(string node, float y, float r, Vector3 color) =>
            f.On(node, Stuff.Metal, 0.9f)
                .Turned(
                    [(0.075f, 0.02f), (0.07f, r * 0.5f), (0.012f, r), (-0.012f, r), (-0.07f, r * 0.5f), (-0.075f, 0.02f)],
                    _ => color,
                    12,
                    1,
                    1,
                    0,
                    0,
                    V(0, y, 0)
                );
        for (int i = 0; i < rods; i++)
        {
            float x = (i - 3) * 0.262f;
            f.On("frame", Stuff.Metal, 0.5f).Limb(V(x, -h, 0), V(x, h, 0), 0.018f, 0.018f, gold, null, 6);
            bool eye = i is 2 or 4;
            f.AddNode($"up{i + 1}", "frame", x, beam + (eye ? 0.19f : 0.125f), 0);
            if (!eye)
                Bead($"up{i + 1}", 0, 0.12f, other);
            else
            {
                // two beads that became eyes
                f.On($"up{i + 1}", Stuff.Skin).Ball(default, V(0.165f, 0.165f, 0.155f), paper, 14, 10);
                f.AddNode($"look{i + 1}", $"up{i + 1}", 0, 0, 0);
                f.On($"look{i + 1}", Stuff.Cloth, 0).Ball(V(0, 0, 0.1f), V(0.085f, 0.1f, 0.075f), Dark, 12, 8);
                f.On($"look{i + 1}", Stuff.Glow, 0).Ball(V(-0.03f, 0.04f, 0.155f), V(0.03f, 0.034f, 0.024f), Vector3.One, 8, 6);
            }
            f.AddNode($"low{i + 1}", "frame", x, -0.2f - 0.05f * MathF.Cos((i - 3) * 0.8f), 0);
            for (int k = 0; k < 3; k++)
                Bead($"low{i + 1}", 0.15f * (1 - k), 0.122f, k == 0 ? Vector3.Lerp(bead, Vector3.One, 0.25f) : bead);
        }
        // a brush behind the ear, and a bill that nobody can follow
        f.AddNode("brush", "frame", w * 0.7f, h + 0.12f, 0.1f);
        f.On("brush", Stuff.Hair).Limb(V(-0.5f, -0.06f, 0), V(0.3f, 0.06f, 0), 0.036f, 0.04f, V(0.93f, 0.76f, 0.4f), null, 8);
        f.On("brush", Stuff.Hair)
            .Tube(
                [V(0.3f, 0.06f, 0), V(0.42f, 0.09f, 0), V(0.58f, 0.07f, 0)],
                x => 0.062f * Taper(x, 0.8f),
                x => Vector3.Lerp(paper, Dark, Step(0.2f, 0.4f, x)),
                8,
                8
            );
        f.AddNode("bill", "frame", -0.5f, -h - 0.04f, 0.02f);
        Vector3[] strip = [default, V(0.02f, -0.2f, 0.08f), V(0, -0.42f, 0.02f), V(0.05f, -0.6f, 0.12f), V(0.03f, -0.68f, 0.26f)];
        f.On("bill", Stuff.Cloth, 0.8f, p => -p.Y * 0.7f).Tube(strip, _ => 0.17f, _ => paper, 8, 16, 0.06f);
        for (int i = 0; i < 5; i++)
        {
            var at = At(strip, 0.12f + 0.15f * i);
            f.On("bill", Stuff.Cloth, 0, p => -p.Y * 0.7f)
                .Limb(
                    at + V(-0.1f, 0, 0.018f),
                    at + V(i % 2 == 0 ? 0.1f : 0.03f, i == 3 ? 0.03f : 0, 0.018f),
                    0.013f,
                    0.013f,
                    i == 3 ? other * 0.8f : Dark,
                    null,
                    5
                );
        }
    }

    /// <summary>A gourd that breathes in and blows; its cork hangs on by a string.</summary>
    [Keyword("gourd")]
    public static void Gourd(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "5fb84a"),
            pale = a.Color("pale", "d4ee7a"),
            cord = a.Color("cord", "dc3a34"),
            gold = a.Color("gold", "f4bf48"),
            cork = a.Color("cork", "c98f55"),
            wind = a.Color("wind", "d9fff0"),
            leaf = a.Color("leaf", "ff9a3a");
        Show(f, 2.6f);
        f.AddNode("gourd", "bob", 0, 0.12f, 0);
        f.AddNode("belly", "gourd", 0, 0.55f, 0);
        f.AddNode("neck", "gourd", 0, 1.02f, 0);
        Vector3 Skin(float u, float y) =>
            Vector3.Lerp(color, pale, 0.75f * Step(0.55f, 1, MathF.Sin(u * MathF.Tau * 6 + y * 3)) + 0.25f * Step(0.3f, 1, y));
        void Bulb(string node, float r, float high, Vector3 at) =>
            f.On(node, Stuff.Metal)
                .Grid(
                    30,
                    14,
                    (u, v) =>
                    {
                        var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                        var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                        return at + V(sinB * cosA * r, cosB * high, sinB * sinA * r);
                    },
                    (u, v) => Skin(u, 1 - v)
                );
        Bulb("belly", 0.62f, 0.54f, default);
        // the upper half is a head, half asleep
        f.On("neck", Stuff.Metal);
        int first = f.Shape.Corners.Count;
        Body.FaceBall(f, V(0, 0.22f, 0), 0.41f, p => V(p.X, p.Y * 0.92f, p.Z), color, null, 30);
        f.Shape.Tint(first, (at, _) => Skin(MathF.Atan2(at.X, at.Z) / MathF.Tau + 0.5f, at.Y * 1.2f));
        f.On("neck", Stuff.Metal)
            .Turned(
                [(0.48f, 0.2f), (0.56f, 0.14f), (0.68f, 0.13f), (0.74f, 0.19f), (0.79f, 0.18f), (0.78f, 0.1f), (0.6f, 0.08f)],
                v =>
                    v switch
                    {
                        > 0.85f => Dark,
                        > 0.45f => gold,
                        _ => color,
                    },
                14,
                2
            );
        f.On("gourd").Ring(V(0, 0.98f, 0), 0.29f, 0.065f, cord, 20, 7, 1.1f);
        f.AddNode("knot", "gourd", 0, 0.98f, 0.4f);
        foreach (var (_, s) in Sides)
        {
            f.On("knot")
                .Tube(
                    [default, V(s * 0.16f, 0.1f, 0.04f), V(s * 0.24f, -0.02f, 0.05f), V(s * 0.08f, -0.06f, 0.04f), default],
                    _ => 0.035f,
                    _ => cord,
                    6,
                    14
                );
            Tassel(f, "knot", V(s * 0.05f, -0.03f, 0.05f), 0.5f - 0.08f * s, cord, gold);
        }
        f.On("knot", Stuff.Metal).Ball(V(0, 0, 0.04f), new(0.065f), gold, 9, 7);
        f.On("belly", Stuff.Cloth, 0).Ball(V(0, -0.02f, 0.6f), V(0.2f, 0.2f, 0.035f), V(1, 0.95f, 0.82f), 18, 6);
        // the sign for wind
        for (int i = -1; i < 2; i++)
            f.Shape.Tube(
                [
                    V(-0.13f, i * 0.075f - 0.04f, 0.645f),
                    V(-0.05f, i * 0.075f + 0.02f, 0.65f),
                    V(0.04f, i * 0.075f - 0.04f, 0.65f),
                    V(0.13f, i * 0.075f + 0.02f, 0.645f),
                ],
                x => 0.02f,
                _ => cord,
                5,
                14
            );
        f.AddNode("cork", "gourd", 0.34f, 1.98f, 0.1f);
        f.On("cork", Stuff.Cloth).Turned([(-0.09f, 0), (-0.09f, 0.08f), (0.06f, 0.115f), (0.09f, 0.1f), (0.1f, 0)], _ => cork, 12, 2);
        f.On("cork", Stuff.Metal, 0.7f).Ball(V(0, 0.12f, 0), new(0.04f), gold, 7, 5);
        f.On("cork", Stuff.Cloth, 0.6f, p => Swell(Math.Clamp(-p.Y / 0.9f, 0, 1)) * 0.5f)
            .Tube([V(0, -0.08f, 0), V(0.1f, -0.3f, 0), V(0.04f, -0.62f, 0.04f), V(-0.1f, -0.95f, 0.12f)], _ => 0.014f, _ => cord, 5, 12);
        // breath and what it carries away
        f.AddNode("wind", "gourd", 0, 1.76f, 0);
        for (int i = 0; i < 3; i++)
        {
            float turn = i * MathF.Tau / 3;
            Vector3[] curl =
            [
                .. Enumerable
                    .Range(0, 9)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(turn + k * 0.62f);
                        float r = 0.05f + 0.085f * k;
                        return V(sin * r, 0.07f * k, cos * r);
                    }),
            ];
            f.On("wind", Stuff.Glow, 0).Tube(curl, x => 0.034f * Swell(x * 0.96f + 0.02f, 0.7f), _ => wind, 5, 26);
            for (int k = 0; k < 2; k++)
            {
                var at = At(curl, 0.55f + 0.4f * k) + V(0, 0.09f, 0);
                var way = Vector3.Normalize(V(MathF.Cos(turn + k), 0.4f, -MathF.Sin(turn + k)));
                f.On("wind", Stuff.Hair, 0.8f)
                    .Tube(
                        [at - way * 0.12f, at + V(0, 0.03f, 0), at + way * 0.14f],
                        x => 0.07f * Swell(x * 0.94f + 0.03f, 0.8f),
                        x => Vector3.Lerp(k == 0 ? leaf : pale, k == 0 ? cord : color, x * 0.5f),
                        6,
                        6,
                        0.3f
                    );
            }
        }
    }

    /// <summary>A seal whose face is blank, with a small lion that guards it, and a red thread.</summary>
    [Keyword("blankseal")]
    public static void Seal(Figure f, FigureLine a)
    {
        Vector3 jade = a.Color("color", "58c99a"),
            pale = a.Color("pale", "d2f7dc"),
            deep = a.Color("deep", "1d8a6c"),
            thread = a.Color("thread", "e2303c"),
            gold = a.Color("gold", "f4bf48");
        Show(f, 2.3f);
        f.AddNode("seal", "bob", 0, 0.42f, 0);
        f.On("seal", Stuff.Skin)
            .Block(V(0, 0.36f, 0), V(0.56f, 0.3f, 0.56f), Vector3.Lerp(jade, deep, 0.1f), Vector3.Lerp(jade, deep, 0.2f));
        f.Shape.Block(V(0, 0.69f, 0), V(0.48f, 0.05f, 0.48f), Vector3.Lerp(jade, pale, 0.25f), Vector3.Lerp(jade, pale, 0.35f));
        f.Shape.Block(V(0, 0.03f, 0), V(0.58f, 0.045f, 0.58f), gold, gold);
        f.On("seal", Stuff.Cloth, 0.8f).Block(V(0, -0.05f, 0), V(0.52f, 0.045f, 0.52f), thread, thread);
        foreach (float s in (float[])[-1, 1])
        foreach (var (x, z) in ((float, float)[])[(0, 1), (1, 0)])
        {
            // an empty field where the name would be
            Vector3 side = V(z, 0, x),
                face = V(x, 0, z) * s;
            foreach (float k in (float[])[-1, 1])
            {
                f.On("seal", Stuff.Metal, 0)
                    .Limb(
                        face * 0.565f + side * k * 0.4f + V(0, 0.18f, 0),
                        face * 0.565f + side * k * 0.4f + V(0, 0.56f, 0),
                        0.018f,
                        0.018f,
                        gold,
                        null,
                        5
                    );
                f.Shape.Limb(
                    face * 0.565f - side * 0.4f + V(0, 0.37f + k * 0.19f, 0),
                    face * 0.565f + side * 0.4f + V(0, 0.37f + k * 0.19f, 0),
                    0.018f,
                    0.018f,
                    gold,
                    null,
                    5
                );
            }
        }
        for (int i = 0; i < 8; i++)
        {
            // pale clouds run through the jade
            var turn = Matrix4x4.CreateRotationY(i / 2 * MathF.PI / 2);
            float x = i % 2 == 0 ? -0.16f : 0.12f,
                y = i % 2 == 0 ? 0.28f : 0.46f;
            f.On("seal", Stuff.Skin, 0).Place = turn;
            f.Shape.Tube(
                [V(x - 0.17f, y, 0.553f), V(x - 0.04f, y + 0.05f, 0.553f), V(x + 0.06f, y - 0.03f, 0.553f), V(x + 0.2f, y + 0.03f, 0.553f)],
                k => 0.04f * Swell(k),
                _ => Vector3.Lerp(jade, pale, 0.55f),
                6,
                12,
                0.4f,
                Vector3.UnitY
            );
        }
        f.Shape.Place = Matrix4x4.Identity;
        Lion(f, "seal", V(0, 0.74f, -0.02f), jade, pale, deep);
        // it looks for a name to tie itself to
        f.AddNode("thread", "bob", 0, 0.8f, 0);
        Vector3[] way =
        [
            .. Enumerable
                .Range(0, 15)
                .Select(i =>
                {
                    var (sin, cos) = MathF.SinCos(i * 0.6f);
                    float r = 0.86f + 0.012f * i;
                    return V(sin * r, -0.32f + 0.045f * i + 0.07f * MathF.Sin(i * 1.3f), cos * r);
                }),
        ];
        f.On("thread", Stuff.Cloth, 0.6f).Tube(way, _ => 0.017f, _ => thread, 6, 56);
        Tassel(f, "thread", way[^1], 0.4f, thread, gold);
        f.AddNode("print", "root", 0, 0.02f, 0);
        foreach (float s in (float[])[-1, 1])
        {
            f.On("print", Stuff.Glow, 0).Limb(V(s * 0.55f, 0, -0.55f), V(s * 0.55f, 0, 0.55f), 0.04f, 0.04f, thread, null, 5);
            f.Shape.Limb(V(-0.55f, 0, s * 0.55f), V(0.55f, 0, s * 0.55f), 0.04f, 0.04f, thread, null, 5);
        }
    }

    /// <summary>A carved lion that sits; its head is "lion", its tail "liontail".</summary>
    static void Lion(Figure f, string node, Vector3 at, Vector3 color, Vector3 pale, Vector3 deep)
    {
        f.On(node, Stuff.Skin).Ball(at + V(0, 0.2f, -0.1f), V(0.24f, 0.24f, 0.27f), color, 14, 10, deep);
        f.Shape.Ball(at + V(0, 0.25f, 0.08f), V(0.2f, 0.23f, 0.18f), color, 12, 9, pale);
        foreach (var (_, s) in Sides)
        {
            f.Shape.Limb(at + V(s * 0.13f, 0.26f, 0.16f), at + V(s * 0.14f, 0.05f, 0.22f), 0.07f, 0.065f, color, null, 8);
            f.Shape.Ball(at + V(s * 0.14f, 0.03f, 0.26f), V(0.085f, 0.05f, 0.1f), pale, 9, 6);
            f.Shape.Ball(at + V(s * 0.22f, 0.1f, -0.06f), V(0.1f, 0.12f, 0.17f), color, 10, 7, deep);
        }
        f.AddNode("lion", node, at.X, at.Y + 0.46f, at.Z + 0.12f);
        f.On("lion", Stuff.Skin).Ball(V(0, 0.12f, 0), V(0.24f, 0.21f, 0.21f), color, 14, 10);
        f.Shape.Ball(V(0, 0.05f, 0.17f), V(0.13f, 0.09f, 0.1f), pale, 10, 7);
        f.On("lion", Stuff.Cloth, 0).Ball(V(0, 0.1f, 0.265f), V(0.04f, 0.03f, 0.03f), deep * 0.6f, 8, 5);
        for (int i = 0; i < 11; i++)
        {
            float angle = i * MathF.Tau / 11;
            var (sin, cos) = MathF.SinCos(angle);
            f.On("lion", Stuff.Hair, 0.8f)
                .Ball(V(sin * 0.23f, 0.13f + cos * 0.21f, -0.08f), new(0.085f), i % 2 == 0 ? deep : Vector3.Lerp(deep, color, 0.4f), 8, 6);
        }
        foreach (var (_, s) in Sides)
        {
            f.On("lion", Stuff.Glow, 0).Ball(V(s * 0.095f, 0.16f, 0.175f), V(0.055f, 0.06f, 0.035f), Vector3.One, 9, 7);
            f.On("lion", Stuff.Cloth, 0).Ball(V(s * 0.088f, 0.155f, 0.2f), V(0.03f, 0.038f, 0.025f), Dark, 8, 6);
            f.On("lion", Stuff.Skin, 0.8f).Ball(V(s * 0.19f, 0.31f, -0.01f), V(0.06f, 0.07f, 0.04f), color, 8, 6);
        }
        f.AddNode("liontail", node, at.X, at.Y + 0.26f, at.Z - 0.34f);
        foreach (float k in (float[])[-1, 0, 1])
            f.On("liontail", Stuff.Hair, 0.9f, p => p.Y * 0.5f)
                .Tube(
                    [default, V(k * 0.1f, 0.16f, -0.1f), V(k * 0.16f, 0.34f, -0.05f), V(k * 0.08f, 0.42f - 0.06f * MathF.Abs(k), 0.04f)],
                    x => 0.08f * Swell(x * 0.84f + 0.14f, 0.7f),
                    x => Vector3.Lerp(deep, pale, x),
                    7,
                    8
                );
    }

    /// <summary>Oiled paper on bamboo. The canopy is "canopy": narrow and high it is closed. A name was scratched out on the tag.</summary>
    [Keyword("umbrella")]
    public static void Umbrella(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2f7fe0"),
            deep = a.Color("deep", "1c3f9a"),
            white = a.Color("white", "f4faff"),
            bamboo = a.Color("bamboo", "e0b060"),
            red = a.Color("red", "e2403a"),
            water = a.Color("water", "9fe2ff");
        const int ribs = 12;
        Show(f, 2.7f);
        f.AddNode("umbrella", "bob", 0, 0.2f, 0);
        f.AddNode("canopy", "umbrella", 0, 1.86f, 0);
        Vector3 Cloth(float u, float k, float drop) // k: from the point to the edge
        {
            float angle = u * MathF.Tau,
                fold = MathF.Abs(MathF.Cos(angle * ribs / 2)),
                r = 1.14f * k * (1 - 0.045f * k * (1 - fold));
            return V(MathF.Sin(angle) * r, -0.06f - 0.62f * MathF.Pow(k, 1.35f) + 0.035f * k * (1 - fold) - drop, MathF.Cos(angle) * r);
        }
        f.On("canopy", Stuff.Hair, 1, p => Step(0.7f, 1.2f, p.Length()) * 0.15f)
            .Grid(
                ribs * 5,
                20,
                (u, v) => v < 0.5f ? Cloth(u, v * 2, 0) : Cloth(u, 2 - v * 2, 0.03f),
                (u, v) =>
                {
                    float k = 1 - MathF.Abs(v * 2 - 1);
                    if (v > 0.55f)
                        return Vector3.Lerp(color, white, 0.45f);
                    return k switch
                    {
                        > 0.62f and < 0.74f => white,
                        > 0.93f => deep,
                        < 0.16f => deep,
                        _ => Vector3.Lerp(color, deep, Step(0.95f, 0.2f, k) * 0.5f),
                    };
                },
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < ribs; i++)
        {
            float u = i / (float)ribs;
            f.On("canopy", Stuff.Metal, 0)
                .Tube([Cloth(u, 0.06f, -0.012f), Cloth(u, 0.5f, -0.014f), Cloth(u, 1.02f, -0.01f)], _ => 0.014f, _ => deep, 5, 10);
            f.On("canopy", Stuff.Metal, 0.5f).Tube([V(0, -0.62f, 0), Cloth(u, 0.55f, 0.05f)], _ => 0.014f, _ => bamboo, 5, 2);
            f.On("canopy", Stuff.Metal, 0.6f).Ball(Cloth(u, 1.02f, 0), new(0.034f), red, 7, 5);
        }
        // a crane was painted on it
        Vector3 On(float x, float k) => Cloth(x, k, -0.02f);
        foreach (float turn in (float[])[0, 0.5f])
        {
            f.On("canopy", Stuff.Glow, 0)
                .Tube(
                    [On(turn - 0.085f, 0.5f), On(turn - 0.02f, 0.4f), On(turn + 0.04f, 0.44f), On(turn + 0.11f, 0.3f)],
                    x => 0.055f * Swell(x * 0.9f + 0.06f, 0.8f),
                    _ => white,
                    6,
                    12,
                    0.3f
                );
            f.Shape.Tube(
                [On(turn + 0.02f, 0.42f), On(turn - 0.02f, 0.56f), On(turn - 0.07f, 0.6f)],
                x => 0.06f * Taper(x, 0.6f),
                _ => white,
                6,
                7,
                0.3f
            );
            f.Shape.Ball(On(turn + 0.115f, 0.29f), V(0.03f, 0.02f, 0.03f), red, 7, 5);
        }
        f.On("umbrella", Stuff.Metal).Limb(V(0, -0.02f, 0), V(0, 1.98f, 0), 0.036f, 0.036f, bamboo, null, 9);
        for (int i = 0; i < 4; i++)
            f.Shape.Ring(V(0, 0.34f + 0.36f * i, 0), 0.036f, 0.013f, bamboo * 0.75f, 9, 5);
        f.On("umbrella").Limb(V(0, 0.02f, 0), V(0, 0.3f, 0), 0.055f, 0.055f, red, null, 9);
        f.On("canopy", Stuff.Metal)
            .Turned([(0.2f, 0), (0.16f, 0.04f), (0.05f, 0.07f), (-0.02f, 0.13f), (-0.06f, 0.15f), (-0.06f, 0)], _ => red, 12, 2);
        // whose it was
        f.AddNode("tag", "umbrella", 0.02f, 0.34f, 0.05f);
        f.On("tag", Stuff.Cloth, 0.7f).Tube([default, V(0.12f, -0.06f, 0.05f), V(0.2f, -0.2f, 0.06f)], _ => 0.012f, _ => red, 5, 6);
        f.Shape.Block(V(0.23f, -0.42f, 0.06f), V(0.14f, 0.22f, 0.014f), white, white);
        for (int i = 0; i < 5; i++)
            foreach (float z in (float[])[0.078f, 0.042f])
                f.On("tag", Stuff.Cloth, 0)
                    .Limb(
                        V(0.14f + 0.02f * (i % 3), -0.34f - 0.035f * i, z),
                        V(0.32f - 0.02f * (i % 2), (i % 2 == 0 ? -0.46f : -0.3f) - 0.03f * i, z),
                        0.015f,
                        0.015f,
                        Dark,
                        null,
                        5
                    );
        for (int g = 0; g < 3; g++)
        {
            f.AddNode($"rain{g + 1}", "canopy", 0, -0.78f, 0);
            for (int i = 0; i < 4; i++)
            {
                var (sin, cos) = MathF.SinCos((i * 3 + g) * MathF.Tau / ribs);
                Drop(f.On($"rain{g + 1}", Stuff.Jelly, 0.6f), V(sin * 1.15f, 0, cos * 1.15f), 0.036f, water);
            }
        }
    }
}
