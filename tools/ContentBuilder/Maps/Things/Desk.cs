using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>What stands where the drawing ends.</summary>
static class Desk
{
    /// <summary>A brush with its tuft up.</summary>
    static void Brush(Sculptor s, float length, Vector3 shaft, Vector3 ink)
    {
        On(s, Stuff.Cloth);
        s.Turned(
            [(0, 0), (0.02f, 0.07f), (length, 0.09f), (length, 0)],
            t => t * 3 % 1 < 0.06f ? Gold : shaft * Mix(0.85f, 1.1f, t),
            10,
            4
        );
        On(s, Stuff.Metal);
        s.Turned([(length - 0.02f, 0.12f), (length + 0.18f, 0.13f), (length + 0.2f, 0)], _ => Gold, 10);
        On(s, Stuff.Hair);
        s.Turned(
            [(length + 0.16f, 0.1f), (length + 0.32f, 0.17f), (length + 0.55f, 0.12f), (length + 0.85f, 0)],
            t => Vector3.Lerp(Rgb(0xf4ead8), ink, Step(0.15f, 0.5f, t)),
            12,
            4
        );
    }

    /// <summary>Porcelain with brushes in it.</summary>
    [Prop("brushpot")]
    public static void BrushPot(Sculptor s, FigureLine a)
    {
        Vector3 jar = a.Color("color", "e8eef4"),
            paint = a.Color("paint", "3a6ab0"),
            ink = a.Color("ink", "241c30");
        foreach (
            var (x, lean, high, shaft) in ((float, float, float, int)[])
                [(-0.16f, 16, 1.25f, 0xb04a34), (0.05f, -3, 1.5f, 0x3f8a70), (0.2f, -20, 1.15f, 0xd8a850)]
        )
            Turn(s, V(0, 0, lean), V(x, 0.2f, 0.05f), () => Brush(s, high, Rgb(shaft), ink));
        On(s, Stuff.Cloth);
        s.Turned(
            [(0, 0), (0, 0.42f), (0.06f, 0.46f), (0.5f, 0.4f), (0.85f, 0.46f), (0.92f, 0.48f), (0.92f, 0.4f), (0.5f, 0.34f)],
            v => v is > 0.1f and < 0.16f || v is > 0.58f and < 0.64f ? paint : jar,
            20,
            4
        );
        On(s, Stuff.Cloth, 0);
        s.Tube(
            [V(-0.28f, 0.28f, -0.34f), V(-0.1f, 0.55f, -0.42f), V(0.05f, 0.38f, -0.43f), V(0.28f, 0.6f, -0.36f)],
            t => 0.05f * Swell(t, 0.6f),
            _ => paint,
            5,
            12
        );
    }

