using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Quarry
{
    /// <summary>Sharp pillars of light stone.</summary>
    [Prop("crystals", Light = [0, 0.7f])]
    public static void Crystals(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 3));
        Vector3 color = a.Color("color", "4fd8a0"),
            low = a.Color("low", "1f7a68"),
            stone = a.Color("stone", "7c8488");
        if (a.Has("unlit"))
            low *= 0.8f;
        On(s, Stuff.Cloth);
        s.Ball(V(0, 0.05f, 0), V(0.7f, 0.24f, 0.42f), stone, 9, 5);
        for (int i = 0; i < 7; i++)
        {
            float lean = (i - 3) * 0.2f + 0.1f * (float)random.NextDouble(),
                high = 1.35f - 0.28f * MathF.Abs(i - 3) + 0.35f * (float)random.NextDouble(),
                wide = 0.12f + 0.07f * (float)random.NextDouble();
            var foot = V(lean * 0.75f, 0.05f, i % 2 == 0 ? -0.12f : 0.12f);
            On(s, Stuff.Jelly);
            s.Tube(
                [foot, foot + V(lean * 0.3f, high * 0.5f, 0), foot + V(lean * 0.6f, high, 0)],
                t => wide * (t < 0.72f ? 0.85f + 0.2f * t : (1 - t) / 0.28f),
                t => Vector3.Lerp(low, Vector3.Lerp(color, Vector3.One, 0.35f * t), t),
                6,
                8,
                facets: true
            );
        }
    }

    /// <summary>Hewn stone, stacked, with wedges still in it and a vein that somebody missed.</summary>
    [Prop("blocks")]
    public static void Blocks(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "a8aca6"),
            vein = a.Color("vein", "5fd0a4");
        On(s, Stuff.Cloth);
        foreach (
            var (x, y, z, wide, turn) in ((float, float, float, float, float)[])
                [(-0.48f, 0.3f, 0, 0.46f, 4), (0.5f, 0.3f, 0.05f, 0.44f, -6), (0.02f, 0.86f, 0.04f, 0.5f, 9)]
        )
            Turn(s, V(0, turn, 0), V(x, y, z), () =>
            {
                On(s, Stuff.Cloth);
                s.Block(default, V(wide, 0.28f, 0.36f), stone * 0.86f, stone * 1.08f);
                On(s, Stuff.Glow, 0);
                s.Tube(
                    [
                        V(-wide * 0.7f, -0.2f, -0.37f),
                        V(-wide * 0.2f, 0.02f, -0.37f),
                        V(wide * 0.1f, -0.04f, -0.37f),
                        V(wide * 0.6f, 0.22f, -0.37f),
                    ],
                    t => 0.035f * Swell(t, 0.5f),
                    _ => vein,
                    5,
                    10
                );
                On(s, Stuff.Metal, 0.8f);
                for (float w = -0.5f; w < 0.6f; w += 0.5f)
                    s.Block(V(w * wide, 0.31f, -0.1f), V(0.035f, 0.07f, 0.05f), Rgb(0x5a6270));
            });
    }

    /// <summary>A crane with a stone on its hook, waiting for the end of the nap.</summary>
    [Prop("hoist")]
    public static void Hoist(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "9a6a40"),
            stone = a.Color("color", "a8aca6");
        On(s, Stuff.Cloth);
        s.Limb(V(-0.5f, 0, -0.2f), V(0, 2.1f, 0), 0.09f, 0.07f, wood);
        s.Limb(V(0.5f, 0, -0.2f), V(0, 2.1f, 0), 0.09f, 0.07f, wood * 0.9f);
        s.Limb(V(0, 0, 0.55f), V(0, 2.1f, 0), 0.08f, 0.07f, wood * 0.75f);
        s.Limb(V(-0.75f, 1.55f, 0), V(1, 2.65f, 0), 0.08f, 0.06f, wood * 1.1f);
        s.Ball(V(-0.75f, 1.5f, 0), V(0.24f, 0.24f, 0.2f), stone * 0.8f, 8, 6);
        On(s, Stuff.Cloth, 0.7f);
        s.Tube([V(1, 2.6f, 0), V(1, 1.55f, 0)], _ => 0.025f, _ => Rgb(0xe0c890), 4, 3);
        On(s, Stuff.Cloth);
        Turn(s, V(0, 12, 6), V(1, 1.28f, 0), () => s.Block(default, V(0.3f, 0.22f, 0.24f), stone * 0.9f, stone * 1.1f));
        On(s, Stuff.Cloth, 0.7f);
        s.Ring(V(1, 1.3f, 0), 0.36f, 0.02f, Rgb(0xe0c890), 10, 4);
        On(s, Stuff.Metal);
        s.Ball(V(1, 2.62f, -0.04f), V(0.12f, 0.12f, 0.08f), Gold, 9, 6);
    }

    /// <summary>A bend of the sleeper's back, out of the ground and in again.</summary>
    [Prop("coil", Feet = [-0.9f, 0.9f])]
    public static void Coil(Sculptor s, FigureLine a)
    {
        Vector3 scale = a.Color("color", "6aa890"),
            belly = a.Color("belly", "c8c4a8"),
            fin = a.Color("fin", "d8a850");
        float Thick(float t) => 0.42f * (0.8f + 0.25f * Swell(t));
        Vector3[] back = [V(-1.05f, -0.35f, 0), V(-0.85f, 0.6f, 0), V(0, 1.1f, 0.05f), V(0.85f, 0.6f, 0.1f), V(1.05f, -0.35f, 0.1f)];
        On(s, Stuff.Cloth);
        s.Tube(back, Thick, t => scale * (t * 11 % 1 < 0.16f ? 0.7f : 1), 14, 44);
        for (int i = 0; i < 8; i++)
        {
            var at = At(back, 0.14f + i * 0.1f);
            var away = Vector3.Normalize(at - V(0, 0.1f, 0.05f)) * V(1, 1, 0.2f);
            On(s, Stuff.Cloth, 0.8f);
            s.Limb(at + away * 0.3f, at + away * 0.72f + V(0.1f, 0, 0), 0.13f, 0.015f, fin, Vector3.Lerp(fin, Vector3.One, 0.4f), 6);
        }
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            for (int i = 0; i < 3; i++)
                s.Ball(V(x * (1.05f + 0.32f * (i - 1)), 0.08f, -0.3f + 0.1f * i), V(0.24f, 0.17f, 0.18f), belly * (0.7f + 0.06f * i), 7, 5);
    }

    /// <summary>Props of timber, and on them the chin of a dragon of stone that has slept here longer than anybody digs.</summary>
    [Prop("dragongate", Gate = true, Feet = [-3.1f, -1.55f, 1.55f, 3.1f])]
    public static void DragonGate(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "8a5c38"),
            scale = a.Color("color", "6aa890"),
            horn = a.Color("horn", "e0c488"),
            mane = a.Color("mane", "3a7c78"),
            paper = a.Color("paper", "ffb04a");
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
        {
            s.Block(V(x * 1.6f, 1.1f, 0), V(0.17f, 1.1f, 0.17f), wood, wood * 1.2f);
            s.Limb(V(x * 2.2f, 0.1f, 0), V(x * 1.65f, 1.7f, 0), 0.09f, 0.09f, wood * 0.85f);
            for (int i = 0; i < 4; i++)
                Turn(s, V(0, 7 * (i % 2) - 3, 0), V(x * (2.65f + 0.12f * (i % 2)), 0.3f + 0.5f * i, 0), () =>
                    s.Block(default, V(0.62f - 0.09f * i, 0.25f, 0.34f), DarkStone, Stone)
                );
        }
        s.Block(V(0, 2.3f, 0), V(2, 0.16f, 0.24f), wood * 1.1f, wood * 1.3f);
        On(s, Stuff.Metal, 0.8f);
        for (float x = -1.8f; x < 2; x += 0.72f)
            s.Ball(V(x, 2.3f, -0.26f), V(0.07f, 0.07f, 0.03f), Gold, 7, 4);

        On(s, Stuff.Cloth);
        for (int i = 0; i < 9; i++)
            s.Limb(
                V((i - 4) * 0.2f, 3.2f, 0.3f),
                V((i - 4) * 0.42f, 3.95f - 0.08f * MathF.Abs(i - 4), 0.5f),
                0.2f,
                0.03f,
                mane,
                mane * 1.5f,
                7
            );
        s.Ball(V(0, 3.05f, 0.1f), V(0.95f, 0.62f, 0.6f), scale, 18, 12);
        s.Ball(V(0, 2.75f, -0.3f), V(0.78f, 0.34f, 0.42f), scale * 1.1f, 16, 10, scale * 0.85f);
        foreach (var (_, x) in Sides)
        {
            On(s, Stuff.Cloth);
            s.Tube(
                [V(x * 0.5f, 3.5f, 0.1f), V(x * 0.85f, 3.95f, 0.1f), V(x * 0.95f, 4.35f, 0.1f), V(x * 1.3f, 4.6f, 0.1f)],
                t => 0.12f * Taper(t, 0.5f),
                t => Vector3.Lerp(horn * 0.8f, horn * 1.1f, t),
                8,
                10
            );
            s.Limb(V(x * 0.9f, 3.85f, 0.1f), V(x * 1.25f, 4.05f, 0.1f), 0.06f, 0.015f, horn, null, 6);
            s.Ball(V(x * 0.42f, 3.22f, -0.38f), V(0.27f, 0.2f, 0.16f), scale * 1.15f, 10, 7);
            s.Ball(V(x * 0.24f, 2.86f, -0.7f), V(0.13f, 0.1f, 0.08f), scale * 1.2f, 8, 6, scale * 0.5f);
            s.Limb(V(x * 0.9f, 3.1f, 0), V(x * 1.5f, 3.3f, 0.1f), 0.14f, 0.03f, scale * 0.9f, mane, 7);
            On(s, Stuff.Cloth, 0);
            s.Tube([V(x * 0.2f, 3.14f, -0.52f), V(x * 0.42f, 3.06f, -0.58f), V(x * 0.66f, 3.16f, -0.5f)], _ => 0.032f, _ => Dark, 5, 8);
            On(s, Stuff.Cloth, 0.8f);
            s.Tube(
                [
                    V(x * 0.55f, 2.75f, -0.6f),
                    V(x * 1.1f, 2.6f, -0.6f),
                    V(x * 1.45f, 2, -0.5f),
                    V(x * 1.25f, 1.5f, -0.45f),
                    V(x * 1.42f, 1.2f, -0.45f),
                ],
                t => 0.05f * Taper(t, 0.4f),
                _ => horn,
                6,
                16
            );
            PaperLantern(s, V(x * 1.95f, 1.7f, -0.3f), 0.95f, paper);
        }
        On(s, Stuff.Cloth, 0);
        s.Tube(
            [V(-0.62f, 2.68f, -0.62f), V(-0.3f, 2.6f, -0.72f), V(0, 2.64f, -0.74f), V(0.3f, 2.6f, -0.72f), V(0.62f, 2.68f, -0.62f)],
            _ => 0.022f,
            _ => Dark,
            5,
            12
        );
    }

    /// <summary>Three heads, one on the other. The lowest carries the most and looks like it.</summary>
    [Prop("totem", Light = [0, 2.9f])]
    public static void Totem(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "b0704c"),
            eye = a.Color("eye", "6fe0b0");
        ReadOnlySpan<(float Y, float Size, Vector3 Color)> heads =
        [
            (0.42f, 0.5f, wood),
            (1.24f, 0.44f, a.Color("second", "3f9c88")),
            (2f, 0.38f, a.Color("third", "d8a03c")),
        ];
        foreach (var (y, size, color) in heads)
        {
            On(s, Stuff.Cloth);
            s.Block(V(0, y, 0), V(size, 0.38f, size * 0.8f), color, color * 1.15f);
            s.Block(V(0, y + 0.26f, -size * 0.82f), V(size * 0.92f, 0.07f, 0.06f), color * 0.6f);
            s.Ball(V(0, y - 0.02f, -size * 0.95f), V(0.11f, 0.13f, 0.16f), Rgb(0xffd06a), 8, 6);
            s.Block(V(0, y - 0.25f, -size * 0.82f), V(size * 0.55f, 0.05f, 0.05f), DarkRed);
            foreach (var (_, x) in Sides)
            {
                On(s, Stuff.Cloth);
                s.Ball(V(x * size * 0.5f, y + 0.08f, -size * 0.8f), V(0.14f, 0.13f, 0.07f), Vector3.One, 12, 8);
                On(s, Stuff.Glow, 0.6f);
                s.Ball(V(x * size * 0.5f, y + 0.07f, -size * 0.88f), V(0.07f, 0.08f, 0.05f), eye, 8, 6);
            }
        }
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            Turn(s, V(0, 0, x * -16), V(x * 0.72f, 1.36f, 0), () => s.Block(default, V(0.42f, 0.13f, 0.08f), Rgb(0xd8503c), Rgb(0xffa04a)));
        On(s, Stuff.Glow);
        s.Ball(V(0, 2.56f, 0), V(0.2f, 0.24f, 0.2f), eye, 12, 8, Vector3.One);
    }

    /// <summary>Whatever hits it comes back.</summary>
    [Prop("drum")]
    public static void Drum(Sculptor s, FigureLine a)
    {
        Vector3 body = a.Color("color", "d0402f"),
            skin = a.Color("skin", "fff0cc");
        On(s, Stuff.Cloth);
        s.Turned(
            [(0.86f, 0), (0.86f, 0.44f), (0.8f, 0.5f), (0.72f, 0.52f), (0.42f, 0.58f), (0.12f, 0.52f), (0.02f, 0.46f), (0, 0)],
            v =>
                v switch
                {
                    < 0.2f => skin,
                    < 0.36f => Gold,
                    > 0.72f => Gold,
                    _ => body,
                },
            26,
            4
        );
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            s.Ball(V(0.55f * cos, 0.72f, 0.55f * sin), V(0.05f, 0.05f, 0.05f), Vector3.One, 6, 4);
        }
    }
}
