using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>What stands in salt water, and what salt water leaves behind.</summary>
static class Sea
{
    /// <summary>White water round whatever stands in it.</summary>
    static void Foam(Sculptor s, float wide, Vector3 color)
    {
        On(s, Stuff.Glow, 0);
        foreach (var (reach, lift) in (ReadOnlySpan<(float, float)>)[(1, 0.02f), (0.74f, 0.05f)])
            s.Grid(
                40,
                4,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float at = wide * reach * (1 + 0.1f * MathF.Sin(u * 5 * MathF.Tau) + 0.06f * MathF.Sin(u * 8 * MathF.Tau + 1));
                    return V(at * cos * v, lift, at * 0.62f * sin * v);
                },
                (_, v) => v > 0.7f ? color : Vector3.Lerp(Rgb(0x3a9cc8), color, 0.25f)
            );
    }

    /// <summary>Red and white, with a lantern for whoever comes late.</summary>
    [Prop("buoy", Light = [0.1f, 1.5f])]
    public static void Buoy(Sculptor s, FigureLine a)
    {
        Vector3 color = a.Color("color", "e0483c"),
            band = a.Color("band", "fff4e0"),
            paper = a.Color("paper", "ffc85a");
        Foam(s, 0.85f, a.Color("foam", "f4ffff"));
        Turn(s, V(0, 0, a.Number("lean", -9)), V(0, 0.05f, 0), () =>
        {
            On(s, Stuff.Cloth);
            s.Turned(
                [(0.95f, 0), (0.95f, 0.16f), (0.7f, 0.24f), (0.34f, 0.46f), (0.12f, 0.52f), (0, 0.44f), (0, 0)],
                v => v is > 0.4f and < 0.58f ? band : color,
                20,
                4
            );
            s.Limb(V(0, 0.9f, 0), V(0, 1.75f, 0), 0.05f, 0.04f, DarkRed);
            PaperLantern(s, V(0.1f, 1.5f, -0.1f), 1, paper);
        });
    }

    /// <summary>Rocks that the sea breaks on.</summary>
    [Prop("reef", Feet = [])]
    public static void Reef(Sculptor s, FigureLine a)
    {
        Foam(s, 1.25f, a.Color("foam", "f4ffff"));
        Rocks.Rock(s, a);
    }

    /// <summary>A mast that still shows where the ship is.</summary>
    [Prop("wreck", Feet = [])]
    public static void Wreck(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "7a5240"),
            sail = a.Color("sail", "f0dcb8");
        Foam(s, 1.2f, a.Color("foam", "f4ffff"));
        Turn(s, V(0, 0, 16), V(0, 0, 0), () =>
        {
            On(s, Stuff.Cloth);
            s.Limb(V(0, -0.1f, 0), V(0, 2.7f, 0), 0.1f, 0.06f, wood);
            s.Limb(V(-0.95f, 2.1f, 0), V(0.95f, 2.3f, 0), 0.05f, 0.05f, wood * 1.1f);
            s.Sheet(
                12,
                6,
                (u, v) =>
                {
                    float torn = 1 - 0.38f * MathF.Abs(MathF.Sin(u * 7.3f + 0.6f));
                    return V(Mix(-0.9f, 0.9f, u), Mix(2.1f, 2.3f, u) - v * 1.25f * torn, -0.24f * MathF.Sin(v * 2.4f));
                },
                (_, v) => sail * Mix(1, 0.8f, v)
            );
        });
        On(s, Stuff.Cloth);
        s.Block(V(-0.55f, 0.12f, 0.1f), V(0.5f, 0.1f, 0.16f), wood * 0.8f, wood);
    }

    /// <summary>An islet: sand, a little green, and the surf on it.</summary>
    [Prop("islet", Flat = true, Feet = [])]
    public static void Islet(Sculptor s, FigureLine a)
    {
        Vector3 sand = a.Color("color", "f0dca4"),
            green = a.Color("green", "86b85c"),
            foam = a.Color("foam", "f4ffff"),
            shallow = a.Color("low", "5fd0dc");
        float wide = a.Number("wide", 4) / 2,
            far = a.Number("far", 7) / 2;
        On(s, Stuff.Glow, 0);
        s.Grid(
            64,
            24,
            (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(-u * MathF.Tau);
                float shore = v * (1 + 0.07f * MathF.Sin(u * 3 * MathF.Tau) + 0.05f * MathF.Sin(u * 7 * MathF.Tau + 2));
                return V(wide * cos * shore, 0.12f * (1 - v * v), far * sin * shore);
            },
            (u, v) =>
                v > 0.94f ? shallow
                : v > 0.86f ? foam
                : v > 0.8f ? Vector3.Lerp(shallow, foam, 0.4f)
                : v > 0.74f ? foam
                : v > 0.7f ? sand * 0.86f
                : v > 0.44f + 0.05f * MathF.Sin(u * 9 * MathF.Tau) ? sand
                : green * Mix(1.08f, 0.94f, v)
        );
    }

    /// <summary>Raked together in the evening, for the cart that comes in the morning.</summary>
    [Prop("saltheap", Feet = [-0.4f, 0.4f])]
    public static void SaltHeap(Sculptor s, FigureLine a)
    {
        Vector3 salt = a.Color("color", "ffffff"),
            low = a.Color("low", "a8bce8");
        On(s, Stuff.Cloth);
        foreach (var (x, z, size) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 1), (0.95f, 0.1f, 0.62f), (-0.8f, -0.25f, 0.46f)])
            s.Grid(
                22,
                8,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float reach = size * 0.95f * MathF.Pow(v, 0.85f) * (1 + 0.05f * MathF.Sin(u * 5 * MathF.Tau + x * 9));
                    return V(x + reach * cos, size * 1.15f * (1 - MathF.Pow(v, 1.15f)), z + reach * 0.8f * sin);
                },
                (_, v) => Vector3.Lerp(salt, low, v * v)
            );
        if (a.Has("rake"))
        {
            s.Limb(V(-0.55f, 0, -0.75f), V(0.1f, 1.75f, -0.2f), 0.045f, 0.045f, Rgb(0x8a5a48), null, 6);
            s.Block(V(-0.57f, 0.05f, -0.78f), V(0.34f, 0.05f, 0.05f), Rgb(0x8a5a48));
        }
    }

    /// <summary>Still water in the salt; the moon has come down to look at itself.</summary>
    [Prop("mirror", Flat = true, Feet = [])]
    public static void Mirror(Sculptor s, FigureLine a)
    {
        Vector3 rim = a.Color("rim", "f4f8ff"),
            water = a.Color("color", "2c4a94"),
            sky = a.Color("sky", "7ca0e0"),
            moon = a.Color("moon", "fff6d8");
        float wide = a.Number("wide", 3) / 2,
            far = a.Number("far", 2) / 2;
        On(s, Stuff.Glow, 0);
        s.Grid(
            56,
            20,
            (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(-u * MathF.Tau);
                float shore = v * (1 + 0.06f * MathF.Sin(u * 3 * MathF.Tau + 1) + 0.04f * MathF.Sin(u * 6 * MathF.Tau));
                return V(wide * cos * shore, 0.06f * (1 - v), far * sin * shore);
            },
            (u, v) =>
                v switch
                {
                    > 0.9f => rim,
                    > 0.84f => rim * 0.8f,
                    _ => Vector3.Lerp(water, sky, Math.Clamp(0.5f + 0.6f * v * MathF.Sin(u * MathF.Tau), 0, 1)),
                }
        );
        s.Ball(V(0.18f * wide, 0.12f, 0.12f * far), V(0.34f * far, 0.02f, 0.34f * far), moon, 20, 5);
        foreach (var (down, reach) in (ReadOnlySpan<(float, float)>)[(-0.36f, 0.3f), (-0.52f, 0.2f), (-0.66f, 0.1f)])
            s.Ball(V(0.18f * wide, 0.12f, down * far), V(reach * far, 0.01f, 0.035f), moon, 10, 4);
    }
}
