using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>What a game of kick-ball needs.</summary>
static class Green
{
    /// <summary>Two painted posts, a beam with a lantern, and a net behind them.</summary>
    [Prop("goal", Feet = [-1.4f, 1.4f])]
    public static void Goal(Sculptor s, FigureLine a)
    {
        const float half = 1.5f,
            high = 1.55f,
            deep = 0.9f;
        Vector3 wood = a.Color("wood", "c8402e"),
            net = a.Color("net", "f4f0e0");
        On(s, Stuff.Cloth, 0.5f);
        for (int i = 0; i <= 12; i++)
        {
            float x = Mix(-half, half, i / 12f);
            s.Tube([V(x, high - 0.06f, 0.02f), V(x, high * 0.5f, deep * 0.72f), V(x, 0.02f, deep)], _ => 0.014f, _ => net, 4, 4);
        }
        for (int i = 0; i <= 7; i++)
        {
            float t = i / 7f,
                y = Mix(high - 0.06f, 0.02f, t),
                z = deep * (1 - (1 - t) * (1 - t));
            s.Tube([V(-half, y, z), V(0, y - 0.03f, z + 0.04f), V(half, y, z)], _ => 0.014f, _ => net, 4, 5);
        }
        On(s, Stuff.Cloth);
        foreach (float side in (float[])[-1, 1])
        {
            s.Tube([V(side * half, 0, 0), V(side * half, high, 0)], _ => 0.1f, t => t is > 0.4f and < 0.5f ? Gold : wood, 9, 8);
            s.Tube([V(side * half, high, 0), V(side * half, 0.02f, deep)], _ => 0.05f, _ => wood * 0.8f, 6, 3);
            On(s, Stuff.Metal);
            s.Ball(V(side * half, high + 0.1f, 0), V(0.13f, 0.13f, 0.13f), Gold, 9, 6);
            On(s, Stuff.Cloth);
        }
        s.Tube([V(-half, high, 0), V(half, high, 0)], _ => 0.09f, _ => wood, 9, 4);
        PaperLantern(s, V(0, high - 0.36f, -0.04f), 0.8f, a.Color("paper", "ffb04a"));
    }

    /// <summary>Plaited cane, with a bell inside.</summary>
    [Prop("caneball")]
    public static void CaneBall(Sculptor s, FigureLine a)
    {
        const float size = 0.36f;
        Vector3 cane = a.Color("color", "f0c878"),
            band = a.Color("band", "d8452f");
        var middle = V(0, size, 0);
        On(s, Stuff.Cloth);
        s.Ball(middle, V(size, size, size) * 0.95f, cane * 0.86f, 18, 12);
        for (int i = 0; i < 6; i++)
        {
            var axis = Vector3.Normalize(
                i switch
                {
                    0 => V(1, 0, 0.2f),
                    1 => V(0, 1, 0.3f),
                    2 => V(0.7f, 0.7f, 0.4f),
                    3 => V(-0.7f, 0.7f, 0.4f),
                    4 => V(0.5f, 0.2f, 1),
                    _ => V(-0.4f, 0.5f, 1),
                }
            );
            var across = Vector3.Normalize(Vector3.Cross(axis, V(0.31f, 0.17f, 0.93f)));
            var up = Vector3.Cross(axis, across);
            Vector3[] ring =
            [
                .. Enumerable
                    .Range(0, 17)
                    .Select(k => middle + size * (across * MathF.Cos(k / 16f * MathF.Tau) + up * MathF.Sin(k / 16f * MathF.Tau))),
            ];
            s.Tube(ring, _ => 0.03f, _ => i == 1 ? band : cane, 6, 24);
        }
    }

    /// <summary>Hay, bound while it was still green.</summary>
    [Prop("hay")]
    public static void Hay(Sculptor s, FigureLine a)
    {
        Vector3 hay = a.Color("color", "e8c058"),
            cord = a.Color("cord", "b04832");
        On(s, Stuff.Cloth);
        Vector3[] roll = [V(-0.85f, 0.46f, 0), V(0.85f, 0.46f, 0)];
        s.Tube(roll, _ => 0.46f, t => hay * (0.88f + 0.16f * MathF.Abs(MathF.Sin(t * 22))), 16, 14);
        foreach (float x in (float[])[-0.45f, 0.45f])
            s.Tube([V(x - 0.03f, 0.46f, 0), V(x + 0.03f, 0.46f, 0)], _ => 0.485f, _ => cord, 16, 2);
    }
}
