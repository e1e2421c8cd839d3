using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Shore
{
    /// <summary>A rowing boat that the water forgot.</summary>
    [Prop("boat", Feet = [-0.7f, 0.5f])]
    public static void Boat(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "9a6248"),
            trim = a.Color("trim", "5fc0c8"),
            inside = wood * 0.55f;
        Turn(s, V(0, a.Number("turn", 24), a.Number("lean", -14)), V(0, 0.22f, 0), () =>
        {
            On(s, Stuff.Cloth);
            s.Grid(
                24,
                9,
                (u, v) =>
                {
                    float along = u * 2 % 1 * 2 - 1,
                        side = u < 0.5f ? -1 : 1,
                        wide = 0.52f * MathF.Pow(MathF.Max(0, 1 - along * along), 0.55f);
                    if (side > 0)
                        along = -along;
                    float deep = v switch
                        {
                            < 0.55f => v / 0.55f,
                            < 0.65f => 1,
                            _ => 1 - (v - 0.65f) / 0.35f * 0.72f,
                        },
                        inner = v switch
                        {
                            < 0.55f => 0.25f + 0.75f * MathF.Sin(deep * 1.57f),
                            < 0.65f => 0.88f,
                            _ => 0.88f * deep,
                        };
                    return V(along * (1.25f + 0.2f * deep), -0.2f + 0.62f * deep + 0.3f * along * along * deep, side * wide * inner);
                },
                (_, v) =>
                    v switch
                    {
                        > 0.5f and < 0.68f => trim,
                        < 0.55f => wood * (v * 10 % 1 < 0.2f ? 0.7f : 1),
                        _ => inside,
                    },
                fixedU: true,
                fixedV: true
            );
            foreach (float x in (float[])[-0.5f, 0.35f])
                s.Block(V(x, 0.22f, 0), V(0.1f, 0.03f, 0.42f), wood * 1.15f);
            s.Limb(V(-0.7f, 0.35f, -0.25f), V(0.95f, 0.62f, -0.62f), 0.035f, 0.035f, Rgb(0xd8b888), null, 6);
            s.Ball(V(1.1f, 0.62f, -0.65f), V(0.24f, 0.04f, 0.1f), Rgb(0xd8b888), 8, 5);
        });
    }

    /// <summary>Half open; what lies in it shines.</summary>
    [Prop("shell", Light = [0, 0.4f])]
    public static void Shell(Sculptor s, FigureLine a)
    {
        Vector3 color = a.Color("color", "f0d0d8"),
            rib = a.Color("rib", "c88aa8"),
            pearl = a.Color("pearl", "f4fbff");
        foreach (var (tilt, z, up) in ((float, float, float)[])[(-78, 0, 0.08f), (-14, 0.22f, 0.12f)])
            Turn(s, V(tilt, 0, 0), V(0, up, z), () =>
            {
                On(s, Stuff.Cloth);
                s.Grid(
                    40,
                    6,
                    (u, v) =>
                    {
                        float angle = u * MathF.Tau,
                            reach = 0.72f * (1 + 0.06f * MathF.Cos(u * 40 * MathF.PI)) * MathF.Sin(v * MathF.PI);
                        return V(
                            reach * MathF.Cos(angle) * 1.1f,
                            0.62f + reach * MathF.Sin(angle) * 0.86f,
                            (v < 0.5f ? -0.05f : 0.24f) * MathF.Abs(MathF.Cos(v * MathF.PI))
                        );
                    },
                    (u, v) =>
                        v < 0.5f ? Vector3.Lerp(Vector3.One, color, v * 2)
                        : (int)(u * 40) % 2 == 0 ? rib
                        : color,
                    fixedU: true,
                    fixedV: true
                );
            });
        On(s, Stuff.Glow);
        s.Ball(V(0, 0.34f, -0.2f), V(0.2f, 0.2f, 0.2f), pearl, 12, 9, Vector3.Lerp(pearl, rib, 0.4f));
    }

    [Prop("coral")]
    public static void Coral(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 2));
        Vector3 color = a.Color("color", "ff7a8c"),
            tip = a.Color("tip", "ffd0c0");
        void Grow(Vector3 from, float angle, float length, float thick, int depth)
        {
            var to = from + V(MathF.Sin(angle) * length, MathF.Cos(angle) * length, 0.1f * ((float)random.NextDouble() - 0.5f));
            s.Limb(from, to, thick, thick * 0.75f, Vector3.Lerp(tip, color, (depth + 1) / 4f), Vector3.Lerp(tip, color, depth / 4f), 7);
            for (int i = 0; depth > 0 && i < 2; i++)
                Grow(
                    to,
                    angle + (i * 2 - 1) * (0.35f + 0.35f * (float)random.NextDouble()),
                    length * (0.7f + 0.2f * (float)random.NextDouble()),
                    thick * 0.75f,
                    depth - 1
                );
        }
        On(s, Stuff.Cloth);
        foreach (float x in (float[])[-0.3f, 0, 0.3f])
            Grow(V(x, 0, x * x), x * 1.4f, 0.42f, 0.1f, 3);
    }

    /// <summary>A wall with a round way through, as pale as what sank here.</summary>
    [Prop("moongate", Gate = true, Feet = [-2.8f, -1.9f, 1.9f, 2.8f])]
    public static void MoonGate(Sculptor s, FigureLine a)
    {
        Vector3 plaster = a.Color("color", "dce6f0"),
            roof = a.Color("roof", "3f7c98"),
            rim = a.Color("rim", "9fe8f0"),
            paper = a.Color("paper", "a8f0ff");
        const float middle = 1.15f,
            hole = 1.5f;
        On(s, Stuff.Cloth);
        s.Grid(
            64,
            4,
            (u, v) =>
            {
                // around the hole from its lower right to its lower left, and out to the wall's border
                float angle = Mix(-0.86f, MathF.PI + 0.86f, MathF.Min(1, u * 64 / 63f));
                var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
                float border = MathF.Min(
                    3.35f / MathF.Max(0.01f, MathF.Abs(way.X)),
                    (way.Y > 0 ? 1.85f : middle) / MathF.Max(0.01f, MathF.Abs(way.Y))
                );
                float reach = v is < 0.2f or > 0.7f ? hole : border;
                return V(way.X * reach, middle + way.Y * reach, v < 0.45f ? -0.22f : 0.22f);
            },
            (_, _) => plaster,
            facets: true,
            fixedU: true,
            fixedV: true
        );
        Vector3[] ring =
        [
            .. Enumerable
                .Range(0, 15)
                .Select(i => Mix(-0.82f, MathF.PI + 0.82f, i / 14f))
                .Select(t => V(MathF.Cos(t) * hole, middle + MathF.Sin(t) * hole, -0.24f)),
        ];
        On(s, Stuff.Glow);
        s.Tube(ring, _ => 0.1f, _ => rim, 7, 40);
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
        {
            s.Block(V(x * 2.35f, 0.14f, 0), V(1.05f, 0.14f, 0.32f), DarkStone, Stone);
            PaperLantern(s, V(x * 2.45f, 1.75f, -0.42f), 1.1f, paper);
        }
        Roof(s, V(0, 2.95f, 0), 3.75f, 0.62f, 0.62f, roof, 28);
        On(s, Stuff.Glow);
        s.Ball(V(0, 3.85f, 0), V(0.3f, 0.3f, 0.2f), paper, 14, 10, Vector3.One);
    }

    /// <summary>Straw sandals, white with salt. Water takes them for land.</summary>
    [Prop("shoes", Gift = true, Light = [0, 0.3f])]
    public static void Shoes(Sculptor s, FigureLine a)
    {
        Vector3 straw = a.Color("color", "f8e6b0"),
            strap = a.Color("strap", "58b8f0");
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            Turn(s, V(-24, x * 12, 0), V(x * 0.27f, 0.2f, 0), () =>
            {
                s.Ball(default, V(0.22f, 0.08f, 0.46f), straw, 14, 8, straw * 0.8f);
                s.Ring(V(0, 0.06f, -0.06f), 0.19f, 0.05f, strap, 14);
                s.Limb(V(0, 0.1f, -0.06f), V(0, 0.1f, -0.36f), 0.045f, 0.045f, strap, null, 6);
            });
    }

    /// <summary>Somebody puts it out each evening. In the morning it is full.</summary>
    [Prop("bowl", Gift = true, Light = [0, 0.5f])]
    public static void Bowl(Sculptor s, FigureLine a)
    {
        Vector3 clay = a.Color("color", "f0f4ff"),
            band = a.Color("band", "ffc85a"),
            water = a.Color("water", "4fc8ff");
        On(s, Stuff.Cloth);
        s.Turned(
            [(0, 0), (0, 0.2f), (0.08f, 0.2f), (0.16f, 0.34f), (0.36f, 0.48f), (0.44f, 0.5f), (0.42f, 0.44f), (0.34f, 0.4f)],
            v => v is > 0.5f and < 0.66f ? band : clay,
            22,
            4
        );
        On(s, Stuff.Glow, 0);
        s.Ball(V(0, 0.36f, 0), V(0.42f, 0.05f, 0.42f), water, 18, 5);
        s.Ball(V(-0.12f, 0.4f, 0.08f), V(0.12f, 0.02f, 0.06f), Vector3.One, 8, 4);
        On(s, Stuff.Glow, 0.8f);
        s.Ball(V(0, 0.86f, 0), V(0.09f, 0.13f, 0.09f), water * 1.2f, 10, 8);
    }
}
