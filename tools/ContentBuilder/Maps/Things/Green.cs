using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>What a game of kick-ball needs.</summary>
static class Green
{
    /// <summary>
    /// Two painted posts, a beam with a lantern, and a net behind them. The keeper waits in it for the ball to come to him.
    /// </summary>
    [Prop("goal", Feet = [-1.4f, 1.4f])]
    public static void Goal(Sculptor s, FigureLine a)
    {
        const float half = 1.5f,
            high = 1.55f,
            deep = 0.9f;
        var before = s.Place;
        s.Place = Matrix4x4.CreateScale(0.8f) * Matrix4x4.CreateTranslation(-0.88f, 0, -0.1f) * before;
        Keeper(s, default);
        s.Place = before;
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

    static readonly Vector3[] s_robes = [Rgb(0xd8503c), Rgb(0x3f8cc8), Rgb(0xe8a83c), Rgb(0x4ca878), Rgb(0x9a6cc0), Rgb(0xe88aa4)],
        s_hair = [Rgb(0x2c2438), Rgb(0x5a3a2c), Rgb(0xd8d4dc)];

    /// <summary>Somebody small and round, seen from the green.</summary>
    static void Person(Sculptor s, Vector3 at, float size, Vector3 robe, Vector3 hair, bool cheers)
    {
        Vector3 skin = Rgb(0xffdcc0);
        On(s, Stuff.Cloth);
        s.Turned(
            [(0.74f * size, 0), (0.7f * size, 0.14f * size), (0.3f * size, 0.27f * size), (0, 0.36f * size), (0, 0)],
            _ => robe,
            14,
            3,
            1,
            0,
            0,
            at
        );
        s.Ball(at + size * V(0, 0.98f, 0), size * V(0.31f, 0.29f, 0.28f), skin, 14, 10);
        s.Ball(at + size * V(0, 1.08f, 0.15f), size * V(0.34f, 0.28f, 0.26f), hair, 14, 10);
        s.Ball(at + size * V(0, 1.36f, 0.16f), size * V(0.12f, 0.1f, 0.12f), hair, 8, 6);
        On(s, Stuff.Cloth, 0);
        foreach (var (_, x) in Sides)
            s.Ball(at + size * V(x * 0.12f, 1.02f, -0.25f), size * V(0.05f, 0.07f, 0.04f), Rgb(0x2a2030), 6, 5);
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
        {
            var hand = at + size * (cheers ? V(x * 0.52f, 1.08f, -0.08f) : V(x * 0.4f, 0.36f, -0.16f));
            s.Limb(at + size * V(x * 0.2f, 0.62f, 0), hand, 0.09f * size, 0.08f * size, robe * 0.9f, null, 7);
            s.Ball(hand, size * V(0.09f, 0.09f, 0.09f), skin, 7, 5);
        }
    }

    /// <summary>Half the village has come. seed= says who, and who cheers.</summary>
    [Prop("crowd", Feet = [-0.9f, 0, 0.9f])]
    public static void Crowd(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 1));
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.14f, 0.1f), V(1.35f, 0.07f, 0.2f), Rgb(0xa8704c), Rgb(0xc89060));
        for (int i = 0; i < 4; i++)
        {
            var at = V(-1.02f + 0.68f * i, 0.1f, 0.04f * (i % 2));
            bool cheers = random.Next(3) > 0;
            var robe = s_robes[random.Next(s_robes.Length)];
            Person(s, at, 0.86f + 0.14f * (float)random.NextDouble(), robe, s_hair[random.Next(s_hair.Length)], cheers);
            if (i % 3 != 0)
                continue;
            s.Limb(at + V(0.44f, 0.9f, -0.1f), at + V(0.5f, 1.9f, -0.1f), 0.025f, 0.025f, Rgb(0x8a5a48), null, 5);
            s.Sheet(
                6,
                2,
                (u, v) => at + V(0.5f + 0.5f * u, 1.88f - 0.34f * v * (1 - 0.5f * u), -0.1f + 0.06f * MathF.Sin(u * 6)),
                (_, _) => robe * 1.15f
            );
        }
    }

    /// <summary>Out of straw. Nothing gets past him that does not want to.</summary>
    static void Keeper(Sculptor s, Vector3 at)
    {
        Vector3 straw = Rgb(0xf0cc70),
            cloth = Rgb(0x3f8cc8);
        On(s, Stuff.Cloth);
        s.Limb(at, at + V(0, 0.7f, 0), 0.06f, 0.06f, Rgb(0x8a5a48), null, 6);
        s.Turned([(1.5f, 0), (1.46f, 0.18f), (1f, 0.32f), (0.55f, 0.42f), (0.5f, 0)], _ => cloth, 14, 3, 1, 0, 0, at);
        foreach (var (_, x) in Sides)
        {
            s.Limb(at + V(x * 0.2f, 1.3f, 0), at + V(x * 0.95f, 1.72f, -0.05f), 0.11f, 0.12f, cloth * 0.9f, null, 8);
            s.Ball(at + V(x * 1.02f, 1.78f, -0.06f), V(0.19f, 0.19f, 0.14f), Rgb(0xd8503c), 10, 7);
        }
        s.Ball(at + V(0, 1.78f, 0), V(0.34f, 0.32f, 0.3f), straw, 14, 10);
        s.Turned(
            [(2.36f, 0), (2.28f, 0.12f), (2.1f, 0.28f), (2.04f, 0.44f), (2.02f, 0.2f), (2.02f, 0)],
            _ => straw * 0.86f,
            18,
            3,
            1,
            0,
            0,
            at + V(0, 0, 0.14f)
        );
        On(s, Stuff.Cloth, 0);
        foreach (var (_, x) in Sides)
            s.Ball(at + V(x * 0.13f, 1.76f, -0.29f), V(0.05f, 0.07f, 0.03f), Rgb(0x2a2030), 6, 5);
    }
}
