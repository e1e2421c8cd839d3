using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Kites
{
    static readonly (float, float)[] s_diamond = [(0, 1), (0.72f, 0.15f), (0, -1), (-0.72f, 0.15f)];
    static readonly (float, float)[] s_swallow =
    [
        (0, 0.86f),
        (0.3f, 0.78f),
        (0.44f, 0.5f),
        (0.95f, 0.7f),
        (1.5f, 0.66f),
        (1.98f, 0.34f),
        (1.5f, 0.1f),
        (0.95f, 0.02f),
        (0.44f, -0.08f),
        (0.4f, -0.36f),
        (0.78f, -1.08f),
        (0.34f, -0.92f),
        (0, -0.62f),
        (-0.34f, -0.92f),
        (-0.78f, -1.08f),
        (-0.4f, -0.36f),
        (-0.44f, -0.08f),
        (-0.95f, 0.02f),
        (-1.5f, 0.1f),
        (-1.98f, 0.34f),
        (-1.5f, 0.66f),
        (-0.95f, 0.7f),
        (-0.44f, 0.5f),
        (-0.3f, 0.78f),
    ];

    /// <summary>Paper on sticks with a painted face and ribbons.</summary>
    static void Paper(Sculptor s, Vector3 at, float size, bool bird, Vector3 paper, Vector3 paint)
    {
        On(s, Stuff.Cloth);
        var shape = bird ? s_swallow : s_diamond;
        Plate(s, at, Corners(size, shape), (_, rim) => rim > 0.85f ? paint : paper, shape.Length * (bird ? 2 : 6));
        On(s, Stuff.Cloth, 0);
        foreach (var (_, x) in Sides)
        {
            Plate(
                s,
                at + V(x * 0.17f * size, 0.14f * size, -0.04f),
                Oval(0.11f * size, 0.13f * size),
                (_, rim) => rim > 0.55f ? Vector3.One : Dark,
                14,
                0.01f
            );
            Plate(s, at + V(x * 0.3f * size, -0.1f * size, -0.04f), Oval(0.08f * size, 0.05f * size), (_, _) => Rgb(0xff8a7a), 10, 0.01f);
            if (bird)
                Plate(
                    s,
                    at + V(x * 1.05f * size, 0.25f * size, -0.04f),
                    Oval(0.17f * size, 0.12f * size),
                    (_, rim) => rim > 0.5f ? paint : Gold,
                    14,
                    0.01f
                );
        }
        Plate(s, at + V(0, -0.05f * size, -0.045f), Corners(0.1f * size, (0, -1), (0.7f, 0.5f), (-0.7f, 0.5f)), (_, _) => Gold, 12, 0.01f);
    }

    /// <summary>A bamboo pole; its kite flies, or with "cut" only the string is left.</summary>
    [Prop("mast")]
    public static void Mast(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "b08a4a"),
            paper = a.Color("color", "fff0d0"),
            paint = a.Color("paint", "d8402c"),
            cord = a.Color("cord", "c8382c");
        bool cut = a.Has("cut");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.1f, 0), V(0.3f, 0.1f, 0.24f), DarkStone, Stone);
        s.Tube(
            [V(0, 0.1f, 0), V(0, 1.4f, 0), V(0.06f, 2.7f, 0)],
            t => 0.075f * (1 - 0.4f * t),
            t => t * 7 % 1 < 0.1f ? wood * 0.6f : wood * Mix(0.8f, 1.1f, t),
            8,
            28
        );
        s.Turned(
            [(0, 0.2f), (0.03f, 0.2f), (0.04f, 0.11f), (0.24f, 0.11f), (0.25f, 0.2f), (0.28f, 0.2f), (0.28f, 0)],
            v => v is > 0.3f and < 0.7f ? cord : wood,
            12,
            1,
            1,
            0,
            0,
            V(0, 0.62f, 0)
        );
        On(s, Stuff.Cloth, 0.7f);
        if (cut)
        {
            Ribbon(s, V(0.06f, 2.7f, 0), V(0.42f, 1.15f, -0.05f), 0.14f, 0.022f, cord);
            return;
        }
        s.Tube([V(0.06f, 2.66f, 0), V(0.3f, 2.75f, 0), V(0.55f, 3.1f, 0)], _ => 0.014f, _ => cord, 4, 6);
        Turn(s, V(16, 0, -14), V(0.62f, 3.35f, 0), () =>
        {
            On(s, Stuff.Cloth, 0.8f);
            Ribbon(s, V(0, -0.5f, 0.02f), V(0.15f, -1.75f, 0), 0.16f, 0.055f, paint, Gold);
            Ribbon(s, V(0.1f, -0.42f, 0.02f), V(0.5f, -1.3f, 0), 0.12f, 0.045f, Gold, paint);
            Paper(s, default, 0.62f, false, paper, paint);
        });
    }

    /// <summary>Came down without anybody: it leans in the ground, with its tail in knots.</summary>
    [Prop("fallenkite")]
    public static void FallenKite(Sculptor s, FigureLine a)
    {
        Vector3 paper = a.Color("color", "e8e4da"),
            paint = a.Color("paint", "a83a3a");
        Turn(s, V(24, 0, a.Number("lean", 32)), V(0, 0.42f, 0), () =>
            Paper(s, default, a.Number("big", 0.78f), a.Has("bird"), paper, paint)
        );
        On(s, Stuff.Cloth, 0.8f);
        s.Tube(
            [
                V(0.2f, 0.12f, -0.1f),
                V(0.5f, 0.06f, -0.35f),
                V(0.1f, 0.05f, -0.55f),
                V(-0.35f, 0.05f, -0.4f),
                V(-0.15f, 0.05f, -0.7f),
                V(0.35f, 0.05f, -0.75f),
            ],
            _ => 0.045f,
            t => t * 6 % 1 < 0.3f ? Gold : paint,
            5,
            26,
            0.5f
        );
    }

    /// <summary>The spool that holds a large kite.</summary>
    [Prop("winch")]
    public static void Winch(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "8a4a30"),
            cord = a.Color("cord", "d8402c");
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
        {
            s.Limb(V(x * 0.55f, 0.05f, -0.25f), V(x * 0.5f, 0.75f, 0), 0.06f, 0.05f, wood);
            s.Limb(V(x * 0.55f, 0.05f, 0.25f), V(x * 0.5f, 0.75f, 0), 0.06f, 0.05f, wood * 0.85f);
        }
        Turn(s, V(0, 0, 90), V(0.46f, 0.72f, 0), () =>
            s.Turned(
                [
                    (0, 0),
                    (0, 0.36f),
                    (0.07f, 0.36f),
                    (0.08f, 0.2f),
                    (0.3f, 0.27f),
                    (0.46f, 0.28f),
                    (0.62f, 0.27f),
                    (0.84f, 0.2f),
                    (0.85f, 0.36f),
                    (0.92f, 0.36f),
                    (0.92f, 0),
                ],
                v => v is > 0.27f and < 0.73f ? cord * (v * 60 % 2 < 1 ? 1 : 0.82f) : wood * 1.15f,
                16,
                3
            )
        );
        s.Tube([V(0.46f, 0.72f, -0.02f), V(0.72f, 0.72f, -0.02f), V(0.72f, 0.98f, -0.04f)], _ => 0.035f, _ => Gold, 6, 6);
    }

    /// <summary>Two poles and a cord of pennants.</summary>
    [Prop("pennants")]
    public static void Pennants(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "b08a4a");
        Vector3[] colors =
        [
            a.Color("color", "e8503a"),
            a.Color("color2", "ffd24a"),
            a.Color("color3", "3aa0c8"),
            a.Color("color4", "fff4e0"),
        ];
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            s.Tube([V(x * 1.2f, 0, 0), V(x * 1.24f, 2, 0)], t => 0.06f * (1 - 0.3f * t), t => wood * Mix(0.75f, 1.1f, t), 7, 4);
        Vector3[] cord = [V(-1.24f, 1.94f, 0), V(-0.6f, 1.66f, 0), V(0, 1.56f, 0), V(0.6f, 1.66f, 0), V(1.24f, 1.94f, 0)];
        s.Tube(cord, _ => 0.02f, _ => wood * 0.6f, 4, 10);
        for (int i = 0; i < 8; i++)
        {
            var color = colors[i % 4];
            On(s, Stuff.Cloth, 0.8f);
            Plate(
                s,
                At(cord, (i + 0.7f) / 8.4f) + V(0, -0.17f, -0.02f),
                Corners(0.17f, (-0.75f, 1), (0.75f, 1), (0.15f * (i % 3 - 1), -1.2f)),
                (_, rim) => rim > 0.8f ? color * 0.8f : color,
                9
            );
        }
    }

    /// <summary>Masts that hold a kite as wide as the road; with "torn" it has lost its sky.</summary>
    [Prop("kitegate", Gate = true, Feet = [-3.1f, -1.55f, 1.55f, 3.1f])]
    public static void KiteGate(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "b83a2a"),
            paper = a.Color("color", "fff0d0"),
            paint = a.Color("paint", "d8402c"),
            band = a.Color("band", "f2b63c");
        bool torn = a.Has("torn");
        foreach (float x in (float[])[-3.1f, -1.55f, 1.55f, 3.1f])
        {
            float high = MathF.Abs(x) < 2 ? 3.3f : 2.2f;
            On(s, Stuff.Cloth);
            s.Turned([(0, 0.32f), (0.22f, 0.3f), (0.3f, 0.2f), (0.3f, 0)], _ => DarkStone, 10, 1, 1, 0, 0, V(x, 0, 0));
            s.Tube([V(x, 0.2f, 0), V(x, high, 0)], _ => 0.13f, t => t * 5 % 1 < 0.12f ? band : wood * Mix(0.7f, 1.05f, t), 10, 30);
            On(s, Stuff.Metal);
            s.Ball(V(x, high + 0.1f, 0), V(0.16f, 0.2f, 0.16f), Gold, 9, 6);
            On(s, Stuff.Cloth, 0.8f);
            Ribbon(
                s,
                V(x, high - 0.1f, -0.12f),
                V(x + 0.3f * MathF.Sign(x), high - 1.5f, -0.1f),
                0.14f,
                0.09f,
                x * x < 4 ? paint : band,
                band
            );
        }
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            s.Tube([V(x * 1.55f, 2.5f, 0), V(x * 2.3f, 2.02f, 0), V(x * 3.1f, 2.05f, 0)], _ => 0.04f, _ => band * 0.8f, 5, 8);
        s.Tube([V(-1.75f, 2.72f, 0), V(1.75f, torn ? 2.3f : 2.72f, 0)], _ => 0.09f, t => wood * Mix(0.8f, 1, t), 8, 4);
        Turn(s, V(24, 0, torn ? -17 : 0), V(torn ? 0.25f : 0, torn ? 2.7f : 3.3f, -0.25f), () =>
        {
            On(s, Stuff.Cloth, 0.8f);
            foreach (var (_, x) in Sides)
                Ribbon(s, V(x * 0.6f, -1, 0), V(x * 0.85f, -2.1f, 0), 0.13f, 0.08f, paint, Gold);
            Paper(s, default, 1.32f, true, paper, paint);
        });
    }
}