    /// <summary>Large enough to fall into.</summary>
    [Prop("inkstone")]
    public static void Inkstone(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "5a566c"),
            ink = a.Color("ink", "1c1630");
        On(s, Stuff.Cloth);
        s.Turned(
            [(0, 0), (0, 1), (0.34f, 1.05f), (0.44f, 1), (0.44f, 0.8f), (0.3f, 0.72f), (0.3f, 0)],
            v =>
                v switch
                {
                    > 0.88f => ink,
                    > 0.55f => stone * 1.25f,
                    _ => stone,
                },
            26,
            1,
            0.72f
        );
        On(s, Stuff.Glow, 0);
        Turn(s, V(90, 0, 0), V(-0.24f, 0.46f, 0.16f), () => Plate(s, default, Oval(0.26f, 0.07f), (_, _) => Rgb(0x8c86c0), 14, 0.004f));
        Turn(s, V(0, 20, 0), V(0.66f, 0.62f, 0.1f), () =>
        {
            On(s, Stuff.Cloth);
            s.Block(default, V(0.15f, 0.26f, 0.1f), Rgb(0x2c2438), Rgb(0x4a4260));
            On(s, Stuff.Metal, 0);
            s.Block(V(0, 0.02f, -0.105f), V(0.08f, 0.14f, 0.01f), Gold);
        });
    }

    /// <summary>A tree of few strokes; the last branches are only outlined.</summary>
    [Prop("inktree")]
    public static void InkTree(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 4));
        float Any() => (float)random.NextDouble();
        Vector3 ink = a.Color("color", "2a2438"),
            wash = a.Color("wash", "8a86a0"),
            blossom = a.Color("blossom", "e0405a");
        Vector3[][] strokes =
        [
            [V(-0.1f, -0.05f, 0), V(0.14f, 0.7f, 0), V(-0.14f, 1.4f, 0), V(0.3f, 2.5f, 0)],
            [V(0, 1.05f, 0), V(-0.55f, 1.4f, 0), V(-0.8f, 2.1f, 0), V(-1.35f, 2.25f, 0)],
            [V(-0.08f, 1.5f, 0), V(0.55f, 1.75f, 0), V(0.85f, 2.3f, 0), V(1.3f, 2.35f, 0)],
            [V(-0.62f, 1.6f, 0), V(-1, 1.55f, 0), V(-1.35f, 1.75f, 0)],
            [V(0.7f, 2, 0), V(0.75f, 2.5f, 0), V(0.6f, 2.95f, 0)],
        ];
        for (int i = 0; i < strokes.Length; i++)
        {
            float thick = i switch
            {
                0 => 0.2f,
                < 3 => 0.1f,
                _ => 0.055f,
            };
            On(s, Stuff.Glow, 0);
            s.Tube(
                strokes[i],
                t => thick * Taper(t, 0.45f) * (1 + 0.25f * MathF.Sin(t * 19 + i)),
                t => Vector3.Lerp(ink, wash, t * t * (i > 2 ? 1 : 0.55f)),
                7,
                22,
                0.5f
            );
            for (int k = 0; k < 6; k++)
            {
                var at =
                    At(strokes[i], i == 0 ? 0.75f + 0.25f * Any() : 0.35f + 0.65f * Any())
                    + V(0.22f * (Any() - 0.5f), 0.22f * (Any() - 0.5f), -0.1f);
                float size = 0.075f + 0.06f * Any();
                On(s, Stuff.Glow, 0.7f);
                Plate(
                    s,
                    at,
                    u =>
                        new Vector2(MathF.Cos(u * MathF.Tau), MathF.Sin(u * MathF.Tau))
                        * size
                        * (0.8f + 0.25f * MathF.Cos(u * 5 * MathF.Tau)),
                    (_, rim) => rim < 0.3f ? Gold : blossom * Mix(1.25f, 0.95f, rim),
                    20,
                    0.01f
                );
            }
        }
    }

    /// <summary>Paper that is still rolled up: what is on it has not happened yet.</summary>
    [Prop("scroll", Feet = [-0.5f, 0.5f])]
    public static void Scroll(Sculptor s, FigureLine a)
    {
        Vector3 paper = a.Color("color", "f0e6d0"),
            silk = a.Color("silk", "3f8a80");
        Turn(s, V(0, a.Number("turn", 14), 90), V(0.8f, 0.26f, 0), () =>
        {
            On(s, Stuff.Cloth);
            s.Turned(
                [(-0.18f, 0), (-0.18f, 0.09f), (0, 0.09f), (0, 0.25f), (1.6f, 0.25f), (1.6f, 0.09f), (1.78f, 0.09f), (1.78f, 0)],
                v =>
                    v switch
                    {
                        > 0.4f and < 0.6f => silk,
                        < 0.28f or > 0.72f => Rgb(0xb04a34),
                        _ => paper,
                    },
                14,
                3
            );
            s.Turned([(0.62f, 0.26f), (0.64f, 0.28f), (0.96f, 0.28f), (0.98f, 0.26f)], _ => silk, 14);
        });
        On(s, Stuff.Cloth, 0.8f);
        Ribbon(s, V(0, 0.3f, -0.27f), V(0.2f, 0.02f, -0.62f), 0.05f, 0.04f, Red);
    }

    /// <summary>A rack: its brushes hang in a row, and the largest lies on top, at rest.</summary>
    [Prop("brushgate", Gate = true, Feet = [-3.1f, -1.7f, 1.7f, 3.1f])]
    public static void BrushGate(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "3a2c48"),
            trim = a.Color("trim", "c8323c"),
            ink = a.Color("ink", "1c1630"),
            jade = a.Color("jade", "4fb090");
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
        {
            s.Block(V(x * 1.7f, 0.12f, 0), V(0.36f, 0.12f, 0.3f), wood * 1.2f, wood * 1.6f);
            s.Tube(
                [V(x * 1.7f, 0.2f, 0), V(x * 1.66f, 1.5f, 0), V(x * 1.7f, 2.75f, 0)],
                t => 0.13f + 0.04f * MathF.Abs(t - 0.5f),
                t => MathF.Abs(t - 0.5f) < 0.05f ? Gold : wood,
                10,
                16
            );
            s.Tube(
                [V(x * 1.6f, 2.7f, 0), V(x * 2.5f, 2.62f, 0), V(x * 3.1f, 2.85f, 0), V(x * 3.35f, 3.2f, 0)],
                t => 0.12f * (1 - 0.45f * t),
                t => t > 0.9f ? Gold : wood,
                9,
                12
            );
            foreach (var (at, length, shaft) in ((float, float, Vector3)[])[(2.15f, 0.85f, jade), (2.72f, 1.05f, trim)])
            {
                On(s, Stuff.Cloth, 0.7f);
                s.Tube([V(x * at, 2.65f, 0), V(x * at, 2.3f, 0)], _ => 0.02f, _ => trim, 4, 2);
                Turn(s, V(0, 0, 180), V(x * at, 2.32f, 0), () => Brush(s, length, shaft, ink));
            }
        }
        On(s, Stuff.Cloth);
        s.Tube([V(-1.8f, 2.72f, 0), V(0, 2.86f, 0), V(1.8f, 2.72f, 0)], _ => 0.13f, t => MathF.Abs(t - 0.5f) < 0.06f ? Gold : wood, 9, 16);
        Turn(s, V(0, 0, -86), V(-1.85f, 3.22f, -0.05f), () => Turn(s, default, default, () =>
            {
                s.Place = Matrix4x4.CreateScale(1.7f, 1.15f, 1.7f) * s.Place;
                Brush(s, 2.5f, jade, ink);
            }));
        On(s, Stuff.Cloth);
        foreach (float x in (float[])[-1, 0, 1])
            s.Ball(V(x * 1.1f, 2.95f, -0.05f), V(0.22f, 0.16f + 0.05f * (1 - MathF.Abs(x)), 0.16f), Rgb(0x8a92a8), 9, 7);
    }
}
